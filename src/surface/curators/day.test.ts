/*
 * Checks how the parts of a curator's day are merged, sent, refused and chosen for the next send.
 * The cases build flat records from shared fragments and compare whole results, so a field that is
 * lost or left over fails them too. They follow a day in order: joined while it waits, then cut
 * down to its rest after a success or split after a refusal. The last group needs only the names
 * of parts.
 */
import { describe, expect, it } from 'vitest'
import { dropPart, joinDay, partsToSend, refuseParts, restOfDay } from './day'

/**
 * The name is also the content, so the two files differ in size as well as in name, the two things
 * by which files are told apart.
 */
const file = (name: string) => new File([name], name)
const [photo, minutes] = [file('1.jpeg'), file('2.pdf')]

const identity = { db_key: '57_2024-05-10', url: '/rain_curators/store', source_id: 57, queued_by: 7 }
/**
 * Null and an empty list are no theft, so a record with these fields adds no such part and cannot
 * wipe out the one that waits.
 */
const nothing = { Theft: null, Files: [] }
const morning = { m_rs: '-1001', m_rl: '4', m_rpt: '2024-05-10 06:30:00' }
const evening = { e_rs: '-1000', e_rl: '', e_rpt: '2024-05-10 18:30:00' }
const theft = { Theft: '{"report":"1"}', Files: [photo] }
/**
 * Later fragments win field by field: `day(morning, { m_rl: '5' })` is the same morning with its
 * depth corrected from 4 to 5.
 */
const day = (...parts: object[]) => ({ ...identity, errors: null, ...Object.assign({}, ...parts) })

describe('a day that waits', () => {
  it('keeps its theft and photos when a plain reading joins it', () => {
    expect(joinDay(day(morning, theft), day(evening, nothing))).toEqual(day(morning, theft, evening))
  })

  it('collects files, each once, and takes the newer theft', () => {
    const newer = { Theft: '{"report":"2"}', Files: [photo, minutes] }
    expect(joinDay(day(theft), day(newer))).toEqual(day(newer))
    // The null `Theft` is dropped before the merge, so the waiting report stays while the new file
    // joins the list behind the photo.
    expect(joinDay(day(theft), day(nothing, { Files: [minutes] }))).toEqual(
      day(theft, { Files: [photo, minutes] }),
    )
  })

  it('replaces a reading as a whole: no rain keeps no depth', () => {
    // An empty string still counts as a value here, unlike null, so the blank depth goes along and
    // displaces the former 4.
    const dry = { m_rs: '-1000', m_rl: '', m_rpt: '2024-05-10 07:00:00' }
    expect(joinDay(day(morning, evening), day(dry, nothing))).toEqual(day(dry, evening))
  })

  it('goes on without the reading that its user deletes', () => {
    expect(dropPart(day(morning, evening), 'm_')).toEqual(day(evening))
    expect(dropPart(day(morning), 'm_')).toBeNull()
  })
})

describe('after a success', () => {
  it.each([
    { stored: day(morning, theft), rest: null, because: 'nothing came in' },
    { stored: day(morning, theft, evening), rest: day(evening), because: 'the evening came in' },
    {
      stored: day(morning, theft, { m_rl: '5' }),
      rest: day(morning, { m_rl: '5' }),
      because: 'a reading was corrected',
    },
    {
      stored: day(morning, theft, { Files: [photo, minutes] }),
      rest: day({ Files: [minutes] }),
      because: 'another file was attached',
    },
  ])('$rest still waits when $because', ({ stored, rest }) => {
    // The same morning and theft were sent in each row. In the last one the theft's text is
    // unchanged and the photo has gone, so only the second file waits, without `Theft`.
    expect(restOfDay(stored, day(morning, theft))).toEqual(rest)
  })
})

describe('after a refusal', () => {
  const wrongDepth = { m_rl: 'عدد ورودی صحیح نمیباشد' }
  // A refused part keeps the fields that were posted, under the name of the part, beside the
  // messages that concern it.
  const refusedMorning = { m_: { fields: morning, corrections: wrongDepth } }

  it('what the server names is put aside, and the rest goes without it', () => {
    const sent = day(morning, evening, theft)
    expect(refuseParts(sent, { sent, corrections: wrongDepth })).toEqual(
      day(evening, theft, { refused: refusedMorning }),
    )
  })

  it('the theft and its files are one', () => {
    const sent = day(morning, theft)
    // The name with an index still counts as the theft, so one bad file puts the report aside too.
    const corrections = { 'Files.0': 'حجم فایل زیاد است' }
    expect(refuseParts(sent, { sent, corrections })).toEqual(
      day(morning, { refused: { theft: { fields: theft, corrections } } }),
    )
  })

  it('all of it stays if the server names nothing, and nobody sends it again', () => {
    // The key belongs to no part. With nothing named, each posted part is refused with all the
    // messages, and these also become the errors of the day.
    const corrections = { db_key: 'تاریخ برداشت صحیح نیست' }
    const sent = day(morning, evening)
    expect(refuseParts(sent, { sent, corrections })).toEqual({
      ...identity,
      errors: corrections,
      refused: { m_: { fields: morning, corrections }, e_: { fields: evening, corrections } },
    })
  })

  it('a reading that was corrected on the way waits in its place', () => {
    const corrected = day(morning, { m_rl: '5' })
    // The stored 5 differs from the 4 that was sent, so the refusal concerns a value that is no
    // longer there, and nothing is put aside.
    expect(refuseParts(corrected, { sent: day(morning), corrections: wrongDepth })).toEqual(corrected)
  })

  const refusedDay = { ...identity, errors: wrongDepth, refused: refusedMorning }
  it('it stays while other readings come and go, until the next send replaces it', () => {
    const joined = joinDay(refusedDay, day(evening, nothing))
    expect(joined).toEqual(day(evening, { refused: refusedMorning }))
    // The evening had cleared the errors. Once it has gone, only the refused morning is left, and
    // its messages become the errors again.
    expect(restOfDay(joined, day(evening))).toEqual(refusedDay)
    expect(dropPart(joined, 'm_')).toEqual(day(evening))
    expect(joinDay(refusedDay, day(morning, { m_rl: '5' }, nothing))).toEqual(day(morning, { m_rl: '5' }))
  })
})

describe('a part that was refused for nothing of its own', () => {
  // The choice looks only at the names of the refused parts, so their fields can stay empty.
  const refusal = { fields: {}, corrections: { db_key: 'بسته است' } }
  it.each([
    { complete: ['m_', 'e_'], doubtful: ['m_'], going: ['e_'], because: 'it may hold up the others' },
    {
      complete: ['m_', 'n_', 'e_'],
      doubtful: ['m_', 'n_', 'e_'],
      going: ['n_'],
      because: 'it was tried first',
    },
    {
      complete: ['m_', 'e_'],
      doubtful: ['m_', 'n_', 'e_'],
      going: ['e_'],
      because: 'the noon is not complete',
    },
    { complete: [], doubtful: ['m_'], going: [], because: 'nothing is complete' },
  ])('$going go of $complete, since $because', ({ complete, doubtful, going }) => {
    // The order of these keys decides who goes first when all the complete parts are doubtful:
    // noon, or the evening if noon is not complete.
    const refused = Object.fromEntries(['n_', 'e_', 'm_'].map(part => [part, refusal]))
    expect(partsToSend(complete, doubtful, refused)).toEqual(going)
  })
})
