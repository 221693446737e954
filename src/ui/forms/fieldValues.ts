import { JalaliDate } from '@/core/values/dates'
import { bitAnd, roundText, toNumber } from '@/core/values/numbers'
import { readJsonList } from '@/core/values/records'
import { normalizePersian, replaceForeign } from '@/core/values/text'
import { mobile_phone_valid } from '@/core/values/validators'
import { choicesOf, isChoiceList, type Choice } from './choices'
import type { Field } from './field'

/**
 * The one place that turns what a user enters into the stored value, and back: typed text with its digits,
 * units and special values, and several choices as a bit mask or a JSON list.
 */

export interface Entry {
  /** What the input shows from now on. */
  shown: string
  stored: string
  /** The choice that the text names, if it names one. */
  choice?: Choice
}

export function isEmpty(value: unknown) {
  return value === '' || value === null || value === undefined || (Array.isArray(value) && !value.length)
}

/** A choice made in the field's list of special values or suggestions. */
export const entryOfChoice = (choice: Choice): Entry => ({
  shown: choice.label,
  stored: choice.value,
  choice,
})

const suggested = ({ options, datalist }: Field) => [...choicesOf(options), ...choicesOf(datalist)]

export function shownText(field: Field, stored: unknown) {
  const text = String(stored ?? '')
  if (field.type === 'select') return text
  return suggested(field).find(({ value }) => value === text)?.label ?? text
}

/** An answer as the tables of a record have it. */
export function answerText(field: Field, stored: unknown) {
  return field.type === 'datetime'
    ? JalaliDate.format(String(stored ?? ''), 'jYYYY/jMM/jDD HH:mm')
    : shownText(field, stored)
}

const holdsNumber = ({ float, signed, units, inputmode }: Field) =>
  float || signed || !!units?.length || inputmode === 'decimal' || inputmode === 'numeric'

/** The digits of a phone number or a code as one, which people write in groups. Any other text stays. */
function joinDigits({ inputmode, autocomplete, isGrouped }: Field, text: string) {
  const digits = text.replace(/[\s\u2010-\u2015\u2212-]/g, '')
  const isMeant =
    inputmode === 'tel' || isGrouped
      ? /^\+?\d+$/.test(digits)
      : autocomplete === 'username' && mobile_phone_valid(digits)
  return isMeant ? digits : text
}

/** A text as it counts, whoever wrote or copied it. */
export function readTyped(field: Field, typed: string) {
  if (field.type === 'password') return replaceForeign(typed.trim()) // it has to stay what it was
  const text = joinDigits(field, normalizePersian(typed).trim())
  if (!holdsNumber(field)) return text
  const number = text.replace('٫', '.').replace(/٬/g, '').replace(/[−–]/g, '-')
  return field.float ? number.replace(/(?<=^-?)\./, '0.') : number
}

function choiceNamed(field: Field, text: string) {
  return suggested(field).find(({ value, label }) => text === value || text === label)
}

const inUnits = ({ toFix = 6 }: Field, number: number) => roundText(number, toFix)

/** `unit` is the factor of the unit in which the user types. Special values have no unit. */
export function entryTyped(field: Field, typed: string, unit = 1): Entry {
  if (field.type === 'select') return { shown: typed, stored: normalizePersian(typed) }
  const text = readTyped(field, typed)
  const choice = text ? choiceNamed(field, text) : undefined
  if (choice) return entryOfChoice(choice)

  const number = field.units?.length ? toNumber(text) * unit : 0
  return { shown: text, stored: number ? inUnits(field, number) : text }
}

/** The typed text as it reads after the change from one unit to another. */
export function textInOtherUnit(field: Field, typed: string, from: number, to: number) {
  const text = readTyped(field, typed)
  const number = toNumber(text)
  return number && !choiceNamed(field, text) ? inUnits(field, (number * from) / to) : typed
}

// Large numbers, as "12,345.6"

export const groupDigits = (number = '') => number.replace(/(?<!\.\d*)\B(?=(\d{3})+(?!\d))/g, ',')
export const ungroupDigits = (text: string) => text.replace(/[,٬]/g, '')

// Several choices

export const readList = (stored: unknown) => readJsonList(stored).map(String)

/** The bit of each choice: its key in a code table, its place in a list. */
function bitsOf({ options }: Field) {
  return choicesOf(options).map(({ value }, place) => ({
    value,
    bit: isChoiceList(options) ? 2 ** place : toNumber(value),
  }))
}

const latest = ({ max }: Field, chosen: string[]) => (max ? chosen.slice(-max) : chosen)

export function chosenValues(field: Field, stored: unknown) {
  const chosen = field.bitmask
    ? bitsOf(field).flatMap(({ value, bit }) => (bitAnd(stored, bit) ? value : []))
    : readList(stored)
  return latest(field, chosen)
}

/** What stays chosen, in the order of choosing, after the user ticked or cleared one. */
export function keepAllowedChoices(field: Field, chosen: string[]) {
  const alone = chosen.find(value => field.single?.some(single => String(single) === value))
  return alone === undefined ? latest(field, chosen) : [alone]
}

export function storedChoices(field: Field, chosen: string[]) {
  if (!chosen.length) return ''
  if (!field.bitmask) return JSON.stringify(chosen)
  const mask = bitsOf(field).reduce((sum, { value, bit }) => (chosen.includes(value) ? sum | bit : sum), 0)
  return mask ? String(mask) : ''
}
