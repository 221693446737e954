/*
 * Checks who may see, confirm, change and disable accounts, and whose sessions one may end. Each
 * test makes its own client and looks at the answers, and often at the accounts behind them too,
 * to see what a step changed or left alone. A request counts as sent by whoever signed in last on
 * that client, so the order of the sign-ins matters. The expected refusals rest on the rights and
 * posts that accounts.ts gives to the named users.
 */
import { expect, it } from 'vitest'
import { code_melli_valid, mobile_phone_valid } from '@/core/values/validators'
import { createClient } from '../client.testing'
import { findAccount, type AccountName } from './accounts'

/**
 * Signs in on a new client and adds two shortcuts to it. A later signIn on the same client changes
 * who acts, also for `act`.
 */
async function openAs(name: AccountName) {
  const client = createClient()
  await client.signIn(name)
  return {
    ...client,
    // Gives the account that the server itself works on, not a copy, so a test can hold its record
    // and see later changes in it.
    account(name: string) {
      const account = findAccount(client.data.accounts, name)
      if (!account) throw new Error(`No account "${name}"`)
      return account
    },
    // The id comes from the server's data, so a test names whom the action is for; who acts is the
    // signed-in user.
    act: (name: AccountName, action: string, form: Record<string, string> = {}) =>
      client.post('/single-user', {
        id: String(findAccount(client.data.accounts, name)?.record.id),
        action,
        ...form,
      }),
  }
}

it('lists thousands of accounts of every standing, only to those who see users', async () => {
  const { post, signIn } = await openAs('ground.admin')
  const { answer } = await post('/users')
  expect(answer.length).toBeGreaterThan(3000)
  expect(answer[0]).not.toHaveProperty('access')
  // An account without code_melli adds nothing here, as flatMap drops the empty list. Otherwise
  // several nulls would count as duplicates.
  const codes = answer.flatMap(({ code_melli }: { code_melli: string }) => code_melli ?? [])
  expect(new Set(codes).size).toBe(codes.length)
  expect(codes.filter((code: string) => !code_melli_valid(code))).toEqual([])
  expect(answer.every(({ phone }: { phone: string }) => mobile_phone_valid(phone))).toBe(true)

  // The operator has only rights that end in _C, none of them over users. The applicant does hold
  // User_All_A, but without a confirmed post it doesn't count.
  for (const name of ['operator', 'applicant'] as const) {
    await signIn(name)
    expect(await post('/users')).toMatchObject({ status: 403 })
  }
})

it('confirms a post with no right that the administrator can not give', async () => {
  const { act, account } = await openAs('ground.admin')
  const post = { rule: 'AEIB_E', post: 'کارشناس' }

  for (const access of ['["User_All_A"]', '["Surface_Rain_C"]'])
    expect(await act('applicant', 'EditPost', { ...post, access })).toMatchObject({ status: 403 })
  const { answer } = await act('applicant', 'EditPost', { ...post, access: '["Ground_Pump_C"]' })
  // toMatchObject compares the length of lists too: the single entry shows that the two refused
  // attempts left nothing in the thread.
  expect(answer.Model).toMatchObject({ access: ['Ground_Pump_C'], robots: [{ action: 'EditPost' }] })
  expect(account('applicant').record.rule_verified_at).toBeTruthy()

  expect(await act('curator', 'Disabled', { description: 'بازنشسته شد' })).toMatchObject({ status: 403 })
  const surface = JSON.stringify({ Surface: { Rain: [] } })
  expect(await act('expert', 'SourceAccessed', { sources: surface })).toMatchObject({ status: 403 })
})

it('takes a corrected number of an applicant together with the wish, and grants nothing by that', async () => {
  const { post, account } = await openAs('ground.admin')
  const { record } = account('applicant')
  // A copy, so that the comparison below is with the wish as it was, even if the update changed
  // the list in place.
  const wish = [...(record.access ?? [])]
  const form = {
    ...{ user_id: String(record.id), first_name: 'سینا', last_name: 'پارسا', username: 'applicant' },
    ...{ code_melli: record.code_melli ?? '', state: '11', company: '110', rule: 'AEIB_E', post: 'کارشناس' },
    phone: '09151112233',
  }
  expect(await post('/update', { ...form, access: JSON.stringify(wish) })).toMatchObject({ status: 200 })
  expect(record).toMatchObject({ phone: '09151112233', access: wish, rule_verified_at: null })
  // User_All_A is part of the wish, yet sending it alone is refused: this administrator may pass
  // the wish on unchanged, but not alter it this way.
  expect(await post('/update', { ...form, access: '["User_All_A"]' })).toMatchObject({ status: 403 })
})

it('lets users change their own record, but not their rights, and has a new post confirmed', async () => {
  const { post, account } = await openAs('operator')
  const { record } = account('operator')
  const form = {
    ...{ first_name: 'سعید', last_name: 'رحیمی', state: '11', company: '110', username: 'operator' },
    ...{ code_melli: record.code_melli ?? '', phone: record.phone ?? '' },
  }
  const rights = record.access

  // The same rule as before, so the post stays confirmed. The right that is asked for along with
  // it is ignored, not refused.
  await post('/update', { ...form, rule: 'AEIA_S', post: 'کارشناس', access: '["User_All_A"]' })
  expect(record).toMatchObject({ access: rights, rule_verified_at: expect.any(String) })
  // Another rule takes the confirmation away while the list of rights stays. Rights over users
  // count only with a confirmed post.
  await post('/update', { ...form, rule: 'AEI_M', post: 'مدیر' })
  expect(record).toMatchObject({ access: rights, rule_verified_at: null })

  // 3 is the id of the expert; without user_id the form is about the sender.
  const expert = { ...form, user_id: '3', rule: 'AEIA_E', post: 'کارشناس' }
  expect(await post('/update', expert)).toMatchObject({ status: 403 })
})

it('keeps the general administrator out of the hands of those who manage one domain', async () => {
  const { post, act, account, signIn } = await openAs('admin')
  // Signs in once more for the answer: its Token begins with the id of the session, up to the bar.
  const [session] = (await signIn('admin')).answer.Token.split('|')
  const { record } = account('admin')
  // A shallow copy to compare with at the end. A refused step may not even touch updated_at.
  const before = { ...record }
  await signIn('transport.admin')

  const own = { first_name: 'زهرا', last_name: 'موسوی', state: '11', company: '110', username: 'admin' }
  const takeOver = { ...own, user_id: String(record.id), rule: 'AEI_M', post: 'مدیر', phone: '09151000016' }
  expect(await post('/update', takeOver)).toMatchObject({ status: 403 })
  for (const action of ['EditPost', 'SourceAccessed', 'DeletePost', 'Disabled'])
    expect(await act('admin', action, { description: 'بازنشسته شد' })).toMatchObject({ status: 403 })
  expect(await post(`/tokens/${session}`)).toMatchObject({ status: 403 })
  expect(record).toEqual(before)
})

// The curator has a surface post. The rights of ground.admin are those of another domain, while
// the supervisor has those of WRS_Surface_Master.
it('ends sessions of others only for those who may act on them', async () => {
  const client = createClient()
  const { answer } = await client.signIn('curator')
  const [id] = answer.Token.split('|')
  await client.signIn('ground.admin')
  expect(await client.post(`/tokens/${id}`)).toMatchObject({ status: 403 })
  await client.signIn('supervisor')
  expect(await client.post(`/tokens/${id}`)).toMatchObject({ status: 200 })
  expect(client.data.sessions.some(session => session.id === Number(id))).toBe(false)
})
