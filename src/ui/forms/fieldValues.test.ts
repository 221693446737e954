/*
 * Checks the conversions between what a user enters and what is stored, without drawing a control.
 * The first half covers typed text, with its digits, units and special values; the second covers
 * several choices, kept as a bit mask or a JSON list. In the tables, the properties that a test
 * doesn't take out by name make up the field definition, so a new row can set a further field
 * property without a change to the test.
 */
import { describe, expect, it } from 'vitest'
import type { Field } from './field'
import {
  chosenValues,
  entryTyped,
  keepAllowedChoices,
  shownText,
  storedChoices,
  textInOtherUnit,
} from './fieldValues'

const units = [
  { name: 'میکرو زیمنس', unit: 1 },
  { name: 'میلی زیمنس', unit: 1000 },
]
/**
 * Codes that look like numbers but mean a word. They must never be converted between units.
 */
const special = { '-1000': 'ندارد', '-1003': 'غیرقابل اندازه گیری' }

describe('typed text', () => {
  const field = (definition: Field): Field => ({ type: 'text', ...definition })

  // A choice is looked up before the unit counts: '-1000' in the unit 1000 stays as it is instead
  // of becoming -1000000. Rounding also applies in the first unit, so 0.1234567 becomes 0.123457
  // there.
  it.each([
    { typed: ' ۱۲ كيان ', stored: '12 کیان', because: 'digits become Latin and letters Persian' },
    { typed: '۱۲٫۵', inputmode: 'decimal', stored: '12.5', because: 'the Persian decimal mark is the point' },
    { typed: '−۱۲', signed: true, stored: '-12', because: 'there are several signs for a minus' },
    { typed: '–12', signed: true, stored: '-12', because: 'a dash means one, too' },
    { typed: '۱۲٬۳۴۵', inputmode: 'numeric', stored: '12345', because: 'thousands may stand apart' },
    { typed: '1,234', inputmode: 'decimal', stored: '1,234', because: 'a comma may be a decimal mark' },
    {
      typed: '\u202a+98 915 123-4567\u202c',
      inputmode: 'tel',
      stored: '+989151234567',
      because: 'a contact reads so',
    },
    { typed: 'تعویض شد', inputmode: 'tel', stored: 'تعویض شد', because: 'a text is no number' },
    { typed: '0915 123 4567', autocomplete: 'username', stored: '09151234567', because: 'it is a phone' },
    { typed: 'ali-7@vesk.ir', autocomplete: 'username', stored: 'ali-7@vesk.ir', because: 'it is none' },
    { typed: '12 34', autocomplete: 'username', stored: '12 34', because: 'it is none either' },
    { typed: '092 4567890', isGrouped: true, stored: '0924567890', because: 'a national code has groups' },
    { typed: '\u200eAb 1–2', type: 'password', stored: '\u200eAb 1–2', because: 'it stays what it was' },
    { typed: 'الف٫ب', stored: 'الف٫ب', because: 'a text keeps the mark' },
    { typed: '.5', float: true, stored: '0.5', because: 'a point leads no number' },
    { typed: '-.5', float: true, stored: '-0.5', because: 'not even after a minus sign' },
    { typed: '1.5', units, unit: 1000, stored: '1500', because: 'values are stored in the first unit' },
    { typed: '۱٫۵', units, unit: 1000, stored: '1500', because: 'Persian digits count as well' },
    { typed: '0.1234567', units, stored: '0.123457', because: 'six decimals are enough' },
    { typed: '0.126', units, toFix: 2, stored: '0.13', because: 'or as many as the field says' },
    { typed: 'abc', units, unit: 1000, stored: 'abc', because: 'what is no number has no unit' },
    {
      typed: '-1000',
      units,
      unit: 1000,
      options: special,
      stored: '-1000',
      because: 'a special value has no unit',
    },
    { typed: 'ندارد', options: special, stored: '-1000', because: 'the name of a special value means it' },
  ])('$typed is stored as $stored: $because', ({ typed, unit, stored, because: _, ...definition }) => {
    // A row without `unit` passes undefined, which gives the parameter its default of 1.
    expect(entryTyped(field(definition as Field), typed, unit).stored).toBe(stored)
  })

  // In a plain list the text is its own value, so '0' doesn't mean the first entry of ['خشک'] and
  // shows unchanged.
  it.each([
    { stored: '-1000', options: special, shown: 'ندارد' },
    { stored: '7', options: special, shown: '7' },
    { stored: '0', options: ['خشک'], shown: '0' },
    { stored: 'u7', datalist: [{ name: 'مریم احمدی', value: 'u7' }], shown: 'مریم احمدی' },
    { stored: null, shown: '' },
  ])('the stored $stored shows as "$shown"', ({ stored, shown, ...definition }) => {
    expect(shownText(field(definition), stored)).toBe(shown)
  })

  // The number goes through the stored unit: 1.5 * 1000 / 1 = 1500, and 1.5 * 1 / 1000 = 0.0015.
  // An empty text, a name and a special value come back as typed.
  it.each([
    { typed: '1.5', from: 1000, to: 1, shown: '1500' },
    { typed: '۱٫۵', from: 1, to: 1000, shown: '0.0015' },
    { typed: '', from: 1, to: 1000, shown: '' },
    { typed: 'ندارد', from: 1, to: 1000, shown: 'ندارد' },
    { typed: '-1000', from: 1, to: 1000, shown: '-1000' },
  ])('"$typed" reads "$shown" after a change of the unit', ({ typed, from, to, shown }) => {
    expect(textInOtherUnit(field({ units, options: special }), typed, from, to)).toBe(shown)
  })
})

describe('several choices', () => {
  const letters = ['A', 'B', 'C']
  const table = { 1: 'چاه', 4: 'قنات' }

  // A list gives its entries the bits 1, 2, 4 by place, so A and C make 5; in a code table the
  // keys are the bits, so 1 and 4 make 5 too. Only the JSON list keeps the order of choosing, as
  // ["C","A"] shows. No choice is stored as an empty text, not as '0' or '[]'.
  it.each([
    { options: letters, bitmask: true, chosen: ['A', 'C'], stored: '5' },
    { options: table, bitmask: true, chosen: ['1', '4'], stored: '5' },
    { options: letters, chosen: ['C', 'A'], stored: '["C","A"]' },
    { options: letters, bitmask: true, chosen: [], stored: '' },
    { options: letters, chosen: [], stored: '' },
  ])('$chosen are stored as "$stored" and come back', ({ chosen, stored, ...field }) => {
    expect(storedChoices(field, chosen)).toBe(stored)
    expect(chosenValues(field, stored)).toEqual(chosen)
  })

  // Three letters use the bits 1, 2 and 4, so 8 matches none of them. Unreadable values give an
  // empty list rather than an error.
  it.each([
    { field: { options: letters, bitmask: true }, stored: '8', because: 'no choice has this bit' },
    { field: { options: letters, bitmask: true }, stored: 'x', because: 'it is no number' },
    { field: { options: letters }, stored: 'A, B', because: 'it is no JSON' },
    { field: { options: letters }, stored: '{"A":1}', because: 'it is no list' },
  ])('the stored $stored means no choice: $because', ({ field, stored }) => {
    expect(chosenValues(field, stored)).toEqual([])
  })

  // `max` keeps the end of the list, since choices stand in the order of choosing. A choice from
  // `single` wins wherever it stands: whether C comes last or first, it alone remains.
  it.each([
    { chosen: ['A', 'B', 'C'], max: 2, kept: ['B', 'C'], because: 'the latest choices win' },
    { chosen: ['A', 'B', 'C'], single: ['C'], kept: ['C'], because: 'C excludes the others' },
    { chosen: ['C', 'A'], single: ['C'], kept: ['C'], because: 'nothing joins C' },
    { chosen: ['A', 'B'], single: ['C'], kept: ['A', 'B'], because: 'C is not among them' },
  ])('of $chosen stay $kept: $because', ({ chosen, kept, because: _, ...field }) => {
    expect(keepAllowedChoices(field, chosen)).toEqual(kept)
  })
})
