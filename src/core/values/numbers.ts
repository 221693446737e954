/** The number that a value spells; 0 for an empty value and for anything that spells none. */
export function toNumber(value: unknown) {
  const number = Number(value)
  return Number.isFinite(number) ? number : 0
}

/** At most `decimals` decimals, without trailing zeros; no text for what is no number. */
export function roundText(number: number, decimals = 3) {
  return Number.isFinite(number) ? String(Number(number.toFixed(decimals))) : ''
}

/** With just so many decimals: 12 reads "12.0". What rounds to 0 has no minus. */
export const fixedText = (number: number, decimals = 1) => Number(number.toFixed(decimals)).toFixed(decimals)

/** 1234567.8 reads "1,234,567"; an empty value, 0 and what is no number come back unchanged. */
export function formatThousands<Value extends string | number | null | undefined>(value: Value) {
  const number = toNumber(value)
  return number ? String(Math.trunc(number)).replace(/\B(?=(\d{3})+$)/g, ',') : value
}

/** Hours and minutes of a time within one day. */
export function secondsToClock(seconds: number) {
  const twoDigits = (number: number) => String(Math.trunc(number)).padStart(2, '0').slice(0, 2)
  return `${twoDigits(seconds / 3600)}:${twoDigits((seconds % 3600) / 60)}`
}

/** Not 0 when the flag `b` is set in the mask `a`. Both may be texts, as forms keep them. */
export function bitAnd(a: unknown, b: unknown) {
  return toNumber(a) & toNumber(b)
}

/** A numeric code as the code tables write it: 10 with three digits is "010". No text for no value. */
export function codeText(value: unknown, digits: number) {
  const number = toNumber(value)
  return number ? String(number).padStart(digits, '0') : ''
}

const MB = 2 ** 20
const GB = 2 ** 30

export function formatBytes(size: number) {
  if (size < MB) return `${(size / 1024).toFixed(0)}KB`
  if (size < GB) return `${(size / MB).toFixed(0)}MB`
  return `${(size / GB).toFixed(1)}GB`
}
