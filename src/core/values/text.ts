/** Invisible signs that come along with copied numbers and texts, and tell in which direction they run. */
const marks = '\\u200e\\u200f\\u202a-\\u202e\\u2066-\\u2069'
const directionMarks = new RegExp(`[${marks}]`, 'g')
export const withoutMarks = (text: string) => text.replace(directionMarks, '')

/** Whether a text is a number or a code. Between Persian words it would stand turned round, unlike the one on a plate. */
export const runsLeftToRight = (text: string) =>
  /[a-z\p{Nd}]/iu.test(text) && !/(?=\p{L})\p{Script=Arabic}|؟/u.test(text)

const codeStart = String.raw`(?:[-+]\p{Nd}|\p{Nd}+-[a-z\p{Nd}])`

/** What may follow in it. Behind a comma or a colon that is only what can hardly be the next number. */
const codeRest = String.raw`[-./٫٬_]?[a-z\p{Nd}]|[,،](?:\p{Nd}{3}(?!\p{Nd})|${codeStart})|:\p{Nd}{2}(?!\p{Nd})`

/**
 * A code that would stand turned round between Persian words, as "98-RH-12345" or "-3.4". One that follows a Latin word
 * or a number runs with that.
 */
const turnedCode = new RegExp(
  String.raw`(?<![^\s(:«]|[a-z\p{Nd}][ (:«]{1,2})(${codeStart}(?:${codeRest})*)`,
  'iu',
)

/** The parts of a text, of which every second one is such a code. */
export const cutAtCodes = (text: string) => text.split(turnedCode)

/** Most texts have none of what is replaced, and forms ask for hundreds. */
const foreignSign = new RegExp(`[\\u0650\\u0643\\u0649\\u064a\\u0660-\\u0669\\u06f0-\\u06f9${marks}]`)

/** Persian letters in place of their Arabic look-alikes, and Latin digits. */
export const replaceForeign = (text: string) =>
  text
    .replace(/\u0643/g, '\u06a9') // kaf
    .replace(/[\u0649\u064a]/g, '\u06cc') // yeh
    .replace(/([دبزذشس])\u0650/g, '$1') // kasra, which some keyboards add to these letters
    .replace(/[\u0660-\u0669\u06f0-\u06f9]/g, digit => String(digit.charCodeAt(0) & 0xf))

/** Text as it is stored: the same, and nothing invisible but the half-space. What is no text passes unchanged. */
export function normalizePersian<Value>(value: Value): Value extends string ? string : Value
export function normalizePersian(value: unknown) {
  return typeof value === 'string' && foreignSign.test(value) ? replaceForeign(withoutMarks(value)) : value
}

/** Makes texts comparable in a search, whichever keyboard wrote their kaf and yeh. */
export function toArabicLetters(text: string | null | undefined) {
  return (text ?? '').replace(/\u06a9/g, '\u0643').replace(/[\u06cc\u064a]/g, '\u0649')
}

/** What people type who leave out the signs of a letter: "حسن اباد", "محمد", "فاطمه", "رییس". */
const plainLetters: Readonly<Record<string, string>> = {
  آ: 'ا',
  أ: 'ا',
  إ: 'ا',
  ٱ: 'ا',
  ؤ: 'و',
  ئ: 'ی',
  ة: 'ه',
  ۀ: 'ه',
  '٫': '.',
}
/** And what stands above or below a letter, or stretches it. */
const signs = '\\u0640|[\\u0610-\\u061a\\u064b-\\u065f\\u0670]'
const signedLetters = new RegExp(`${signs}|[${Object.keys(plainLetters).join('')}]`, 'g')

/**
 * Text as searches compare it, on both sides: whichever keyboard wrote the letters, however large, with or without
 * their signs, and whether words stand apart, joined by a half-space or together. Only numbers keep the blank between
 * them.
 */
export const foldForSearch = (text: string) =>
  toArabicLetters(normalizePersian(text.replace(signedLetters, letter => plainLetters[letter] ?? '')))
    .toLowerCase()
    .replace(/(\d)\s+(?=\d)|[\s\u200b-\u200f]+/g, (_, digit?: string) => (digit ? `${digit} ` : ''))

/** Whether a value fits into half a row of a table; no class for an empty value. */
export function textSizeClass(value: unknown, limit = 32) {
  if (!value) return ''
  return String(value).length > limit ? 'large' : 'short'
}

/** The four stored parts of a licence plate: region, two digits, letter, three digits. */
export function plateParts(stored: unknown): string[] | null {
  try {
    const parts: unknown = JSON.parse(String(stored))
    return Array.isArray(parts) && parts.length ? parts.map(part => String(part ?? '')) : null
  } catch {
    return null
  }
}

/** A stored licence plate as it is read aloud; "---" when there is none. */
export function plateText(stored: unknown) {
  const parts = plateParts(stored)
  if (!parts) return '---'
  const [region = '', twoDigits = '', letter = '', threeDigits = ''] = parts
  return `${threeDigits} ${letter} ${twoDigits} - ایران ${region}`
}
