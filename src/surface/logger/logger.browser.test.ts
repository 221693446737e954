/*
 * Checks in a browser which questions the two logger forms ask, empty and refuse. The first tests
 * open a form by itself through openTestForm; the last one mounts LoggerForm inside KeptScreen for
 * a given station and reads the answers back from the store of open work. The lists of field names
 * are compared in the order of the form, so moving a question there can break an expectation here.
 */
import { expect, it } from 'vitest'
import { page } from 'vitest/browser'
import { h } from 'vue'
import { useOpenWorkStore } from '@/core/queue/openWorkStore'
import { openTestReport } from '@/reports/frame/testReport.testing'
import KeptScreen from '@/reports/openWork/KeptScreen.vue'
import { always, never } from '@/ui/forms/questions'
import { openTestForm } from '@/ui/forms/formTab.testing'
import LoggerForm from './LoggerForm.vue'
import { riverLoggerVisit, weatherLoggerVisit } from './loggerQuestions'

const atRiver = riverLoggerVisit
/**
 * The argument answers whether the station is a rain gauge: with never the type of the logger is a
 * question, with always it is hidden.
 */
const atWeatherStation = weatherLoggerVisit(never)
const atRainGauge = weatherLoggerVisit(always)
/**
 * The fields that are asked only for a logger of the evaporation type, in the order of the form,
 * as toEqual compares order too.
 */
const sensors = [
  'tower_status',
  ...['wind_speed', 'wind_dir', 'air_temp', 'air_wet', 'radiation', 'evaporation'],
  ...['soil_temp', 'soil_moisture'],
]

it('asks a rain gauge neither for the type of its logger nor for other sensors', async () => {
  const tab = await openTestForm(atRainGauge)

  expect(tab.notAsked()).toEqual(['logger_type', ...sensors, 'signal', 'signal_power'])
  // Conditions made with unless hold while their question is unanswered, so the power cable, the
  // modem's type and number and the reading of data count among the 22. The antenna and the
  // description are optional and do not.
  expect(tab.required()).toHaveLength(22)
})

// Each row changes one answer of a complete form and names what that empties. The river row
// without a power branch empties nothing, because the river form asks for its wiring and cable
// unconditionally.
it.each([
  { questions: atWeatherStation, given: { logger_type: 'دیتالاگر بارانسنجی' }, emptied: sensors },
  {
    questions: atWeatherStation,
    given: { logger_power: 'بدون انشعاب برق' },
    emptied: ['logger_duct', 'logger_cable'],
  },
  { questions: atRiver, given: { logger_power: 'بدون انشعاب برق' }, emptied: [] },
  { questions: atRiver, given: { floater_level: 'ایستگاه خشک است' }, emptied: ['sensor_calibre'] },
  { questions: atRiver, given: { modem_status: 'فاقد مودم' }, emptied: ['modem_type', 'modem_number'] },
  {
    questions: atRiver,
    given: { logger_status: 'معیوب و خارج از سرویس' },
    emptied: ['data_read', 'logger_setting'],
  },
])('empties $emptied after $given, and stays complete', async ({ questions, given, emptied }) => {
  const tab = await openTestForm(questions)
  await tab.answerAll()
  // The number has to pass mobile_phone_valid, or the form could not be valid at the end wherever
  // the modem stays.
  await tab.answer({ modem_number: '09151234567' })
  expect(tab.empty()).toEqual([])

  await tab.answer({ ...given })

  // A question that gets hidden loses its answer, and the form must not demand it any longer.
  expect(tab.empty()).toEqual(emptied)
  expect(tab.form.isTabValid).toBe(true)
})

it.each([
  { questions: atWeatherStation, wrong: ['logger_name', 'modem_number', 'description'] },
  { questions: atRiver, wrong: ['modem_number'] },
])('refuses only $wrong', async ({ questions, wrong }) => {
  const tab = await openTestForm(questions)

  // The number is no mobile number, so both forms refuse it. The markup matters in the weather
  // form, which adds a rule against it to the maker's name and to the description.
  await tab.answer({ logger_name: '<b>لاگر</b>', modem_number: '02112345678', description: '<i>سالم</i>' })

  expect(tab.wrong()).toEqual(wrong)
})

it('knows the type of the logger at a rain gauge that was picked before the form began', async () => {
  const station = { id: 7, type: 13, name: 'اخلمد', lat: 36.6, lng: 58.9 }
  const works = () => useOpenWorkStore().list('report')
  const Screen = { render: () => h(KeptScreen, null, { default: () => h(LoggerForm) }) }
  // Given both as source and as lastSource below, so the kept work starts with the same station in
  // both places.
  const source = JSON.stringify(station)
  const report = await openTestReport(Screen, station, () => ({}), {
    keep: () => useOpenWorkStore().keep(useOpenWorkStore().begin('report'), { source, lastSource: source }),
  })
  // A part of the option's text is enough for getByText. This one answer is all that the visitor
  // gives.
  await page.getByText('بدون پوسیدگی').click()
  // Keeping runs on its own time, so the store is polled, with '{}' standing in until the answers
  // are there. The type must be among them though its question is hidden.
  await expect
    .poll(async () => JSON.parse((await works())[0]?.answers.weather ?? '{}'))
    .toMatchObject({
      panel_body: 'سالم و بدون پوسیدگی',
      logger_type: 'دیتالاگر بارانسنجی',
    })
  await report.close()
})
