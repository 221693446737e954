/*
 * Checks in a real browser, with a fake server and the device's own database, that a begun report
 * survives the end of its page. The tests fill in the form, wait until the store of open works has
 * the change, and then call `report.reopen`. What the form shows afterwards must have come from
 * the device. Without the wait, a reopening could overtake the write.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { h } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useAppStore } from '@/core/page/appStore'
import { toasts } from '@/core/page/toast'
import { useOpenWorkStore } from '@/core/queue/openWorkStore'
import { takeOpenWork } from '@/core/queue/recordLock'
import type { FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { GregorianDate } from '@/core/values/dates'
import { sleep } from '@/core/values/sleep'
import Report from '@/reports/frame/Report.gallery.vue'
import { button, openTestReport, pickStation, takePhoto } from '@/reports/frame/testReport.testing'
import '@/ui/styles/index.css'
import KeptScreen from './KeptScreen.vue'

const station = { id: 7, type: 13, name: 'اخلمد', lat: 36.6, lng: 58.9 }
const Screen = { render: () => h(KeptScreen, null, { default: () => h(Report) }) }

/**
 * Handed to the fake server inside a function that reads it at every request, so a test can change
 * the reply while the report is open.
 */
let answer: () => FakeAnswer | undefined | Promise<FakeAnswer>
let report: Awaited<ReturnType<typeof openTestReport>>

const rain = page.getByLabelText('ارتفاع باران (میلیمتر)')
const resumed = page.getByRole('status').filter({ hasText: /ناتمام|شروع شده/ })
const review = page.getByRole('dialog', { name: 'بررسی گزارش قبل از ارسال' })

const works = () => useOpenWorkStore().list('report')
/**
 * The answers of a form are kept as JSON text. A work without a measurement gives undefined here
 * instead of failing.
 */
const keptRain = async () =>
  (await works()).map(({ answers }) => JSON.parse(answers.Measurement ?? '{}').rain_level)

/**
 * Leaves the field with the tab key and returns only once the value is on the device, so that a
 * test may reopen the report right after it.
 */
async function measure(level: string) {
  await rain.fill(level)
  await userEvent.tab()
  await expect.poll(keptRain).toContain(level)
}

beforeEach(async () => {
  // The list of toasts belongs to its module and outlives a test, so it is emptied in place.
  toasts.length = 0
  answer = () => ({})
  report = await openTestReport(Screen, station, () => answer())
  await expect.element(rain).toBeVisible()
})
afterEach(() => report.close())

it('comes back as it was begun, until its user begins anew', async () => {
  // Merely opening a report must leave nothing on the device.
  expect(await report.queue()).toEqual([])
  await measure('12.5')
  await page.getByRole('tab', { name: 'تخریب/سرقت' }).click()
  await page.getByLabelText('نام کلانتری').fill('کلانتری 12')
  await userEvent.tab()
  await expect.poll(async () => JSON.stringify(await works())).toContain('کلانتری 12')

  await report.reopen()
  await expect.element(page.getByLabelText('نام کلانتری')).toHaveValue('کلانتری 12')
  await button('تایید و ثبت نهایی').click()
  await expect.element(review).toHaveTextContent('فرم تخریب و سرقت کامل نیست و ارسال نخواهد شد')
  await review.getByRole('button', { name: 'انصراف' }).click()

  // Read before the restart, to compare with afterwards: putting a new form in the place of the
  // old one must leave it unchanged.
  const { OpenForms } = useAppStore()
  await button('شروع دوباره').click()
  await button('بلی، حذف').click()
  await expect.element(rain).toHaveValue('')
  expect(useAppStore().OpenForms).toBe(OpenForms)
  await expect.element(resumed).not.toBeInTheDocument()
  await expect.poll(report.queue).toEqual([])
})

it('says that it has come back, though the browser leads to the old place far below its line', async () => {
  await measure('12.5')
  scrollTo(0, 0)
  await sleep(100) // the form must not hear of this one
  await report.reopen()
  await expect.element(resumed).toBeVisible()
  scrollTo(0, document.body.scrollHeight)
  dispatchEvent(new Event('scroll')) // a busy browser may tell of it much later
  // The pattern leaves the time open, but the list must hold exactly this one message, so it may
  // not be said twice.
  const said = expect.stringMatching(/^ادامه گزارش ناتمام از ساعت \d\d:\d\d$/)
  await expect.poll(() => toasts.map(({ text }) => text)).toEqual([said])
})

it('leaves what another tab has open, and brings the latest back first', { timeout: 30_000 }, async () => {
  await measure('1')
  const [first] = await works()
  // Not awaited here, because the screen still has this work open. The promise is awaited further
  // down, after the reopening, and the signal ends the waiting after 5 seconds.
  const otherTab = takeOpenWork(first?.db_key ?? '', AbortSignal.timeout(5000))
  await report.reopen()
  // The first work is taken, so the form starts empty, and the next measurement begins a second
  // work beside it.
  await expect.element(rain).toHaveValue('')
  await measure('2')

  const release = await otherTab
  release?.()
  await report.reopen()
  await expect.element(rain).toHaveValue('2')
  // Both works are still there, the latest first; the form has taken up that one.
  await expect.poll(keptRain).toEqual(['2', '1'])
})

it('warns of a measurement of yesterday, also in the review', async () => {
  await measure('12.5')
  const [work] = await works()
  // 86,400,000 ms are 24 hours: a work begun just now is dated to the same time yesterday,
  // directly in its stored record.
  const begun_at = GregorianDate.format(Date.now() - 86_400_000)
  await useDatabaseStore().updateRecord('SyncTable', `open/${work?.db_key}/`, { begun_at })
  await report.reopen()
  const warning = /^این گزارش روز .* شروع شده است و با تاریخ امروز ثبت می‌شود/
  await expect.element(resumed).toHaveTextContent(warning)
  await button('تایید و ثبت نهایی').click()
  await expect.element(review.getByText(warning)).toBeVisible()
})

it('opens all the same where the local database fails', async () => {
  // Only the next read fails. The reopening meets it and still has to show the form.
  vi.spyOn(useDatabaseStore(), 'getRecords').mockRejectedValueOnce(new Error('damaged'))
  await report.reopen()
  await expect.element(rain).toBeVisible()
})

// The refusal gives the record new letters, and these have to be on the device before the page
// goes. Otherwise the corrected report would go out under the refused key.
it('goes under a new key after a refusal, also when the page has died since', async () => {
  answer = () => ({ status: 422, body: { errors: { rain_level: 'مقدار باران زیاد است' } } })
  await pickStation(station)
  await measure('12.5')
  await takePhoto()
  const send = async () => {
    await button('تایید و ثبت نهایی').click()
    await review.getByRole('button', { name: 'تایید و ارسال' }).click()
  }
  await send()
  // The toast tells that the refusal has arrived; only then is the review closed and the value
  // corrected.
  await expect.poll(() => toasts.length).toBe(1)
  await review.getByRole('button', { name: 'انصراف' }).click()
  await measure('1.5')

  answer = () => ({})
  await report.reopen()
  await expect.element(button('حذف عکس')).toBeVisible()
  await send()
  await expect.poll(report.place).toBe('app_surface')
  const [refused, corrected] = report.reports()
  // Both reports carry the same `rnd`, though their keys differ.
  expect(corrected).toMatchObject({ Measurement: '{"rain_level":"1.5"}', rnd: refused?.rnd })
  expect(corrected?.db_key).not.toBe(refused?.db_key)
  await expect.poll(report.queue).toEqual([])
})

/**
 * Gives the state of each file in the first work, or undefined as long as there is no work or no
 * file in it.
 */
const filesKept = async () => (await works())[0]?.files.Files?.map(({ isReady }) => isReady)
const attachFile = () =>
  userEvent.upload(
    document.querySelector('input[type="file"]') as HTMLInputElement,
    new File(['pdf'], 'صورتجلسه.pdf', { type: 'application/pdf' }),
  )

it('has a file from the moment on at which it was chosen, and makes it ready after a reload', async () => {
  // The first reading of the file never ends, as if the page went away in the middle of it. The
  // file is kept as not ready, and the reading after the reload is a real one.
  vi.spyOn(File.prototype, 'arrayBuffer').mockImplementationOnce(() => new Promise(() => {}))
  await attachFile()
  await expect.poll(filesKept).toEqual([false])

  await report.reopen()
  await expect.element(button('حذف')).toBeVisible()
  await expect.poll(filesKept).toEqual([true])
})

it('keeps its files anew after a sign-out in another tab has taken all of it off the device', async () => {
  await attachFile()
  await expect.poll(filesKept).toEqual([true])
  // Imitates the other tab: the database goes first, then the session, while this page still has
  // its form and file in memory.
  await useDatabaseStore().deleteDatabase({ queue: 'others', userId: 1 })
  useRequestStore().Token = null
  expect(await works()).toEqual([])

  // Only the measurement changes, yet the file has to be written again with it, since nothing of
  // the former work is left to add to.
  await measure('2')
  await expect.poll(filesKept).toEqual([true])
})
