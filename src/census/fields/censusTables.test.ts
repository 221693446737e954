/*
 * Checks the label tables through the same lookups that screens use. Row counts catch a lost or
 * doubled key, sample codes catch a shifted label, and further cases pin the order of choices and
 * the splitting of flag sums.
 */
import { expect, it } from 'vitest'
import { flagLabels, lookUp } from '@/core/tables/codeTable'
import * as census from './censusTables'

it.each([
  { table: census.CropNames, rows: 60, code: 'p58', label: 'زعفران' },
  { table: census.UseTypeFlags, rows: 13, code: 4096, label: 'سایر مصارف' },
  { table: census.UseTypeNames, rows: 19, code: 18, label: 'مشمولين ماده 5 قانون توزيع عادلانه آب' },
  { table: census.InactivityReasons, rows: 15, code: 12, label: 'مظهر قابل مشاهده، اما غیر قابل دسترس' },
  {
    table: census.LegalBasisNames,
    rows: 7,
    code: 5,
    label: 'موضوع ماده 3  و 21 ق. ت. ع. آ. بعد از نظام تخصيص',
  },
  { table: census.MeterMakerNames, rows: 16, code: 1015, label: 'آراز' },
])('holds $rows rows with "$label"', ({ table, rows, code, label }) => {
  expect(Object.keys(table)).toHaveLength(rows)
  expect(lookUp(table, code)).toBe(label)
})

it('offers choices by code, and special values in their own order', () => {
  expect(lookUp(census.SpecialValues, -1010)).toBe('نامشخص')
  expect(Object.values(census.MineralOptions)).toEqual(['معدنی', 'غیرمعدنی'])
  expect(Object.values(census.AquiferKindOptions)).toEqual(['سازند سخت', 'آبرفتی'])
  // Negative keys are no array indexes, so JavaScript keeps them as written, while keys such as 0
  // and 1 come out ascending.
  expect(Object.keys(census.SpecialValues)).toEqual(['-1003', '-1010', '-1000', '-1011', '-1012'])
})

// 5 is 1 + 4, hence two labels; a sum may also arrive as text, and zero or null gives an empty
// string.
it.each([
  { sum: 5, labels: 'مخزن بسته | لوله' },
  { sum: '64', labels: 'هیچکدام' },
  { sum: 0, labels: '' },
  { sum: null, labels: '' },
])('names the flags of $sum', ({ sum, labels }) => {
  expect(flagLabels(census.DistributionFlags, sum)).toBe(labels)
})
