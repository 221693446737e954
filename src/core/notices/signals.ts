import { attempt } from '@/core/values/attempt'

// A device may refuse both, as any sound before the page was first touched. That stops nothing else.

export const playSound = (address: string) => attempt('sound', () => new Audio(address).play())

/** For so many milliseconds. */
export const vibrate = (length: number) => attempt('vibration', () => length && navigator.vibrate?.(length))
