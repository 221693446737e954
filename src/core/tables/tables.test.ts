/*
 * Checks the code tables against fixed samples: lookup by code, listing order, row counts, and
 * agreement between tables that share codes. The tests read the imported constants directly or
 * through lookUp and share no state.
 */
import { expect, it } from 'vitest'
import { SubBasinNames } from './basins'
import { lookUp } from './codeTable'
import { CompanyNames } from './companies'
import { ProvinceByAreaCode, ProvinceNames } from './provinces'
import { StationTypeIcons, StationTypeNames } from './stations'
import { LocalStudyAreaNames } from './studyAreas'

it('finds only what a table itself holds, by number or by text', () => {
  expect(lookUp(ProvinceNames, '05')).toBe('آذربایجان شرقی')
  expect(lookUp(StationTypeNames, 11)).toBe('تبخیرسنجی')
  // Plain indexing would return inherited members for the first three names. The text "5" finds
  // nothing because the key is "05": codes are not padded to fit.
  for (const code of ['constructor', '__proto__', 'toString', '5', '', null, undefined])
    expect(lookUp(ProvinceNames, code)).toBeUndefined()
})

it('lists provinces and companies in the order that screens show', () => {
  const listed = (table: object) => Object.keys(table).join(' ')

  // JavaScript lists integer-like keys first, in ascending order, and the others as they were
  // inserted. A leading zero makes a key plain text, so "05" comes after "31".
  expect(listed(ProvinceNames)).toMatch(/^10 11 12 .* 30 31 05 06 01 08 09 07 03 04 02$/)
  expect(listed(CompanyNames)).toMatch(/^100 110 .* 300 310 011 080 050 060 010 090 070 030 040 020$/)
  expect(Object.values(ProvinceByAreaCode).sort()).toEqual(Object.values(ProvinceNames).sort())
  // A province code with 0 appended must be a company code, as "05" and "050".
  for (const province of Object.keys(ProvinceNames)) expect(CompanyNames).toHaveProperty(`${province}0`)
})

it('gives every source type a name and an icon', () => {
  const hydrometry = ['21', '22', '23', '24']

  expect(Object.keys(StationTypeNames)).toHaveLength(56)
  for (const type of hydrometry) {
    expect(StationTypeNames[type]).toBe('هیدرومتری')
    expect(StationTypeIcons[type]).toBe('/img/48/1.png')
  }
  expect(StationTypeIcons[220]).toBe('/img/48/31.png')
})

it.each([
  { table: SubBasinNames, rows: 30, code: 26, label: 'مند، بستههرم، كاريان و خنج' },
  { table: LocalStudyAreaNames, rows: 39, code: 4701, label: 'كوير مركزي (دشت كوير)' },
])('holds $rows rows with "$label"', ({ table, rows, code, label }) => {
  expect(Object.keys(table)).toHaveLength(rows)
  expect(lookUp(table, code)).toBe(label)
})
