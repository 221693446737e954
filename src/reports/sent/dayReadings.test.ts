/*
 * Checks how stored readings of a day become table cells, and which days count as rainy or
 * flooded. The two tables go through `morning`, which builds a whole day table and keeps one cell
 * of it. The remaining tests call the exported functions directly. Stored values come as numbers,
 * digits in text or finished words, and each form has to read alike.
 */
import { expect, it } from 'vitest'
import { dayTable, hadFlood, hadRain } from './dayReadings'

/** A morning as its cell reads: text, colour and sign. */
function morning(readings: object, code = 'SCR') {
  // Level 2 stands in unless a row brings its own `m_lvl`; it is what makes most cells purple,
  // since a level of 0 would hide the reading.
  const cell = dayTable({ m_lvl: 2, ...readings }, code).Morning
  return [cell?.text, cell?.colors, cell?.icon]
}

// The state is looked up for an icon before the kind, so -1003 with kind -1006 gives 'cloud-snow',
// not 'grain'. Under snow, "-1003" is read from the special codes instead, and means an amount
// that can't be measured. A stored 0 becomes the text "0", which is truthy and so isn't taken for
// a missing amount.
it.each([
  { readings: { m_lvl: 0, m_rs: '-1001' }, cell: ['اعلام نشده', 'red', undefined], because: 'not told yet' },
  { readings: { m_lvl: 6 }, cell: ['نامشخص', 'brown', undefined], because: 'nobody said whether it rained' },
  { readings: { m_rs: '-1000' }, cell: ['بدون بارندگی', 'purple', undefined], because: 'a dry day' },
  { readings: { m_rs: 'بدون بارندگی' }, cell: ['بدون بارندگی', 'purple', undefined], because: 'in words' },
  {
    readings: { m_rs: -1001, m_rl: 4.5 },
    cell: ['4.5', 'purple', 'droplets'],
    because: 'a code as a number',
  },
  {
    readings: { m_rs: -1001, m_rl: 9, m_rt: -1005 },
    cell: ['9', 'purple', 'cloud-rain'],
    because: 'a shower',
  },
  {
    readings: { m_rs: 'بارش به صورت باران', m_rl: '9', m_rt: 'بارش به صورت تگرگ' },
    cell: ['9', 'purple', 'grain'],
    because: 'hail in words',
  },
  { readings: { m_rs: -1003, m_rl: 9, m_rt: -1006 }, cell: ['9', 'purple', 'cloud-snow'], because: 'sleet' },
  { readings: { m_rs: -1002, m_swl: 0 }, cell: ['0', 'purple', 'snowflake'], because: 'as listed' },
  {
    readings: { m_rs: -1002, m_sl: '7', m_se: 30 },
    cell: ['7', 'purple', 'snowflake'],
    because: 'as posted',
  },
  {
    readings: { m_rs: -1002, m_sl: '-1003' },
    cell: ['غیرقابل اندازهگیری', 'purple', 'snowflake'],
    because: 'snow that could not be melted',
  },
  {
    readings: { m_rs: -1002, m_swl: '-1003' },
    cell: ['غیرقابل اندازهگیری', 'purple', 'snowflake'],
    because: 'the same as listed',
  },
])('shows the rain of a morning: $because', ({ readings, cell }) => {
  expect(morning(readings)).toEqual(cell)
})

// A water level wins over the state of the gauge, even at 0; an empty or absent one lets the state
// speak.
it.each([
  { readings: { m_ls: 1, m_wl: 0, m_fs: 0 }, cell: ['0', 'purple', undefined] },
  { readings: { m_ls: 2, m_wl: '142', m_fs: '1' }, cell: ['142', 'purple', 'ripple'] },
  { readings: { m_ls: '3', m_wl: '' }, cell: ['ایستگاه خشک است', 'purple', undefined] },
  { readings: { m_ls: 'یخ زده', m_fs: 'سیلابی' }, cell: ['یخ زده', 'purple', 'ripple'] },
])('shows the gauge of a morning: $readings', ({ readings, cell }) => {
  expect(morning(readings, 'SCH')).toEqual(cell)
})

it('has a noon at evaporation stations alone', () => {
  const day = { m_lvl: 2, n_lvl: 3, e_lvl: null }
  expect(dayTable(day, 'SCE').Midday).toEqual({ text: '---', colors: 'green' })
  expect(dayTable({}, 'SCE').Midday).toEqual({ text: 'اعلام نشده', colors: 'red' })
  // Level 99 is above 0, so the cell counts as told, but it has no tone and falls back to red.
  expect(dayTable({ n_lvl: 99 }, 'SCE').Midday).toEqual({ text: '---', colors: 'red' })
  expect([dayTable(day, 'SCR').Midday, dayTable(day, 'SCH').Midday]).toEqual([null, null])
})

it('tells notable days by either reading, whether in codes or in words', () => {
  const rainy = [{ m_rs: -1000, e_rs: '-1003' }, { e_rs: 'بارش به صورت برف' }]
  // Neither an absent state nor a dry one counts as rain, so an empty day isn't notable.
  const dry = [{}, { m_rs: -1000 }, { m_rs: 'بدون بارندگی', e_rs: null }]
  expect([...rainy, ...dry].map(hadRain)).toEqual([true, true, false, false, false])
  expect([{ m_fs: 0, e_fs: 1 }, { m_fs: 'سیلابی' }, { m_fs: '0' }].map(hadFlood)).toEqual([true, true, false])
})
