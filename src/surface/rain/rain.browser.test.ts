/*
 * Checks which questions the two rain forms require, refuse and empty, by answering them in a test
 * tab and reading back the names of the fields concerned.
 */
import { expect, it } from 'vitest'
import { openTestForm } from '@/ui/forms/formTab.testing'
import { rainMeasurement, rainVisit } from './rainQuestions'

const times = ['start_time', 'stop_time']
const snow = ['snow_water_level', 'snow_earth_level', 'snow_now_level']

// Texts count as no number, so snowfall and the unmeasurable answer have to open the times by
// name. Only the unmeasurable one makes the description required.
it.each([
  { given: {}, asked: [] },
  { given: { rain_level: 'بدون بارندگی' }, asked: [] },
  { given: { rain_level: '12.5' }, asked: times },
  { given: { rain_level: 'غیرقابل اندازه گیری' }, asked: times, explained: true },
  { given: { rain_level: 'بارش به صورت برف' }, asked: [...times, ...snow] },
])('asks for $asked after $given', async ({ given, asked, explained = false }) => {
  const tab = await openTestForm(rainMeasurement)

  await tab.answer(given)

  const required = ['rain_level', ...asked, ...(explained ? ['description'] : [])]
  // Both sides are sorted, since the form asks for snow_water_level before the times.
  expect(tab.required().sort()).toEqual(required.sort())
})

it('takes rain above nothing, with the water of the snow in its caption', async () => {
  const tab = await openTestForm(rainMeasurement)
  // The first two lie below the minimum of 0.01, the third above 999, and the last has three
  // decimals.
  for (const rain_level of ['0', '0.00', '999.5', '12.345']) {
    await tab.answer({ rain_level })
    expect(tab.wrong(), rain_level).toEqual(['rain_level'])
  }

  // Zero is allowed for the water of the snow, whose range starts at 0, unlike that of the rain.
  await tab.answer({ rain_level: 'بارش به صورت برف', snow_water_level: '0', description: '<b>برف</b>' })
  expect(tab.wrong()).toEqual(['description'])
  expect(tab.form.fields.rain_level?.label).toBe('ارتفاع باران - 0')
})

// Clearing the antenna empties the signal too and still leaves the form complete, as the antenna
// is optional.
it.each([
  { given: { power_branch: 'ندارد' }, emptied: ['power_counter'] },
  { given: { rain_gage_pipe: 'باران سنج ندارد' }, emptied: ['rain_gage_funnel', 'rain_gage_ruler'] },
  { given: { antenna: '' }, emptied: ['antenna', 'signal', 'signal_power'] },
  {
    given: { save_rain: 'ندارد' },
    emptied: ['save_rain_clock', 'save_rain_graph', 'save_rain_ink', 'save_rain_cylinder'],
  },
])('empties $emptied of a visit after $given, and it stays complete', async ({ given, emptied }) => {
  const tab = await openTestForm(rainVisit)
  await tab.answerAll()
  expect(tab.empty()).toEqual([])

  await tab.answer({ ...given })

  expect(tab.empty()).toEqual(emptied)
  expect(tab.form.isTabValid).toBe(true)
})
