/*
 * Runs the table of `standingOf` case by case; what a row holds besides `Err`, `value` and
 * `standing` is passed on as the field.
 */
import { expect, it } from 'vitest'
import { standingOf } from './fieldStanding'

it.each([
  { Err: true, value: '', standing: 'is-missing' },
  { Err: 'عدد ورودی صحیح نمیباشد', value: '14350', standing: 'is-error' },
  { Err: false, value: '142', required: true, standing: 'is-valid' },
  { Err: false, value: '142', standing: undefined },
  { Err: false, value: '', required: true, standing: undefined },
  { Err: undefined, value: '142', required: true, standing: undefined },
  { Err: undefined, value: '142', Success: true, standing: 'is-valid' },
])('Err $Err with "$value" is $standing', ({ Err, value, standing, ...field }) => {
  // `Err: false` needs `required` to give 'is-valid', whereas `Success` is enough even when `Err`
  // is undefined.
  expect(standingOf(field, value, Err)).toBe(standing)
})
