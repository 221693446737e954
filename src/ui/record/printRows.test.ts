/*
 * Checks the layout of a printed section, from the fields and the failures of its rules to cells
 * and header.
 */
import { expect, it } from 'vitest'
import { buildPrintRows } from './printRows'

/**
 * `note` is one character over the default limit of 32, `owner` has nothing to print, and `hidden`
 * has no label, which keeps it out of the table.
 */
const fields = {
  depth: { label: 'عمق چاه (متر)', print: '120' },
  note: { label: 'توضیحات', print: 'ا'.repeat(33) },
  owner: { label: 'نام مالک', print: '' },
  hidden: { print: 'بدون عنوان' },
}
const failure = { $property: 'owner', $validator: 'required' }

it('puts short values beside their labels and long ones below', () => {
  const { header, rows } = buildPrintRows('Info', fields)

  expect(header).toEqual({ id: 'Info', error: 0, value: 'مشخصات و اطلاعات فنی' })
  expect(rows).toEqual([
    [
      { id: 'depth', class: 'right-mode', title: null, colspan: 1, value: 'عمق چاه (متر)' },
      { id: 'depth', class: 'left-mode', title: null, colspan: 1, value: '120' },
    ],
    [{ id: 'note', class: 'large-right-mode', title: null, colspan: 2, value: 'توضیحات' }],
    [{ id: 'note', class: 'large-left-mode', title: null, colspan: 2, value: 'ا'.repeat(33) }],
  ])
})

it('says what is wrong, with the last message of a field', () => {
  // Both failures belong to `owner`: the map keeps the last message per field, so `required` wins
  // and the header counts 1.
  const errors = [{ $property: 'owner', $validator: 'maxLength' }, failure]
  const { header, rows } = buildPrintRows('قرائت', fields, errors, false)

  // A section without an entry in `FormSectionTitles` is titled by its own name.
  expect(header).toEqual({ id: 'قرائت', error: 1, value: 'قرائت' })
  const wrong = { id: 'owner', title: 'ورودی ضروری است', colspan: 1 }
  expect(rows).toEqual([
    [
      { ...wrong, class: 'right-mode error-mode', value: 'نام مالک' },
      { ...wrong, class: 'left-mode error-mode', value: 'ورودی ضروری است' },
    ],
  ])
})

// Empty for three reasons: no label, no failure while `printAll` is off, no fields.
it('is an empty list when there is nothing to print', () => {
  expect(buildPrintRows('Info', { hidden: fields.hidden }, [])).toEqual([])
  expect(buildPrintRows('Info', fields, [], false)).toEqual([])
  expect(buildPrintRows('Info', undefined)).toEqual([])
})
