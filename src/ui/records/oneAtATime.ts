/** Runs a piece of work one at a time. Whatever asks for it meanwhile gets one more run afterwards. */
export function oneAtATime(work: () => Promise<void>) {
  let isWanted = false
  let running: Promise<void> | null = null

  async function runWhileWanted() {
    try {
      while (isWanted) {
        isWanted = false
        await work()
      }
    } finally {
      running = null
    }
  }

  return () => {
    isWanted = true
    running ??= runWhileWanted()
    return running
  }
}
