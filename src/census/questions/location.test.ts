/*
 * Checks what remains of a place when its province or county changes, and which counties, study
 * areas and villages the form then offers. The expected counts and codes come from the reference
 * tables, so a change to those tables can break these cases as well as a change to the code.
 */
import { expect, it } from 'vitest'
import { after } from './answered.testing'
import { LocationFields, placeAfter } from './location'

const place = { state: '11', county: '1101', village: 'کنگ', study: '6001' }

it.each([
  { from: place, change: {}, left: place, because: 'nothing has changed' },
  {
    from: place,
    change: { state: '01' },
    left: { state: '01', county: '', village: '', study: '' },
    because: 'all of it was in the other province',
  },
  {
    from: place,
    change: { county: '1102' },
    left: { ...place, county: '1102', village: '' },
    because: 'only the village was in the other county',
  },
  {
    from: place,
    change: { state: '01', county: '0101' },
    left: { state: '01', county: '0101', village: '', study: '' },
    because: 'a county that was looked up comes with its province',
  },
  {
    from: place,
    change: { village: 'زشک' },
    left: { ...place, village: 'زشک' },
    because: 'a village stands alone',
  },
  {
    from: { ...place, state: '', county: '' },
    change: { state: '11', county: '1101' },
    left: place,
    because: 'what was told first belonged to no other place',
  },
  {
    from: { ...place, county: '' },
    change: { county: '1101' },
    left: place,
    because: 'the village was in no other county',
  },
])('after $change of $from leaves $left: $because', ({ from, change, left }) => {
  // `next` is a whole place, as `placeAfter` compares it with the former one value by value. After
  // a move from 11 to 01, county "0101" differs from "1101" and stays, while the village and study
  // area are unchanged and are cleared.
  expect(placeAfter(from, { ...from, ...change })).toEqual(left)
})

it('offers the counties and study areas of the province, and the villages of the county', () => {
  const fields = LocationFields(county => (county === '2501' ? ['کنگ'] : []))
  const offered = ({ county, study, village }: ReturnType<typeof after>['fields']) => [
    county?.orders?.length,
    study?.orders?.length,
    village?.datalist,
  ]
  // Without a province no county is offered. `countiesOf` has to test for that, since every code
  // starts with an empty string.
  expect(offered(after(fields, {}).fields)).toEqual([0, 0, []])
  expect(offered(after(fields, { state: '25', county: '2501' }).fields)).toEqual([12, 9, ['کنگ']])
})

it('lists the study areas of a province by their codes, each once', () => {
  // The codes are sorted as text, which equals their numeric order because all have four digits.
  const { study } = after(LocationFields(), { state: '14' }).fields
  expect(study?.orders?.join(' ')).toBe(
    '1305 1306 1307 1308 1309 2101 2102 2103 2107 2108 2109 2110 2111 2223 2224 3011 3012 3013 3014 4117',
  )
})
