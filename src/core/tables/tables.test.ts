import { expect, it } from 'vitest'
import { SubBasinNames } from './basins'
import * as census from './census'
import { flagLabels, lookUp } from './codeTable'
import { CompanyNames } from './companies'
import { ProvinceByAreaCode, ProvinceNames } from './provinces'
import { StationTypeIcons, StationTypeNames } from './stations'
import { LocalStudyAreaNames } from './studyAreas'

it('finds only what a table itself holds, by number or by text', () => {
  expect(lookUp(ProvinceNames, '05')).toBe('آذربایجان شرقی')
  expect(lookUp(StationTypeNames, 11)).toBe('تبخیرسنجی')
  expect(lookUp(census.SpecialValues, -1010)).toBe('نامشخص')
  for (const code of ['constructor', '__proto__', 'toString', '5', '', null, undefined])
    expect(lookUp(ProvinceNames, code)).toBeUndefined()
})

it('lists provinces and companies in the order that screens show', () => {
  const listed = (table: object) => Object.keys(table).join(' ')

  expect(listed(ProvinceNames)).toMatch(/^10 11 12 .* 30 31 05 06 01 08 09 07 03 04 02$/)
  expect(listed(CompanyNames)).toMatch(/^100 110 .* 300 310 011 080 050 060 010 090 070 030 040 020$/)
  expect(Object.values(ProvinceByAreaCode).sort()).toEqual(Object.values(ProvinceNames).sort())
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
  expect(Object.values(census.MineralOptions)).toEqual(['معدنی', 'غیرمعدنی'])
  expect(Object.values(census.AquiferKindOptions)).toEqual(['سازند سخت', 'آبرفتی'])
  expect(Object.keys(census.SpecialValues)).toEqual(['-1003', '-1010', '-1000', '-1011', '-1012'])
})

it.each([
  { sum: 5, labels: 'مخزن بسته | لوله' },
  { sum: '64', labels: 'هیچکدام' },
  { sum: 0, labels: '' },
  { sum: null, labels: '' },
])('names the flags of $sum', ({ sum, labels }) => {
  expect(flagLabels(census.DistributionFlags, sum)).toBe(labels)
})
