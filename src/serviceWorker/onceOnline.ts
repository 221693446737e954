/** Gives work that is done once in a run of the worker, but not without a line. Where that is lost, the work may go on. */
export function onceOnline(work: () => Promise<void>) {
  let underWay: Promise<void> | undefined

  return async () => {
    if (!navigator.onLine) return
    await (underWay ??= work())
    if (!navigator.onLine) underWay = undefined
  }
}
