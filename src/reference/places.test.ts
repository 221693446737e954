/*
 * Checks the tables of study areas and affairs offices: first single names found through `lookUp`,
 * then totals and orders that would betray a lost or misplaced entry. Codes are text, so a leading
 * zero counts: '0101' finds an office, the number 101 finds none.
 */
import { expect, it } from 'vitest'
import { lookUp } from '@/core/tables/codeTable'
import { Affairs } from './offices'
import { StateStudies, Studies } from './studyAreas'

it.each([
  { code: 1101, name: 'مغان ـ پارس آباد' },
  { code: '4101', name: 'درياچه نمك' },
  { code: '2620', name: 'هنگام' },
  { code: '0110', name: undefined },
])('names the study area $code', ({ code, name }) => {
  expect(lookUp(Studies, code)).toBe(name)
})

it('names every study area in Arabic letters, and places it in a province', () => {
  const placed = Object.values(StateStudies).flat()

  expect(Object.keys(Studies)).toHaveLength(609)
  expect(Object.values(Studies).filter(name => /[کی]/.test(name) || name.length > 30)).toEqual([])
  expect(placed).toHaveLength(992)
  // The set is needed because an area may be listed more than once, even within one province, as
  // 1504 is under 04.
  expect([...new Set(placed)].sort()).toEqual(Object.keys(Studies))
  expect(StateStudies['04']?.filter(area => area === '1504')).toHaveLength(4)
})

it.each([
  { code: '0101', name: 'امور منابع آب تهران بزرگ' },
  { code: 1001, name: 'امور منابع آب بافت' },
  { code: '2390', name: 'امور منابع آب منطقه شمالی' },
  { code: 101, name: undefined },
])('names the affairs office $code', ({ code, name }) => {
  expect(lookUp(Affairs, code)).toBe(name)
})

it('lists the affairs offices of a province in their own order', () => {
  const codes = Object.keys(Affairs)

  expect(codes).toHaveLength(343)
  expect(codes.filter(code => code.startsWith('02')).join(' ')).toMatch(/^0201 0205 0203 0204 0207 0206 0210/)
  // Object keys that read as whole numbers come first, ascending; those with a leading zero follow
  // as written, and '01' is written last.
  expect(codes.at(0)).toBe('1001')
  expect(codes.at(-1)).toBe('0114')
})
