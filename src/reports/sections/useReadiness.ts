import { onScopeDispose, ref, watch } from 'vue'

interface ReadinessSettings<Way extends unknown[]> {
  /** Whether something is missing. It leads the user there. */
  isHeldUp: (...way: Way) => boolean
  /** Whether photos or files are still being made ready. */
  isPreparing: () => boolean
}

const whenTrue = (holds: () => boolean) =>
  new Promise<unknown>(resolve => (holds() ? resolve(true) : watch(holds, resolve, { once: true })))

/** Tells when the record of the calling screen may go. `Way` is what its checks have to know of that, if anything. */
export function useReadiness<Way extends unknown[] = []>({ isHeldUp, isPreparing }: ReadinessSettings<Way>) {
  const isClosed = ref(false)
  onScopeDispose(() => (isClosed.value = true))

  /** Waits for photos and files, and tells whether the screen still stands then. */
  async function isPrepared() {
    await whenTrue(() => isClosed.value || !isPreparing())
    return !isClosed.value
  }

  /** Asks once more after the wait, in which the user may have gone on. */
  const isReady = async (...way: Way) => !isHeldUp(...way) && (await isPrepared()) && !isHeldUp(...way)

  return { isClosed, isPrepared, isReady }
}
