const schemes = ['https:', 'vesk:']

/**
 * The path that a link opened on the phone leads to, query included; nothing for links to other places. A link
 * with a `code` belongs to whoever asked for that code.
 */
export function deepLinkPath(link: string, webHost: string) {
  if (!URL.canParse(link)) return undefined
  const { protocol, host, pathname, search, searchParams } = new URL(link)
  if (!schemes.includes(protocol) || host !== webHost || searchParams.has('code')) return undefined

  const rest = pathname.replace(/^\/+/, '') + search
  return rest ? `/${rest}` : undefined
}
