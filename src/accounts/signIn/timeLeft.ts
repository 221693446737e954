import type { Activation } from '@/core/values/accountAnswer'

/** The life of a code, in seconds, where the server doesn't tell it. */
const usualLife = 180

/**
 * What is left of a code's life, `age` seconds after it came. It ends by the clock, which goes on while a phone sleeps,
 * and by its age, since a clock can be put back.
 */
export function timeLeft({ expired_at, total = 0 }: Activation, age: number, now: number) {
  const life = total > 0 ? total : usualLife
  const untilEnd = expired_at ? (Date.parse(expired_at) - now) / 1000 : Infinity
  const seconds = Math.max(0, Math.floor(Math.min(life - age, untilEnd)))
  return { seconds, percent: (seconds / life) * 100 }
}
