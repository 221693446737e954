/*
 * Follows the news of a returned report to the operator, first as a system notification while the
 * app is closed, then as a sound and a toast while it is open. No push service takes part: the
 * test fetches the last message that the office recorded and hands it to the service worker
 * through the browser's debugging protocol.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './fixtures.testing'
import { installApp } from './install.testing'
import { listReports } from './report.testing'

test.use({ serviceWorkers: 'allow', permissions: ['notifications'] })

const card = (page: Page, barcode: string) => page.getByRole('article').filter({ hasText: barcode })

async function returnReport(desk: Page, barcode: string) {
  await listReports(desk, 'تبخیرسنجی')
  await card(desk, barcode).click()
  await desk.getByRole('button', { name: 'برگشت جهت اصلاح' }).click()
  await desk.getByLabel('دلیل یا دلایل برگشت').fill('دمای کمینه با برگه متصدی یکی نیست')
  await desk.getByRole('button', { name: 'ثبت و ارسال' }).click()
  // Callers deliver the newest message right after this, so it waits until the desk shows the
  // decision.
  await expect(desk.getByRole('status')).toHaveText('برگشت توسط ناظر')
}

/** Hands the last message to the service worker, as a push service would. */
async function createPushService(page: Page, origin: string, pushes: { message: object }[]) {
  const tools = await page.context().newCDPSession(page)
  // The listener is set before the domain is enabled, because enabling it reports the
  // registrations that already exist. Their id is needed for each delivery.
  const registration = new Promise<string>(resolve =>
    tools.on('ServiceWorker.workerRegistrationUpdated', ({ registrations }) => {
      const found = registrations.find(({ scopeURL }) => scopeURL.startsWith(origin))
      if (found) resolve(found.registrationId)
    }),
  )
  await tools.send('ServiceWorker.enable')
  const registrationId = await registration
  return {
    deliver: () =>
      tools.send('ServiceWorker.deliverPushMessage', {
        origin,
        registrationId,
        data: JSON.stringify(pushes.at(-1)?.message),
      }),
  }
}

test('an operator learns of a returned report with the app closed, and then with the app open', async ({
  page,
  user,
  colleague,
  office,
  server,
}) => {
  const [first, second] = ['2145822222', '2145833333']
  office.receiveReport(first)
  await installApp(page)
  await user.signIn('operator')
  const desk = await colleague('controller')
  // A snapshot of the workers running now, so the app has to be installed before this line.
  const [worker] = page.context().serviceWorkers()
  const service = await createPushService(page, server.address, office.data.pushes)

  // Leaves the app without closing the context, which keeps the worker and the sign-in.
  await page.goto('about:blank')
  await returnReport(desk, first)
  await service.deliver()
  const notices = () =>
    worker?.evaluate(async () => {
      const scope = globalThis as unknown as { registration: ServiceWorkerRegistration }
      return (await scope.registration.getNotifications()).map(({ title, body }) => `${title}: ${body}`)
    })
  await expect.poll(notices).toEqual([expect.stringMatching(/^پیمان دهقان: .+ برگشت توسط ناظر$/)])

  await page.goto('/messages')
  // This always means the topmost notice, so after the deletion it points to the next one, if
  // there is one.
  const message = page.locator('.notice').first()
  await expect(message).toContainText('برگشت توسط ناظر')
  await message.click()
  await message.getByRole('button', { name: 'مشاهده شد' }).click()
  await expect(message.getByRole('button', { name: 'مشاهده شد' })).toBeHidden()
  await message.getByRole('button', { name: 'حذف پیام' }).click()
  await page.getByRole('button', { name: 'بلی، حذف کردن' }).click()
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(message.getByRole('time')).toBeHidden() // the next message is closed

  office.receiveReport(second)
  await listReports(page, 'تبخیرسنجی')
  await expect(card(page, second)).toBeVisible()
  await returnReport(desk, second)
  // Awaited only after the delivery but set up before it, or the request might pass unnoticed.
  const sound = page.waitForRequest('**/sound/m1.wav')
  await service.deliver()
  await sound
  await expect(page.locator('.toast')).toContainText('برگشت توسط ناظر')
  await page.getByRole('tab', { name: 'برگشت شده' }).click()
  await expect(card(page, second)).toContainText('برگشت توسط ناظر')
})
