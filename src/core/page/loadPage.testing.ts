import { createPinia, type PiniaPluginContext } from 'pinia'
import persistedState from 'pinia-plugin-persistedstate'
import { afterEach, beforeEach } from 'vitest'
import { cleanup } from 'vitest-browser-vue'
import { createApp } from 'vue'

/**
 * What a test opens ends with it, as a browser ends a page: nothing goes on, and its locks are free. Otherwise a late
 * step of an old screen would reach the device and the server of the next test, and make the old stores current there.
 * A page that was opened before the first test stays.
 */
let life = new AbortController()
beforeEach(() => {
  life = new AbortController()
})
afterEach(() => {
  cleanup()
  life.abort()
})

const never = new Promise<never>(() => {})

/** Takes a step for a page. Whoever awaits it goes on only while that is open. */
function take(page: AbortSignal, step: () => unknown) {
  if (page.aborted) return never
  const result = step()
  return result instanceof Promise ? result.finally(() => page.aborted && never) : result
}

function endActionsWith(page: AbortSignal) {
  return ({ options, store }: PiniaPluginContext) =>
    Object.fromEntries(
      Object.keys(options.actions).map(name => {
        const act = store[name]
        return [name, (...given: unknown[]) => take(page, () => act(...given))]
      }),
    )
}

type Work = (lock: Lock | null) => unknown
const takeLock = navigator.locks.request.bind(navigator.locks) as (...given: unknown[]) => Promise<unknown>
navigator.locks.request = ((...given: unknown[]) => {
  const { signal } = life
  const work = given.pop() as Work
  const isOver = new Promise(resolve => signal.addEventListener('abort', resolve))
  return take(signal, () => takeLock(...given, (lock: Lock | null) => Promise.race([work(lock), isOver])))
}) as LockManager['request']

/** For tests: the state of a page that was just loaded. Stores find what earlier ones kept on the device. */
export function loadPage() {
  const stores = createPinia().use(persistedState).use(endActionsWith(life.signal))
  createApp({ render: () => null }).use(stores)
}
