/*
 * Mounts a small screen that joins `useRecordList` to `RecordTabs` and drives it with 3000
 * records, enough that drawing them all would show. Records go in through `ReceiveData`, come back
 * sorted to the screen's callback, are filtered by the search there and reach the tabs as rows.
 * The tests then read the drawn cards from the document, waiting for each change because drawing
 * follows the data later.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { defineComponent, h, shallowRef } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { useAppStore } from '@/core/page/appStore'
import { startFakeServer } from '@/core/request/fakeServer.testing'
import '@/ui/styles/index.css'
import { searchFor } from './recordSearch'
import RecordTabs from './RecordTabs.vue'
import { useRecordList, type RecordList } from './useRecordList'

interface Station {
  id: number
  name: string
  updated_at: string
}

/**
 * Each station is a day newer than the one before; `Date.UTC` carries days past the end of January
 * into the following months. So station 3000 is the newest and is expected first until the order
 * is turned round.
 */
const stations = Array.from({ length: 3000 }, (_, index): Station => {
  const day = new Date(Date.UTC(2020, 0, index + 1)).toISOString()
  return { id: index + 1, name: `ایستگاه ${index + 1}`, updated_at: day }
})
const opened = vi.fn()
let list: RecordList<Station>

const ListScreen = defineComponent({
  setup() {
    const rows = shallowRef<Station[]>([])
    // The callback reads `list`, which is assigned when `useRecordList` returns, so it must not
    // run before that.
    list = useRecordList<Station>(sorted => {
      const isWanted = searchFor(list.Search.value)
      rows.value = sorted.filter(({ name }) => isWanted(name))
      list.NotFound.value = 'ایستگاهی برای نمایش وجود ندارد'
    })
    // The second tab lacks the first row of whatever order holds, so its first card tells the tabs
    // apart: 2999 instead of 3000, or 2 instead of 1.
    return () =>
      h(RecordTabs<Station>, {
        list,
        tabs: [
          { title: 'فعال', rows: rows.value },
          { title: 'غیر فعال', rows: rows.value.slice(1) },
        ],
        // The id in the picture's address lets `cards` show whether a card that got another record
        // also got its picture.
        cardOf: ({ id, name }) => ({ Src: `/img/menus/1.png?${id}`, Subject: name }),
        onGetSingle: opened,
      })
  },
})

const cards = () =>
  [...document.querySelectorAll('.record')].map(card => {
    const picture = card.querySelector('img')?.src.split('?')[1]
    return `${card.querySelector('h3')?.textContent}: ${picture}`
  })

beforeEach(async () => {
  opened.mockClear()
  startFakeServer(() => ({}))
  useAppStore().Mounted = true
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/', component: ListScreen }],
  })
  await render(ListScreen, { global: { plugins: [router] } })
  await list.ReceiveData(stations)
  await vi.waitFor(() => expect(cards()[0]).toBe('ایستگاه 3000: 3000'))
})

it('draws only the cards in view, each with the picture of its own record', async () => {
  expect(cards().length).toBeLessThan(20)
  window.scrollTo(0, 100_000)
  // Waits until the top card has really changed; otherwise the check after scrolling back could
  // pass before anything was redrawn.
  await vi.waitFor(() => expect(cards()[0]).not.toBe('ایستگاه 3000: 3000'))
  window.scrollTo(0, 0)
  await vi.waitFor(() => expect(cards()[0]).toBe('ایستگاه 3000: 3000'))

  await list.FilterChanged('dest', false)
  await vi.waitFor(() => expect(cards()[0]).toBe('ایستگاه 1: 1'))
})

it('begins another tab, and another order, at the beginning', async () => {
  const goDown = async () => {
    window.scrollTo(0, 100_000)
    // The space and the colon bound the number, so `1` means station 1 and not 21 or 1500.
    await vi.waitFor(() => expect(cards().some(card => /ایستگاه (2999|3000|1):/.test(card))).toBe(false))
  }
  await goDown()
  await page.getByRole('tab', { name: 'غیر فعال', exact: true }).click()
  await vi.waitFor(() => expect(cards()[0]).toBe('ایستگاه 2999: 2999'))
  expect(document.querySelector('.record')?.getBoundingClientRect().top).toBeGreaterThan(0)

  await goDown()
  await list.FilterChanged('dest', false)
  await vi.waitFor(() => expect(cards()[0]).toBe('ایستگاه 2: 2'))
  expect(window.scrollY).toBe(0)
})

it('searches when the field is left, says when nothing is found, and opens what was', async () => {
  const search = page.getByRole('searchbox')
  // Persian digits have to find a name written with Latin ones.
  await search.fill('۲۹۹۹')
  await page.getByRole('button', { name: 'جستجو' }).click()
  await vi.waitFor(() => expect(cards()).toEqual(['ایستگاه 2999: 2999']))

  await page.getByText('ایستگاه 2999').click()
  page.getByRole('button', { name: 'مشاهده جزئیات' }).element().focus()
  await userEvent.keyboard('{Enter}')
  // The record at index 2998 has id 2999. It is expected twice, once for the click on its name and
  // once for Enter on its button.
  expect(opened.mock.calls).toEqual([[stations[2998]], [stations[2998]]])

  await search.fill('پل')
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByText('ایستگاهی برای نمایش وجود ندارد')).toBeVisible()
})
