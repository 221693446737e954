import { fromBase64 } from './base64'

const base64Mark = ';base64'

/** The content of a data address ("data:image/png;base64,…") as a file of its media type. */
export function dataUrlToBlob(url: string) {
  const comma = url.indexOf(',')
  const type = url.slice('data:'.length, comma)
  const content = url.slice(comma + 1)

  if (!type.endsWith(base64Mark)) return new Blob([decodeURIComponent(content)], { type })
  return new Blob([fromBase64(content)], { type: type.slice(0, -base64Mark.length) })
}
