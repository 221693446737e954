/*
 * Drives the station picker in a real browser against a local database with four sources and a
 * fake server. The picker offers what the database holds while a sync of the catalogue runs;
 * `answer` decides how that sync ends, and `selected` records what the picker reports. A test
 * therefore sets up `answer` and the stored records before it calls `show`, and waits for the
 * count in the search field's name before it relies on the list.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, shallowRef, watch } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import type { SourceRecord } from '@/reference/sourceRecord'
import { useSourceStore } from '@/reference/sourceStore'
import { prepareDevice } from '@/ui/record/testScreen.testing'
import '@/ui/styles/index.css'
import VeskAutoComp from './VeskAutoComp.vue'

const time = '2024-03-01T08:00:00.000000Z'
/**
 * The differences matter to the counts below: three sources are of type 11 and one of type 21, two
 * lie in each study area, and the third has no code.
 */
const sources: SourceRecord[] = [
  { id: 1, type: 11, name: 'سنگ بست', code: '40001', study: 6001, company: 110, updated_at: time },
  { id: 2, type: 11, name: 'پل سفید', code: '40002', study: 6002, company: 110, updated_at: time },
  { id: 3, type: 11, name: 'کلات', study: 6002, company: 110, updated_at: time },
  { id: 4, type: 21, name: 'اخلمد', code: '40004', study: 6001, company: 110, updated_at: time },
]

/** What the server answers to the sync of the catalogue. */
let answer: () => FakeAnswer | undefined | Promise<FakeAnswer>
/**
 * Hears each pick, and null when a pick is taken back.
 */
const selected = vi.fn<(source: SourceRecord | null) => void>()

beforeEach(async () => {
  // Puts back what a test spied on, such as the height of the viewport. `selected` is no spy on an
  // object and is emptied separately.
  vi.restoreAllMocks()
  selected.mockReset()
  answer = () => ({ body: [] })
  // The arrow function looks `answer` up at each request, so a test can still replace it after the
  // server has started.
  startFakeServer(() => answer())
  const database = await prepareDevice()
  await database.saveBulk('Sources', sources)
})
// Several tests store more sources, which would spoil the counts of the next one.
afterEach(() => useDatabaseStore().deleteDatabase())

/** Lets the catalogue wait, and gives what answers it once it is asked for. */
function holdAnswer() {
  // `asked` resolves to the function that answers the request, once that request comes in. The
  // returned function waits for it, so a test may give its answer before the picker has asked.
  // Just the first request is served this way; a later one would wait until `answer` is replaced.
  const asked = new Promise<(given: FakeAnswer) => void>(resolve => {
    answer = () => new Promise(arrive => resolve(arrive))
  })
  return async (given: FakeAnswer) => (await asked)(given)
}

/** The picker in a frame that hands the pick back to it, as report screens do. */
function show(settings: InstanceType<typeof VeskAutoComp>['$props'] = {}) {
  const picked = shallowRef(settings.InitSource)
  function onSourceSelected(source: SourceRecord | null) {
    selected(source)
    picked.value = source
  }
  // Reading `picked.value` while rendering makes the frame render again after each pick.
  // `InitSource` stands after the spread so that the current pick overrides the initial one.
  return render(() => h(VeskAutoComp, { ...settings, InitSource: picked.value, onSourceSelected }))
}

/**
 * The label changes with the searched field, and the number of stations follows it, so the pattern
 * fixes just the beginning.
 */
const search = page.getByRole('combobox', { name: /^(نام ایستگاه|کد 5 رقمی)/ })
const filter = page.getByRole('combobox', { name: 'محدوده مطالعاتی' })
const list = page.getByRole('listbox')
const details = page.getByRole('region') // of the picked source
/**
 * Reads the options at the moment of the call and does not wait, so the list must have settled
 * before.
 */
const offered = () =>
  list
    .getByRole('option')
    .elements()
    .map(option => option.textContent)

it('offers the stations that the user may report on, and shows the one that is picked', async () => {
  // Both limits apply: source 4 is on this list but has the wrong type, source 3 has the right
  // type but is not on it, which leaves 2. Ids and types are given partly as text and must match
  // the numbers in the records all the same.
  await useDatabaseStore().putRecord('AppSetting', '', { key: 'Evaporation', sources: ['1', '2', 4] })
  await show({ SourceTypes: ['11'], SourceFilter: 'Evaporation' })
  await expect.element(search).toHaveAccessibleName(/^نام ایستگاه یا منبع \(تعداد 2\s*\)/)

  await search.click()
  expect(offered()).toEqual(['سنگ بست', 'پل سفید'])
  await search.fill('سفیدرود')
  await expect.element(page.getByText('نتیجه یافت نشد')).toBeVisible()
  // Typed without the space that the stored name has, and still found.
  await search.fill('پلسفید')
  await list.getByText('پل سفید').click()

  expect(selected).toHaveBeenCalledExactlyOnceWith(sources[1])
  await expect.element(search).toHaveValue('پل سفید')
  await expect.element(list).not.toBeInTheDocument()
  await expect.element(details).toHaveTextContent(/^تبخیرسنجیپل سفید.*شناسه2استانخراسان رضوی/)

  await page.getByRole('button', { name: 'پاک کردن' }).click()
  expect(selected).toHaveBeenLastCalledWith(null)
  await expect.element(details).not.toBeInTheDocument()
  // Clearing leaves the list open with both stations, no longer narrowed by the old text.
  expect(offered()).toHaveLength(2)
})

it('takes the pick back when its name is written over, and says when there are more than it lists', async () => {
  // Eleven copies with ids 10 to 20 join source 3, so twelve stations match the name. The list
  // shows eleven options, and the last one says that there are more.
  const many = Array.from({ length: 11 }, (_, index) => ({ ...sources[2], id: 10 + index }) as SourceRecord)
  await useDatabaseStore().saveBulk('Sources', many)
  await show()
  await search.fill('سنگ')
  await list.getByText('سنگ بست').click()
  await search.fill('کلات')

  // Writing over the name reports null once, though no other station has been picked yet.
  expect(selected.mock.calls).toEqual([[sources[0]], [null]])
  await expect.element(details).not.toBeInTheDocument()
  await expect.element(search).toHaveValue('کلات')
  expect(offered()).toHaveLength(11)
  expect(offered().at(-1)).toContain('موارد بیشتری هست')
})

it('works by keyboard alone, and tells a screen reader where it is', async () => {
  await show()
  await expect.element(search).toHaveAccessibleName(/تعداد 4/)
  search.element().focus()
  await expect.element(search).toHaveAttribute('aria-expanded', 'true')

  // The first press goes to the last of the four stations, the second to the one above it, which
  // is the third.
  await userEvent.keyboard('{ArrowUp}{ArrowUp}')
  const reached = list.getByRole('option', { selected: true })
  await expect.element(reached).toHaveTextContent('کلات')
  // The focus stays in the search field; this attribute is what tells a screen reader which option
  // is reached.
  await expect.element(search).toHaveAttribute('aria-activedescendant', reached.element().id)
  await userEvent.keyboard('{Escape}')
  await expect.element(list).not.toBeInTheDocument()
  await userEvent.keyboard('{ArrowDown}{ArrowDown}{Enter}')

  expect(selected).toHaveBeenCalledExactlyOnceWith(sources[0])
  await expect.element(search).toHaveFocus()
})

it('begins with a source among those of all areas, and takes it back when the filter or the searched field changes', async () => {
  await show({ InitSource: sources[3] })
  // The filter stays on all areas and does not jump to the area of the given source, and nothing
  // is reported, since the user has picked nothing.
  await expect.element(filter).toHaveValue('all')
  await expect.element(search).toHaveAccessibleName(/تعداد 4/)
  await expect.element(search).toHaveValue('اخلمد')
  await expect.element(list).not.toBeInTheDocument()
  expect(selected).not.toHaveBeenCalled()

  await filter.selectOptions('قره قوم 2')
  expect(selected).toHaveBeenCalledExactlyOnceWith(null)
  await expect.element(details).not.toBeInTheDocument()

  await page.getByRole('button', { name: 'جستجو براساس' }).click()
  await page.getByRole('menuitemradio', { name: 'کد 5 رقمی' }).click()
  await expect.element(search).toHaveAccessibleName(/تعداد 1/) // the other source there has no code
  // Persian digits have to find a code that is stored in Latin ones.
  await search.fill('۴۰۰')
  await expect.element(list).toHaveTextContent('40002')

  await page.getByRole('button', { name: 'فیلتر براساس' }).click()
  await page.getByRole('menuitemradio', { name: 'نوع ایستگاه یا منبع' }).click()
  // The filter's label has changed with its kind, so the `filter` locator above no longer fits.
  await expect.element(page.getByRole('combobox', { name: 'نوع ایستگاه یا منبع' }).first()).toHaveValue('all')
  await expect.element(search).toHaveValue('')
  // The two later changes are reported with null as well, though nothing has been picked since the
  // first.
  expect(selected).toHaveBeenCalledTimes(3)
})

it('takes in what a sync brings, and keeps what the user has chosen meanwhile', async () => {
  // Set up before the picker is shown, so that the sync is still open while the user picks.
  const arrive = holdAnswer()
  const { container } = await show()
  await expect.poll(() => container.querySelector('.veil')).toBeTruthy()

  await search.click()
  await list.getByText('کلات').click()
  await arrive({
    body: [{ ...sources[0], id: 5, name: 'دره سرو', updated_at: '2024-04-01T08:00:00.000000Z' }],
  })

  await expect.element(search).toHaveAccessibleName(/تعداد 5/)
  await expect.poll(() => container.querySelector('.veil')).toBeNull()
  await expect.element(filter).toHaveValue('all')
  await expect.element(search).toHaveValue('کلات')
  await expect.element(details).toHaveTextContent('کلات')
})

it('keeps its veil over a tapped field until there is something to pick', async () => {
  const arrive = holdAnswer()
  // None of the stored sources has type 31, so there is nothing to pick until the sync brings one.
  const { container } = await show({ SourceTypes: [31] })
  await expect.poll(() => container.querySelector('.veil')).toBeTruthy()
  const opacity = () => getComputedStyle(container.querySelector('.veil') as Element).opacity

  await search.fill('کلات')
  await expect.poll(opacity).toBe('1')
  // `query` looks once and gives null when nothing is there, where `expect.element` would wait.
  expect(page.getByText('نتیجه یافت نشد').query()).toBeNull()

  await arrive({ body: [{ ...sources[2], id: 5, type: 31 }] })
  await expect.element(list).toHaveTextContent('کلات')
  await expect.poll(() => container.querySelector('.veil')).toBeNull()
})

it('tells that a new device has no stations yet, in place of finding none', async () => {
  await useDatabaseStore().clearTable('Sources')
  const arrive = holdAnswer()
  await show()
  await search.fill('کلات')
  await expect.element(page.getByText('در حال دریافت فهرست ایستگاه‌ها و منابع...')).toBeVisible()

  await arrive({ status: 500 })
  await expect.element(page.getByText('فهرست ایستگاه‌ها و منابع دریافت نشد.')).toBeVisible()
  expect(page.getByText('نتیجه یافت نشد').query()).toBeNull()

  // The held answer has served its one request; without this replacement the second try would
  // never end.
  answer = () => ({ body: sources })
  await page.getByRole('button', { name: 'تلاش دوباره' }).click()
  await expect.element(list).toHaveTextContent('کلات')
  await expect.element(page.getByText('فهرست ایستگاه‌ها')).not.toBeInTheDocument()
})

// Each fault strikes the sync alone, and the four stored sources must remain usable. An answer of
// undefined stands for a lost connection.
it.each([
  { fault: 'the server fails', prepare: () => (answer = () => ({ status: 500 })) },
  { fault: 'the connection is lost', prepare: () => (answer = () => undefined) },
  {
    fault: 'the database fails',
    prepare() {
      vi.spyOn(console, 'error').mockReturnValue()
      vi.spyOn(useDatabaseStore(), 'lastRecord').mockRejectedValue(new Error('The read fails.'))
    },
  },
])('can be used when $fault', async ({ prepare }) => {
  prepare()
  const { container } = await show()
  // Waits for the sync to end, as the veil might also be missing before it begins. With `flush:
  // 'sync'` the watcher sees each change at once; a batched one could miss loading that starts and
  // ends within one tick.
  await new Promise<void>(resolve =>
    watch(
      () => useSourceStore().SourceLoading,
      isLoading => !isLoading && resolve(),
      { flush: 'sync' },
    ),
  )

  await expect.poll(() => container.querySelector('.veil')).toBeNull()
  await search.click()
  expect(offered()).toHaveLength(4)
})

it('keeps the list above the keyboard of a phone', async () => {
  const screen = window.visualViewport as VisualViewport
  const many = Array.from({ length: 10 }, (_, index) => ({ ...sources[0], id: 10 + index }) as SourceRecord)
  await useDatabaseStore().saveBulk('Sources', many)
  // The block above pushes the field below the 450 px that will remain visible, and the one
  // beneath leaves room to scroll it up.
  await render(() => [
    h('div', { style: { blockSize: '500px' } }),
    h(VeskAutoComp),
    h('div', { style: { blockSize: '900px' } }),
  ])
  await expect.element(search).toHaveAccessibleName(/تعداد 14/)

  await search.click()
  // Imitates an opening keyboard, which shrinks the visual viewport and fires `resize` on it.
  vi.spyOn(screen, 'height', 'get').mockReturnValue(450)
  screen.dispatchEvent(new Event('resize'))

  const { top, bottom } = list.element().getBoundingClientRect()
  expect(bottom).toBeLessThanOrEqual(450)
  // Fitting above the keyboard is not enough: the list must keep a usable height, and the field
  // must not be scrolled out at the top.
  expect(bottom - top).toBeGreaterThan(200)
  expect(search.element().getBoundingClientRect().top).toBeGreaterThan(0)
})
