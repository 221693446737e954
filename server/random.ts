/** Numbers that look random and are the same at every start, so that a test meets the data it knows. */
export function createRandom(seed: number) {
  /** From 0 up to 1 (mulberry32). */
  function fraction() {
    seed = (seed + 0x6d2b79f5) | 0
    let mixed = Math.imul(seed ^ (seed >>> 15), 1 | seed)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }

  const between = (low: number, high: number) => low + fraction() * (high - low)
  const whole = (low: number, high: number) => Math.floor(between(low, high + 1))
  const pick = <T>(list: readonly T[]): T => list[whole(0, list.length - 1)] as T
  /** The first ones come up most. */
  const pickCommon = <T>(list: readonly T[]): T => list[Math.floor(fraction() ** 2 * list.length)] as T
  const oneIn = (times: number) => whole(1, times) === 1

  return { between, whole, pick, pickCommon, oneIn }
}

export type Random = ReturnType<typeof createRandom>
