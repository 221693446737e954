/*
 * Follows a returned report to its author's inbox and device, then checks that another user can
 * neither read nor delete the message. The helper plays both users through the same client,
 * signing in again at each change, and hands back the inbox from before along with the messages
 * that came since.
 */
import { expect, it } from 'vitest'
import { createClient } from '../client.testing'
import { allKinds } from '../reports/kinds'
import type { Notice } from './inboxes'

const reason = 'عکس خوانا نیست'

/** A report of "operator" that "controller" returns. */
async function returnReport() {
  const client = createClient()
  const [report] = allKinds
    .filter(({ url }) => url === 'evaporations')
    .flatMap(client.data.archive.reportsOf)
    .filter(({ user_id, lvl }) => user_id === 1 && lvl === 2)
  await client.signIn('operator')
  // Puts a token on the operator's session before the return: tellAuthor collects the tokens at
  // that moment, and a later one would not be in the push.
  await client.post('/subscribe', { token: 'a-browser' })
  const before: Notice[] = (await client.post('/notifications')).answer

  await client.signIn('controller')
  await client.post(`/evaporations/${report?.id}`, { action: 'Returned', description: reason })
  await client.signIn('operator')
  // ISO times sort as text in the order of time, so the last is the newest and only what changed
  // after it comes back.
  const LastUpdated =
    before
      .map(({ updated_at }) => updated_at)
      .sort()
      .at(-1) ?? ''
  const fresh: Notice[] = (await client.post('/notifications', { LastUpdated })).answer
  return { ...client, before, fresh }
}

it('tells the author what became of a report, in the inbox and on the device', async () => {
  const { data, before, fresh } = await returnReport()
  expect(before.length).toBeGreaterThan(10)
  // In the generated past the messages of age 0, 1 and 2 stay unread.
  expect(before.filter(({ read_at }) => !read_at)).toHaveLength(3)
  expect(fresh).toMatchObject([
    {
      read_at: null,
      data: {
        title: 'پیمان دهقان',
        icon: '/storage/profile-photos/11.svg',
        body: expect.stringMatching(/برگشت توسط ناظر$/),
      },
    },
  ])

  const [push] = data.pushes
  expect(push).toMatchObject({
    to: 1,
    tokens: ['a-browser'],
    message: { notification: { title: 'پیمان دهقان' } },
  })
  expect(push?.message.data.id).toBe(fresh[0]?.id)
  expect(JSON.parse(push?.message.data.data ?? '')).toMatchObject({ id: fresh[0]?.id, user_id: 11 })
})

it('reads and deletes messages of nobody but their receiver', async () => {
  const { fresh, post, signIn } = await returnReport()
  const id = String(fresh[0]?.id)
  await signIn('expert')
  // The search covers the expert's own inbox only, so the id of the operator's message is not
  // found.
  expect((await post('/readNotify', { id })).status).toBe(404)
  expect((await post('/deleteNotify', { id })).status).toBe(404)

  await signIn('operator')
  expect((await post('/readNotify', { id })).answer).toEqual({
    NotificationRead: id,
    read_at: expect.any(String),
  })
  expect((await post('/deleteNotify', { id })).answer).toEqual({ NotificationDeleted: id })
  const { answer } = await post('/notifications')
  expect(answer.map((notice: Notice) => notice.id)).not.toContain(id)
})
