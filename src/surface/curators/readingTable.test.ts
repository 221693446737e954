/*
 * Checks how the stored record of a day becomes the rows that people read, and how its values
 * become the answers of a form. One record holds several readings, told apart by the prefix of
 * their fields, so the tests pass a whole day together with the reading wanted from it.
 */
import { expect, it } from 'vitest'
import { curatorKinds, type Reading } from './curatorKinds'
import { answersIn, readingAsPosted, readingTable } from './readingTable'

/** A table as people read it. */
const textOf = (day: object, reading: Reading | undefined) =>
  reading &&
  readingTable('قرائت', day, reading).rows?.map(cells => cells.map(({ value }) => value).join(': '))

it('says a reading in words, with what the device and the reviewers have added', () => {
  // The 4000 seconds of `m_time` become 01:06, without the 40 seconds left over. The empty `m_sn`
  // and the null `m_alt` get no row. `m_rpt` keeps its hour, while `m_o_a` is a server time and
  // moves from 08:00 to 11:30.
  const day = {
    m_rs: -1002,
    m_sl: '-1003',
    m_se: '12.5',
    m_sn: '',
    m_st: '2024-05-09 19:00:00',
    m_rpt: '2024-05-10 06:31:20',
    m_time: 4000,
    m_alt: null,
    m_o_a: '2024-05-10 08:00:00',
    m_lvl: 7,
    e_rs: -1000,
  }
  expect(textOf(day, curatorKinds.app_curators_rain.readings[0])).toEqual([
    'وضعیت بارندگی صبح: بارش به صورت برف',
    'آب معادل برف صبح (میلیمتر): غیرقابل اندازهگیری',
    'برف روی زمین صبح (سانتیمتر): 12.5',
    'زمان شروع بارندگی صبح: 1403/02/20 19:00',
    'زمان اندازهگیری صبح: 1403/02/21 06:31',
    'حضور در ایستگاه صبح: 01:06',
    'زمان تایید کنترلکننده: 1403/02/21-11:30',
    'وضعیت اندازهگیری صبح: 7',
  ])
  expect(textOf(day, curatorKinds.app_curators_rain.readings[1])).toEqual(['وضعیت بارندگی عصر: بدون بارندگی'])
})

it('has words for an answer that a later one has taken off the list', () => {
  // Once water was taken from the pan, dry weather is no longer offered, so its words must come
  // from the choices of the empty form.
  const day = { m_rs: '-1000', m_es: '2', m_wa: '500' }
  expect(textOf(day, curatorKinds.app_curators_evaporation.readings[0])).toEqual([
    'وضعیت تبخیر صبح: آب از تشت برداشته شد',
    'میزان آب برداشته شده صبح (cc): 500',
    'وضعیت بارندگی صبح: بدون بارندگی',
  ])
})

it('reads a day that is listed in words as one in codes', () => {
  const [morning] = curatorKinds.app_curators_rain.readings
  // The words must turn back into -1002 first, as the water of snow, here under `swl`, is a
  // question for snow alone.
  const day = { m_rs: 'بارش به صورت برف', m_swl: '12.5', m_lvl: 7 }
  expect(morning && textOf(readingAsPosted(day, morning), morning)).toEqual([
    'وضعیت بارندگی صبح: بارش به صورت برف',
    'آب معادل برف صبح (میلیمتر): 12.5',
    'وضعیت اندازهگیری صبح: 7',
  ])
})

it('takes a 0 for a reading, whether it comes as a number or a text', () => {
  const [morning] = curatorKinds.app_curators_hydrometry.readings
  for (const none of [0, '0'])
    expect(morning && answersIn({ m_ls: 1, m_wl: none, m_fs: none }, morning)).toMatchObject({
      ls: '1',
      wl: '0',
      fs: '0',
    })
})
