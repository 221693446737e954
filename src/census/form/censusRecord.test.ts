/*
 * Checks the way from a waiting record to a form draft and back, and which changes make a record
 * count as corrected. The first test relies on `draftOf`, `chosenFor` and `censusRecord` together
 * losing nothing; the second compares the results of `contentOf`.
 */
import { expect, it } from 'vitest'
import { censusRecord, chosenFor, contentOf, draftOf } from './censusRecord'

const photo = (name: string) => new File(['عکس'], name)
const photos = { img: photo('board.jpg'), source_img: photo('well.jpg'), flow_img: null }
const waiting = {
  db_key: 'Well_abc',
  url: '/wells/store',
  errors: { Error: 'manual' },
  ...photos,
  Files: [photo('deed.jpg')],
  description: 'درب چاه قفل است',
  matches: '{"main":{"id":7,"type":"Well"},"other":[]}',
  rnd: '01234',
  rpt_at: '2025-05-04 10:20:30',
  ulg: '59.600000',
  ult: '36.300000',
  prs: '8',
  utm_x: '733000',
  depth: '120.5',
  has_flow: 0,
}

it('makes a draft of a record that waits, and of that the same record again', () => {
  const draft = draftOf('Well', waiting)
  expect(draft).toMatchObject({ Post: { utm_x: '733000' }, Info: { depth: '120.5' } })
  expect(draft.Measurement).toMatchObject({ has_flow: '0', flow: '' })
  // A photo that is null in the record becomes undefined in the draft.
  expect(draft.photos).toEqual({
    img: { file: photos.img, of: '' },
    source_img: { file: photos.source_img, of: '' },
    flow_img: undefined,
  })

  const { visit } = draft
  if (!visit) throw new Error('Nobody knows any more where the well is.')
  const record = censusRecord({
    answers: { Post: { utm_x: '733000' }, Info: { depth: '120.5' } },
    draft: { ...draft, db_key: draft.replaces },
    photos,
    chosen: chosenFor(waiting),
    device: visit,
    brc: '',
    rpt_at: visit.rpt_at,
    url: waiting.url,
  })
  // `has_flow` is left out because the answers passed above hold no `Measurement` section.
  const { has_flow, ...same } = waiting
  expect(record).toEqual({ ...same, errors: null, brc: '' })
})

it('tells a corrected record from one that is only sent again', () => {
  const draft = draftOf('Well', waiting)
  const chosen = chosenFor(waiting)
  const device = { longitude: 59.6, latitude: 36.3, accuracy: 8 }
  const first = { answers: { Info: { depth: '120' } }, draft, photos, chosen, device, brc: '', url: '' }
  const content = (change: Partial<typeof first>, rpt_at = '2025-05-04 10:20:30') =>
    contentOf(censusRecord({ ...first, ...change, rpt_at }))

  // A later time and another accuracy are no correction.
  const later = content({ device: { ...device, accuracy: 5 } }, '2025-05-05 10:20:30')
  expect(later).toBe(content({}))
  expect(content({ answers: { Info: { depth: '12' } } })).not.toBe(later)
  // Both files hold the same bytes, so the new photo is told apart by the file's details, such as
  // its name.
  expect(content({ photos: { ...photos, img: photo('new.jpg') } })).not.toBe(later)
})
