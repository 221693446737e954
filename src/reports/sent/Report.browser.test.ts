/*
 * Runs the screen of a single sent report in a real browser, against a fake server and a database
 * on the device. Most tests go through `open`, which puts a report where the list would leave it
 * and waits for the refresh that the screen asks for by itself. After that a test changes
 * `onServer` or `answer`, presses buttons, and reads the page, the toasts and the requests in
 * `sent`. These variables are shared and set anew before each test, so `onServer` has to be
 * changed before the press whose answer should carry it.
 */
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { render, type RenderResult } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { RouterView } from 'vue-router'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { useAppStore } from '@/core/page/appStore'
import { useModelStore } from '@/core/page/modelStore'
import { shieldPresses } from '@/core/page/pressShield'
import { toasts } from '@/core/page/toast'
import { startFakeServer, type FakeAnswer, type SentRequest } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import '@/reportKinds'
import { prepareDevice, routerTo } from '@/ui/record/testScreen.testing'
import '@/ui/styles/index.css'
import Report from './Report.vue'
import type { ReportRecord } from './reportRecord'

/**
 * One router serves all tests here, so the address outlives a test unless it is reset.
 */
const router = routerTo({ app_report: Report })

/**
 * Its author is user 3, while `open` signs in user 7: a test that wants the author's view has to
 * change `user_id`. The `type_id` joins the kind and the id, and requests carry the two apart, as
 * "SHM" and "1532".
 */
const report = {
  type_id: 'SHM_1532',
  id: 1532,
  user_id: 3,
  lvl: 2,
  rpt_at: '2025-08-03 09:30:00',
  created_at: '2025-08-03T06:10:00.000000Z',
  updated_at: '2025-08-03T06:20:00.000000Z',
  rnd: 1234,
  source: { id: 5, type: 21, name: 'پل سفید' },
  water_level: '10000013',
}

let database: Awaited<ReturnType<typeof prepareDevice>>
let sent: SentRequest[]
let screen: RenderResult<object>
/** What the server holds, and says to anything but a refresh. */
let onServer: ReportRecord
/**
 * Returning undefined stands for a lost connection.
 */
let answer: (action: string) => FakeAnswer | undefined

/** The level, where who decides looks. An open dialog hides it from who can't see. */
const status = page.getByRole('status', { includeHidden: true })
const button = (name: string) => page.getByRole('button', { name, exact: true })
/**
 * Reads the page in its order and without waiting, so `toEqual` checks the sequence too, but
 * something on the screen has to be awaited first.
 */
const buttons = () =>
  [...document.querySelectorAll('.content .button')].map(({ textContent }) => textContent?.trim())
/**
 * Finds a row by the exact text of its first cell and gives the text of its last one, or undefined
 * where there is no such row.
 */
const valueOf = (label: string) =>
  [...document.querySelectorAll('.details tr')].find(row => row.firstElementChild?.textContent === label)
    ?.lastElementChild?.textContent
const told = () => toasts.map(({ text }) => text)

/** Opens a report as the list does, and waits until the server has told what became of it `since`. */
async function open(change: Partial<ReportRecord> = {}, access: string[] = [], since = {}) {
  const listed = { ...report, ...change }
  // The server's copy comes without `type_id`, so the screen has to keep the key it knows from the
  // device. What is in `since` differs from the listed copy and shows only after the refresh.
  onServer = { ...listed, ...since, type_id: undefined }
  useRequestStore().User = { ...fakeUser, id: 7, access }
  await database.saveBulk('Reports', [listed])
  useModelStore().Report = listed
  await router.push('/report')
  screen = await render(RouterView, { global: { plugins: [router] } })
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  // A request in `sent` has left, but its answer may still be on the way. The enabled button is
  // the sign that it has been dealt with.
  await expect.element(button('گردش کار').last()).toBeEnabled()
}

beforeEach(async () => {
  localStorage.clear()
  // The array is shared with the app and imported, so it is emptied in place.
  toasts.length = 0
  // Reads `onServer` when a request comes, not now, so a test may replace it after `open`.
  answer = () => ({ body: { Model: onServer } })
  sent = startFakeServer(({ fields }) =>
    fields.action === 'Refreshed' ? { body: { Model: onServer } } : answer(String(fields.action)),
  )
  database = await prepareDevice()
  useAppStore().Mounted = true
  // Without this step, a test after one that ended on the report's address would push the same
  // address again, which the router takes for no navigation.
  await router.push('/home')
})
afterEach(async () => {
  // The screen goes first, so that it doesn't work on a database that is being deleted.
  await screen.unmount()
  await database.deleteDatabase()
})

it('shows a report, returns it with a reason, and follows its new level', async () => {
  await open({}, ['Surface_Hydrometry_S'])
  await expect.element(page.getByRole('heading', { name: 'هیدرومتری پل سفید' })).toBeVisible()
  await expect.element(page.getByText('یکشنبه 12 مرداد 1404 ساعت 09:30')).toBeVisible()
  await expect.element(page.getByText('0 1 2 3 4')).toBeVisible()
  expect(valueOf('اشل (سانتیمتر)')).toBe('خشک')
  expect(buttons()).toEqual(['ویرایش اطلاعات', 'تایید گزارش', 'برگشت جهت اصلاح', 'حذف گزارش', 'گردش کار'])

  await button('برگشت جهت اصلاح').click()
  // The reason is still empty here: the user gets a toast, and the dialog stays open for the text
  // that is filled in below.
  await button('ثبت و ارسال').click()
  expect(told()).toEqual(['اطلاعات ورودی ناقص است'])
  const comment = { message: 'اشل را دوباره بخوانید' }
  // Set before the second press, because the answer to it brings the new level and the thread.
  // With level 6 this user loses the buttons to edit, approve and return.
  onServer = { ...onServer, lvl: 6, robots: [{ id: 1, user_id: 7, action: 'Returned', comment }] }
  await page.getByRole('textbox').fill(comment.message)
  await button('ثبت و ارسال').click()

  await expect.element(status).toHaveTextContent('برگشت توسط ناظر')
  await expect.element(page.getByText(comment.message)).toBeVisible()
  expect(page.getByRole('dialog').elements()).toEqual([])
  expect(buttons()).toEqual(['حذف گزارش', 'گردش کار'])
  expect(sent.at(-1)).toMatchObject({
    path: 'hydrometries/1532',
    fields: {
      report_id: '1532',
      report_type: 'SHM',
      action: 'Returned',
      description: comment.message,
    },
  })
})

// Both numbers are the same moment, once in seconds and once in milliseconds: 1754200800 × 1000 =
// 1754200800000.
it.each([1754200800, 1754200800000])('reads a time that comes as %i, and a thread as text', async rpt_at => {
  const comment = { message: '98-RH-12345' }
  const robots = JSON.stringify([{ id: 1, user_id: 7, action: 'Returned', comment }])
  await open({ rpt_at, robots } as never)

  await expect.element(page.getByText(comment.message)).toHaveClass('number')
  // Formatted in the browser's own time zone, so the expected hour holds wherever the test runs.
  // The day is left out of the text below, as it could differ by zone.
  const time = new Intl.DateTimeFormat('en-GB', { hour: '2-digit', minute: '2-digit' }).format(1754200800000)
  await expect.element(page.getByText(`مرداد 1404 ساعت ${time}`)).toBeVisible()
})

it('takes a double tap for one decision of a user who may take the next one too', async () => {
  // What `shieldPresses` returns runs at the end of this test, so the shield doesn't reach the
  // following ones.
  onTestFinished(shieldPresses())
  await open({}, ['Surface_Hydrometry_S', 'Surface_Hydrometry_A'])
  onServer = { ...onServer, lvl: 7 }
  // With both rights the user finds the same button again at level 7, so the second tap could
  // approve the next step as well. The two actions in `sent` show that it didn't.
  await button('تایید گزارش').click({ clickCount: 2, delay: 100 })

  await expect.element(status).toHaveTextContent('تایید توسط ناظر')
  await expect.element(button('تایید گزارش')).toBeEnabled()
  expect(sent.map(({ fields }) => fields.action)).toEqual(['Refreshed', 'Approved'])
})

// The last row has no error status: its answer fails only by its content, which is a page instead
// of a report.
it.each<{ fault: string; given: FakeAnswer | undefined }>([
  { fault: 'a lost connection', given: undefined },
  { fault: 'a correction', given: { status: 422, body: { errors: { description: 'ورودی صحیح نیست' } } } },
  { fault: 'a refusal', given: { status: 403 } },
  { fault: 'a failing server', given: { status: 500 } },
  { fault: 'the sign-in page of a network', given: { body: '<html></html>' } },
])('keeps the reason and the report through $fault, until it has arrived', async ({ given }) => {
  await open({}, ['Surface_Hydrometry_S'])
  answer = () => given
  await button('حذف گزارش').click()
  await page.getByRole('textbox').fill('تکراری است')
  await button('ثبت و ارسال').click()

  await vi.waitFor(() => expect(told()).toHaveLength(1))
  // The button has to come back to life, or the user couldn't try again with the reason that was
  // kept.
  await expect.element(button('ثبت و ارسال')).toBeEnabled()
  await expect.element(page.getByRole('textbox')).toHaveValue('تکراری است')
  await expect.element(status).toHaveTextContent('ثبت توسط کاربر')

  answer = () => ({ body: { Model: onServer } }) // somebody has put it back meanwhile
  await button('ثبت و ارسال').click()
  await vi.waitFor(() => expect(page.getByRole('dialog').elements()).toEqual([]))
  // The reason has arrived now, so a newly opened dialog starts empty.
  await button('حذف گزارش').click()
  await expect.element(page.getByRole('textbox')).toHaveValue('')
})

// User 7 is the signed-in one and has no rights at all, so these buttons come from being the
// author alone.
it('offers the author of a returned report what an author may do', async () => {
  await open({ lvl: 6, user_id: 7 })
  expect(buttons()).toEqual(['ویرایش اطلاعات', 'تایید گزارش', 'حذف گزارش', 'گردش کار'])
  await expect.element(button('ویرایش اطلاعات')).toBeDisabled()
})

it('tells the last change on the server, with a copy that looks no newer than the list', async () => {
  // The list asks the server for what changed after the newest `updated_at` it has kept. Were the
  // refreshed report saved with its time of 5 August, the list would skip other reports changed
  // between 3 August and then.
  const readMark = async () => (await database.lastRecord('Reports', 'type_id', 'SHM'))?.updated_at
  const changed = { lvl: 3, updated_at: '2025-08-05T06:00:00.000000Z' }
  await open({}, [], changed)
  // 06:00 UTC is shown as 09:30, three and a half hours later.
  await vi.waitFor(() => expect(valueOf('آخرین ویرایش')).toBe('1404/05/14-09:30'))
  expect(await readMark()).toBe(report.updated_at)

  await database.saveBulk('Reports', [{ ...report, ...changed }]) // the list fetches it
  expect(await readMark()).toBe(changed.updated_at)
})

it("shows a measured level beside the review's, which goes by the same name", async () => {
  // `level` is the measured depth, while `lvl`, still 2 from the common report, gives the status.
  // The flow is a code that has to appear as words.
  await open({ type_id: 'YWM_8', id: 8, level: 12.5, flow: '10000010' })
  expect(valueOf('عمق برخورد به آب (متر)')).toBe('12.5')
  expect(valueOf('آبدهی (لیتر در ثانیه)')).toBe('عدم اندازهگیری')
  await expect.element(status).toHaveTextContent('ثبت توسط کاربر')
})

it("keeps a curator's day, and says that it has nothing to list", async () => {
  const day = { lvl: undefined, date: '2025-08-03' }
  // The listed copy has `rpt_at` and the server's has none, yet the day must still be shown after
  // the refresh, and without an hour.
  await open({ ...day, type_id: 'SCH_8', id: 8, rpt_at: day.date }, [], { ...day, rpt_at: undefined })
  await expect.element(page.getByText('دادهای ثبت نشده است')).toBeVisible()
  await expect.element(page.getByText('یکشنبه 12 مرداد 1404', { exact: true })).toBeVisible()
  expect(useModelStore().Report).toMatchObject({ type_id: 'SCH_8' })
})

it("shows what a curator has read, and nothing of a time that wasn't reported", async () => {
  // The morning has level 2 and a reading of 142, the evening level 0. Only the morning gets a
  // heading.
  const day = { lvl: undefined, date: '2025-08-03', m_lvl: 2, m_ls: 1, m_wl: 142, e_lvl: 0 }
  await open({ ...day, type_id: 'SCH_8', id: 8 })
  await expect.element(page.getByRole('heading', { name: 'صبح 08:00' })).toBeVisible()
  expect(valueOf('اشل صبح (سانتی متر)')).toBe('142')
  expect(valueOf('وضعیت اندازهگیری صبح')).toBe('ثبت توسط کاربر')
  await expect.element(page.getByRole('heading', { name: 'عصر 16:00' })).not.toBeInTheDocument()
})

it('shows the report of its address, whatever another tab has opened since', async () => {
  await database.saveBulk('Reports', [report])
  // Doesn't use `open`, which would put the same report into the store and the address's place.
  // Here the store holds SEM_8, and only the address names SHM_1532.
  useModelStore().Report = { ...report, type_id: 'SEM_8', id: 8 }
  onServer = { ...report, type_id: undefined }
  await router.push('/report?id=SHM_1532')
  screen = await render(RouterView, { global: { plugins: [router] } })
  await vi.waitFor(() => expect(sent[0]?.path).toBe('hydrometries/1532'))
  expect(valueOf('اشل (سانتیمتر)')).toBe('خشک')
})

// Nothing handed over, no kind, an unknown kind, and a kind whose reports open on the census
// screen. None of them may cause a request.
it.each([null, { id: 5 }, { id: 5, type_id: 'XYZ_5' }, { id: 5, type_id: 'AWM_5', lvl: 5 }])(
  'goes back to the list with %j',
  async handedOver => {
    useModelStore().Report = handedOver
    await router.push('/report')
    screen = await render(RouterView, { global: { plugins: [router] } })

    await vi.waitFor(() => expect(router.currentRoute.value.name).toBe('app_reports'))
    expect(sent).toEqual([])
  },
)
