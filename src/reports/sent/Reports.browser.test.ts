/*
 * Runs the list of sent reports in a real browser, from choosing a kind to opening a report. The
 * fake server hands every request to `answer`, and `sent` records what was asked, so the tests can
 * tell rows kept on the device from rows just fetched. A kind is chosen either through the picker,
 * with `choose`, or by writing it to the model store before `openList`. Rights are given to
 * `openList`, as they decide which kinds are open to the user.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { render, type RenderResult } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { RouterView } from 'vue-router'
import { useAppStore } from '@/core/page/appStore'
import { useModelStore } from '@/core/page/modelStore'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { startFakeServer, type FakeAnswer, type SentRequest } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import '@/reportKinds'
import { prepareDevice, routerTo } from '@/ui/record/testScreen.testing'
import '@/ui/styles/index.css'
import type { ReportRecord } from './reportRecord'
import Reports from './Reports.vue'

const router = routerTo({ app_reports: Reports })

/** As the server lists it. */
const report = (id: number, name: string, change: ReportRecord = {}): ReportRecord => ({
  id,
  lvl: 2,
  rpt_at: `2025-08-0${id} 09:30:00`,
  created_at: `2025-08-0${id}T06:10:00.000000Z`,
  updated_at: `2025-08-0${id}T06:20:00.000000Z`,
  source: { name },
  ...change,
})

let database: Awaited<ReturnType<typeof prepareDevice>>
let sent: SentRequest[]
let screen: RenderResult<object>
/**
 * May also return a promise, with which a test holds an answer back.
 */
let answer: (request: SentRequest) => FakeAnswer | Promise<FakeAnswer>

const names = () => [...document.querySelectorAll('.record h3')].map(({ textContent }) => textContent)
const title = () => document.querySelector('h1')?.textContent
const picker = () => page.getByRole('combobox', { name: 'نوع گزارش را انتخاب کنید' })
/**
 * Shows what the device holds, whether or not the list displays it.
 */
const keptKeys = async () => (await database.getRecords('Reports')).map(({ type_id }) => type_id)

async function openList(access: string[]) {
  useRequestStore().User = { ...fakeUser, id: 7, access }
  await router.push('/reports')
  screen = await render(RouterView, { global: { plugins: [router] } })
}
async function choose(...path: string[]) {
  await picker().click()
  for (const label of path) {
    const item = page.getByRole('treeitem', { name: label }).first()
    await expect.element(item).toBeVisible()
    // A click on an open branch would close it and hide the next label of the path.
    if (item.element().ariaExpanded !== 'true') await item.click()
  }
}

beforeEach(async () => {
  localStorage.clear()
  answer = () => ({ body: [] })
  sent = startFakeServer(request => answer(request))
  database = await prepareDevice()
  useAppStore().Mounted = true
  // Leaves the list's address, so that the next push to it is a real navigation on the shared
  // router.
  await router.push('/home')
})
afterEach(async () => {
  await screen.unmount()
  await database.deleteDatabase()
})

it('asks for nothing before a kind is chosen, then for that kind, and later only for what changed', async () => {
  await openList(['Surface_Rain_S'])
  await expect.element(page.getByText('گزارشی برای نمایش وجود ندارد')).toBeVisible()
  expect(document.querySelector('.field')?.className).toContain('is-missing')
  expect(sent).toEqual([])

  // The null entry and the report without a time must both be dropped without harm to the other
  // two, which are listed newest first.
  answer = () => ({
    body: [null, report(1, 'سنگ بست'), report(2, 'پل سفید'), report(3, 'بی زمان', { rpt_at: '' })],
  })
  await choose('آبهای سطحی', 'باران سنجی', 'چک لیست بازدید')
  await vi.waitFor(() => expect(names()).toEqual(['پل سفید', 'سنگ بست']))
  expect(title()).toBe('چک لیست بازدید بارانسنجی')
  await screen.unmount()

  // At level 15 the report moves to the tab of final approvals, so the first tab keeps only the
  // other one. The kind isn't chosen again: the list remembers it.
  answer = () => ({ body: [report(1, 'سنگ بست', { lvl: 15, updated_at: '2025-08-09T06:20:00.000000Z' })] })
  await router.push('/home')
  await openList(['Surface_Rain_S'])
  await vi.waitFor(() => expect(names()).toEqual(['پل سفید']))
  await page.getByRole('tab', { name: 'تایید نهایی' }).click()
  await vi.waitFor(() => expect(names()).toEqual(['سنگ بست']))

  // The second request starts from 2 August, the newest change among the kept rows. Had the report
  // without a time been kept, it would be 3 August.
  expect(sent.map(({ path, fields }) => [path, fields])).toEqual([
    ['/visits', { 'types[]': '13' }],
    ['/visits', { 'types[]': '13', LastUpdated: '2025-08-02T06:20:00.000000Z' }],
  ])
})

it('files a late answer under its own kind, and asks for the one that was chosen since', async () => {
  // Collects the resolvers, so the test decides when each request is answered.
  const answers: ((given: FakeAnswer) => void)[] = []
  answer = () => new Promise(resolve => answers.push(resolve))
  await database.saveBulk('Reports', [{ ...report(5, 'کلات'), type_id: 'SEV_5' }])
  await openList(['Surface_Rain_S', 'Surface_Evaporation_S'])

  await choose('آبهای سطحی', 'باران سنجی', 'چک لیست بازدید')
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  await choose('تبخیرسنجی', 'چک لیست بازدید')
  // The row kept on the device appears while the first kind's request is still open.
  await vi.waitFor(() => expect(names()).toEqual(['کلات']))
  answers[0]?.({ body: [report(1, 'سنگ بست')] })

  // The request for the second kind leaves only after the first has been answered. The late row is
  // kept as SRV_1, but doesn't get into the list now shown.
  await vi.waitFor(() => expect(answers).toHaveLength(2), 2000)
  expect(await keptKeys()).toEqual(['SEV_5', 'SRV_1'])
  expect([names(), title()]).toEqual([['کلات'], 'در حال اتصال...'])
  answers[1]?.({ body: [report(6, 'اخلمد')] })
  await vi.waitFor(() => expect(names()).toEqual(['اخلمد', 'کلات']))

  expect(title()).toBe('چک لیست بازدید تبخیرسنجی')
  // The second request counts from SEV_5 of 5 August; the row just filed under the other kind has
  // no part in it.
  expect(sent.map(({ fields }) => fields)).toEqual([
    { 'types[]': '13' },
    { 'types[]': '11', LastUpdated: '2025-08-05T06:20:00.000000Z' },
  ])
})

it('forgets a kind that the user may no longer open', async () => {
  await database.saveBulk('Reports', [{ ...report(1, 'کلات'), type_id: 'SEM_1' }])
  // The remembered choice and a kept row belong to a kind outside the user's rights. Neither may
  // show, and no request may go out for them.
  Object.assign(useModelStore().Reports, { id: 'SEM', url: '/evaporations', title: 'تبخیر' })
  await openList(['Surface_Rain_S'])
  await expect.element(page.getByText('گزارشی برای نمایش وجود ندارد')).toBeVisible()

  expect([title(), names(), picker().element().textContent?.trim(), sent]).toEqual([
    'گزارشات وسک',
    [],
    'نوع گزارش را انتخاب کنید',
    [],
  ])
})

it('says of a list that could not be fetched that nobody knows what is in it', async () => {
  answer = () => ({ status: 500 })
  Object.assign(useModelStore().Reports, { id: 'SHM', url: '/hydrometries' })
  await openList(['Surface_Hydrometry_S'])
  const retry = page.getByRole('button', { name: 'تلاش دوباره' })
  await expect.element(retry).toBeVisible()
  // An empty list and a failed request must not look alike: the text for no reports may appear
  // only after the server has answered with an empty list.
  await expect.element(page.getByText('گزارشی برای نمایش وجود ندارد')).not.toBeInTheDocument()

  answer = () => ({ body: [] })
  await retry.click()
  await expect.element(page.getByText('گزارشی برای نمایش وجود ندارد')).toBeVisible()
})

it.each([
  { id: 'SHM', access: 'Surface_Hydrometry_S', route: 'app_report' },
  { id: 'AWM', access: 'Amar_Well_S', route: 'app_census' },
])('finds a report of $id and opens it on its own screen', async ({ id, access, route }) => {
  // The name is written with an Arabic kaf, while the last search below uses the Persian one and
  // must still find it.
  const rows = [
    { ...report(1, 'پل (كشف)', { name: 'پل (كشف)', lvl: 20, user_id: 1 }), type_id: `${id}_1` },
    { ...report(2, 'سنگ بست', { name: 'سنگ بست', lvl: 20, user_id: 1, brc: '4421' }), type_id: `${id}_2` },
  ]
  await database.saveBulk('Reports', rows)
  Object.assign(useModelStore().Reports, { id, url: '/list', TabNum: id === 'AWM' ? 1 : 0 })
  await openList([access])
  await vi.waitFor(() => expect(names()).toEqual(['سنگ بست', 'پل (كشف)']))

  const search = page.getByPlaceholder('جستجو ...')
  // The first text matches `brc`, not a name. A lone bracket finds nothing, though one name
  // contains it, and must not break the search as an unfinished pattern would.
  for (const [text, found] of [
    ['4421', ['سنگ بست']],
    ['(', []],
    ['(کشف', ['پل (كشف)']],
  ] as const) {
    await search.fill(text)
    await page.getByRole('button', { name: 'جستجو' }).click()
    await vi.waitFor(() => expect(names()).toEqual(found))
  }
  await page.getByText('پل (كشف)').click()
  await vi.waitFor(() => expect(router.currentRoute.value.name).toBe(route))
  // The store gets the whole kept row, and the address its key, by which the report can be found
  // again.
  expect(useModelStore().Report).toEqual(rows[0])
  expect(router.currentRoute.value.query).toEqual({ id: `${id}_1` })
})
