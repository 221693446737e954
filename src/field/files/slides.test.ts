/*
 * Checks how stored paths and local files become slides, and which entries yield none.
 */
import { expect, it, vi } from 'vitest'
import { slidesOf } from './slides'

// Stored paths are resolved to full addresses, so the host has to be fixed for the expected ones
// to match.
vi.stubGlobal('location', { href: 'https://app.example/home' })
const file = (name: string) => new File([], name)
const addressOf = ({ name }: File) => `blob:${name}`

// Each row names just the fields it is about. `readme` has no ending and so no known kind: its own
// address serves as the picture, and the whole name counts as the extension.
it.each([
  {
    document: 'reports/a.PDF',
    slide: {
      name: 'a.PDF',
      src: 'https://app.example/storage/reports/a.PDF',
      bg: '/img/doc_type/pdf.png',
      type: 'document',
      extension: 'pdf',
    },
  },
  { document: file('photo.jpeg'), slide: { src: 'blob:photo.jpeg', bg: 'blob:photo.jpeg', type: 'image' } },
  { document: file('flood.mp4'), slide: { bg: '/img/doc_type/video.png', type: 'video' } },
  { document: file('table.csv'), slide: { bg: '/img/doc_type/xls.png', type: 'document' } },
  { document: file('readme'), slide: { bg: 'blob:readme', type: 'document', extension: 'readme' } },
])('shows $document.name $slide.name as $slide.type', ({ document, slide }) => {
  expect(slidesOf([document], addressOf)).toEqual([expect.objectContaining(slide)])
})

it('drops what is no document, and files of other hosts', () => {
  const documents = [
    'a.png',
    file('b.png'),
    3,
    null,
    'https://elsewhere.example/c.png',
    'javascript:alert(1)',
  ]
  expect(slidesOf(documents, addressOf).map(({ name }) => name)).toEqual(['a.png', 'b.png'])
  // A single path outside a list gives no slides, even if the path itself is good.
  expect(slidesOf('a.png', addressOf)).toEqual([])
})
