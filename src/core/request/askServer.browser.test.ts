/*
 * Checks what `askServer` makes of an answer, when it opens the next screen, and how requests
 * share the one road. The fake server has to start before the first request of a test, because it
 * answers only stores created after it. The router's `push` is replaced, so a test sees which
 * screen would open without leaving its page.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { router } from '@/appRouter.testing'
import { toasts } from '@/core/page/toast'
import { sleep } from '@/core/values/sleep'
import { askServer, type ServerReply } from './askServer'
import { startFakeServer, type FakeAnswer } from './fakeServer.testing'

const push = vi.spyOn(router, 'push').mockResolvedValue()

beforeEach(() => {
  localStorage.clear()
  // Empties the shared list in place, so that toasts of an earlier test aren't counted.
  toasts.splice(0)
  vi.clearAllMocks()
})

const errors = { depth: 'عمق نامعتبر است' }

it.each<{ answer?: FakeAnswer; reply: ServerReply; because: string }>([
  { answer: { body: [1] }, reply: { end: 'success', data: [1] }, because: 'the server agrees' },
  { answer: { status: 204 }, reply: { end: 'success', data: null }, because: 'an empty answer agrees too' },
  {
    answer: { status: 422, body: { errors } },
    reply: { end: 'refused', corrections: errors },
    because: 'a field has to be corrected',
  },
  { answer: { status: 422 }, reply: { end: 'failed', status: 422 }, because: 'nobody knows what to correct' },
  { answer: { status: 403 }, reply: { end: 'failed', status: 403 }, because: 'the user may not' },
  {
    answer: { status: 403, body: '<html>' },
    reply: { end: 'silence' },
    because: 'a network can refuse, too',
  },
  { answer: { status: 503 }, reply: { end: 'silence' }, because: 'the server is being updated' },
  { answer: undefined, reply: { end: 'silence' }, because: 'the connection broke' },
  { answer: { body: '<html>' }, reply: { end: 'silence' }, because: "a hotel's own page is no answer" },
])('ends in $reply.end: $because', async ({ answer, reply }) => {
  startFakeServer(() => answer)

  // The body matters as much as the status: a 403 with JSON or nothing in it is a refusal, but
  // with HTML it is taken for a page of the network and ends in silence.
  expect(await askServer('/rains/store')).toEqual(reply)
})

it('lets the caller go on before the next screen opens, and opens none behind the back of the user', async () => {
  startFakeServer(() => ({ body: { toast: ['success', 'ثبت شد'], goto: 'app_home' } }))
  const ask = async (inBackground?: boolean) => (await askServer('/login', {}, { inBackground })).end

  await ask()
  // Holds only because the screen opens `afterwards`: the caller gets its turn first, for example
  // to store a session.
  expect(push).not.toHaveBeenCalled()
  await vi.waitFor(() => expect(push).toHaveBeenCalledWith({ name: 'app_home', replace: true }))
  await ask(true)
  // Gives a screen that wrongly opens late the time to show up, or the check below would pass too
  // early.
  await sleep(50)

  expect(push).toHaveBeenCalledOnce()
  expect(toasts).toHaveLength(1)
})

it('gives up while another request runs, unless it may wait, and for as long as it may', async () => {
  // The first request keeps the road taken for 700 ms, long enough for the other three to find it
  // so.
  const sent = startFakeServer(({ path }) => (path === '/first' ? sleep(700).then(() => ({})) : {}))
  let isOpen = true
  const first = askServer('/first')
  const patient = askServer('/second', {}, { waitsWhile: () => true })
  const closed = askServer('/third', {}, { waitsWhile: () => isOpen })
  // Withdraws the third request while it waits. Its `send` isn't tried again, so its reply stays
  // at the initial `busy`.
  isOpen = false

  expect(await askServer('/fourth')).toEqual({ end: 'busy' })
  expect(await closed).toEqual({ end: 'busy' })
  expect([(await first).end, (await patient).end]).toEqual(['success', 'success'])
  // `busy` promises that nothing was sent, so neither `/third` nor `/fourth` may have arrived.
  expect(sent.map(({ path }) => path)).toEqual(['/first', '/second'])
})
