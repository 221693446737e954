/*
 * Scans a bottle's barcode offline, with a drawn picture in place of the camera. The app is
 * installed and signed in first, then reloaded without a connection, which is why service workers
 * are allowed.
 */
import type { Page } from '@playwright/test'
import drawBarcode from 'jsbarcode'
import { expect, test } from './fixtures.testing'
import { installApp } from './install.testing'

test.use({
  serviceWorkers: 'allow',
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6 },
})

/** Holds a bottle with this number before the camera. */
async function showBottle(page: Page, number: string) {
  const label: { encodings?: { data: string }[] } = {}
  // Given a plain object instead of an element, JsBarcode leaves its encodings there: strings in
  // which 1 is a bar and 0 a gap.
  drawBarcode(label, number)
  const bars = label.encodings?.map(({ data }) => data).join('') ?? ''

  // Runs before the page's own scripts at every load, so the camera is still replaced after the
  // reload. The bars are passed in because the function can't reach variables outside the browser.
  await page.addInitScript(bars => {
    const view = Object.assign(document.createElement('canvas'), { width: 1280, height: 720 })
    const context = view.getContext('2d') as CanvasRenderingContext2D
    // A captured canvas gives new frames only when it is painted, hence the steady redrawing. Each
    // digit is 4 pixels wide, so the one at place 10 starts at 440.
    setInterval(() => {
      context.fillStyle = 'white'
      context.fillRect(0, 0, view.width, view.height)
      context.fillStyle = 'black'
      for (const [place, bar] of [...bars].entries())
        if (bar === '1') context.fillRect(400 + place * 4, 300, 4, 120)
    }, 50)
    navigator.mediaDevices.getUserMedia = async () => view.captureStream()
  }, bars)
}

test('an operator reads the barcode of a bottle without a connection', async ({ page, user }) => {
  await showBottle(page, '2145800012')
  await installApp(page)
  await user.signIn('operator')
  await user.goOffline()
  await page.reload()

  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
  await page.getByRole('link', { name: 'تبخیرسنجی' }).click()
  await page.getByRole('button', { name: 'افزودن نمونه کیفی' }).click()
  await page.getByRole('button', { name: 'اسکن بارکد' }).click()

  await expect(page.getByLabel('بارکد نمونه کیفی')).toHaveValue('2145800012')
})
