const letters = 'ABCDEFGHIKLMNOPQRSTUVWXYZabcdefghiklmnopqrstuvwxyz' // no J and j, which read like I and i

/** A random mark of letters, for keys of records that the server doesn't know yet and for ids in the page. */
export function randomId(length = 15) {
  const draws = crypto.getRandomValues(new Uint32Array(length))
  return Array.from(draws, draw => letters[draw % letters.length]).join('')
}

export function randomIds(count = 2, length = 15) {
  return Array.from({ length: count }, () => randomId(length))
}

/** A code for people to copy by hand; it may begin with zeros. */
export function randomDigits(length: number) {
  return Array.from(crypto.getRandomValues(new Uint32Array(length)), draw => draw % 10).join('')
}
