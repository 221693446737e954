/*
 * Checks keys, leaf counts and searching on one small tree. It has an id that occurs twice at
 * different depths and a branch without items, the cases in which ids or counts could go wrong.
 */
import { expect, it } from 'vitest'
import { findPlaces, flattenPlaces, treePlacesOf } from './treePlaces'

const tree = [
  {
    id: 'A',
    label: 'شرکت آب منطقه‌ای',
    children: [
      { id: 'A_1', label: 'دفتر كيان', children: [{ id: 'A_E', label: 'کارشناس ۱۲' }] },
      { id: 'A_E', label: 'راننده' },
    ],
  },
  { id: 'C', label: 'مشترکین', children: [] },
]
const labels = (search: string) =>
  flattenPlaces(findPlaces(treePlacesOf(tree), search)).map(({ item }) => item.label)

it('gives places with the same id keys of their own, and counts leaves', () => {
  const places = flattenPlaces(treePlacesOf(tree))

  expect(new Set(places.map(({ key }) => key)).size).toBe(places.length)
  // Branches stand before what is under them. An empty branch counts 0, whereas a leaf counts 1
  // for itself.
  expect(places.map(({ count }) => count)).toEqual([2, 1, 1, 1, 0])
})

// The bracket would be an error in a regular expression; here it just matches no label.
it.each([
  {
    search: 'کیان',
    found: ['شرکت آب منطقه‌ای', 'دفتر كيان', 'کارشناس ۱۲'],
    because: 'a branch brings its leaves',
  },
  { search: ' 12 ', found: ['شرکت آب منطقه‌ای', 'دفتر كيان', 'کارشناس ۱۲'], because: 'digits are folded' },
  { search: 'رانن', found: ['شرکت آب منطقه‌ای', 'راننده'], because: 'a leaf brings the branches above' },
  { search: '(', found: [], because: 'a search is plain text' },
])('"$search" finds $found: $because', ({ search, found }) => {
  expect(labels(search)).toEqual(found)
})
