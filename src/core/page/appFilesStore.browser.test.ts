/*
 * Runs the store's loop of tries against a fake service worker and a fake clock, while the caches
 * stay those of the browser. A test queues the outcomes of the coming tries, starts fetchAll and
 * lets time pass. Each try takes one outcome off the queue and notes its second, so the noted
 * seconds show how long the pauses were.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { useAppFilesStore } from './appFilesStore'
import { loadPage } from './loadPage.testing'
import { wholeMark } from './siteSetting'

const second = 1000

beforeEach(async () => {
  vi.useFakeTimers()
  // This takes the random share out of the pauses, so that they last exactly 1, 2, 4 seconds and
  // so on.
  vi.spyOn(Math, 'random').mockReturnValue(0)
  vi.spyOn(console, 'error').mockImplementation(() => {})
  await caches.delete('StaticCache-vformer')
  loadPage()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/** A service worker that leaves so many files missing with each try; "down" is a server that doesn't answer. */
function startWorker(tries: (number | 'down')[]) {
  const tried: number[] = []
  const start = Date.now()
  // Serves as both register and update. It leaves a number in the queue for postMessage to take,
  // so that one try uses up one entry.
  const askServer = async () => {
    if (tries[0] !== 'down') return registration
    tried.push((Date.now() - start) / second)
    tries.shift()
    throw new TypeError('no answer')
  }
  const active = {
    postMessage(_: unknown, [port]: MessagePort[]) {
      tried.push((Date.now() - start) / second)
      port?.postMessage(tries.shift())
    },
  }
  const registration = { active, update: askServer } as unknown as ServiceWorkerRegistration
  vi.spyOn(navigator.serviceWorker, 'register').mockImplementation(askServer)
  vi.spyOn(navigator.serviceWorker, 'ready', 'get').mockResolvedValue(registration)
  return tried
}

/** Time passes, slowly enough for the device's caches and for messages. */
async function pass(seconds: number) {
  for (let passed = 0; passed < seconds; passed++) {
    for (let turn = 0; turn < 5; turn++) await caches.match('/')
    await vi.advanceTimersByTimeAsync(second)
  }
}

it('tries again after growing pauses, and soon where files have come', async () => {
  const tried = startWorker(['down', 'down', 'down', 300, 200, 200, 0])
  const files = useAppFilesStore()
  files.fetchAll()
  expect(files.state).toBe('here') // nobody knows yet

  await pass(10)
  expect(files.state).toBe('missing')
  await pass(60)
  expect(files.state).toBe('here')
  // Three failures let the pause grow from 1 to 2 and 4 seconds. 300 is less than the unknown
  // number before it, and 200 less than 300, so 1 second follows each. The second 200 is no
  // progress, and the pause doubles to 2.
  expect(tried).toEqual([0, 1, 3, 7, 8, 9, 11])
})

it('tries at once for those who want it, and when the line comes back', async () => {
  const tried = startWorker(Array(7).fill('down'))
  const files = useAppFilesStore()
  files.fetchAll()
  await pass(20)
  expect(tried).toEqual([0, 1, 3, 7, 15])

  // After the try at 15 the pause lasts 16 seconds, so without this call the next one would come
  // at 31.
  files.tryAgain()
  expect(files.state).toBe('coming')
  await pass(1)
  expect(files.state).toBe('missing')
  dispatchEvent(new Event('online'))
  await pass(1)
  expect(tried.slice(5)).toEqual([20, 21])
})

it.each([
  {
    because: 'a former release is whole',
    prepare: async () => (await caches.open('StaticCache-vformer')).put(wholeMark, new Response()),
  },
  {
    because: 'the browser allows no worker',
    prepare: () => vi.spyOn(navigator.serviceWorker, 'register').mockResolvedValue(undefined as never),
  },
])('has nothing to tell where $because', async ({ prepare }) => {
  // 300 missing files would make the state "missing", if the case didn't prepare a reason against
  // it.
  startWorker([300, 300])
  await prepare()
  const files = useAppFilesStore()
  files.fetchAll()

  await pass(3)
  expect(files.state).toBe('here')
})
