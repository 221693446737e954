import { defineStore } from 'pinia'
import { ref } from 'vue'
import { useDeviceStore } from '@/core/device/deviceStore'
import { attempt } from '@/core/values/attempt'
import { inTime } from '@/core/values/inTime'
import { sleep } from '@/core/values/sleep'
import { ask, wholeMark, type CompletionRequest } from './siteSetting'

/** Between two tries, in milliseconds. It doubles as long as they bring nothing. */
const shortestPause = 1_000
const longestPause = 300_000

/** So long the scripts of the service worker may take. */
const patience = 30_000

/** The browser stops a service worker after some minutes, in the middle of its work too. The next question starts it again. */
const questionInterval = 20_000

const register = () => navigator.serviceWorker.register('/service-worker.js')

/** Brings all files of the app onto the device, so that it opens and works without a connection. */
export const useAppFilesStore = defineStore('appFiles', () => {
  /**
   * "coming" while files are on their way, "missing" while nothing is until the next try. It is "here", too, where there
   * is nothing to wait for, and as long as nobody knows.
   */
  const state = ref<'here' | 'coming' | 'missing'>('here')
  let endPause = () => {}
  let work = Promise.resolve()

  /** A former release that is whole serves as well. */
  async function tell(news: 'coming' | 'missing') {
    state.value = (await caches.match(wholeMark)) ? 'here' : news
  }

  /** Has the service worker fetch what it lacks, and gives how many files are still missing. */
  async function fetchMissing(isFirstTry: boolean) {
    const registered: unknown = await inTime(register(), patience)
    if (!registered) return 0 // the browser allows no worker
    const registration = await inTime(navigator.serviceWorker.ready, patience)
    // By now the server may only have the files of a later release. Where it is down, it is asked for no more than this.
    if (!isFirstTry) await inTime(registration.update(), patience)
    await tell(navigator.onLine ? 'coming' : 'missing')
    return askWorker(registration)
  }

  function askWorker(registration: ServiceWorkerRegistration) {
    const question: CompletionRequest = { type: 'COMPLETE_BUILD' }
    let timer: ReturnType<typeof setInterval> | undefined
    const answer = new Promise<number>(resolve => {
      const askOnce = async () =>
        registration.active && resolve(await ask<number>(registration.active, question))
      timer = setInterval(askOnce, questionInterval)
      askOnce()
    })
    return answer.finally(() => clearInterval(timer))
  }

  async function fetchUntilWhole() {
    let missing = Infinity
    let pause = shortestPause
    for (let isFirstTry = true; ; isFirstTry = false) {
      let left = missing
      await attempt('files of the app', async () => (left = await fetchMissing(isFirstTry)))
      if (!left) break

      await tell('missing')
      if (left < missing) pause = shortestPause
      missing = left
      await rest(pause * (1 + Math.random())) // or all phones of an office would come back at once
      pause = Math.min(2 * pause, longestPause)
    }
    state.value = 'here'
  }

  const rest = (pause: number) =>
    Promise.race([sleep(pause), new Promise<void>(resolve => (endPause = resolve))])

  /** Goes on until all is there, and again with each release that takes over. */
  function goOn() {
    work = work.then(fetchUntilWhole)
    endPause()
  }

  async function fetchAll() {
    if (!navigator.serviceWorker) return
    if (useDeviceStore().isNative) return register() // the phone shell has all files in its own package
    navigator.serviceWorker.addEventListener('controllerchange', goOn)
    addEventListener('online', () => endPause())
    goOn()
  }

  /** At once, and not only after the pause. */
  function tryAgain() {
    if (state.value === 'missing') state.value = 'coming'
    endPause()
  }

  return { state, fetchAll, tryAgain }
})
