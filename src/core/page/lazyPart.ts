import { Toast } from './toast'

const triesEvery = 60_000
/** Safari can't tell when it is idle. */
const whenIdle = globalThis.requestIdleCallback ?? setTimeout

/** A part of the app that a tap opens, as the calendar of a field or the camera, so that no screen has to wait for it. */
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

  /** Has the part there by the time of the tap, when the line may be gone: it comes as soon as the device is idle. */
  function preparePart() {
    whenIdle(() => fetchPart().catch(() => setTimeout(preparePart, triesEvery)))
  }

  return {
    fetchPart,
    preparePart,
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
