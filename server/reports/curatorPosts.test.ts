/*
 * Plays a curator's phone against the posting of daily readings, then looks at the lists as a
 * reviewer sees them. `openDay` signs in, picks a station and returns a `send` that already
 * carries the day's identity, so a test adds only readings, thefts or mistakes. The cases cover
 * merging, correcting, repeated arrival and refusal.
 */
import { expect, it } from 'vitest'
import { createClient } from '../client.testing'
import { kindAt } from './kinds'

const stamp = { lng: '59.6', lat: '36.3', acc: '8', time: '40' }
/**
 * Builds the posted fields of one reading: `m_` and `06:30` give `m_rpt` as `2025-08-03 06:30:00`,
 * beside `m_lng` and the rest. The answers come last and may replace a stamp.
 */
const reading = (prefix: string, time: string, answers: object) =>
  Object.fromEntries(
    Object.entries({ ...stamp, rpt: `2025-08-03 ${time}:00`, ...answers }).map(([name, value]) => [
      prefix + name,
      value,
    ]),
  )

/** A device of the curator, and the day of the first station of this type. */
async function openDay(type: number, list: string) {
  const client = createClient()
  const { answer } = await client.signIn('curator')
  const station = answer.Stations.find((station: { type: number }) => station.type === type)
  const url = `/${list}/store`
  const identity = { url, source_id: String(station.id), db_key: `${station.id}_2025-08-03` }
  // Later parts win over earlier ones and over the identity, which is how a test breaks a single
  // field of a valid post.
  const send = (...parts: object[]) => client.post(url, Object.assign({}, identity, ...parts))
  return { ...client, id_date: identity.db_key, station, send }
}

const dryMorning = reading('m_', '06:30', { rs: '-1000', rl: '' })
const dryEvening = reading('e_', '18:30', { rs: '-1000' })

it('merges the readings of a day, and lists it for its reviewers', async () => {
  const { id_date, send, signIn, post } = await openDay(13, 'rain_curators')
  await send(dryMorning)
  const { answer } = await send(dryEvening)
  await send(dryEvening) // its answer was lost

  expect(answer).toMatchObject({
    id_date,
    date: '2025-08-03',
    ...dryMorning,
    ...dryEvening,
    m_dvc: 'a-phone',
    m_lvl: 2,
    e_dvc: 'a-phone',
    e_lvl: 2,
  })
  await signIn('supervisor')
  const { answer: listed } = await post('/rain_curators')
  // The list also holds made-up days of the past, so the test looks for its own. Exactly one match
  // shows that the three posts went into one day.
  expect(listed.filter((day: { id_date: string }) => day.id_date === id_date)).toEqual([
    expect.objectContaining({ m_rpt: '2025-08-03 06:30:00', e_rpt: '2025-08-03 18:30:00' }),
  ])
})

it('takes a correction, which ends the approval, but no second reading in its place', async () => {
  const { data, id_date, send } = await openDay(13, 'rain_curators')
  await send(dryMorning)
  const kind = kindAt('rain_curators', 13)
  const day = kind && data.archive.reportsOf(kind).find(day => day.id_date === id_date)
  // Plays the reviewer by writing into the stored day itself: `reportsOf` returns a new array, but
  // with the same report objects in it.
  Object.assign(day ?? {}, { m_lvl: 7, m_o_a: '2025-08-03 08:00:00' })
  expect((await send(dryMorning)).answer).toMatchObject({ m_lvl: 7 })

  // Another time with a level above 0 counts as a second reading. The post after it keeps 06:30
  // and is taken as a correction.
  const second = await send(reading('m_', '12:40', { rs: '-1000', des: 'ظهر' }))
  expect([second.status, Object.keys(second.answer.errors)]).toEqual([422, ['m_rpt']])
  expect((await send(dryMorning, { m_des: 'شبنم' })).answer).toMatchObject({
    m_des: 'شبنم',
    m_lvl: 2,
    m_o_a: null,
  })
})

it.each([
  { type: 13, list: 'rain_curators', field: 'Theft' },
  { type: 21, list: 'hydrometry_curators', field: 'TheftData' },
])('reads a theft under $field, and files it and its photo once', async ({ type, list, field }) => {
  const { station, send, signIn, post } = await openDay(type, list)
  const theft = {
    [field]: '{"report":"1","desc":"دیتالاگر"}',
    'Files[]': new File(['photo'], '1754200000000.jpeg', { type: 'image/jpeg' }),
  }
  // Sent without any reading; a file is enough for a post. The second arrival finds the same file
  // name and the same theft text, so neither is added again.
  await send(theft)
  expect((await send(theft)).answer.docs).toHaveLength(1)

  await signIn('controller')
  const { answer: thefts } = await post('/thefts', { 'types[]': String(type) })
  const own = thefts.filter(({ source }: { source: { id: number } }) => source.id === station.id)
  expect(own.filter(({ desc }: { desc: string }) => desc === 'دیتالاگر')).toHaveLength(1)
})

// Each change is laid over a valid morning. In the first case the other state makes the form ask
// for more answers, so fields that were never sent are named as well.
it.each([
  { change: { m_rs: '-1001', m_rl: '1000' }, errors: ['m_rl', 'm_rt', 'm_st', 'm_pt'] },
  { change: { m_rpt: '', m_lat: '200' }, errors: ['m_rpt', 'm_lat'] },
  { change: { Theft: '{"report":"1"}' }, errors: ['Files'] },
  { change: { db_key: '57_2025-08-03' }, errors: ['db_key'] },
])('refuses $change by the names of its fields', async ({ change, errors }) => {
  const { data, send } = await openDay(13, 'rain_curators')
  const { status, answer } = await send(dryMorning, change)

  expect([status, Object.keys(answer.errors).sort()]).toEqual([422, errors.sort()])
  expect(data.reports).toEqual([])
})

it("takes no other station's readings", async () => {
  // Station and day agree with each other here, so the refusal comes from the station not being
  // among the curator's own.
  const { send } = await openDay(13, 'rain_curators')
  expect((await send(dryMorning, { source_id: '1002', db_key: '1002_2025-08-03' })).status).toBe(403)
})
