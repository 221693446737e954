/*
 * Checks the tables and map marks that tell where a report's source lies and where the report was
 * made.
 */
import { expect, it } from 'vitest'
import { placeMarks, placeTables } from './reportPlaces'

const source = {
  type: 21,
  name: 'پل سفید',
  status: 1,
  study: 1103,
  special: 1,
  code: '21458',
  lat: 36.3,
  lng: '59.6',
}

it('tells about the source, then about the visit and how far from there it was', () => {
  // The latitudes differ by 0.0005 degrees, at about 111 km a degree some 56 m, which is the last
  // value expected. The altitude of 0 gets no row.
  const report = { lat: '36.3005', lng: 59.6, alt: 0, prs: 16, source }
  const tables = placeTables(report, 'هیدرومتری پل سفید')

  expect(tables.map(({ caption }) => caption)).toEqual([
    'اطلاعات مکانی هیدرومتری پل سفید',
    'اطلاعات مکانی ثبت',
  ])
  expect(tables.map(({ rows }) => rows.map(({ value }) => value))).toEqual([
    ['فعال', 'اردبيل', '1103', 'بلی', '21458', '59.6', '36.3'],
    ['59.6', '36.3005', '16', '56'],
  ])
  expect(placeMarks(report)).toHaveLength(2)
})

// Both limits belong to the better tone: 15 is still green and 50 still brown.
it.each([
  [15, 'green'],
  [16, 'brown'],
  [50, 'brown'],
  [51, 'red'],
])('marks an accuracy of %i m %s', (prs, tone) => {
  const rows = placeTables({ lng: 59.6, lat: 36.3, prs })[0]?.rows
  expect(rows?.at(-1)).toMatchObject({ value: String(prs), tone })
})

it('tells what there is', () => {
  expect(placeTables({ lng: null, source: null })).toEqual([])
  // A position of 0, 0 counts as none, so just the source is marked, with its longitude turned
  // from text into a number.
  expect(placeMarks({ lat: 0, lng: 0, source })).toEqual([
    { place: { latitude: 36.3, longitude: 59.6 }, icon: '/img/48/0.png' },
  ])
})
