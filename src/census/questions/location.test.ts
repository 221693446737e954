import { expect, it } from 'vitest'
import { after } from './answered.testing'
import { LocationFields, placeAfter } from './location'

const place = { state: '11', county: '1101', village: 'کنگ', study: '6001' }

it.each([
  { change: {}, left: place, because: 'nothing has changed' },
  {
    change: { state: '01' },
    left: { state: '01', county: '', village: '', study: '' },
    because: 'all of it was in the other province',
  },
  {
    change: { county: '1102' },
    left: { ...place, county: '1102', village: '' },
    because: 'only the village was in the other county',
  },
  {
    change: { state: '01', county: '0101' },
    left: { state: '01', county: '0101', village: '', study: '' },
    because: 'a county that was looked up comes with its province',
  },
  { change: { village: 'زشک' }, left: { ...place, village: 'زشک' }, because: 'a village stands alone' },
])('after $change leaves $left: $because', ({ change, left }) => {
  expect(placeAfter(place, { ...place, ...change })).toEqual(left)
})

it('offers the counties and study areas of the province, and the villages of the county', () => {
  const fields = LocationFields(county => (county === '2501' ? ['کنگ'] : []))
  const offered = ({ county, study, village }: ReturnType<typeof after>['fields']) => [
    county?.orders?.length,
    study?.orders?.length,
    village?.datalist,
  ]
  expect(offered(after(fields, {}).fields)).toEqual([0, 0, []])
  expect(offered(after(fields, { state: '25', county: '2501' }).fields)).toEqual([12, 9, ['کنگ']])
})
