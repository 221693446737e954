import { fromBase64 } from './base64'
import { settings } from './settings'

/** A file of a form that is still open: as it was chosen or taken, until the one that is to be sent is made of it. */
export interface HeldFile {
  /** Its own among those beside it, also after another file has taken its place. */
  id: string
  file: File
  isReady: boolean
}

export const fileOf = (held: File | HeldFile) => (held instanceof File ? held : held.file)

const base64Mark = ';base64'

/** The content of a data address ("data:image/png;base64,…") as a file of its media type. */
export function dataUrlToBlob(url: string) {
  const comma = url.indexOf(',')
  const type = url.slice('data:'.length, comma)
  const content = url.slice(comma + 1)

  if (!type.endsWith(base64Mark)) return new Blob([decodeURIComponent(content)], { type })
  return new Blob([fromBase64(content)], { type: type.slice(0, -base64Mark.length) })
}

export function blobToDataUrl(file: Blob) {
  return new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(file)
  })
}

function storagePlace() {
  return new URL(`${settings.storageBase.replace(/\/+$/, '')}/`, location.href)
}

/** Where the server's storage has a file. No address for a path that leads to another host. */
export function storedFileAddress(path: string | number | null | undefined, storage = storagePlace()) {
  const address = path ? parseAddress(String(path).replace(/^\/+/, ''), storage) : null
  const isStored = address?.protocol === storage.protocol && address.host === storage.host
  return isStored ? address.href : ''
}

/** An address that may lie on any host, as that of an account's picture. None for one that isn't of the web. */
export function webAddress(address: string | null | undefined) {
  const isWeb = address && /^https?:$/.test(parseAddress(address, 'https://page')?.protocol ?? '')
  return isWeb ? address : ''
}

function parseAddress(address: string, base: string | URL) {
  try {
    return new URL(address, base)
  } catch {
    return null
  }
}
