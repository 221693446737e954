/*
 * Checks what `censusView` makes of one stored record: its list of files, the reason for its
 * return and whose turn it is. The tests share the same record and kind and vary only the user.
 */
import { expect, it } from 'vitest'
import { censusView } from './censusView'

const kind = { url: 'wells', access: 'Amar_Well', report_key: 'Well' } as const
/**
 * User 7 sent the record and user 3 returned it. 'well.jpg' stands both in `source_img` and in
 * `documents`, so that the duplicate has to be dropped.
 */
const record = {
  id: 12,
  user_id: 7,
  lvl: 5,
  img: 'board.jpg',
  source_img: 'well.jpg',
  flow_img: 'outlet.jpg',
  documents: [{ url: 'well.jpg' }, { url: 'permit.pdf' }],
  robots: [{ id: 1, user_id: 3, action: 'Returned', comment: { message: 'عکس خوانا نیست' } }],
}

it('has the photos of the board, the source and its outlet, each once', () => {
  expect(censusView(record, kind, null)?.documents).toEqual([
    'board.jpg',
    'well.jpg',
    'outlet.jpg',
    'permit.pdf',
  ])
})

// Both users read the reason, but only the id that equals `user_id` counts as the author. The
// empty `access` keeps granted rights from playing a part.
it('tells its author why it came back, and nobody else that it is theirs to correct', () => {
  const returned = (id: number) => censusView(record, kind, { id, access: [] })
  expect(returned(7)).toMatchObject({ reason: 'عکس خوانا نیست', isWithAuthor: true })
  expect(returned(3)).toMatchObject({ reason: 'عکس خوانا نیست', isWithAuthor: false })
})
