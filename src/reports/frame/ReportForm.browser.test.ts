/*
 * Drives a whole report in the browser, from picking a station to the review and the posting,
 * against a fake server. Each test sets `answer` to decide how the server reacts, then compares
 * what was posted, what waits in the device's queue, which messages appeared and which page is
 * open. The nested `beforeEach` leaves a complete report with its review open, so tests that
 * change something close the review first and open it again.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { toasts } from '@/core/page/toast'
import { useQueueStore } from '@/core/queue/queueStore'
import type { FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { sleep } from '@/core/values/sleep'
import '@/ui/styles/index.css'
import Host from './Report.gallery.vue'
import { button, openTestReport, pickStation, takePhoto } from './testReport.testing'

const station = { id: 7, type: 13, name: 'اخلمد', lat: 36.6, lng: 58.9 }
const sent = 'با موفقیت روی سرور بارگزاری شد'
const kept = 'گزارش به صورت موقت روی دستگاه ذخیره شد'

/**
 * Returning undefined stands for a server that can't be reached; a promise keeps the upload
 * running until the test settles it.
 */
let answer: () => FakeAnswer | undefined | Promise<FakeAnswer>
let report: Awaited<ReturnType<typeof openTestReport>>

const messages = () => toasts.map(({ text }) => text)
const openReview = button('تایید و ثبت نهایی')
const review = page.getByRole('dialog', { name: 'بررسی گزارش قبل از ارسال' })
const accept = review.getByRole('button', { name: 'تایید و ارسال' })
const rain = page.getByLabelText('ارتفاع باران (میلیمتر)')

beforeEach(async () => {
  // The list is shared by the whole module, so it is emptied in place; messages of an earlier test
  // would otherwise be counted.
  toasts.length = 0
  answer = () => ({ body: {} })
  // `answer` is wrapped in a function and looked up at each request, so a test can replace it
  // after the report was opened.
  report = await openTestReport(Host, station, () => answer())
})
afterEach(() => report.close())

it('leads to what is missing, one thing after the other', async () => {
  await openReview.click()
  await expect.element(review).toHaveTextContent('ایستگاه یا منبع انتخاب نشده است')
  await expect.element(review).toHaveTextContent('عکس اعتبارسنجی پیوست نشده است')
  await review.getByRole('button', { name: 'مشاهده خطا' }).click()
  // The review lists two obstacles, but its button leads to the first one only, hence a single
  // message.
  expect(messages()).toEqual(['منبعی انتخاب نشده است'])
  await expect.element(review).not.toBeInTheDocument()
  // The focus is moved with a delay after the review has closed; `expect.element` retries until it
  // arrives.
  await expect.element(button('انتخاب ایستگاه یا منبع آبی')).toHaveFocus()

  await pickStation(station)
  await openReview.click()
  await expect.element(review).toHaveTextContent('فاصله تا منبع: 100 متر')
  await review.getByRole('button', { name: 'مشاهده خطا' }).click()
  // With a station picked, the next obstacle in line is that no form is complete, although the
  // photo is still missing too.
  expect(messages().at(-1)).toBe('هیچ کدام از فرمهای اطلاعاتی کامل نیست')
  expect(report.reports()).toEqual([])
})

it('goes for no station once its name is written over, and keeps what was noted for it', async () => {
  await pickStation(station)
  const note = page.getByLabelText('یادآوری برای بازدیدهای آینده')
  await note.fill('کلید نزد نگهبان است')
  // Two letters of the name are enough to undo the choice, yet they still match the station, so it
  // can be picked again below.
  await page.getByRole('combobox', { name: /^نام ایستگاه/ }).fill('اخ')
  await expect.element(note).not.toBeVisible()
  await openReview.click()
  await expect.element(review).toHaveTextContent('ایستگاه یا منبع انتخاب نشده است')

  await review.getByRole('button', { name: 'انصراف' }).click()
  await page.getByRole('option', { name: 'اخلمد' }).click()
  await expect.element(note).toHaveValue('کلید نزد نگهبان است')
})

describe('a complete report', () => {
  beforeEach(async () => {
    await pickStation(station)
    await rain.fill('12.5')
    await takePhoto()
    await openReview.click()
  })

  // `waiting` is the number of rows left in the queue. A server error, no connection and a lost
  // session all keep the report on the device and still leave the screen; `goto` in the reply
  // overrides the page that opens.
  it.each<{ given: FakeAnswer | undefined; texts: string[]; leadsTo: string; waiting: number }>([
    { given: { body: {} }, texts: [sent], leadsTo: 'app_surface', waiting: 0 },
    { given: { status: 500 }, texts: [kept], leadsTo: 'app_surface', waiting: 1 },
    { given: undefined, texts: [kept], leadsTo: 'app_surface', waiting: 1 },
    {
      given: { status: 401 },
      texts: ['شما از سیستم خارج شدهاید', kept],
      leadsTo: 'app_surface',
      waiting: 1,
    },
    { given: { body: { goto: 'app_index' } }, texts: [sent], leadsTo: 'app_index', waiting: 0 },
  ])('answered with $given says $texts and opens $leadsTo', async ({ given, texts, leadsTo, waiting }) => {
    answer = () => given
    await accept.click()

    await expect.poll(report.place).toBe(leadsTo)
    expect(messages()).toEqual(texts)
    const [posted] = report.reports()
    // The post is form data, so the id 7 arrives as '7' and the nested source as 'source[name]'.
    expect(posted).toMatchObject({
      Measurement: '{"rain_level":"12.5"}',
      source_id: '7',
      'source[name]': 'اخلمد',
      alt: '986',
    })
    // The owner belongs to the stored row alone; the server isn't told.
    expect(posted).not.toHaveProperty('queued_by')
    expect(posted?.img).toBeInstanceOf(File)
    const rows = await report.queue()
    expect(rows).toHaveLength(waiting)
    // The stored row must carry the key and time of the failed post, since the server recognises a
    // report it already has by them.
    if (waiting)
      expect(rows[0]).toMatchObject({
        db_key: posted?.db_key,
        rpt_at: posted?.rpt_at,
        errors: null,
        queued_by: 1,
      })
  })

  it('is kept for who began it when somebody else has signed in meanwhile', async () => {
    // User 8 takes over the session after user 1 began the report. Nothing may be posted under the
    // new token, and the row stays with user 1.
    Object.assign(useRequestStore(), { User: { id: 8 }, Token: '2|other' })
    await accept.click()

    await expect.poll(report.place).toBe('app_surface')
    expect(messages()).toEqual([kept])
    expect(report.reports()).toEqual([])
    expect(await report.queue()).toMatchObject([{ queued_by: 1, errors: null }])
  })

  it('goes right after the request that runs at the press', async () => {
    const request = useRequestStore()
    // Set by hand to imitate another request in progress. The press is remembered: once the flag
    // falls, the report goes without a second click.
    request.RequestLoading = true
    await accept.click()
    await expect.element(accept).toBeDisabled()
    expect(report.reports()).toEqual([])

    request.RequestLoading = false
    await expect.poll(report.place).toBe('app_surface')
    expect(messages()).toEqual([sent])
    expect(report.reports()).toHaveLength(1)
  })

  it('waits on the device during the slow upload of an older report', async () => {
    // A promise that never settles keeps the older upload running to the end of the test.
    answer = () => new Promise(() => {})
    const older = { db_key: 'older', url: '/rains/store', queued_by: 1 }
    await useDatabaseStore().putRecord('SyncTable', 'older', older)
    useQueueStore().sendStored('older', 'Sending')
    // Waits until the older report is really on its way; otherwise the new one could be sent
    // first.
    await expect.poll(report.reports).toHaveLength(1)
    await review.getByRole('button', { name: 'انصراف' }).click()
    await openReview.click()
    await accept.click()

    await expect.poll(report.place).toBe('app_surface')
    expect(messages()).toEqual([kept])
    expect(report.reports()).toHaveLength(1)
    // Both the unfinished older report and the new one are in the queue, while the server has seen
    // only the older.
    expect(await report.queue()).toHaveLength(2)
  })

  it('warns of a form that was begun and stays behind, and leads to what it lacks', async () => {
    await review.getByRole('button', { name: 'انصراف' }).click()
    const theft = page.getByRole('tab', { name: 'تخریب/سرقت' })
    await theft.click()
    await page.getByLabelText('نام کلانتری').fill('کلانتری 12')
    await page.getByRole('tab', { name: 'اندازهگیری' }).click()
    await openReview.click()
    // The measurement is complete, so the half-filled theft form only causes a warning and doesn't
    // block sending.
    await expect.element(accept).toBeEnabled()
    await review.getByRole('button', { name: 'فرم تخریب و سرقت کامل نیست و ارسال نخواهد شد' }).click()

    await expect.element(review).not.toBeInTheDocument()
    await expect.element(page.getByLabelText('توضیحات را وارد نمایید')).toBeVisible()
    expect(toasts).toMatchObject([{ title: 'توضیحات را وارد نمایید', text: 'ورودی ضروری است' }])
    await expect.element(page.getByRole('tab', { name: 'کامل اندازهگیری' })).toBeVisible()
    // Finished forms carry an extra word in the accessible name of their tab; the theft form must
    // not have it.
    await expect.element(theft).not.toHaveAccessibleName('کامل تخریب/سرقت')
  })

  it('takes no more answers behind a closed review until the server has answered', async () => {
    // Gives the inert ancestor of the rain field, or null as soon as the field takes input again.
    const resting = () => rain.element().closest('[inert]')
    let refuse: (refusal: FakeAnswer) => void = () => {}
    answer = () => new Promise(resolve => (refuse = resolve))
    await accept.click()
    // `refuse` gets its real function only when the server is asked, so the test must see the post
    // before it calls it.
    await expect.poll(report.reports).toHaveLength(1)
    await review.getByRole('button', { name: 'بستن' }).click()
    expect(resting()).not.toBeNull()
    refuse({ status: 422, body: { errors: { rain_level: 'مقدار باران زیاد است' } } })
    await expect.poll(resting).toBeNull()
  })

  describe('that its user leaves', () => {
    const question = page.getByRole('dialog', { name: 'خروج از گزارش' })
    let end: (ending: FakeAnswer | undefined) => void
    beforeEach(async () => {
      // Hands the ending of the upload to the tests: each calls `end` at its own moment, after
      // leaving or while the question is still open.
      answer = () => new Promise(resolve => (end = resolve as typeof end))
      await accept.click()
      await expect.poll(report.reports).toHaveLength(1)
      await review.getByRole('button', { name: 'بستن' }).click()
      await page.getByRole('link', { name: 'خانه' }).click()
      await expect.element(question).toHaveTextContent('پس از خروج هم ارسال آن ادامه می‌یابد')
    })

    it('stays on the device with the reasons of a refusal that comes later', async () => {
      await question.getByRole('button', { name: 'بلی، خروج' }).click()
      await expect.poll(report.place).toBe('app_surface')
      end({ status: 422, body: { errors: { rain_level: 'مقدار باران زیاد است' } } })
      // Nobody is on the screen any more to correct the value, so the reasons are stored with the
      // row.
      await expect.poll(report.queue).toMatchObject([{ errors: { rain_level: 'مقدار باران زیاد است' } }])
    })

    it('is no longer promised to go its way once it is refused', async () => {
      end({ status: 422, body: { errors: { rain_level: 'مقدار باران زیاد است' } } })
      // The question closes without a click, because its promise that sending goes on no longer
      // holds. Leaving again then brings the ordinary warning about unsaved changes.
      await expect.element(question).not.toBeInTheDocument()
      await expect.poll(report.queue).toEqual([])
      await page.getByRole('link', { name: 'خانه' }).click()
      await expect.element(page.getByRole('dialog')).toHaveTextContent('بدون ثبت تغییرات')
    })
  })

  it('stays after a refusal, and goes under a new key once it is corrected', async () => {
    answer = () => ({ status: 422, body: { errors: { rain_level: 'مقدار باران زیاد است' } } })
    await accept.click()
    await expect.poll(messages).toEqual(['مقدار باران زیاد است'])
    await expect.element(accept).toBeEnabled()
    // A refused report whose screen is still open must not stay queued, or the uncorrected version
    // would wait beside the corrected one.
    await expect.poll(report.queue).toEqual([])

    answer = () => ({ body: {} })
    await review.getByRole('button', { name: 'انصراف' }).click()
    await rain.fill('1.5')
    await openReview.click()
    await accept.click()
    await expect.poll(report.place).toBe('app_surface')
    const [refused, corrected] = report.reports()
    expect(corrected?.Measurement).toBe('{"rain_level":"1.5"}')
    // Changed content counts as a new report; compare the last test, where the unchanged report
    // keeps its key.
    expect(corrected?.db_key).not.toBe(refused?.db_key)
  })

  it('waits for a file that is still being made ready', async () => {
    await review.getByRole('button', { name: 'انصراف' }).click()
    await page.getByRole('tab', { name: 'تخریب/سرقت' }).click()
    await page.getByLabelText('توضیحات را وارد نمایید').fill('فنس بریده شده است')
    let finish = () => {}
    const reading = new Promise<void>(resolve => (finish = resolve))
    // Holds up the reading of the file until `finish` is called, then yields 3 bytes, the size
    // expected in the post.
    vi.spyOn(File.prototype, 'arrayBuffer').mockImplementationOnce(async () => {
      await reading
      return new ArrayBuffer(3)
    })
    const input = document.querySelector('input[type="file"]') as HTMLInputElement
    await userEvent.upload(input, new File(['pdf'], 'صورتجلسه.pdf', { type: 'application/pdf' }))

    await openReview.click()
    await accept.click()
    // An early post needs time to show itself; checking for an empty list at once would pass in
    // any case.
    await sleep(200)
    expect(report.reports()).toEqual([])
    finish()
    await expect.poll(report.place).toBe('app_surface')
    expect((report.reports()[0]?.['Files[]'] as File).size).toBe(3)
  })

  it('does not leave without a file that could not be read', async () => {
    await review.getByRole('button', { name: 'انصراف' }).click()
    vi.spyOn(File.prototype, 'arrayBuffer').mockRejectedValueOnce(new DOMException('', 'NotReadableError'))
    const input = document.querySelector('input[type="file"]') as HTMLInputElement
    await userEvent.upload(input, new File(['pdf'], 'صورتجلسه.pdf', { type: 'application/pdf' }))
    await openReview.click()
    // Matches either label, since the failed reading may be known before the click or only after
    // it. The message must be the same both ways.
    await review.getByRole('button', { name: /^مشاهده خطا|^تایید و ارسال/ }).click()
    await expect.poll(messages).toEqual(['مدارک و مستندات پیوستی بارگذاری نشده است'])
    expect(report.reports()).toEqual([])

    // Removing the unreadable file lifts the obstacle, and the rest of the report can go.
    await button('حذف').click()
    await openReview.click()
    await accept.click()
    await expect.poll(report.place).toBe('app_surface')
  })

  it('is one report for two taps', async () => {
    // Two native clicks in a row leave Vue no time to draw the button disabled in between, whereas
    // the locator's own click would wait for it to be enabled.
    const element = accept.element() as HTMLButtonElement
    element.click()
    element.click()
    await expect.poll(report.place).toBe('app_surface')
    expect(report.reports()).toHaveLength(1)
  })

  it('stays on the screen when neither the server nor the device has it, and keeps its key', async () => {
    const database = useDatabaseStore()
    // With storing broken and the server silent, the report exists only on the screen, so the page
    // must not change.
    vi.spyOn(database, 'putRecord').mockRejectedValue(new Error('The disk is full.'))
    answer = () => undefined
    await accept.click()
    await expect.poll(messages).toEqual(['ذخیره سازی گزارش دچار مشکل شده است.'])
    expect(report.place()).toBe('report')

    answer = () => ({ body: {} })
    await accept.click()
    await expect.poll(report.place).toBe('app_surface')
    const [first, second] = report.reports()
    // The first post may have arrived although no answer came; the same key and time let the
    // server recognise the second as the same report.
    expect(second).toMatchObject({ db_key: first?.db_key, rpt_at: first?.rpt_at, rnd: first?.rnd })
  })
})
