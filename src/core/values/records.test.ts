/*
 * Checks helpers from three modules: grouping and picking of record fields, the reading of data
 * URLs into blobs, and the drawing of random marks.
 */
import { expect, it } from 'vitest'
import { dataUrlToBlob } from './files'
import { randomIds } from './ids'
import { groupBy, pickKeys } from './records'

// On an ordinary object "constructor" would find an inherited function instead of a missing group,
// and the push would fail.
it('groups rows by a field, whatever its values read', () => {
  const rows = [
    { type: 'ph', id: 1 },
    { type: 'constructor', id: 2 },
    { type: 'ph', id: 3 },
  ]
  expect(Object.entries(groupBy(rows, 'type'))).toEqual([
    ['ph', [rows[0], rows[2]]],
    ['constructor', [rows[1]]],
  ])
})

it('picks only what a record has itself', () => {
  const record: Record<string, string | null> = { name: 'گیلاس', code: null }
  expect(pickKeys(record, ['code', 'toString', 'name', 'lat'])).toEqual({ code: null, name: 'گیلاس' })
  expect(pickKeys(undefined, [])).toEqual({})
})

// The second address has another comma in its data: only the first one ends the header, and the
// later one arrives as byte 44.
it.each([
  { url: 'data:image/png;base64,AP8Q', type: 'image/png', bytes: [0, 255, 16] },
  { url: 'data:text/plain,a%20b,c', type: 'text/plain', bytes: [97, 32, 98, 44, 99] },
])('reads $url', async ({ url, type, bytes }) => {
  const blob = dataUrlToBlob(url)
  expect(blob.type).toBe(type)
  expect([...new Uint8Array(await blob.arrayBuffer())]).toEqual(bytes)
})

it('draws marks from all fifty letters', () => {
  const marks = randomIds(4, 1000)
  expect(marks.map(mark => mark.length)).toEqual([1000, 1000, 1000, 1000])
  // With 4000 draws from 50 letters, the chance that one stays out is negligible, so the test
  // doesn't fail at random.
  expect(new Set(marks.join(''))).toHaveLength(50)
  expect(marks.join('')).toMatch(/^[A-IK-Za-ik-z]+$/)
})
