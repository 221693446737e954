import { expect, it } from 'vitest'
import type { Cell } from '@/census/fields/cells'
import { datasetOf } from './dataset.testing'
import { filterOptions } from './filterValues'
import { mapPoints } from './mapPoints'
import { countRows, rowFilter, type RowFilter } from './rowFilter'
import { search } from './search'

const columns = ['id', 'owner', 'study', 'depth', 'flow', 'digging', 'pump', 'lat', 'lng', 'mo_he']
const rows: Cell[][] = [
  [1, 'علي كريمي', '6001', 300, -1003, true, 1, 36.3, 59.6, '۱۲۳'],
  [2, 'رضا کریمی', '6001', 300.5, 0.4, 1, '77', '36.3', '59.7', 123],
  [3, 'کشت‌و‌صنعت', '5101', 0, '12a', 'false', 1, 0, 0, ''],
  [4, null, '', '', 3, 'yes', 2, null, null],
  [5, 'Well A', '1203', 20, 1, 2, 1, 36.9, 59.6, '0123'],
]
const wells = datasetOf('Well', columns, rows)
const idsOf = (found: Cell[][]) => found.map(([id]) => id)

async function passing(filter: RowFilter) {
  const dataset = await wells
  const passes = rowFilter(dataset, filter)
  return rows.flatMap(([id], row) => (passes(row) ? [id] : []))
}

const here = { latitude: 36.3, longitude: 59.6 }
it.each<{ filter: RowFilter; ids: number[]; because: string }>([
  { filter: {}, ids: [1, 2, 3, 4, 5], because: 'nothing is asked' },
  { filter: { filterKey: 'depth', filterValue: 'all' }, ids: [1, 2, 3, 4, 5], because: '"all" asks nothing' },
  {
    filter: { filterKey: 'depth', filterValue: 'Up250' },
    ids: [1],
    because: 'a bound is of the lower class',
  },
  { filter: { filterKey: 'depth', filterValue: 'Up300' }, ids: [2], because: 'more is of the upper one' },
  { filter: { filterKey: 'depth', filterValue: 'Up000' }, ids: [5], because: '0 and nothing are no depth' },
  { filter: { filterKey: 'flow', filterValue: 'Up000' }, ids: [1, 2, 5], because: '-1003 is a number too' },
  { filter: { filterKey: 'digging', filterValue: '1' }, ids: [1, 2], because: 'yes is noted as true or 1' },
  { filter: { filterKey: 'digging', filterValue: '0' }, ids: [3], because: '"yes" and 2 are neither' },
  { filter: { filterKey: 'main', filterValue: 'قره قوم' }, ids: [1, 2], because: 'the area tells the basin' },
  {
    filter: { filterKey: 'basin', filterValue: 'تالش – تالاب انزلي' },
    ids: [5],
    because: 'the second one too',
  },
  { filter: { filterKey: 'owner', filterValue: 'Well A' }, ids: [], because: 'owners are no filter' },
  { filter: { studyFilters: [] }, ids: [1, 2, 3, 4, 5], because: 'no area is named' },
  { filter: { studyFilters: ['6001', '1203'] }, ids: [1, 2, 5], because: 'one of the areas is enough' },
  { filter: { studyFilters: [''] }, ids: [], because: 'an empty code is no area' },
  { filter: { location: here, distNum: [0, 10] }, ids: [1, 2], because: 'texts are positions too' },
  { filter: { location: here, distNum: [5, 0] }, ids: [2, 3, 5], because: '0 is no upper bound' },
  { filter: { location: here, distNum: ['', '5'] }, ids: [1], because: 'bounds come as typed' },
  { filter: { distNum: [0, 10] }, ids: [1, 2, 3, 4, 5], because: 'the middle is unknown' },
  {
    filter: { location: here, distNum: [0, 10], ignoreDistance: true },
    ids: [1, 2, 3, 4, 5],
    because: 'the ring is off',
  },
  {
    filter: { filterKey: 'depth', filterValue: 'Up300', studyFilters: ['5101'] },
    ids: [],
    because: 'all have to hold',
  },
])('passes $ids: $because', async ({ filter, ids }) => {
  expect(await passing(filter)).toEqual(ids)
  expect(countRows(await wells, rowFilter(await wells, filter))).toBe(ids.length)
})

it('offers the values in which the sources differ, by name', async () => {
  const options = filterOptions(await wells)

  expect(Object.keys(options)).toEqual([
    ...['main', 'basin', 'study', 'digging', 'depth', 'pump', 'flow'], // in the order of the fields
  ])
  expect(options.pump).toEqual([
    { value: '1', name: 'برق' },
    { value: '2', name: 'گازوئيل' },
    { value: '77', name: '77' },
  ])
  expect(options.depth?.map(({ name }) => name)).toEqual([
    'زیر 20 متر',
    'بین 250 تا 300 متر',
    'بیش از 300 متر',
  ])
})

it.each([
  { query: 'كريمي', key: 'owner', ids: [1, 2], because: 'an Arabic keyboard writes other letters' },
  { query: ' کریمی ', key: 'owner', ids: [1, 2], because: 'so does a Persian one' },
  { query: 'کشت و', key: 'owner', ids: [3], because: 'a half-space counts as a space' },
  { query: 'well a', key: 'owner', ids: [5], because: 'capitals count as small letters' },
  { query: '۱۲۳', key: 'mo_he', ids: [1, 2, 5], because: 'digits are digits, in texts and numbers' },
  { query: '', key: 'owner', ids: [1, 2, 3, 4, 5], because: 'nothing is sought' },
  { query: '1', key: 'melli', ids: [], because: 'there is no such column' },
])('finds $ids for "$query" in $key: $because', async ({ query, key, ids }) => {
  expect(idsOf(search(await wells, { searchKey: key, query }))).toEqual(ids)
})

it('stops at the limit, and searches within the filter only', async () => {
  const dataset = await wells
  const sought = { searchKey: 'owner', query: '' }

  expect(idsOf(search(dataset, { ...sought, limit: 2 }))).toEqual([1, 2])
  expect(idsOf(search(dataset, { ...sought, filterKey: 'pump', filterValue: '1', limit: 2 }))).toEqual([1, 3])
})

const linesOf = ({ labels }: ReturnType<typeof mapPoints>) => new TextDecoder().decode(labels).split('\n')

it('gives the sources that lie somewhere, with what they are called', async () => {
  const points = mapPoints(await wells, {})
  expect([...points.rowIndex]).toEqual([0, 1, 4])
  expect([...points.lat]).toEqual([36.3, 36.3, 36.9])
  expect([linesOf(points), points.total]).toEqual([['علي كريمي', 'رضا کریمی', 'Well A'], 3])

  const { rowIndex, total } = mapPoints(await wells, { maxResults: 2 })
  expect([[...rowIndex], total]).toEqual([[0, 1], 3])
})

it('calls a source by the first of its names that is filled in', async () => {
  const dataset = await datasetOf(
    'Fount',
    ['village', 'name', 'latitude', 'longitude'],
    [
      ['ده‌نو', '', 36, 59],
      ['ده‌نو', 'چشمه\nگز', 36, 59],
      ['', null, 36, 59],
    ],
  )
  expect(linesOf(mapPoints(dataset, {}))).toEqual(['ده‌نو', 'چشمه گز', ''])
})
