/**
 * Runs a step that the rest doesn't depend on. It starts at once; its failure is logged and never passed on.
 */
export async function attempt(what: string, step: () => unknown) {
  try {
    await step()
  } catch (error) {
    console.error(`[${what}] failed:`, error)
  }
}
