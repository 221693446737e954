/*
 * Checks in a real browser how the answers on the evaporation forms steer one another. The tables
 * of cases open a fresh tab for each case, give some answers and compare which questions are then
 * required, optional or emptied. Other tests type and click as a user would, to see that values
 * are normalised and that hidden ones are cleared. The last one goes through a whole report with
 * its dialogs, where each step builds on the one before.
 */
import { describe, expect, it } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { button, openTestReport } from '@/reports/frame/testReport.testing'
import { openTestTab } from '@/ui/forms/formTab.testing'
import '@/ui/styles/index.css'
import EvaporationForm from './EvaporationForm.vue'
import EvaporationMeasurement from './EvaporationMeasurement.vue'
import EvaporationVisit from './EvaporationVisit.vue'

/**
 * The match has to be exact because one answer can contain another: "دارد" is also the end of
 * "ندارد", so a loose match would find both.
 */
const choose = (question: string, answer: string) =>
  page.getByRole('radiogroup', { name: question }).getByText(answer, { exact: true }).click()

/**
 * Tabbing on leaves the field, as a user does after typing, so that whatever the form does on
 * leaving it has happened too.
 */
async function enter(question: string, value: string) {
  await page.getByLabelText(question).fill(value)
  await userEvent.tab()
}

describe('the measurement', () => {
  const times = ['start_time', 'stop_time']
  const snow = ['snow_water_level', 'snow_earth_level', 'snow_now_level']
  // The lists under `asked` have to keep this order, since the names are filtered from here and
  // compared as an array.
  const dependent = ['water_added', 'wind_dir', ...times, ...snow]

  // The wind direction is asked even before any answer, as only a missing counter rules it out,
  // while the added water waits for a measurable evaporation. Rain of 0.5 adds the two times, and
  // snow adds its three levels as well.
  it.each([
    { given: {}, asked: ['wind_dir'] },
    { given: { evaporation_status: 'قابل اندازه گیری' }, asked: ['water_added', 'wind_dir'] },
    { given: { evaporation_status: 'یخبندان' }, asked: ['wind_dir'] },
    { given: { evaporation_status: 'غیرقابل اندازه گیری' }, asked: ['wind_dir'], explained: true },
    { given: { wind_counter: 'نیازمند تعمیر' }, asked: ['wind_dir'] },
    { given: { wind_counter: 'ندارد' }, asked: [] },
    { given: { rain_level: 'بدون بارندگی' }, asked: ['wind_dir'] },
    { given: { rain_level: '0.5' }, asked: ['wind_dir', ...times] },
    { given: { rain_level: 'غیرقابل اندازه گیری' }, asked: ['wind_dir', ...times], explained: true },
    { given: { rain_level: 'بارش به صورت برف' }, asked: ['wind_dir', ...times, ...snow] },
    {
      given: { rain_level: 'بارش به صورت برف', snow_now_level: 'غیرقابل اندازه گیری' },
      asked: ['wind_dir', ...times, ...snow],
      explained: true,
    },
  ])('asks for $asked after $given', async ({ given, asked, explained = false }) => {
    const tab = await openTestTab(EvaporationMeasurement)

    await tab.answer(given)

    expect(dependent.filter(name => tab.required().includes(name))).toEqual(asked)
    // An answer of "can't be measured" makes the description required, so it leaves the optional
    // ones.
    expect(tab.optional()).toEqual(explained ? [] : ['description'])
  })

  it('takes numbers on the scale of their instrument, or the reason why there is none', async () => {
    const tab = await openTestTab(EvaporationMeasurement)

    // A reason in words is as valid as a number, and 1234567 just fills the seven digits of the
    // wind counter.
    await tab.answer({ temp_min: '-12.5', temp_max: 'ندارد', rain_level: '0.01', wind_counter: '1234567' })
    expect(tab.wrong()).toEqual([])

    // Each misses its rule: -41 is below -40, 100 is above 99, 1.234 has three decimals where two
    // are allowed, and the last reason is one for wind instruments, not for thermometers.
    await tab.answer({ temp_min: '-41', temp_max: '100', temp_wet: '1.234', temp_dry: 'نیازمند تعمیر' })
    // A day without rain is given in words, so 0 is refused as a level; the counter starts at 1
    // and the direction ends at 360.
    await tab.answer({ rain_level: '0', wind_counter: '0', wind_dir: '361', description: 'x' })
    // The names come in the order of the form, not in that in which they were answered.
    expect(tab.wrong()).toEqual([
      'wind_counter',
      'wind_dir',
      'rain_level',
      'temp_min',
      'temp_max',
      'temp_wet',
      'temp_dry',
      'description',
    ])
  })

  it('forgets what no longer applies', async () => {
    const { form } = await openTestTab(EvaporationMeasurement)

    await enter('ارتفاع باران (میلیمتر)', 'بارش به صورت برف')
    await enter('ارتفاع برف تازه (سانتی متر)', '۱۲٫۵')
    await choose('دماسنج خاک', 'دارد')
    await enter('دمای عمق 5 سانتیمتری خاک (درجه سانتیگراد)', '-3')
    // Persian digits and their decimal sign are stored as "12.5".
    expect(form.FormData).toMatchObject({ snow_now_level: '12.5', temp_soil_5: '-3' })

    await enter('ارتفاع باران (میلیمتر)', 'بدون بارندگی')
    await choose('دماسنج خاک', 'ندارد')
    // The keys remain with an empty string; they are not removed.
    expect(form.FormData).toMatchObject({ snow_now_level: '', temp_soil_5: '' })
    // The question about soil thermometers only steers the form and is no part of its data.
    expect(form.FormData).not.toHaveProperty('soil_thermometer')
  })
})

describe('the visit', () => {
  it('asks everything that may apply until an answer rules it out', async () => {
    const tab = await openTestTab(EvaporationVisit)

    // These four wait for another answer, such as that there is a power branch, before they are
    // asked.
    expect(tab.notAsked()).toEqual(['power_counter', 'water_counter', 'signal', 'signal_power'])
    expect(tab.optional()).toEqual(['antenna', 'description'])
  })

  const pan = ['body', 'pallet', 'placement', 'lace', 'distance', 'cylindrical', 'wind']
  it.each([
    { given: { power_branch: 'ندارد' }, emptied: ['power_counter'] },
    { given: { water_branch: 'ندارد' }, emptied: ['water_counter'] },
    { given: { fence: 'ندارد' }, emptied: ['fence_color'] },
    { given: { rain_gage_pipe: 'باران سنج ندارد' }, emptied: ['rain_gage_funnel', 'rain_gage_ruler'] },
    {
      given: { evaporation_pan_water: 'فاقد تشت تبخیر' },
      emptied: pan.map(part => `evaporation_pan_${part}`),
    },
    { given: { screen_status: 'ندارد' }, emptied: ['screen_color'] },
    { given: { door_status: 'ندارد' }, emptied: ['door_lock', 'door_color'] },
    { given: { antenna: '' }, emptied: ['antenna', 'signal', 'signal_power'] },
    {
      given: { save_rain: 'ندارد' },
      emptied: ['save_rain_clock', 'save_rain_graph', 'save_rain_ink', 'save_rain_cylinder'],
    },
    { given: { wind_logger: 'ندارد' }, emptied: ['wind_logger_clock', 'wind_logger_graph'] },
    { given: { sun_logger: 'ندارد' }, emptied: ['sun_logger_clock', 'sun_logger_graph'] },
    {
      given: { radiation_logger: 'ندارد' },
      emptied: ['radiation_logger_clock', 'radiation_logger_graph'],
    },
  ])('empties $emptied after $given, and stays complete', async ({ given, emptied }) => {
    const tab = await openTestTab(EvaporationVisit)
    await tab.answerAll()
    // With everything filled in first, whatever is empty later was emptied by the given answer.
    expect(tab.empty()).toEqual([])

    await tab.answer(given)

    expect(tab.empty()).toEqual(emptied)
    // Emptied questions no longer count as unanswered, or the visitor could not finish the form.
    expect(tab.form.isTabValid).toBe(true)
  })
})

it('keeps the samples of a report whose rain was taken back by mistake', async () => {
  const report = await openTestReport(EvaporationForm, { id: 7, type: 11, name: 'سنگ بست' }, () => ({}))
  await button('افزودن نمونه کیفی').click()
  const dialog = page.getByRole('dialog')
  await dialog.getByLabelText('بارکد نمونه کیفی').fill('2145800012')
  await dialog.getByLabelText('آنالیز درخواستی').selectOptions('فیزیکی و شیمیایی')
  for (const reading of ['هدایت الکتریکی', 'آب pH', 'دمای آب', 'اکسیژن'])
    await dialog.getByLabelText(reading).first().fill('8')
  await userEvent.tab()
  await button('تایید و اضافه کردن').click()
  await button('خروج').click()
  const sample = page.getByRole('heading', { name: 'نمونه کیفی 1' })
  // A locator is looked up anew at each use, so `dialog` and this text also serve for the dialogs
  // that open later.
  const incomplete = dialog.getByText('فرم اندازهگیری کامل نیست', { exact: true })
  await expect.element(sample).toBeVisible()

  await enter('ارتفاع باران (میلیمتر)', 'بدون بارندگی')
  await expect.element(sample).not.toBeInTheDocument()
  await button('تایید و ثبت نهایی').click()
  // Waiting for the dialog comes first: the next check would also pass while nothing had opened
  // yet.
  await expect.element(dialog).toBeVisible()
  await expect.element(incomplete).not.toBeInTheDocument()
  await button('انصراف').click()

  // Rain brings the sample back without it being entered again, and this time the dialog does say
  // that the measurement is incomplete.
  await enter('ارتفاع باران (میلیمتر)', '3')
  await expect.element(sample).toBeVisible()
  await button('تایید و ثبت نهایی').click()
  await expect.element(incomplete).toBeVisible()
  await report.close()
})
