/** Older phones find no host in a link whose scheme is the app's own. */
function readLink(link: string) {
  try {
    return new URL(link.replace(/^vesk:/, 'https:'))
  } catch {
    return null
  }
}

/**
 * The path that a link opened on the phone leads to, query included; nothing for links to other places. A link
 * with a `code` belongs to whoever asked for that code.
 */
export function deepLinkPath(link: string, webHost: string) {
  const url = readLink(link)
  if (url?.protocol !== 'https:' || url.host !== webHost || url.searchParams.has('code')) return undefined

  const rest = url.pathname.replace(/^\/+/, '') + url.search
  return rest ? `/${rest}` : undefined
}
