const patience = 10_000

/** It names the build: each has another one. */
export const mainScript = (page: Document) => page.querySelector('script[type=module]')?.getAttribute('src')

/**
 * Whether a fresh page would run on other files than this one. After an update the server has only the new
 * ones, and a screen that was not opened before can't be fetched any more.
 */
export async function isPageOutdated() {
  try {
    const response = await fetch('/', { signal: AbortSignal.timeout(patience) })
    const fresh = mainScript(new DOMParser().parseFromString(await response.text(), 'text/html'))
    return Boolean(fresh) && fresh !== mainScript(document)
  } catch {
    return false // no connection
  }
}
