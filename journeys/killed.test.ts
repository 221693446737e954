import type { Page } from '@playwright/test'
import { createUser, expect, test } from './fixtures.testing'
import { photographBoard, pickSource, sendReport } from './report.testing'
import { addVertical, beginGauging, enterVertical, readGauge, timeFloat } from './river.testing'

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})
test.describe.configure({ timeout: 120_000 })

/** The phone takes the page away without asking it, and its user opens the same place again. */
async function kill(page: Page) {
  const place = page.url()
  await page.waitForTimeout(300)
  await page.close()
  return createUser(page).openAgain(place)
}

test('a gauging goes on where it was when its page is killed, with the vertical that was being entered', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('operator')
  await page.goto('/surface/hydrometry')
  await pickSource(page)
  const code = await photographBoard(page)
  await readGauge(page)
  const remarks = page.getByRole('tabpanel').first().getByRole('textbox', { name: 'توضیحات' })
  await remarks.pressSequentially('باد شدید')
  await page.waitForTimeout(600)
  await beginGauging(page)
  await enterVertical(page, 1)
  await addVertical(page)
  await enterVertical(page, 2)
  const again = await kill(page)
  await again.getByLabel(/^تعداد دور در عمق 0.6/).fill('65') // what is half typed may be anything
  await again.screenshot({ path: '/tmp/or1.png' })
  await addVertical(again)
  await enterVertical(again, 3)
  await addVertical(again)
  await again.screenshot({ path: '/tmp/or2.png', fullPage: true })
  await again.evaluate(() => scrollTo(0, 0)); await again.screenshot({ path: '/tmp/or3.png' })
  await timeFloat(again)
  await sendReport(again)
  await expect.poll(() => office.data.reports.length).toBe(1)
  const { Measurement = '', rnd } = office.data.reports[0]?.fields ?? {}
  expect(JSON.parse(Measurement)).toMatchObject({ water_flow: '4.624', description: 'باد شدید' })
  expect(rnd).toBe(code)
})
