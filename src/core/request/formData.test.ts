/*
 * Compares the entries of the finished form, in order, with the names the server expects, and
 * checks how files are recognised.
 */
import { expect, it } from 'vitest'
import { hasFiles, toFormData } from './formData'

const photo = new File(['…'], 'board.jpg')

it('names the fields as the server reads them', () => {
  const form = toFormData({
    depth: 0,
    note: '',
    remember: true,
    mock: false,
    agent: null,
    owner: undefined,
    types: [11, '13'],
    source: { id: 5, name: 'چشمه' },
    samples: [{ code: 'A', volume: 1 }, { code: 'B' }],
    Files: [photo],
  })

  // `agent` and `owner` are missing since they have no value, while `0`, an empty text and `false`
  // are sent. The second sample has no `volume`, so the number in the name is what keeps `B` apart
  // from the first.
  expect([...form]).toEqual([
    ['depth', '0'],
    ['note', ''],
    ['remember', 'true'],
    ['mock', 'false'],
    ['types[]', '11'],
    ['types[]', '13'],
    ['source[id]', '5'],
    ['source[name]', 'چشمه'],
    ['samples[0][code]', 'A'],
    ['samples[0][volume]', '1'],
    ['samples[1][code]', 'B'],
    ['Files[]', expect.objectContaining({ name: 'board.jpg', size: photo.size })],
  ])
})

it.each([
  [{ Files: [photo] }, true],
  [{ depth: 3, img: photo }, true],
  [{ depth: 3, Files: [] }, false],
])('knows whether %o takes time to upload', (data, expected) => {
  // An empty list adds no entry at all, so `Files: []` counts as no upload.
  expect(hasFiles(toFormData(data))).toBe(expected)
})
