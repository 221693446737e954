/*
 * Checks how a session begins, which screens it opens and how it ends, in one tab or several. The
 * harder cases cut a sign-out short, undo what the browser wrote down, or end the session on the
 * server's side. They compare three places that have to agree: the address shown, the sessions at
 * the office and the rows stored on the device.
 */
import type { AccountName } from '../server/accounts/accounts'
import { expect, signedOutPlace, test } from './fixtures.testing'
import { countStoredRows } from './storedRows.testing'

test('a newcomer starts at the landing screen, signs in and is still signed in after a reload', async ({
  page,
  user,
}) => {
  await page.goto('/')
  await page.getByRole('button', { name: 'شروع' }).click()
  await expect(page).toHaveURL('/login')

  await user.signIn('operator')
  await expect(page).toHaveURL('/home')
  await page.reload()

  await expect(page).toHaveURL('/home')
  await expect(page.getByRole('link', { name: 'آبهای سطحی' })).toBeVisible()
})

/**
 * Each row becomes a test of its own, and `because` serves only its title. Where `opens` and
 * `meets` differ, the app is expected to redirect.
 */
const visits: { who: AccountName; opens: string; meets: string; because: string }[] = [
  { who: 'operator', opens: '/surface/rain', meets: '/surface/rain', because: 'the right to record rain' },
  { who: 'operator', opens: '/users', meets: '/home', because: 'no right to manage users' },
  { who: 'admin', opens: '/users', meets: '/users', because: 'the right to manage users' },
  { who: 'expert', opens: '/ground/pumps', meets: '/ground/pumps', because: 'the rights of a colleague' },
  { who: 'supervisor', opens: '/login', meets: '/home', because: 'an open session' },
  { who: 'curator', opens: '/surface', meets: '/home', because: 'no rights but his stations' },
  { who: 'unconfirmed', opens: '/ground', meets: '/home', because: 'a post that nobody has confirmed' },
  { who: 'incomplete', opens: '/home', meets: '/user-update', because: 'a record that lacks data' },
  { who: 'unverified', opens: '/home', meets: '/verify-user', because: 'no verified address' },
]
for (const { who, opens, meets, because } of visits) {
  test(`${who} opens ${opens} and meets ${meets}: ${because}`, async ({ page, user }) => {
    await user.signIn(who)
    // This loads the app anew, so the session has to be taken up again before the rights can
    // decide.
    await page.goto(opens)

    await expect(page).toHaveURL(meets)
  })
}

test('signing out leaves no session and no rows behind', async ({ page, user, office }) => {
  await user.signIn('operator')
  // Waits for a well-filled device, as a count of 0 after the sign-out would otherwise prove
  // little.
  await expect.poll(() => user.countStoredRows()).toBeGreaterThan(1000)
  await user.signOut()

  await expect(page).toHaveURL('/')
  expect(office.data.sessions).toEqual([])
  expect(await user.countStoredRows()).toBe(0)
  await page.goto('/home')
  await expect(page).toHaveURL('/login')
})

test('a sign-out on its way keeps its menu, whatever its user taps', async ({ page, user, office }) => {
  office.spoilAnswers({ path: '/logout', answer: 'slow', seconds: 2 })
  await user.signIn('operator')
  await user.signOut()
  // The office has dropped the session while its answer is held back for two seconds. The taps
  // below are meant for that gap.
  await expect.poll(() => office.data.sessions).toEqual([])
  await page.getByRole('link', { name: 'حساب کاربری' }).click()
  await page.getByRole('button', { name: 'بستن' }).click()
  await page.goBack()

  await expect(page.getByText('در حال خروج...')).toBeVisible()
  await expect(page).toHaveURL('/')
})

test('a sign-out holds, though the device dies before the browser has written it down', async ({
  page,
  user,
}) => {
  await user.signIn('operator')
  await expect(page.getByRole('link', { name: 'آبهای سطحی' })).toBeVisible()
  // Copies the entries into a plain object, which can leave the page and be put back later.
  const written = await page.evaluate(() => ({ ...localStorage }))
  await user.signOut()
  await expect(page).toHaveURL('/')

  // Restores the storage of the signed-in state, as if the sign-out had never reached the disk.
  // Opening the home screen must still lead to the sign-in.
  await page.evaluate(entries => Object.assign(localStorage, entries), written)
  await page.goto('/home')
  await expect(page).toHaveURL('/login')
})

test('a sign-out that was cut off leaves nothing behind at the next start', async ({
  page,
  user,
  office,
  context,
}) => {
  await user.signIn('operator')
  await expect.poll(() => user.countStoredRows()).toBeGreaterThan(office.data.sources.length)
  const other = await context.newPage()
  // A plain file of the same origin shares the app's locks without starting the app in this tab.
  await other.goto('/manifest.webmanifest')
  // Whoever reads the local tables holds them, so they can't be emptied yet.
  await other.evaluate(
    () =>
      new Promise<void>(resolve => {
        // The outer promise resolves once the lock is held, so the test goes on. The inner one
        // never settles, which keeps the lock until the tab is closed.
        navigator.locks.request('APP_DATABASE', { mode: 'shared' }, () => {
          resolve()
          return new Promise(() => {})
        })
      }),
  )
  await user.signOut()
  await expect.poll(() => page.evaluate(countStoredRows, 'SIGN_OUTS')).toBeGreaterThan(0) // noted down
  // The signing-out page goes first, while the lock is still held. In the other order it could
  // empty the tables before it closes.
  await page.close()
  await other.close()

  const next = await context.newPage()
  await next.goto('/')
  // Nobody signs in here: the start of the app alone has to finish the clearing.
  await expect.poll(() => next.evaluate(countStoredRows, 'APP_DATABASE')).toBe(0)
})

test('a second tab goes on with the session that the first one opened anew', async ({
  page,
  user,
  office,
  context,
}) => {
  await user.signIn('operator')
  const second = await context.newPage()
  // Listens before the page is opened, so that no quick answer is missed. Once both have come, the
  // second tab has no request under way that would meet the ended session.
  const lastRequests = ['sources', 'notifications'].map(path => second.waitForResponse(`**/api/${path}`))
  await second.goto('/home')
  await Promise.all(lastRequests)
  office.endSessions()
  await page.reload()
  await expect(page).toHaveURL(signedOutPlace)
  await user.signIn('operator')
  // The second tab was not reloaded, yet it must go on with the new session.
  await expect(second.getByRole('link', { name: 'آبهای سطحی' })).toBeVisible()

  await second.getByRole('button', { name: 'فهرست' }).click()
  await second.getByRole('button', { name: 'خروج' }).click()
  await expect(second).toHaveURL('/')
  // Signing out in the second tab has to end the session that the first one opened.
  expect(office.data.sessions).toEqual([])
})

test('a session that the server ended leads back to the start, with one message', async ({
  page,
  user,
  office,
}) => {
  // Set up before the sign-in that triggers the request. Ending the session earlier could let this
  // request meet it, ahead of the reload.
  const lastOfHome = page.waitForResponse('**/api/notifications')
  await user.signIn('operator')
  await lastOfHome
  office.endSessions()
  await page.reload()

  await expect(page).toHaveURL('/')
  // However many requests the ended session refuses, the user is told once.
  await expect(page.getByText('شما از سیستم خارج شدهاید')).toHaveCount(1)
})
