import { vi } from 'vitest'

/** For tests: a screen that is closed goes on until its last answer is written, and would mix with the next page. */
export const untilWritten = () =>
  vi.waitUntil(async () => {
    const { held = [] } = await navigator.locks.query()
    return !held.some(({ name }) => name?.startsWith('open '))
  })
