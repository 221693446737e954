/*
 * Checks which fields become columns of a table, and what text a cell shows for dates, blanks and
 * other values.
 */
import { expect, it, vi } from 'vitest'
import { cellText, columnsOf } from './tableCells'

it('has a column for each field with a label that is not hidden', () => {
  const fields = {
    name: { label: 'نام' },
    hidden: { label: 'پنهان', shown: false },
    nameless: { label: '' },
    missing: undefined,
    birth: { label: 'تولد', shown: true },
  }
  expect(columnsOf(fields).map(({ key }) => key)).toEqual(['name', 'birth'])
})

// 2024-03-20 is the Persian new year, hence 1403/01/01. Zero is a value and not a blank, and a
// select shows its stored code.
it.each([
  { value: '2024-03-20', type: 'date', text: '1403/01/01' },
  { value: '', type: 'date', text: '-' },
  { value: 'پارسال', type: 'date', text: 'پارسال' },
  { value: undefined, type: 'text', text: '-' },
  { value: null, type: 'text', text: '-' },
  { value: 0, type: 'text', text: '0' },
  { value: '2', type: 'select', text: '2' },
] as const)('shows $value of a $type field as "$text"', ({ value, type, text }) => {
  // Keeps the expected warning out of the output and counts it: just the unreadable date may warn.
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  expect(cellText({ cell: value }, { key: 'cell', type })).toBe(text)
  expect(warn).toHaveBeenCalledTimes(value === 'پارسال' ? 1 : 0)
  warn.mockRestore()
})
