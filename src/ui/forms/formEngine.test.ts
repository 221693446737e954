/*
 * Checks the pure functions behind a form, with no page drawn: filling data from a record, finding
 * values to empty, adding required rules, choosing a message for each field and keeping unchanged
 * definitions. Where plain and computed forms differ, both run on the same input, with asTheyAre
 * and plainFields for the plain form, asTexts and computedFields for the computed one. Definitions
 * pass through plainFields or computedFields before fieldsToEmpty and fieldNamesOf read them, and
 * rules go through failuresOf before they become messages.
 */
import { describe, expect, it } from 'vitest'
import { failuresOf, maxLength, required } from '@/core/values/validators'
import type { FieldsOf } from './field'
import { computedFields, plainFields } from './fieldDefinition'
import {
  addRequiredRules,
  asTexts,
  asTheyAre,
  fieldNamesOf,
  fieldsToEmpty,
  fillFromRecord,
  messageOfEachField,
  reuseUnchangedFields,
} from './formEngine'

describe('the first value of a field', () => {
  it.each([
    { record: { depth: '7' }, plain: '7', computed: '7', because: 'a text is taken as it is' },
    { record: { depth: 7 }, plain: 7, computed: '7', because: 'a computed form keeps texts only' },
    { record: { depth: true }, plain: true, computed: '1', because: 'a yes is 1' },
    { record: { depth: ['a'] }, plain: ['a'], computed: '["a"]', because: 'a list is its JSON text' },
    { record: { depth: '', info: { depth: '3' } }, plain: '3', computed: '3', because: 'info steps in' },
    {
      record: { depth: 5, info: { depth: 3 } },
      plain: 5,
      computed: '5',
      because: 'the record goes before info',
    },
    { record: { info: { depth: 0 } }, plain: '', computed: '0', because: '0 counts in a computed form' },
    { record: { info: { depth: false } }, plain: '', computed: '0', because: 'so does a no' },
    {
      record: { depth: 0 },
      plain: '',
      computed: '',
      because: '0 outside of info yields to info, which has none',
    },
    { record: { other: '1' }, plain: '', computed: '', because: 'unknown keys are ignored' },
    { record: null, plain: '', computed: '', because: 'there is nothing to start from' },
  ])('is $computed for $record: $because', ({ record, plain, computed }) => {
    // The record's own value and that of info are joined by ||, which hands on the last operand
    // when both are falsy. So info.depth 0 arrives as 0, which asTexts stores as '0' and asTheyAre
    // skips. A depth of 0 outside info gives way to the absent info and arrives as undefined,
    // which fills neither form.
    expect(fillFromRecord({ depth: '' as unknown }, record, asTheyAre)).toEqual({ depth: plain })
    expect(fillFromRecord({ depth: '' }, record, asTexts)).toEqual({ depth: computed })
  })

  it('comes from the form where the form has a better one', () => {
    // Returns false for other fields, and the form then falls back to its usual conversion: state
    // 5 becomes '05', company 10 becomes '10'.
    const inTwoDigits = (field: string, { state }: { state: number }) =>
      field === 'state' && String(state).padStart(2, '0')

    const data = fillFromRecord({ state: '', company: '' }, { state: 5, company: 10 }, asTexts, inTwoDigits)

    expect(data).toEqual({ state: '05', company: '10' })
  })
})

it.each([
  { VIf: false, plain: ['depth'], computed: ['depth'] },
  { VIf: undefined, plain: [], computed: ['depth'] },
  { VIf: true, plain: [], computed: [] },
])('empties a field with VIf $VIf: plain $plain, computed $computed', ({ VIf, plain, computed }) => {
  // The text '0' is truthy and so counts as a value to empty. The note is hidden in each row but
  // already blank, so it is not listed.
  const data = { depth: '0', note: '' }
  const definitions = { depth: { VIf }, note: { VIf: false } }

  // The rows differ for an undefined VIf: a plain form goes on holding the value, a computed one
  // gives it up.
  expect(fieldsToEmpty(data, plainFields(data, definitions))).toEqual(plain)
  expect(fieldsToEmpty(data, computedFields(definitions))).toEqual(computed)
  // Names in the second argument keep their value even while hidden, so nothing is left to empty
  // in any row.
  expect(fieldsToEmpty(data, computedFields(definitions, ['depth']))).toEqual([])
})

it('draws plain forms in the order of their data, computed ones in that of their definitions', () => {
  const [data, definitions] = [
    { first: '', second: '', third: '' },
    { second: {}, first: {} },
  ]

  // The third field has no definition and is still named, in its place in the data.
  expect(fieldNamesOf(plainFields(data, definitions))).toEqual(['first', 'second', 'third'])
  expect(fieldNamesOf(computedFields<object>(definitions))).toEqual(['second', 'first'])
})

it('finds failures in the order of the data, with what the definitions require first', () => {
  // One blank fails required but fits maxLength(1), so density breaks a single rule. The five
  // characters of depth exceed its three, and kind has no rules of its own.
  const data = { kind: '', depth: '12345', density: ' ' }
  const isRequired = (field: string) => field !== 'depth'
  const rules = addRequiredRules(
    data,
    { density: { maxLength: maxLength(1) }, depth: { maxLength: maxLength(3) } },
    isRequired,
  )

  const failures = failuresOf(data, rules)

  // The rules name density before depth, yet depth fails first, because addRequiredRules walks the
  // data.
  expect(failures.map(({ $property, $validator }) => `${$property} ${$validator}`)).toEqual([
    'kind required',
    'depth maxLength',
    'density required',
  ])
  expect(messageOfEachField(failures)).toEqual({
    kind: 'ورودی ضروری است',
    depth: 'طول رشته بیشتر از حد مجاز است',
    density: 'ورودی ضروری است',
  })
})

it('lets a form state for itself when a field is required', () => {
  // A field's own rules are spread after the derived one, so its own required replaces the check
  // that isRequired would have switched off.
  const rules = addRequiredRules({ stop: '' }, { stop: { required } }, () => false)

  expect(failuresOf({ stop: '' }, rules)).toEqual([{ $property: 'stop', $validator: 'required' }])
})

describe('new definitions', () => {
  const options = ['a', 'b']
  // Each call makes new objects and a new options list, so an identity check can succeed only if
  // contents were compared and the former object was handed back.
  const definitions = (label: string): FieldsOf<{ kind: string; depth: string }> => ({
    kind: { label: 'نوع', options: [...options], shown: true },
    depth: { label, shown: true },
  })

  it('stay the former ones when nothing in them changed', () => {
    const former = definitions('عمق')
    expect(reuseUnchangedFields(former, definitions('عمق'))).toBe(former)
  })

  it('replace only the fields that changed', () => {
    const former = definitions('عمق')
    const next = reuseUnchangedFields(former, definitions('عمق آب'))
    expect(next.kind).toBe(former.kind)
    expect(next.depth?.label).toBe('عمق آب')
  })

  it('count as changed when a field is gone or moved', () => {
    const { kind, depth } = definitions('عمق')
    // The key order has to count as a difference, or the former object would come back with kind
    // still ahead of depth.
    expect(reuseUnchangedFields<object>({ kind, depth }, { kind })).toEqual({ kind })
    expect(Object.keys(reuseUnchangedFields<object>({ kind, depth }, { depth, kind }))).toEqual([
      'depth',
      'kind',
    ])
  })
})

it('empties a single choice that is not offered any more, but no text and no unlisted field', () => {
  const options = { 1: 'برق', 2: 'دیزل' }
  const fields = {
    gone: { type: 'checklist', options, orders: ['1'] },
    offered: { type: 'select', options, orders: [1, 2] },
    open: { type: 'select', options },
    typed: { type: 'text', options, orders: [] },
  } as const
  // '2' is missing from the orders of gone, so it goes. The orders of offered are numbers and
  // match '2' once both are texts. Without orders, open keeps even '3', which is not among its
  // options, and typed is no choice, so its empty orders don't matter.
  const data = { gone: '2', offered: '2', open: '3', typed: '2' }
  expect(fieldsToEmpty(data, fields)).toEqual(['gone'])
})
