import type { Activation } from '@/core/values/accountAnswer'

/** The life of a code, in seconds, where the server doesn't tell it. */
const usualLife = 180

/** What is left of a code's life. `opened` is when its screen opened: codes without an end count from then. */
export function timeLeft({ expired_at, total = 0 }: Activation, opened: number, now: number) {
  const end = expired_at ? Date.parse(expired_at) : opened + usualLife * 1000
  const seconds = Math.max(0, Math.floor((end - now) / 1000))
  const life = total > 0 && total >= seconds ? total : usualLife
  return { seconds, percent: (seconds / life) * 100 }
}
