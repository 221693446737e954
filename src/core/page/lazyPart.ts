import { sleep } from '@/core/values/sleep'
import { Toast } from './toast'

const triesEvery = 30_000
/** Safari can't tell when it is idle. */
const whenIdle = globalThis.requestIdleCallback ?? setTimeout

/** A part of the app that no screen has to wait for, as the calendar of a field, the camera or a map. */
export function lazyPart<Part>(load: () => Promise<Part>) {
  let part: Promise<Part> | undefined

  /** What failed is forgotten, so that the next one to ask tries again. */
  async function fetchPart() {
    try {
      return await (part ??= load())
    } catch (error) {
      part = undefined
      throw error
    }
  }

  /** For what shows by itself: it comes as soon as it can be had. */
  async function awaitPart(): Promise<Part> {
    try {
      return await fetchPart()
    } catch {
      await sleep(triesEvery)
      return awaitPart()
    }
  }

  return {
    fetchPart,
    awaitPart,
    /** For what a tap opens: it is there by then, when the line may be gone, and comes once the device is idle. */
    preparePart: () => void whenIdle(awaitPart),
    /** Gives nothing where the part can't be had. The user has then been told so. */
    async openPart() {
      try {
        return await fetchPart()
      } catch (error) {
        console.warn('[part] It could not be fetched:', error)
        Toast.vesk('error', 'این بخش بارگیری نشد. اتصال اینترنتی خود را بررسی و دوباره تلاش نمایید')
      }
    },
  }
}
