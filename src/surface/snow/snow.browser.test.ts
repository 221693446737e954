/*
 * Tests the snow forms in a browser, in two ways. The position test opens the whole report with
 * its button and reads the inputs by their labels. The others open just the questions and give
 * answers by field name, to see which fields are emptied or refused.
 */
import { afterEach, expect, it } from 'vitest'
import { page } from 'vitest/browser'
import { useLocationStore } from '@/field/position/locationStore'
import { button, openTestReport } from '@/reports/frame/testReport.testing'
import { openTestForm } from '@/ui/forms/formTab.testing'
import '@/ui/styles/index.css'
import SnowForm from './SnowForm.vue'
import { snowCourse, snowVisit } from './snowQuestions'

let report: Awaited<ReturnType<typeof openTestReport>> | undefined
// Tests that open no report leave `report` undefined, hence the `?.`; resetting it keeps a later
// test from closing the same report twice.
afterEach(async () => {
  await report?.close()
  report = undefined
})

it('fills in no position before the device has found itself', async () => {
  report = await openTestReport(
    SnowForm,
    { id: 7, type: 15, name: 'اخلمد', lat: 36.6, lng: 58.9 },
    () => ({}),
    { fixes: 1 },
  )
  const location = useLocationStore()
  const [longitude, altitude] = ['طول جغرافیایی ایستگاه', 'ارتفاع ایستگاه از سطح دریا (متر)']
  await button('تکمیل خودکار با مکان دستگاه').click()
  await expect.element(page.getByLabelText(longitude)).toHaveValue('')

  // The longitude is written with six decimals, so 58.90000049 becomes 58.900000. An altitude of 0
  // is left out even though the position is valid.
  location.Location = { ...location.Location, longitude: 58.90000049, altitude: 0, valid: true }
  await button('تکمیل خودکار با مکان دستگاه').click()
  await expect.element(page.getByLabelText(longitude)).toHaveValue('58.900000')
  await expect.element(page.getByLabelText(altitude)).toHaveValue('')
})

it('asks for nothing about gauges that are not there', async () => {
  const tab = await openTestForm(snowVisit)
  // Everything is answered first, so a field found empty afterwards was emptied by the next
  // answer.
  await tab.answerAll()

  await tab.answer({ station_levels: 'فاقد اشل' })

  expect(tab.empty()).toEqual(['Concrete_status', 'level_number'])
  expect(tab.form.isTabValid).toBe(true)
})

// The wrong values lie just past a limit: 12345 has five characters where four fit, 90.5 exceeds
// 90 and 1234.567 has a third decimal.
it.each([
  { questions: snowVisit, field: 'level_number', right: ['2.5', '12'], wrong: ['12345', '-1'] },
  { questions: snowCourse, field: 'snow_latitude', right: ['0', '36.12345678'], wrong: ['-1', '90.5'] },
  { questions: snowCourse, field: 'snow_longitude', right: ['-181', '181'], wrong: ['182'] },
  { questions: snowCourse, field: 'snow_altitude', right: ['1234.5'], wrong: ['1234.567', '10000'] },
])('takes $right for $field, but not $wrong', async ({ questions, field, right, wrong }) => {
  const tab = await openTestForm(questions)
  const refused = []
  for (const value of [...right, ...wrong]) {
    await tab.answer({ [field]: value })
    if (tab.wrong().includes(field)) refused.push(value)
  }
  // One comparison proves both halves: no right value was refused, and each wrong one was.
  expect(refused).toEqual(wrong)
})
