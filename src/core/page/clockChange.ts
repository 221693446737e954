const leastJump = 100

/** How far the device's clock is ahead of the page's own, which nobody can set. */
const lead = () => Date.now() - performance.now()

/**
 * Vue tells by the device's clock whether a listener was there before an event: of several on its way, all but the
 * first to hear it are deaf to what seems older than they are. Whoever puts a fast clock right would make the page deaf
 * until the clock has caught up. So events go on from the latest time that the clock has ever shown.
 */
export function outliveClockChange() {
  let highest = lead()
  function lostTime() {
    const now = lead()
    highest = Math.max(highest, now)
    return highest - now > leastJump ? highest - now : 0
  }

  // The name of Vue's own mark, which the first listener of an event sets.
  Object.defineProperty(Event.prototype, '_vts', {
    configurable: true,
    set(this: Event, time: number) {
      Object.defineProperty(this, '_vts', { value: time + lostTime() })
    },
  })
  document.addEventListener('visibilitychange', lostTime) // on the way to the settings of the device
}
