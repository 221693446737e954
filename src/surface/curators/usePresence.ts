import { timeNow } from '@/ui/forms/times/timeRange'
import { openingOf, type Slot } from './slots'

/**
 * For how long the curator has been at the station: since the screen was opened, or since the last reading arrived. On
 * a screen that was left open overnight it begins with the first reading of the new day.
 */
export function usePresence(slots: readonly Slot[]) {
  let since = timeNow()
  const beginPresence = () => void (since = timeNow())

  function presence() {
    const now = timeNow()
    const today = now.slice(0, 10)
    const [firstSlot] = slots
    const start = firstSlot && since < today ? openingOf(firstSlot, today) : since
    return Math.max(0, Math.floor((Date.parse(now) - Date.parse(start)) / 1000)) // the clock may have been set right
  }
  return { presence, beginPresence }
}
