/*
 * Follows stored cells through `formatCensusValue` to the text a user reads, then checks the
 * column lists and the coordinate bounds beside it. The dataset type decides which definition of a
 * column applies, so the same column and cell can read differently in the register and in the
 * census.
 */
import { expect, it } from 'vitest'
import type { Cell } from './cells'
import { CensusFieldLabels, CensusFilterFields, CensusSearchFields, CensusSummaryFields } from './fields'
import { formatCensusValue } from './formatCensusValue'
import { isValidSourceCoordinate } from './position'
import type { DatasetType } from './sourceTypes'

// The casing limit is exclusive: 20,001 becomes the open-mouth label and 20,000 stays a number.
// County codes match as text, so '0101' finds its name while the number 101 has lost its zero and
// does not.
it.each<[DatasetType, string, Cell, string]>([
  ['Well', 'wall', 20_001, 'دهانه گشاد'],
  ['Well', 'wall', 20_000, '20000'],
  ['Samab', 'wall', 'نامعلوم', 'نامعلوم'],
  ['Well', 'replace', true, 'بلی'],
  ['Well', 'replace', 1, 'بلی'],
  ['Well', 'replace', 'false', 'خیر'],
  ['Well', 'replace', 'شاید', ''],
  ['Well', 'digging', '1', 'بلی'],
  ['Samab', 'digging', '346018', '346018'],
  ['Samab', 'digging', 1, '1'],
  ['Well', 'types', 5, 'کشاورزی | خدمات'],
  ['Well', 'types', 0, ''],
  ['Well', 'l_uses', 9, 'شرب_کشاورزي'],
  ['Well', 'l_uses', 3, '3'],
  ['Well', 'county', '0101', 'تهران'],
  ['Well', 'county', 101, '101'],
  ['Well', 'state', 11, 'خراسان رضوی'],
  ['Samab', 'affairs', '0101', 'امور منابع آب تهران بزرگ'],
  ['Samab', 'license_date', '2023-07-31', '1402/05/09'],
  ['Samab', 'license_date', 'قدیم', 'قدیم'],
  ['Samab', 'owner', null, ''],
  ['Fount', 'county', '2701', 'قم'],
  ['Fount', 'an', 7, '7'],
])('shows the %s column %s with %j as "%s"', (type, column, cell, text) => {
  expect(formatCensusValue(column, { [column]: cell }, type)).toBe(text)
})

it('names the columns of wells, and those of the census otherwise where they stand as a filter', () => {
  // Each inner triple counts the columns of Samab, Well and Dam, in that order.
  const sizes = [CensusFieldLabels, CensusSummaryFields, CensusSearchFields, CensusFilterFields].map(fields =>
    [fields.Samab, fields.Well, fields.Dam].map(labels => Object.keys(labels).length),
  )
  expect(sizes).toEqual([
    [93, 77, 0],
    [15, 12, 0],
    [24, 11, 0],
    [46, 27, 0],
  ])
  // The filter replaces the label of `depth` for itself, without changing the general one.
  expect(CensusFieldLabels.Well.depth).toBe('عمق چاه(متر)')
  expect(CensusFilterFields.Well).toMatchObject({ depth: 'عمق چاه', main: 'حوضه آبریز اصلی' })
})

// The bounds are inclusive, so 44 passes and 44.0001 fails.
it.each<[Cell, Cell, boolean]>([
  [44, 64, true],
  [44.0001, 60, false],
  ['30.5', '57.1', true],
  [0, 0, false],
  [null, '', false],
])('takes %j, %j for a position in the country: %s', (latitude, longitude, isValid) => {
  expect(isValidSourceCoordinate(latitude, longitude)).toBe(isValid)
})
