/*
 * Checks how sizes are written, and how rows from `sessionRows` become labelled details and a
 * picture.
 */
import { expect, it } from 'vitest'
import { detailsOf, pictureOf, sizeText } from './sessionDetails'
import { sessionRows } from './sessionRows'

// A unit needs more than its own size: 2 ** 20 is not above the MB bound, so it is divided by 1024
// and gives 1024.00KB.
it.each([
  { size: undefined, text: '' },
  { size: 0, text: '' },
  { size: 1024, text: '1024B' },
  { size: 2 ** 20, text: '1024.00KB' },
  { size: 2 ** 30, text: '1024.00MB' },
  { size: 2 ** 31, text: '2.00GB' },
])('writes the size $size as "$text"', ({ size, text }) => {
  expect(sizeText(size)).toBe(text)
})

it('tells of a device what it has told, under a picture that exists', () => {
  const [browser, unknown] = sessionRows(
    [
      { id: 1, description: { diskFree: 0, agent: { browser: 'Chrome' }, model: 'Pixel 7' } },
      { id: 2, description: { agent: { browser: 'Sleipnir' } } },
    ],
    null,
  )
  // The free disk of 0 gives an empty text and drops out. The order is that of the labels, not of
  // the description.
  expect(detailsOf(browser as never)).toEqual([
    { label: 'مدل', value: 'Pixel 7' },
    { label: 'مرورگر', value: 'Chrome' },
  ])
  expect(pictureOf(browser as never)).toBe('/img/browsers/chrome.svg')
  expect(pictureOf(unknown as never)).toBe('/img/browsers/internet.svg')
})
