/*
 * Runs `TabCard` in its two forms: without `TabNum` it is a tab list that keeps its own choice,
 * with it the parent holds the choice and buttons in a navigation lead to the neighbours.
 * `showTabs` plays the parent in both.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, ref } from 'vue'
import '@/ui/styles/index.css'
import TabCard from './TabCard.vue'

const titles = ['اندازه‌گیری', 'بازدید', 'تخریب']
const chosen = vi.fn()
/**
 * An input adds nothing to `textContent`, so this is the bare title of the open tab.
 */
const pane = () => page.getByRole('tabpanel').element().textContent

function showTabs(TabNum?: number) {
  const index = ref(TabNum)
  const inputs = titles.map((title, tab) => [tab, () => [h('input', { 'aria-label': title }), title]])

  return render(() => [
    h('header', { class: 'top-bar' }),
    h(
      TabCard,
      {
        Tabs: titles,
        TabNum: index.value,
        onTabClick: tab => {
          chosen(tab)
          // Left undefined otherwise, so the card stays in its first form after a click.
          if (TabNum !== undefined) index.value = tab
        },
      },
      Object.fromEntries(inputs),
    ),
  ])
}

beforeEach(() => void vi.clearAllMocks())

it('is driven by keyboard, from right to left, and keeps what was typed in each tab', async () => {
  await showTabs()
  await page.getByRole('textbox').fill('142')
  page.getByRole('tab', { selected: true }).element().focus()
  // Left is forward here: from 0 to 1, then End to 2 and Home to 0.
  await userEvent.keyboard('{ArrowLeft}')
  expect(pane()).toBe('بازدید')
  await userEvent.keyboard('{End}')
  expect(pane()).toBe('تخریب')
  await userEvent.keyboard('{Home}')

  expect(chosen.mock.calls).toEqual([[1], [2], [0]])
  await expect.element(page.getByRole('textbox')).toHaveValue('142')
  expect(page.getByRole('navigation').elements()).toEqual([])
})

// There are tabs 0 to 2, so 3 is out of range and falls back to the first.
it.each([
  { TabNum: 0, open: 'اندازه‌گیری', beside: ['بازدید'] },
  { TabNum: 1, open: 'بازدید', beside: ['اندازه‌گیری', 'تخریب'] },
  { TabNum: 3, open: 'اندازه‌گیری', beside: ['بازدید'] },
])('with tab $TabNum shows "$open" and leads to $beside', async ({ TabNum, open, beside }) => {
  await showTabs(TabNum)
  expect(pane()).toBe(open)
  const buttons = page.getByRole('navigation').getByRole('button')
  expect(buttons.elements().map(button => button.textContent?.trim())).toEqual(beside)

  await buttons.first().click()
  expect(pane()).toBe(beside[0])
})
