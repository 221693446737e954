import { onScopeDispose } from 'vue'
import { sleep } from '@/core/values/sleep'
import { RequestBusy } from './requestStore'

const interval = 500

/**
 * Calls a loader every 500 ms until the road to the server was free for it, and gives a function that stops.
 * The next call waits for the last one; a loader that throws is logged and not called again.
 */
export function pollServer(fetch: () => unknown) {
  let stopped = false
  let timer = setTimeout(call, interval)

  async function call() {
    try {
      const answer = await fetch()
      if (answer === RequestBusy && !stopped) timer = setTimeout(call, interval)
    } catch (error) {
      console.error('[polling] The loader failed and is not called again:', error)
    }
  }

  return () => {
    stopped = true
    clearTimeout(timer)
  }
}

/** Sends at once what a user or the start waits for, and again every 500 ms while the road is taken. */
export async function sendWhenFree(send: () => unknown) {
  while ((await send()) === RequestBusy) await sleep(interval)
}

/** Polling that ends with the screen. `setFetch` starts it, anew if it was under way. */
export function usePolling(fetch: () => unknown) {
  let stop = () => {}
  let closed = false
  let calling = false

  /** A new start may come while the loader still runs: then the loader itself is what is busy. */
  async function fetchAlone() {
    if (calling) return RequestBusy
    calling = true
    try {
      return await fetch()
    } finally {
      calling = false
    }
  }

  function setFetch() {
    stop()
    if (!closed) stop = pollServer(fetchAlone)
  }

  onScopeDispose(() => {
    closed = true
    stop()
  })

  return { setFetch }
}
