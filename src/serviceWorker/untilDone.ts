/**
 * Gives work that a run of the worker begins once. The work tells how much is left; as long as that is something, it can
 * be asked to go on. Whoever comes while it is under way waits for the same end.
 */
export function untilDone(work: () => Promise<number>) {
  let left = 0
  let lastTry: Promise<number> | undefined

  const begin = () => (lastTry ??= work().then(rest => (left = rest)))
  function goOn() {
    if (left) lastTry = undefined
    left = 0
    return begin()
  }
  return { begin, goOn }
}
