/*
 * Runs useFreshUser inside an empty component against a fake server and counts the requests in
 * `sent`. openHome sets the session and the age of the record, pass moves the clock, and look
 * plays a change of visibility. The server reads `answer` at each request, so a test can change
 * the reply midway.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { useUserStore } from '@/core/account/userStore'
import { useNetworkStore } from '@/core/device/networkStore'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { useFreshUser } from './useFreshUser'

const unconfirmed = { ...fakeUser, rule_verified_at: null }

let answer: FakeAnswer | undefined
let sent: ReturnType<typeof startFakeServer>

beforeEach(() => {
  localStorage.clear()
  // setTimeout stays real, because pass uses it to wait for answers. Date has to move along with
  // the interval, or the record would never age.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] })
  sent = startFakeServer(() => answer)
})
afterEach(() => vi.useRealTimers())

/** What the time brings on a home screen that just opened, with a record that came a while ago. */
async function openHome(User: object, secondsAgo = 0) {
  useRequestStore().$patch({ Token: '3|secret', User })
  answer = { body: { Model: User } }
  // The record is fresh at this moment, and the pass below ages it before the hook first looks at
  // it.
  useUserStore().RefreshedAt = Date.now()
  await pass(secondsAgo)
  return render({ setup: useFreshUser, render: () => null })
}
async function pass(seconds: number) {
  vi.advanceTimersByTime(seconds * 1000)
  await new Promise(resolve => setTimeout(resolve, 20)) // for the answers
}
async function look(isSeen = true) {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(!isSeen)
  document.dispatchEvent(new Event('visibilitychange'))
  await pass(0)
}

it('asks every minute, and at each new look, whether the office has confirmed the post', async () => {
  const home = await openHome(unconfirmed)
  await pass(59)
  expect(sent).toHaveLength(0)
  await pass(1)
  await pass(60)
  expect(sent).toHaveLength(2)
  await pass(30)
  // The last request was 30 seconds ago, more than the 10 that a waiting user's record must reach.
  await look()
  expect(sent).toHaveLength(3)

  await look(false)
  await pass(600)
  expect(sent).toHaveLength(3)
  answer = { body: { Model: fakeUser } }
  await look()
  expect(useRequestStore().User).toMatchObject({ rule_verified_at: fakeUser.rule_verified_at })
  // A confirmed user is left alone by the interval, even once the record is older than five
  // minutes.
  await pass(600)
  expect(sent).toHaveLength(4)

  // Waiting again, so the silence that follows can only come from the unmounting.
  useRequestStore().User = unconfirmed
  await home.unmount()
  await pass(600)
  await look()
  expect(sent).toHaveLength(4)
})

it.each([
  { secondsAgo: 290, asks: 0 },
  { secondsAgo: 310, asks: 1 },
])(
  'asks $asks times for a confirmed user who came home after $secondsAgo s',
  async ({ secondsAgo, asks }) => {
    await openHome(fakeUser, secondsAgo)
    await pass(250)
    expect(sent).toHaveLength(asks)
  },
)

it('asks again every minute after a failure, also for a confirmed user', async () => {
  await openHome(fakeUser)
  answer = undefined
  await useUserStore().refreshUser()
  expect(sent).toHaveLength(1)
  await pass(60)
  answer = { body: { Model: fakeUser } }
  await pass(60)
  await pass(250)
  // One by hand, a failed one after a minute and a good one after two; then the interval rests.
  expect(sent).toHaveLength(3)
})

it('asks nothing without a connection or a session', async () => {
  await openHome(unconfirmed)
  useNetworkStore().connected = false
  await pass(120)
  useNetworkStore().connected = true
  useRequestStore().Token = null
  await pass(120)
  expect(sent).toHaveLength(0)
})
