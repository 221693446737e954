/*
 * Gauges a river of two branches, one by current meter and one by float, while the device is
 * offline, and follows the result to the office and the desk. The app is installed before the line
 * is lost, since each later screen has to come from the device. The report is stored there,
 * survives the closing of its page, and is sent once the connection returns.
 */
import { expect, test } from './fixtures.testing'
import { leaveTheLine } from './install.testing'
import { choose, listReports, photographBoard, pickSource, sendReport } from './report.testing'
import { addVertical, beginGauging, enterVertical, readGauge, timeFloat } from './river.testing'

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
  serviceWorkers: 'allow',
})

test('a river of two branches is gauged without a connection, and its discharge reaches the office', async ({
  page,
  context,
  user,
  office,
  colleague,
}) => {
  await leaveTheLine(page, { user, office })
  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
  await page.getByRole('link', { name: 'هیدرومتری', exact: true }).click()
  await pickSource(page)
  await readGauge(page)
  await beginGauging(page)
  for (const number of [1, 2, 3] as const) {
    await enterVertical(page, number)
    await addVertical(page)
  }
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(page.getByRole('figure').locator('canvas')).toBeVisible()

  const lastVertical = page.getByRole('heading', { name: 'مقطع شماره 3' })
  // Choosing the chosen method again clears it and hides the verticals. They must return with the
  // method, or the operator would have to gauge anew.
  await choose(page, 'روش اندازهگیری دبی شاخه 1', 'مولینه') // takes it back by mistake
  await expect(lastVertical).toBeHidden()
  await choose(page, 'روش اندازهگیری دبی شاخه 1', 'مولینه')
  await expect(lastVertical).toBeVisible()

  await timeFloat(page)
  await photographBoard(page)
  await sendReport(page)
  await expect(page.getByText('گزارش به صورت موقت روی دستگاه ذخیره شد')).toBeVisible()
  await page.close()
  // A new page of the same context shares the storage of the closed one, so the link can only come
  // from what the device kept.
  const reopened = await context.newPage()
  await reopened.goto('/home')
  await expect(reopened.getByRole('link', { name: 'گزارش ارسال نشده' })).toBeVisible()
  expect(office.data.reports).toEqual([])

  await user.goOnline()
  await expect.poll(() => office.data.reports.length).toBe(1)
  const { Measurement = '', DataArray = '' } = office.data.reports[0]?.fields ?? {}
  // The total is the sum of both branches: 1.533 by meter and 3.091 by float make 4.624.
  expect(JSON.parse(Measurement)).toMatchObject({ water_flow: '4.624', water_width: '11.5' })
  const [byMeter, byFloat] = JSON.parse(DataArray) as { water_flow: string; Items: { n06: string }[] }[]
  expect(byMeter?.water_flow).toBe('1.533')
  // Three verticals give four items, the first with an empty n06.
  expect(byMeter?.Items.map(({ n06 }) => n06)).toEqual(['', '40', '65', '52'])
  expect(byFloat).toMatchObject({ water_flow: '3.091', Items: [] })

  const desk = await colleague('controller')
  await listReports(desk, 'هیدرومتری')
  await desk.getByRole('article').first().click()
  await expect(desk.getByRole('row', { name: 'دبی کل (مترمکعب بر ثانیه)' })).toContainText('4.624')
  // A list given to toHaveText demands exactly three matching rows, in this order.
  await expect(desk.getByRole('row', { name: 'تعداد دور (عمق 0.6)' })).toHaveText([/40/, /65/, /52/])
  await expect(desk.getByRole('row', { name: 'طول مسیر اندازهگیری' })).toContainText('20')
})
