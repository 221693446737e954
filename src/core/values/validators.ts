import { GregorianDate } from './dates'

/** Judges one value. A rule that a form makes for itself may look at the other fields too. */
export type Rule<Data, Value = unknown> = (value: Value, data: Data) => boolean

/** The rules of a form: for each field its rules, each under the key of its message. */
export type Rules<Data> = {
  [Field in keyof Data]?: Record<string, Rule<Data, Data[Field]>>
}

export interface Failure<Data = Record<string, unknown>> {
  $property: keyof Data & string
  $validator: string
}

/** The rules that a form's data breaks, in the order in which the form declares them. */
export function failuresOf<Data extends object>(data: Data, rules: Rules<NoInfer<Data>>): Failure<Data>[] {
  const failures: Failure<Data>[] = []
  for (const field of Object.keys(rules) as (keyof Data & string)[]) {
    for (const [key, holds] of Object.entries<Rule<Data, Data[typeof field]>>(rules[field] ?? {})) {
      if (!holds(data[field], data)) failures.push({ $property: field, $validator: key })
    }
  }
  return failures
}

/** Codes that a field takes beside its own values. They are compared as texts, since records hold both. */
type Codes = readonly (string | number)[]

// Rules that every form may need

const hasValue = (value: unknown) =>
  Array.isArray(value) ? value.length > 0 : String(value ?? '').trim() !== ''
const lengthOf = (value: unknown) => (Array.isArray(value) ? value.length : String(value).length)

/** Most rules judge only what was entered; that something was entered is the rule `required`. */
const ifEntered = (holds: (value: unknown) => boolean) => (value: unknown) => !hasValue(value) || holds(value)

export const required = hasValue
export const minLength = (length: number) => ifEntered(value => lengthOf(value) >= length)
export const maxLength = (length: number) => ifEntered(value => lengthOf(value) <= length)
export const minValue = (min: number) => ifEntered(value => Number(value) >= min)
export const maxValue = (max: number) => ifEntered(value => Number(value) <= max)

export function requiredIf<Data>(condition: (data: Data) => boolean): Rule<Data> {
  return (value, data) => hasValue(value) || !condition(data)
}

export function or<Data>(...rules: Rule<Data>[]): Rule<Data> {
  return (value, data) => rules.some(holds => holds(value, data))
}

// Texts of one form

const matches = (pattern: RegExp) => (value: unknown) =>
  value === '' || value === null || value === undefined || pattern.test(String(value))

export const numeric = matches(/^\d*(\.\d+)?$/)
export const email = matches(/^[\w!#$%&'*+/=?^`{|}~-]+(\.[\w!#$%&'*+/=?^`{|}~-]+)*@[a-z\d-]+(\.[a-z\d-]+)+$/i)
export const mobile_phone_valid = matches(/^(\+98|0098|98|0)?9[0-59]\d{8}$/)
export const home_phone_valid = matches(/^(\+98|0098|98|0)[1-8](\d{5}|\d{6}|\d{9})$/)
export const user_name_valid = matches(/^(?=.{3,30}$)[a-z\d]+([._][a-z\d]+)*$/i)
export const app_time_valid = matches(/^[\d: -]*$/)
export const lower_character_valid = matches(/[a-z]/)
export const upper_character_valid = matches(/[A-Z]/)
export const numeric_character_valid = matches(/\d/)
export const special_character_valid = matches(/[@.#$!%^&*?]/)

/** With the Arabic comma and the joiner that Persian words are written with. */
const persianLetters =
  '\\u0670\\u0621-\\u063a\\u0641-\\u0654\\u060c\\u067e\\u0686\\u0698\\u06a9\\u06af\\u06c0\\u06cc\\u200c'
export const persian_letter_valid = matches(new RegExp(`^[${persianLetters} ]+$`))
export const persian_type_valid = matches(new RegExp(`^[${persianLetters}\\u06f0-\\u06f9a-zA-Z\\d/\\s]+$`))

// Numbers and codes

/** One of the listed codes, or nothing. */
export function in_array(codes: Codes = []) {
  const texts = new Set(codes.map(String))
  return (value: unknown) => value === '' || texts.has(String(value))
}

export function in_range_valid(min = 0, max = 9999999999, allowed: Codes = []) {
  const isAllowed = in_array(allowed)
  return (value: unknown) => {
    const number = Number(value ?? 0)
    return isAllowed(value) || (min <= number && number <= max)
  }
}

/** A number within bounds, with at most so many digits before and after the point, or an allowed code. */
export function NumberValid(
  signed = false,
  min = 0,
  max = 9999999999,
  integerDigits = 10,
  fractionDigits = 7,
  allowed: Codes = [],
) {
  const sign = signed ? '[+-]?' : '\\+?'
  const whole = `\\d{1,${integerDigits + fractionDigits}}`
  const withPoint = fractionDigits ? `|\\d{0,${integerDigits}}\\.\\d{1,${fractionDigits}}` : ''
  const pattern = new RegExp(`^${sign}(${whole}${withPoint})$`)

  const isAllowed = in_array(allowed)
  const isInRange = in_range_valid(min, max)
  return (value: unknown) => isAllowed(value) || (pattern.test(String(value)) && isInRange(value))
}
export const number_valid = NumberValid

export function array_valid(min = 0, max = 99999) {
  return (value: unknown) => Array.isArray(value) && min <= value.length && value.length <= max
}

/** A national code: its last digit follows from the nine before it. */
export function nationalCodeCheck(text: string) {
  if (!/^\d{10}$/.test(text) || /^(\d)\1+$/.test(text)) return false
  const digits = [...text].map(Number)
  const checkDigit = digits.pop()
  const remainder = digits.reduce((sum, digit, index) => sum + digit * (10 - index), 0) % 11
  return checkDigit === (remainder < 2 ? remainder : 11 - remainder)
}
export const code_melli_valid = (value: unknown) => value === '' || nationalCodeCheck(String(value))

// Dates

/** Whether a text is a time "YYYY-MM-DD HH:mm:ss" that this device's clock can show. */
export function datetimeCheck(text: string) {
  const [year = NaN, month = NaN, ...rest] = text.split(/\D/).map(Number)
  return text !== '' && GregorianDate.format(new Date(year, month - 1, ...rest)) === text
}
export const datetime_valid = (value: unknown) => value === '' || datetimeCheck(String(value))

/** Whether a text is a real date "YYYY-MM-DD". */
export const dateCheck = (text: string) => datetimeCheck(`${text} 12:00:00`)
export const date_valid = (value: unknown) => value === '' || dateCheck(String(value))

// Markup

/**
 * Whether a text holds "<", something, ">". Quoted runs in between may hold ">" themselves. All readings of
 * the quote marks are followed side by side, one step a character, so that no text can hold up the page.
 */
function holdsTag(text: string) {
  let opened = false // right after "<"
  let inside = false // after at least one more character or quoted run
  let quotedEnd = false // after a quoted run, where further quote marks change nothing
  let inDouble = false
  let inSingle = false

  for (const character of text) {
    if (character === '>' && (inside || quotedEnd)) return true
    const double = character === '"'
    const single = character === "'"
    const between: boolean = opened || inside || quotedEnd

    opened = character === '<'
    inside = between && !double && !single && character !== '>'
    quotedEnd = (quotedEnd && (double || single)) || (inDouble && double) || (inSingle && single)
    inDouble = double ? between : inDouble
    inSingle = single ? between : inSingle
  }
  return false
}
export const not_html_valid = (value: unknown) => !holdsTag(String(value ?? ''))
