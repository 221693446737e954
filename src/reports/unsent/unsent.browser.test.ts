/*
 * Runs the list of waiting reports and the screen of a single one in a browser, on the app's own
 * stores and database, with a fake server behind them. A test saves rows, opens the list through
 * the router and acts by the texts that a user sees. It then checks the toasts, the current route,
 * the requests sent and what is still stored. Router and toast list outlive a test, so the setup
 * empties the toasts and `openList` leaves the old route first.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { render, type RenderResult } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { RouterView } from 'vue-router'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useAppStore } from '@/core/page/appStore'
import { toasts } from '@/core/page/toast'
import { useQueueStore } from '@/core/queue/queueStore'
import { holdingRecord } from '@/core/queue/recordLock'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { GregorianDate } from '@/core/values/dates'
import { routerTo } from '@/ui/record/testScreen.testing'
import '@/ui/styles/index.css'
import UnsentReportList from './UnsentReportList.vue'
import UnsentReportView from './UnsentReportView.vue'

const router = routerTo({ app_unsent_reports: UnsentReportList, app_unsent_report: UnsentReportView })

const hoursAgo = (hours: number) => GregorianDate.add(new Date(), { hours: -hours })
/**
 * By default a report that can still be sent: two hours old, without errors, and queued by user 7,
 * who is signed in below. `change` is spread last, so it can also blank a field, as `rpt_at:
 * undefined` does. The key is built from the name, which is how tests address a stored row.
 */
const report = (name: string, change: object = {}) => ({
  db_key: `11_${name}`,
  url: '/evaporations/store',
  rpt_at: hoursAgo(2),
  rnd: '01234',
  source: { id: 1, type: 11, name },
  errors: null,
  queued_by: 7,
  ...change,
})

/**
 * Read anew at each request through the closure in `beforeEach`, so a test may set it after the
 * server has started.
 */
let answer: FakeAnswer | undefined
let sent: ReturnType<typeof startFakeServer>
let screen: RenderResult<object>
let database: ReturnType<typeof useDatabaseStore>

/**
 * Read in page order, so comparing with a list checks the sorting too.
 */
const names = () => [...document.querySelectorAll('.record h3')].map(title => title.textContent)
const button = (name: string) => page.getByRole('button', { name, exact: true })

/**
 * Rows are saved before the screen exists, so its first load finds them. Going to `/home` first
 * makes the next push a real navigation, even where the last test ended on the list.
 */
async function openList(...rows: ReturnType<typeof report>[]) {
  await database.saveBulk('SyncTable', rows)
  await router.push('/home')
  await router.push('/unsent-reports')
  screen = await render(RouterView, { global: { plugins: [router] } })
}
/** Through the list, as its user does. */
async function openReport(change: object = {}, tab = 'ارسال نشده') {
  // `tab` must be the one where `change` puts the report: an expired or refused one is not under
  // the default tab. Waiting for the button means that callers act on a loaded record.
  await openList(report('سنگ بست', change))
  await page.getByRole('tab', { name: tab }).click()
  await page.getByText('سنگ بست').click()
  await expect.element(button('ارسال گزارش')).toBeVisible()
}
const told = () => toasts.map(({ text }) => text)
const screenName = () => router.currentRoute.value.name
/**
 * Gives null for a stored row without a mark but undefined for a missing row, so `toBe(null)` also
 * proves that the report is still there.
 */
const storedMark = async () => (await database.getRecord('SyncTable', '11_سنگ بست'))?.errors

beforeEach(() => {
  localStorage.clear()
  toasts.length = 0
  answer = {}
  sent = startFakeServer(() => answer)
  useRequestStore().$patch({ User: { id: 7 }, Token: '1|secret' })
  // `useUnsentRecord` loads nothing until the app counts as mounted.
  useAppStore().Mounted = true
  database = useDatabaseStore()
})
afterEach(async () => {
  // The screen goes first, so that it is not left working on a database that is being deleted.
  await screen.unmount()
  await database.deleteDatabase()
})

describe('the list', () => {
  it("shows the user's own reports, the newest first, and apart those that need their user", async () => {
    await openList(
      report('سنگ بست', { rpt_at: hoursAgo(47) }),
      report('پل سفید'),
      report('در راه', { rpt_at: hoursAgo(3), errors: { Error: 'Sending' } }),
      report('کهنه', { rpt_at: hoursAgo(49) }),
      report('ناقص', { errors: { depth: 'ورودی صحیح نیست' } }),
      report('کار دیگری', { queued_by: 8 }),
      report('روز متصدی', { rpt_at: undefined }),
    )
    // Ages of 2, 3 and 47 hours, newest first. The one marked `Sending` has errors too, but
    // `hasFault` leaves that mark out.
    await vi.waitFor(() => expect(names()).toEqual(['پل سفید', 'در راه', 'سنگ بست']))

    await page.getByRole('tab', { name: 'دارای خطا' }).click()
    // The report of 49 hours is here without any error, because it has expired; the one of 47
    // hours has not.
    await vi.waitFor(() => expect(names()).toEqual(['ناقص', 'کهنه']))
    // Three under the first tab and two under the second. Another user's report and the one
    // without a time are not counted.
    expect(await useQueueStore().countListed()).toBe(5)
  })

  it('finds a report by its source and a census record by its owner, whichever keyboard wrote them', async () => {
    // Written with the Arabic forms of two letters, while the searches below type the Persian
    // ones.
    const census = { url: '/wells/store', owner: 'علي كريمي', source: null }
    await openList(report('پل (كشف)'), report('چاه', census), report('سنگ بست'))
    const search = page.getByRole('searchbox')

    await search.fill('کریمی')
    await button('جستجو').click()
    await vi.waitFor(() => expect(names()).toEqual(['علي كريمي']))
    // The bracket stays open on purpose: taken as a regular expression, this text would throw.
    await search.fill('(کشف')
    await button('جستجو').click()
    await vi.waitFor(() => expect(names()).toEqual(['پل (كشف)']))
  })

  it('opens on the reports with faults where no others wait, and then follows its user', async () => {
    await openList(report('ناقص', { errors: { depth: 'ورودی صحیح نیست' } }))
    await vi.waitFor(() => expect(names()).toEqual(['ناقص']))

    await page.getByRole('tab', { name: 'ارسال نشده' }).click()
    // Stands for any change in the queue. The list must stay on the empty tab that its user chose
    // and not jump back to the faults.
    useQueueStore().changes++
    await expect.element(page.getByText('گزارشی برای نمایش وجود ندارد')).toBeVisible()
  })

  it('says so when a report leaves by itself', async () => {
    await openList(report('سنگ بست'))
    await vi.waitFor(() => expect(names()).toEqual(['سنگ بست']))
    // Sent past the screen, straight through the queue, so the list has to notice it by itself.
    await useQueueStore().sendStored('11_سنگ بست', 'Sending')

    await vi.waitFor(() => expect(names()).toEqual([]))
    expect(told()).toEqual(['گزارش با موفقیت ارسال شد'])
  })

  it('opens a census record on a screen of its own', async () => {
    await openList(report('چاه', { url: '/wells/store', name: 'چاه احمدآباد' }))
    await page.getByText('چاه احمدآباد').click()

    await vi.waitFor(() => expect(screenName()).toBe('app_unsent_census'))
  })
})

describe('one report', () => {
  it('shows what proves the visit, is sent, and leaves the list', async () => {
    await openReport()
    await expect.element(page.getByText('0 1 2 3 4')).toBeVisible()
    await expect.element(page.getByRole('heading', { name: 'تبخیرسنجی - سنگ بست' })).toBeVisible()
    await button('ارسال گزارش').click()

    // `sendRecord` has no message for success. The watcher of `lastArrived` gives it, so it
    // appears once, whoever sent the report.
    await vi.waitFor(() => expect(told()).toEqual(['گزارش با موفقیت ارسال شد']))
    await expect.element(page.getByText('گزارشی برای نمایش وجود ندارد')).toBeVisible()
    expect(screenName()).toBe('app_unsent_reports')
    expect(sent.map(({ path }) => path)).toEqual(['/evaporations/store'])
    expect(await useQueueStore().countListed()).toBe(0)
  })

  it.each<{ answer: FakeAnswer | undefined; mark: unknown; text: string }>([
    { answer: undefined, mark: null, text: 'گزارش ارسال نشده است' },
    {
      answer: { status: 422, body: { errors: { depth: 'ورودی صحیح نیست' } } },
      mark: { Error: 'manual', depth: 'ورودی صحیح نیست' },
      text: 'ورودی صحیح نیست',
    },
  ])('stays, marked $mark, after $answer', async ({ mark, text, ...given }) => {
    answer = given.answer
    await openReport()
    await button('ارسال گزارش').click()

    // The count belongs in this check: the mark is null before sending too, so the first case
    // would otherwise pass before any request was made.
    await vi.waitFor(async () => expect([sent.length, await storedMark()]).toEqual([1, mark]))
    await expect.element(button('ارسال گزارش')).toBeEnabled()
    await vi.waitFor(() => expect(told()).toEqual([text]))
  })

  it("shows the server's reasons as plain text", async () => {
    await openReport({ errors: { depth: 'ورودی <b>صحیح</b> نیست' } }, 'دارای خطا')
    // The tags are found as text, so they were not turned into markup.
    await expect.element(page.getByText('ورودی <b>صحیح</b> نیست')).toBeVisible()
  })

  it('is deleted after a question', async () => {
    await openReport()
    await button('حذف گزارش').click()
    await button('بلی، حذف').click()

    await vi.waitFor(() => expect(told()).toEqual(['گزارش با موفقیت حذف شد']))
    await vi.waitFor(() => expect(screenName()).toBe('app_unsent_reports'))
    expect(await database.getRecords('SyncTable')).toEqual([])
  })

  it('says that it has arrived and closes when it leaves by itself, also under its open photo', async () => {
    await openReport({ img: new File([], 'board.jpg', { type: 'image/jpeg' }) })
    await button('تصویر 1').click()
    await expect.element(page.getByRole('dialog', { name: 'تصویر' })).toBeVisible()
    // The photo still lies over the report here. `close` drops the record and waits a tick before
    // it steps back, so the dialog is gone by then.
    expect(await useQueueStore().sendStored('11_سنگ بست', 'Sending')).toBe('sent')

    await vi.waitFor(() => expect(screenName()).toBe('app_unsent_reports'))
    expect(told()).toEqual(['گزارش با موفقیت ارسال شد'])
  })

  it('is not called deleted once it has left from another tab', async () => {
    await openReport()
    await button('حذف گزارش').click()
    // Empties the table between the question and the answer. `takeRecord` then finds no row and
    // closes without a message.
    await database.clearTable('SyncTable')
    await button('بلی، حذف').click()

    await vi.waitFor(() => expect(screenName()).toBe('app_unsent_reports'))
    expect(told()).toEqual([])
  })

  it('can be neither sent nor deleted once it has expired', async () => {
    await openReport({ rpt_at: hoursAgo(49) }, 'دارای خطا')
    const reason = 'این گزارش منقضی شده است و قابل ارسال نیست'
    await expect.element(page.getByText(reason)).toBeVisible()
    const isExpired = () => expect(told()).toEqual([reason])
    await button('ارسال گزارش').click()
    await vi.waitFor(isExpired)
    // Without this the check after deleting would pass on the message left from sending.
    toasts.length = 0
    await button('حذف گزارش').click()
    await button('بلی، حذف').click()
    await vi.waitFor(isExpired)

    expect(sent).toEqual([])
    expect(await storedMark()).toBe(null)
  })

  it('is left alone while another tab sends it', async () => {
    await openReport()
    await holdingRecord('11_سنگ بست', null, async () => {
      await button('ارسال گزارش').click()
      // Waited for inside the callback, so the record is still held when the button's send is
      // turned down.
      await vi.waitFor(() => expect(told()).toEqual(['گزارش در حال ارسال در پس زمینه است ...']))
    })
    expect(sent).toEqual([])
  })

  it('closes when it was sent meanwhile', async () => {
    await openList(report('سنگ بست'))
    await vi.waitFor(() => expect(names()).toEqual(['سنگ بست']))
    // The list still shows the title, but the row behind it is gone, so the report screen opens
    // with nothing to load and steps back.
    await database.clearTable('SyncTable')
    await page.getByText('سنگ بست').click()

    await vi.waitFor(() => expect(document.querySelector('.record')).toBeNull())
    await vi.waitFor(() => expect(screenName()).toBe('app_unsent_reports'))
  })
})
