/*
 * Checks a list whose items are removed, put back, changed and added through one dialog. `depths`
 * is the list itself: the component hands each new list to it and is rendered again from it, so
 * `entered` shows what a form would store. Items are known by their place, which is why several
 * tests move them and then look for traces of the item that stood there before.
 */
import { beforeEach, expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, ref } from 'vue'
import { toasts } from '@/core/page/toast'
import { holdsStep } from '@/core/page/useLayer'
import AppToasts from '@/ui/look/AppToasts.vue'
import TabPane from '@/ui/look/TabPane.vue'
import '@/ui/styles/index.css'
import DepthList from './DepthList.testing.vue'
import { openDialog } from './useDialogs'

const depths = ref<{ depth: string }[]>([])
const isShown = ref(true)
const entered = () => depths.value.map(({ depth }) => depth)

const button = (name: string) => page.getByRole('button', { name })
const field = page.getByRole('textbox', { name: 'عمق آب' })
const offer = page.getByRole('button', { name: 'بازگرداندن' })
/**
 * Asks the layers directly and takes no step in the browser's history, so these tests need no
 * router.
 */
const stepBack = () => holdsStep(() => {})

beforeEach(async () => {
  toasts.length = 0
  // These refs outlive a test, and one of the tests below closes the screen, so both are set again
  // before mounting.
  isShown.value = true
  depths.value = ['1', '2', '3'].map(depth => ({ depth }))
  await render(() => [
    h('div', { style: { blockSize: '300px' } }), // room for the messages
    isShown.value &&
      h(DepthList, { modelValue: depths.value, 'onUpdate:modelValue': items => (depths.value = items) }),
    h(AppToasts),
  ])
})

it('puts an item back where it was', async () => {
  await button('حذف عمق 2').click()
  expect(entered()).toEqual(['1', '3'])
  await expect.element(page.getByText('عمق 2 حذف شد')).toBeVisible()
  await offer.click()
  expect(entered()).toEqual(['1', '2', '3'])
  await expect.element(offer).not.toBeInTheDocument()
})

it.each([
  { when: 'the list changes again', change: () => (depths.value = [...depths.value, { depth: '4' }]) },
  { when: 'its screen closes', change: () => (isShown.value = false) },
])('offers that no longer once $when', async ({ change }) => {
  await button('حذف عمق 2').click()
  // The offer must be seen first, or its absence after `change` would prove nothing.
  await expect.element(offer).toBeVisible()
  change()
  await expect.element(offer).not.toBeInTheDocument()
})

it('offers only the last of two', async () => {
  await button('حذف عمق 2').click()
  await button('حذف عمق 3').click()
  await expect.element(page.getByText('عمق 2 حذف شد')).not.toBeInTheDocument()
  await offer.click()
  // From 1, 2, 3 the removals leave 1, 3 and then 1. The offer brings back 3 alone; 2 is gone for
  // good.
  expect(entered()).toEqual(['1', '3'])
})

const question = page.getByRole('dialog', { name: 'عدم ثبت تغییرات' })
async function enter(depth: string) {
  await field.fill(depth)
  await userEvent.tab()
}

it('asks before a step back loses what was typed, and leaves nothing of it for the item that comes to its place', async () => {
  await button('ویرایش عمق 3').click()
  await enter('3.5')
  stepBack()
  await question.getByRole('button', { name: 'انصراف' }).click()
  // Cancelling the question returns to the dialog with 3.5 still in it, so the next step back has
  // to ask again.
  await expect.element(field).toHaveValue('3.5')
  stepBack()
  await question.getByRole('button', { name: 'بلی، خروج' }).click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()

  // Without the 1, the item 3 moves from the third place to the second. Were 3.5 still kept for
  // any place, it could turn up in the wrong item.
  await button('حذف عمق 1').click()
  await button('ویرایش عمق 3').click() // it is the second one now
  await expect.element(field).toHaveValue('3')
  // Nothing was typed this time, so the dialog closes without a question.
  stepBack()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  expect(entered()).toEqual(['2', '3'])
})

it('shows all of its fields, though the tab of the list was never open', async () => {
  const list = () => h(DepthList, { modelValue: [] })
  await render(() => h(TabPane, { isOpen: false }, list))
  openDialog('Depths')
  await expect.element(field).toBeVisible()
})

it('brings nothing back behind a dialog that counts on the list', async () => {
  await button('حذف عمق 3').click()
  await expect.element(offer).toBeVisible()
  // An item put back now would change the list under the open dialog, which finds its item by
  // number.
  await button('افزودن عمق').click()
  await expect.element(offer).not.toBeInTheDocument()
})

it('takes one item after the other from the keyboard', async () => {
  await button('افزودن عمق').click()
  // The dialog isn't opened again for the 5: an addition clears the fields, leaves it open and has
  // to bring the focus back, or the next digit would be typed on the button.
  for (const depth of ['4', '5']) {
    await expect.element(field).toHaveFocus()
    await userEvent.keyboard(depth)
    button('تایید و اضافه کردن').element().focus()
    await userEvent.keyboard('{Enter}')
  }
  await expect.poll(entered).toEqual(['1', '2', '3', '4', '5'])
  // The fields are empty after the last addition, so nothing holds this step.
  stepBack()
  await expect.element(button('افزودن عمق')).toHaveFocus()

  await button('ویرایش عمق 5').click()
  await expect.element(field).toHaveFocus()
  // Opening selects what stands in the first field, so a digit typed now replaces the 5.
  await userEvent.keyboard('6')
  await expect.element(field).toHaveValue('6') // and not 56
})
