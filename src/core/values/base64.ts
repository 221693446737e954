/** What newer browsers do themselves, in a fraction of the time. */
interface WithBase64 extends Uint8ArrayConstructor {
  fromBase64?(text: string): Uint8Array<ArrayBuffer>
}

/** So many arguments fit in one call on every device. */
const portion = 8192

export function toBase64(bytes: Uint8Array) {
  let text = ''
  for (let start = 0; start < bytes.length; start += portion)
    text += Reflect.apply(String.fromCharCode, null, bytes.subarray(start, start + portion))
  return btoa(text)
}

/** Throws for a text that is not base64. */
export function fromBase64(text: string) {
  const newer: WithBase64 = Uint8Array
  if (newer.fromBase64) return newer.fromBase64(text)

  const characters = atob(text)
  const bytes = new Uint8Array(characters.length)
  for (let place = 0; place < bytes.length; place++) bytes[place] = characters.charCodeAt(place)
  return bytes
}
