/*
 * Plays the days of a rain curator on the form, with a fake server and a clock that the tests set,
 * and checks what is posted, what waits in the queue and what is kept as a draft. Each test opens
 * the form through one helper, which can fill the database for it; afterwards the screen is closed
 * and the drafts are deleted, so that none turns up in the next test. Records and queue entries
 * are keyed by station and day, as in 57_2024-05-10. Unless a test sets it otherwise, the clock
 * starts at 18:40, after the times of both readings, 06:30 and 18:30.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { page } from 'vitest/browser'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { deleteAllDrafts, draftKeys } from '@/core/database/draftsDatabase'
import { button, openTestReport } from '@/reports/frame/testReport.testing'
import '@/ui/styles/index.css'
import { useAppStore } from '@/core/page/appStore'
import { setRecordRules } from '@/core/queue/recordRules'
import type { FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { recordRules } from '@/recordRules'
import CuratorForm from './CuratorForm.vue'

const station = { id: 57, type: 13, name: 'اخلمد', lat: 36.6, lng: 58.9 }
const today = '57_2024-05-10'

let screen: Awaited<ReturnType<typeof openTestReport>> | undefined
/**
 * The database can be prepared by the first function, and the second gives the server's answer, an
 * empty body by default. The opened screen is also kept in the outer variable, which is how
 * afterEach can close it.
 */
const open = async (
  keep?: (database: ReturnType<typeof useDatabaseStore>) => Promise<unknown>,
  answer: () => FakeAnswer | Promise<FakeAnswer> = () => ({ body: {} }),
  fixes?: number,
) =>
  (screen = await openTestReport(CuratorForm, station, answer, {
    name: 'app_curators_rain',
    keep,
    fixes,
  }))

beforeEach(() => {
  setRecordRules(recordRules)
  // Only Date is faked, so timers and polling run in real time. The faked time goes on by itself
  // from whatever it was last set to, which is why the tests compare it without its last digits.
  vi.useFakeTimers({ toFake: ['Date'], shouldAdvanceTime: true })
  vi.setSystemTime(new Date('2024-05-10 18:40:00')) // 21 Ordibehesht 1403
})
afterEach(async () => {
  await screen?.close()
  await deleteAllDrafts()
  screen = undefined
  vi.useRealTimers()
  setRecordRules({})
})

const rain = (word: string) => page.getByRole('radiogroup', { name: `وضعیت بارندگی ${word}` })
const dry = (word: string) => rain(word).getByText('بدون بارندگی')
const isDry = (word: string) => rain(word).getByRole('radio', { name: 'بدون بارندگی' })
const date = page.getByRole('combobox', { name: 'تاریخ برداشت دادهها' })
const openTab = (name: string) => page.getByRole('tab', { name }).click()
const review = page.getByRole('dialog', { name: 'بررسی گزارش قبل از ارسال' })

/**
 * The day is one of Ordibehesht 1403. Since 21 is 2024-05-10, 19 is 2024-05-08, 20 is 2024-05-09
 * and 22 is 2024-05-11.
 */
async function pickDay(day: number) {
  await date.click()
  await page.getByRole('button', { name: ` ${day} اردیبهشت ` }).click()
}

/**
 * Sending takes two steps: the button of the form only opens the review, whose own button sends.
 */
async function send() {
  await button('تایید و ثبت نهایی').click()
  await review.getByRole('button', { name: 'تایید و ارسال' }).click()
}

it('shows no form before the day has been read', async () => {
  let read = () => {}
  await open(async database => {
    // Taken before the spy replaces it; calling database.getRecord inside the mock would call the
    // mock again.
    const getRecord = database.getRecord
    vi.spyOn(database, 'getRecord').mockImplementation(async (...key) => {
      await new Promise<void>(resolve => (read = resolve))
      return getRecord(...key)
    })
  })
  await expect.element(page.getByRole('tab', { name: 'صبح' })).toBeVisible()
  expect(rain('صبح').query()).toBeNull()

  await vi.waitUntil(
    () => {
      // Released anew in each round, because every call of getRecord waits for a release of its
      // own and there may be more than one.
      read()
      return rain('صبح').query()
    },
    { timeout: 10_000 },
  )
})

it('sends a reading again only once it was corrected, and keeps its answers on their day', async () => {
  // The morning as the office has it: -1000 stands for a dry day, here as a number, while the form
  // posts the string.
  const sent = { id_date: today, m_rs: -1000, m_dvc: 'a-phone', m_lvl: 2, m_rpt: '2024-05-10 06:31:00' }
  await open(database => database.addRecord('Curators', today, sent))
  await expect.element(isDry('صبح')).toBeChecked()
  await openTab('عصر')
  await dry('عصر').click()
  await button('تایید و ثبت نهایی').click()
  await expect.element(review).toHaveTextContent('فرم قرائت عصر 18:30')
  // The morning is on the screen but unchanged, so it is not up for sending.
  await expect.element(review).not.toHaveTextContent('فرم قرائت صبح 06:30')
  await button('انصراف').click()

  await openTab('صبح')
  // Answers that were sent stay with their day: 19 has no record and shows an empty morning, and
  // 21 shows the sent one again.
  await pickDay(19)
  await expect.element(isDry('صبح')).not.toBeChecked()
  await pickDay(21)
  // Snow and back to dry leaves the answer as it was sent; the remark typed next is the
  // correction.
  await rain('صبح').getByText('بارش به صورت برف').click()
  await dry('صبح').click()
  await page.getByLabelText('توضیحات اندازهگیری صبح').fill('شبنم')
  await send()

  await expect.poll(() => screen?.reports()).toHaveLength(1)
  // The corrected morning keeps the time at which it was first read, whereas the evening gets the
  // time of the device now.
  expect(screen?.reports()[0]).toMatchObject({
    m_des: 'شبنم',
    m_rpt: '2024-05-10 06:31:00',
    e_rpt: expect.stringContaining('2024-05-10 18:40'),
  })
})

/** The clock of the device jumps, and the screen has heard of it. */
async function setTime(time: string) {
  vi.setSystemTime(new Date(time))
  // The last digit is cut off, 06:31:00 becoming 06:31:0, because the clock runs on while the
  // screen is being waited for.
  await expect.element(page.getByText(time.slice(11, 18))).toBeVisible()
}
/** As the file chooser does it. */
function attach(file: File) {
  const input = document.querySelector('input[type=file]') as HTMLInputElement
  // The files of an input can only be set from a FileList, which a DataTransfer can supply.
  // Setting them fires no event, so the change is dispatched by hand.
  const chosen = new DataTransfer()
  chosen.items.add(file)
  input.files = chosen.files
  input.dispatchEvent(new Event('change'))
}
const unsent = page.getByRole('button', { name: 'قرائت ارسال نشده' })
const isToday = (day: string) => expect.element(date).toHaveValue(expect.stringContaining(day))
/**
 * A reading that is not part of a post shows up as undefined.
 */
const sentDays = () => screen?.reports().map(({ db_key, m_rs, e_rs }) => [db_key, m_rs, e_rs])
const dryDay = '-1000'

it('takes what was typed along to a day that is picked, but not to one that has the reading', async () => {
  // With level 7, unlike the 2 of the test before, the reading can no longer be changed: its day
  // shows a notice in place of the questions.
  const approved = { id_date: '57_2024-05-08', m_dvc: 'a-phone', m_lvl: 7 }
  await open(database => database.addRecord('Curators', approved.id_date, approved))
  const app = useAppStore()
  expect(app.OpenForms).toBe(0)
  await dry('صبح').click()
  await expect.poll(() => app.OpenForms).toBe(1) // asks before it is left, and the sender stands back
  await pickDay(19)
  await expect.element(page.getByText('قرائت ارسال شده')).toBeVisible()
  expect(rain('صبح').query()).toBeNull()
  await pickDay(21)
  await expect.element(isDry('صبح')).toBeChecked()
  // Day 20 has no reading, so the typed answer comes along, and it goes back to 21 with the next
  // pick.
  await pickDay(20)
  await expect.element(isDry('صبح')).toBeChecked()
  await pickDay(21)
  await expect.element(isDry('صبح')).toBeChecked()
  await expect.element(unsent).not.toBeInTheDocument()
  await send()
  // One post, for today alone: the answer was moved between the days and left no copy on 20.
  await expect.poll(sentDays).toEqual([[today, dryDay, undefined]])
  await expect.poll(() => app.OpenForms).toBe(0)
})

it.each([{ isKilled: true }, { isKilled: false }])(
  'keeps an evening that was not sent on its day, its page killed: $isKilled',
  async ({ isKilled }) => {
    await open()
    await openTab('عصر')
    await dry('عصر').click()
    await openTab('صبح')
    await setTime('2024-05-11 06:31:00')
    // Reopened, the page has to find the evening in its drafts; left open, it has to move on to
    // the new day by itself. Both must end in the same state.
    if (isKilled) await screen?.reopen()

    await expect.element(unsent).toHaveTextContent('جمعه 21 اردیبهشت 1403')
    await dry('صبح').click()
    await unsent.click()
    await expect.element(isDry('عصر')).toBeChecked()
    await openTab('صبح')
    await expect.element(isDry('صبح')).not.toBeChecked() // whoever looks at what lies there takes nothing along
    // Seen from the 10th, the button leads to the 11th, where the morning typed above is now what
    // was not sent.
    await unsent.click()
    await send()
    await expect.poll(sentDays).toEqual([['57_2024-05-11', dryDay, undefined]])

    // The evening of the 11th must start empty, although that of the 10th still lies unsent.
    vi.setSystemTime(new Date('2024-05-11 18:31:00'))
    await screen?.reopen()
    await openTab('عصر')
    await expect.element(isDry('عصر')).not.toBeChecked()
    await openTab('صبح')
    await unsent.click()
    await isToday('21 اردیبهشت')
    await expect.element(isDry('عصر')).toBeChecked()
    // Leaving the old day does not carry its evening over to 22, even though nothing has been read
    // there.
    await pickDay(22)
    await expect.element(isDry('عصر')).not.toBeChecked()
    await unsent.click()
    await send()
    // Posted on the 11th, but under the key of the day on which it was read.
    await expect.poll(() => sentDays()?.at(-1)).toEqual([today, undefined, dryDay])
    await expect.element(unsent).not.toBeInTheDocument()
    await expect.poll(() => draftKeys()).toEqual([])
  },
)

it('brings back a half-typed theft with its file, until both are sent', async () => {
  const what = page.getByLabelText('توضیحات را وارد نمایید')
  const file = page.getByText('minutes.pdf')
  await open()
  await openTab('تخریب')
  await what.fill('قیف بارانسنج')
  attach(new File(['%PDF-1.4'], 'minutes.pdf', { type: 'application/pdf' }))
  // With a file there are two entries. Waiting for both keeps the reopening from overtaking the
  // storage.
  await expect.poll(() => draftKeys()).toHaveLength(2)
  await screen?.reopen()

  await openTab('عصر')
  await dry('عصر').click()
  // The evening typed just now moves along, while the theft's file stays behind.
  await pickDay(20)
  await expect.element(isDry('عصر')).toBeChecked()
  await expect.element(file).not.toBeInTheDocument() // it belongs to its day
  await pickDay(21)
  await openTab('تخریب')
  // The theft still lacks answers, so the evening goes alone, and the theft has to be there
  // afterwards with its text and file.
  await send()
  await expect.poll(() => screen?.reports()).toHaveLength(1)
  expect(screen?.reports()[0]).not.toHaveProperty('Files[]') // it belongs to the theft
  await expect.element(review).not.toBeInTheDocument()

  await expect.element(what).toHaveValue('قیف بارانسنج')
  // These answers complete the theft, so the second post can carry it with its file.
  await page.getByText('گزارش تخریب').click()
  await page.getByText('گزارش اولیه').click()
  await page.getByLabelText('زمان تقریبی وقوع').click()
  await page.getByRole('button', { name: ' 20 اردیبهشت ' }).click()
  await button('تایید').click()
  await send()
  await expect.poll(() => screen?.reports()).toHaveLength(2)
  expect(screen?.reports()[1]).toMatchObject({
    Theft: expect.stringContaining('قیف بارانسنج'),
    'Files[]': expect.any(File),
  })
  await expect.element(what).toHaveValue('')
  await expect.element(file).not.toBeInTheDocument()
  // Opened once more, to see that the file has left the storage as well as the screen.
  await screen?.reopen()
  await expect.element(file).not.toBeInTheDocument()
  await expect.poll(() => draftKeys()).toEqual([])
})

it('has what was sent in one place, also when the page dies on its way', async () => {
  let answer: (given: FakeAnswer) => void = () => {}
  // The server holds its answer until the test gives it, so the page can be closed while the post
  // is on its way.
  await open(undefined, () => new Promise(resolve => (answer = resolve)))
  await openTab('عصر')
  await dry('عصر').click()
  attach(new File(['%PDF-1.4'], 'minutes.pdf', { type: 'application/pdf' }))
  await expect.poll(() => draftKeys()).toHaveLength(2)
  await send()
  await expect.poll(() => screen?.reports()).toHaveLength(1)
  // The drafts are gone before any answer has come: from here on only the queue holds the report.
  await expect.poll(() => draftKeys()).toEqual([])

  await screen?.reopen()
  await openTab('عصر')
  // Shown from the queue as not sent yet. The file must not be offered as a draft too, or it could
  // be sent twice.
  await expect.element(page.getByText('قرائت ارسال نشده')).toBeVisible()
  expect(page.getByText('minutes.pdf').query()).toBeNull()
  answer({ body: {} })
  await expect.poll(() => screen?.queue()).toEqual([])
})

it('goes on to the new day in the morning, but never under the hands of its user', async () => {
  const remark = page.getByLabelText('توضیحات اندازهگیری عصر')
  const backToToday = page.getByRole('button', { name: 'بازگشت به امروز' })
  await open(undefined, undefined, 0)
  await openTab('عصر')
  await remark.fill('شبنم')
  await setTime('2024-05-11 06:31:00')
  // Midnight has passed, but the form stays on the 10th because something was typed, and offers
  // the way to today instead.
  await expect.element(backToToday).toHaveTextContent('جمعه 21 اردیبهشت 1403')
  await setTime('2024-05-11 06:32:00')
  await expect.element(remark).toHaveValue('شبنم')

  // Coming back to the page is a moment at which it may change the day. The remark is not lost by
  // that: it waits on the 10th.
  document.dispatchEvent(new Event('visibilitychange')) // the phone was in a pocket
  await expect.element(backToToday).not.toBeInTheDocument()
  await unsent.click()
  await expect.element(remark).toHaveValue('شبنم')
  await backToToday.click()
  await expect.element(remark).not.toBeInTheDocument()
})

it('deletes the morning alone of a day that waits', async () => {
  const morning = { m_rs: '-1000', m_rpt: '2024-05-10 06:31:00' }
  const evening = { e_rs: '-1000', e_rpt: '2024-05-10 18:31:00' }
  const day = { db_key: today, url: '/rain_curators/store', errors: null, queued_by: 1 }
  // Both readings wait in one queue entry, told apart only by the prefixes of their fields.
  await open(database => database.putRecord('SyncTable', today, { ...day, ...morning, ...evening }))
  await button('حذف گزارش').click()
  await button('بلی، حذف').click()

  // Only the fields with the prefix m_ are gone; the rest of the entry has to be exactly as it
  // was.
  await expect.poll(() => screen?.queue()).toEqual([{ ...day, ...evening }])
  await expect.element(rain('صبح')).toBeVisible()
})

it('sends a refused theft with its photo once it was corrected, and nothing of it before', async () => {
  const theft = { report: '1', action: '1', occ_at: '2024-05-10 06:00:00', desc: 'قیف' }
  const Files = [new File(['photo'], '1.jpeg', { type: 'image/jpeg' })]
  const corrections = { Theft: 'توضیحات کافی نیست' }
  const day = {
    db_key: today,
    url: '/rain_curators/store',
    errors: corrections,
    queued_by: 1,
    refused: { theft: { fields: { Theft: JSON.stringify(theft), Files }, corrections } },
  }
  await open(database => database.putRecord('SyncTable', today, day))
  await page.getByRole('button', { name: 'قرائت ارسال نشده' }).click()
  await expect.element(page.getByText('توضیحات کافی نیست')).toBeVisible()

  await openTab('عصر')
  await dry('عصر').click()
  await send()
  await expect.poll(() => screen?.reports()).toHaveLength(1)
  // The theft has not been touched since it was refused, so the evening must go without it and its
  // photo.
  expect(screen?.reports()[0]).not.toHaveProperty('Files[]')
  await expect.element(review).not.toBeInTheDocument()

  await openTab('تخریب')
  // Changing the description is the correction, and it makes the theft ready to go with the photo
  // kept in the queue.
  await page.getByLabelText('توضیحات را وارد نمایید').fill('قیف بارانسنج')
  await send()
  await expect.poll(() => screen?.reports()).toHaveLength(2)
  expect(screen?.reports()[1]).toMatchObject({
    Theft: expect.stringContaining('قیف بارانسنج'),
    'Files[]': expect.any(File),
  })
  await expect.poll(() => screen?.queue()).toEqual([])
})

it('says of a reading from before the sign-in that the office may have it', async () => {
  // Months count from 0, so this is noon on 10 May. The morning of 06:30 lies before it and the
  // evening of 18:30 after, so only the morning is in doubt.
  await open(async () => (useRequestStore().SignedInAt = new Date(2024, 4, 10, 12).getTime()))
  const doubt = page.getByText('ممکن است این قرائت پیش از این ارسال شده باشد')
  await expect.element(doubt).toBeVisible()
  await dry('صبح').click()
  await openTab('عصر')
  await dry('عصر').click()
  await button('تایید و ثبت نهایی').click()
  await expect.element(review.getByText('فرم قرائت صبح 06:30: ممکن است')).toBeVisible()
  expect(review.getByText('فرم قرائت عصر 18:30: ممکن است').query()).toBeNull()
})

it('keeps a correction that was sent, however slow the storage is', async () => {
  const sent = { id_date: today, m_rs: -1000, m_dvc: 'a-phone', m_lvl: 2, m_rpt: '2024-05-10 06:31:00' }
  const remark = page.getByLabelText('توضیحات اندازهگیری صبح')
  await open(
    async database => {
      await database.addRecord('Curators', today, sent)
      const getRecord = database.getRecord
      vi.spyOn(database, 'getRecord').mockImplementation(async (...key) => {
        // Each read takes 80 ms, so an old record may still be on its way when the correction has
        // been sent.
        await new Promise(resolve => setTimeout(resolve, 80))
        return getRecord(...key)
      })
    },
    () => ({ body: { ...sent, m_des: 'شبنم' } }),
  )
  await remark.fill('شبنم')
  await send()
  await expect.element(review).not.toBeInTheDocument()
  // The remark must outlast the slow reads; the old record, which has none, must not come back
  // over it.
  await expect.element(remark).toHaveValue('شبنم')

  await openTab('عصر')
  await dry('عصر').click()
  await send()
  await expect.poll(() => screen?.reports()).toHaveLength(2)
  // The correction counts as sent, so the evening goes without the morning.
  expect(screen?.reports()[1]).not.toHaveProperty('m_des')
})

it('sends a reading that was refused for no answer by itself, until its user gives it up', async () => {
  // The complaint is about the time of the reading, which is no question of the form, so no answer
  // can be corrected to settle it.
  const corrections = { m_rpt: 'این قرائت ثبت شده است' }
  const fields = { m_rs: '-1000', m_rpt: '2024-05-10 06:31:00' }
  const day = { db_key: today, url: '/rain_curators/store', errors: corrections, queued_by: 1 }
  await open(
    database => database.putRecord('SyncTable', today, { ...day, refused: { m_: { fields, corrections } } }),
    () => {
      // Whatever carries the morning is refused again, and the rest is accepted. The latest report
      // is the one being answered.
      const isMorning = 'm_rs' in (screen?.reports().at(-1) ?? {})
      return isMorning ? { status: 422, body: { errors: corrections } } : { body: { id_date: today } }
    },
  )
  await expect.element(isDry('صبح')).toBeChecked()
  await openTab('عصر')
  await dry('عصر').click()
  await button('تایید و ثبت نهایی').click()
  // The review announces that the morning goes separately, so that its refusal cannot hold up the
  // evening.
  await expect.element(review).toHaveTextContent('فرم قرائت صبح 06:30 پس از این، جداگانه ارسال خواهد شد')
  await review.getByRole('button', { name: 'تایید و ارسال' }).click()
  await expect.element(review).not.toBeInTheDocument()
  // With the evening gone, the morning is sent by itself, and it is refused once more.
  await send()
  await expect.poll(() => screen?.reports().map(report => 'm_rs' in report)).toEqual([false, true])
  await expect.element(review).not.toBeInTheDocument()

  await openTab('صبح')
  // Giving it up removes it from the queue, and the form goes back to an empty morning with
  // nothing left open.
  await button('حذف گزارش').click()
  await button('بلی، حذف').click()
  await expect.poll(() => screen?.queue()).toEqual([])
  await expect.element(isDry('صبح')).not.toBeChecked()
  await expect.poll(() => useAppStore().OpenForms).toBe(0)
})

it('names earlier days that wait, and stays at one that was refused until there is a new reading', async () => {
  // Ten seconds before midnight, so that the day changes while the form is open.
  vi.setSystemTime(new Date('2024-05-10 23:59:50'))
  const day = { url: '/rain_curators/store', queued_by: 1, errors: null }
  const corrections = { e_rl: 'زیاد است' }
  const fields = { e_rs: '-1003', e_rl: '900', e_rpt: '2024-05-10 18:31:00' }
  await open(async database => {
    const earlier = { ...day, db_key: '57_2024-05-08', m_rs: '-1000', m_rpt: '2024-05-08 06:31:00' }
    await database.putRecord('SyncTable', earlier.db_key, earlier)
    const refused = { ...day, db_key: today, errors: corrections, refused: { e_: { fields, corrections } } }
    await database.putRecord('SyncTable', today, refused)
  })
  const unsent = page.getByRole('button', { name: 'قرائت ارسال نشده' })
  // One button for the 8th, which waits, and one for the 10th, which was refused.
  await expect.poll(() => unsent.elements().map(({ textContent }) => textContent)).toHaveLength(2)
  await openTab('عصر')
  const reason = page.getByText('زیاد است')
  await expect.element(reason).toBeVisible()

  // The new day has begun, but the refused evening stays in view until the next reading can be
  // taken. The change comes between 05:59 and 06:00:01, ahead of the morning reading of 06:30.
  vi.setSystemTime(new Date('2024-05-11 05:59:00'))
  await expect.element(page.getByText('05:59:0')).toBeVisible()
  await expect.element(reason).toBeVisible()
  vi.setSystemTime(new Date('2024-05-11 06:00:01'))
  await expect.element(reason).not.toBeInTheDocument()
})

it('opens an earlier day at what lies there, and says that it is none of today', async () => {
  const corrections = { e_rl: 'زیاد است' }
  const fields = { e_rs: '-1003', e_rl: '900', e_rpt: '2024-05-09 18:31:00' }
  const waits = { url: '/rain_curators/store', queued_by: 1, errors: null }
  vi.setSystemTime(new Date('2024-05-11 08:05:00'))
  await open(async database => {
    const evening = { ...waits, db_key: today, e_rs: '-1000', e_rpt: '2024-05-10 18:31:00' }
    await database.putRecord('SyncTable', today, evening)
    // The 9th has one reading of each sort, a morning that waits and an evening that was refused;
    // the 10th has only an evening that waits.
    const both = { ...waits, db_key: '57_2024-05-09', m_rs: '-1000', m_rpt: '2024-05-09 06:31:00' }
    await database.putRecord('SyncTable', both.db_key, {
      ...both,
      refused: { e_: { fields, corrections } },
    })
  })
  const isOpen = (name: string) =>
    expect.element(page.getByRole('tab', { name, selected: true })).toBeVisible()
  // The last button is for the 10th. It opens at the evening, because that is where something
  // lies.
  await unsent.last().click()
  await isOpen('عصر')
  await expect.element(page.getByRole('tabpanel').getByText('قرائت ارسال نشده')).toBeVisible()
  await openTab('صبح')
  await dry('صبح').click()
  await button('تایید و ثبت نهایی').click()
  // The review warns of the date, as the day on the screen is not today.
  await expect.element(review.getByText(/جمعه 21 اردیبهشت 1403/)).toBeVisible()
  await review.getByRole('button', { name: 'انصراف' }).click()

  // The first button is for the 9th, which opens at its refused evening and not at the morning
  // that merely waits.
  await unsent.first().click()
  await isOpen('عصر')
  await expect.element(page.getByText('زیاد است')).toBeVisible()
  await unsent.last().click()
  await isOpen('صبح')
  await expect.element(isDry('صبح')).toBeChecked() // it was typed there, which comes before what waits

  await page.getByRole('button', { name: 'بازگشت به امروز' }).click()
  await isToday('22 اردیبهشت')
  // The morning typed on the 10th was not taken along to today.
  await expect.element(isDry('صبح')).not.toBeChecked()
  await dry('صبح').click()
  await button('تایید و ثبت نهایی').click()
  await expect.element(review).toHaveTextContent('فرم قرائت صبح 06:30')
  // These words belong to the warning about another date, which must be missing for a report of
  // today.
  expect(review.getByText('ثبت می‌شود').query()).toBeNull()
})

it('leaves a reading that is on its way on its day', async () => {
  let answer: (given: FakeAnswer) => void = () => {}
  await open(undefined, () => new Promise(resolve => (answer = resolve)))
  await dry('صبح').click()
  await send()
  await expect.poll(() => screen?.reports()).toHaveLength(1)
  await review.getByRole('button', { name: 'بستن' }).click()
  // An inert ancestor keeps the date from being changed, so the reading cannot be moved to another
  // day while its post is unanswered.
  const isOutOfReach = () => Boolean(document.querySelector('#ClerkDateSection')?.closest('[inert]'))
  expect(isOutOfReach()).toBe(true)
  // Only the answer makes the date available again; closing the review did not.
  answer({ body: {} })
  await expect.poll(isOutOfReach).toBe(false)
})
