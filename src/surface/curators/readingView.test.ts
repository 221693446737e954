/*
 * Checks what the tab of a reading shows, depending on what was sent, waits or was refused and on
 * whether the reading is open. The helpers build small records of a day, and `onTab` shortens the
 * resulting view to a few words. The later tests cover what a correction keeps, when it may go
 * again and what moves to another day.
 */
import { expect, it } from 'vitest'
import { curatorKinds, type Reading } from './curatorKinds'
import { forOtherDay, isNews, viewOf, type GivenReading, type KnownDay } from './readingView'

const [morning, evening] = curatorKinds.app_curators_rain.readings as [Reading, Reading]

/**
 * The depths tell the sources apart: 3 waits, 4 was sent and 5000 was refused.
 */
const read = (prefix: string, rl: string) => ({
  [`${prefix}rpt`]: '2024-05-10 06:30:00',
  [`${prefix}rl`]: rl,
})
const waiting = (prefix: string) => ({ db_key: '57_2024-05-10', ...read(prefix, '3') })
/**
 * `dvc` is what marks a reading as sent; `rpt` alone would not do so.
 */
const sent = (prefix: string, lvl: unknown) => ({
  ...read(prefix, '4'),
  [`${prefix}dvc`]: 'a-phone',
  [`${prefix}lvl`]: lvl,
})
/**
 * There is no `m_rpt` beside `db_key`, so this day counts as refused and not as waiting.
 */
const refused = (prefix: 'm_' | 'e_') => ({
  db_key: '57_2024-05-10',
  refused: { [prefix]: { fields: read(prefix, '5000'), corrections: { [`${prefix}rl`]: 'زیاد است' } } },
})

/** What stands on a tab: the depth in each table, "closed", and with which depth the form begins. */
function onTab(reading: Reading, day: KnownDay, isOpen = true) {
  const { sent, waiting, isClosed, form } = viewOf(reading, day, isOpen)
  // The depth stands in the first row because these records leave `rs` out, and an empty answer
  // has no row.
  const depths = [sent, waiting].map(table => table?.rows?.[0]?.[1]?.value)
  const begins = form && (form === 'empty' ? 'empty' : form.answers.rl)
  return [...depths, isClosed && 'closed', begins && `form: ${begins}`].filter(Boolean)
}

// A missing level counts as 2, so null still gives a form, while 7 gives none. A refused reading
// keeps its form even when the time is over, but one that waits has none until it is sent or
// deleted.
it.each<{ day: KnownDay; isOpen?: boolean; shows: string[]; atNight?: string[] }>([
  { day: {}, shows: ['form: empty'] },
  { day: {}, isOpen: false, shows: ['closed'] },
  { day: { waiting: waiting('m_') }, shows: ['3'] },
  { day: { waiting: waiting('m_') }, isOpen: false, shows: ['3'] },
  { day: { sent: sent('m_', 2) }, shows: ['4', 'form: 4'] },
  { day: { sent: sent('m_', null) }, shows: ['4', 'form: 4'] },
  { day: { sent: sent('m_', 7) }, shows: ['4'] },
  { day: { sent: sent('m_', 2) }, isOpen: false, shows: ['4'] },
  { day: { sent: sent('m_', 2), waiting: waiting('m_') }, shows: ['4', '3'] },
  { day: { waiting: refused('m_') }, shows: ['form: 5000'] },
  { day: { waiting: refused('m_') }, isOpen: false, shows: ['form: 5000'] },
  { day: { waiting: refused('m_'), sent: sent('m_', 2) }, shows: ['4', 'form: 5000'] },
])('the morning of $day, open: $isOpen, shows $shows', ({ day, isOpen, shows }) => {
  expect(onTab(morning, day, isOpen)).toEqual(shows)
})

// The evening cannot be revised: even at level 2 it gives no form once sent, and a waiting copy
// beside the sent one is not shown. What was sent for the morning does not count here.
it.each<{ day: KnownDay; shows: string[] }>([
  { day: { sent: sent('e_', 2) }, shows: ['4'] },
  { day: { sent: sent('e_', 2), waiting: waiting('e_') }, shows: ['4'] },
  { day: { sent: sent('m_', 2) }, shows: ['form: empty'] },
])('the evening of $day shows $shows', ({ day, shows }) => {
  expect(onTab(evening, day)).toEqual(shows)
})

it('a corrected reading keeps its time and place, unless those were wrong', () => {
  const day = refused('m_')
  // One wrong field of the stamp discards all of it: a correction of `m_lat` removes `rpt` too.
  const stampAfter = (corrections: Record<string, string>) => {
    const refusal = { fields: read('m_', '4'), corrections }
    const view = viewOf(morning, { waiting: { ...day, refused: { m_: refusal } } }, true)
    return (view.form as GivenReading).stamp
  }
  expect(stampAfter({ m_rl: 'زیاد است' })).toEqual({ rpt: '2024-05-10 06:30:00' })
  expect(stampAfter({ m_lat: 'صحیح نیست' })).toEqual({})
})

const tooMuch = { rl: 'زیاد است' }

// The given remark is empty, so "x" is the only change. A correction under `db_key` names no
// answer, and the reading may then go again as it is.
it.each<{ corrections?: Record<string, string>; des: string; news: boolean; because: string }>([
  { des: '', news: false, because: 'it was sent already' },
  { des: 'x', news: true, because: 'something was added' },
  { corrections: tooMuch, des: '', news: false, because: 'the server has named what is wrong' },
  { corrections: tooMuch, des: 'x', news: true, because: 'it was explained' },
  { corrections: { db_key: 'بسته است' }, des: '', news: true, because: 'no answer was wrong' },
])('a reading with the remark "$des" may go again: $news, since $because', ({ corrections, des, news }) => {
  const given = { answers: { rl: '4', des: '' }, corrections, stamp: {} }
  expect(isNews({ rl: '4', des }, given)).toBe(news)
})

it('leaves the hours of rain behind when a reading goes to another day', () => {
  const typed = { rs: '-1003', rl: '4', st: '2024-05-09 19:00:00', pt: '2024-05-10 06:30:00' }
  // The two times are found by the type of their questions, not by name; the other answers stay.
  expect(forOtherDay(morning, typed)).toMatchObject({ rs: '-1003', rl: '4', st: '', pt: '' })
})
