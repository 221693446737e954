/*
 * Drives the log, the form of a layer and the card of the drilling type in a real browser, by the
 * labels and roles that a user meets. Each test is one chain of steps, in which later steps build
 * on what earlier ones entered, so their order matters. The list of toasts is shared by the whole
 * module and is emptied before each test.
 */
import { beforeEach, expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, reactive, ref } from 'vue'
import { toasts } from '@/core/page/toast'
import { loadPage } from '@/core/page/loadPage.testing'
import '@/ui/styles/index.css'
import { openTestForm } from '@/ui/forms/formTab.testing'
import { drillingType, type DrillingType } from './drillingType'
import DrillingTypeCard from './DrillingTypeCard.vue'
import { drillingLog } from './logParts'
import TestLog from './TestLog.testing.vue'

// Setting the length empties the very array that the page code writes to. Without it, the last
// test would also find the toast of the first one, and it expects exactly one.
beforeEach(() => {
  loadPage()
  toasts.length = 0
})

/**
 * The exact name is needed: "تایید" is also the beginning of "تایید و اضافه کردن".
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })
/**
 * Fills the fields in the order of the keys. The tab moves the focus away, so what a field does on
 * change or blur happens before the next one is filled.
 */
async function enter(values: Record<string, string>) {
  for (const [label, value] of Object.entries(values)) {
    await page.getByLabelText(label, { exact: true }).fill(value)
    await userEvent.tab()
  }
}

it('logs one layer below the other until the well ends', async () => {
  const log = ref<InstanceType<typeof TestLog>>()
  // Reactive, so that a later change of `MaxDepth` renders the mounted log again.
  const shown = reactive({ MaxDepth: 100 })
  await render(() => h(TestLog, { ref: log, ...shown }))
  const depths = () =>
    log.value?.intervals.Items.value.map(({ depth_start, depth_stop }) => `${depth_start}-${depth_stop}`)

  await button('ثبت وضعیت').click()
  // 120 m is deeper than the 100 m allowed, so the layer is refused. The dialog stays open with
  // its answers, and the next step corrects only the end.
  await enter({ 'از عمق (متر)': '0', 'تا عمق (متر)': '120', 'قطر حفاری (اینچ)': '12' })
  await button('تایید و اضافه کردن').click()
  expect(toasts.map(({ text }) => text)).toEqual(['عمق وارد شده از برآورد اولیه عمق چاه بیشتر است'])
  await enter({ 'تا عمق (متر)': '40' })
  await button('تایید و اضافه کردن').click()
  // Once 0–40 is accepted, the dialog goes on with the next layer, which begins at 40.
  await expect.element(page.getByLabelText('از عمق (متر)')).toHaveValue('40')
  await enter({ 'تا عمق (متر)': '100', 'قطر حفاری (اینچ)': '10' })
  await button('تایید و اضافه کردن').click()
  // The second layer ends at 100, which is the whole depth, so the dialog closes and no further
  // layer is offered.
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await expect.element(button('ثبت وضعیت')).not.toBeInTheDocument()
  // With two layers there is no button to delete the first, which would leave a gap at the top.
  await expect.element(button('حذف وضعیت 1')).not.toBeInTheDocument()

  await button('ویرایش وضعیت 1').click()
  await enter({ 'تا عمق (متر)': '30' })
  await button('تایید').click()
  // Shortening the first layer to 30 also moves the start of the second from 40 to 30.
  expect(depths()).toEqual(['0-30', '30-100'])

  shown.MaxDepth = 90
  await expect.element(button('برآورد اولیه حفاری از عمق وارد شده کمتر است')).toBeVisible()
  shown.MaxDepth = 100
  // Without the second layer the log reaches only 30 of 100 m, so a layer can be added again.
  await button('حذف وضعیت 2').click()
  await expect.element(button('ثبت وضعیت')).toBeVisible()
  expect(depths()).toEqual(['0-30'])
})

it('gives back how a layer looks, but no material twice, once its shares add up again', async () => {
  const { form, answer } = await openTestForm(drillingLog(true))
  await answer({ type_1: 'مارن', per_1: '60' })
  await answer({ type_2: 'شیل', per_2: '30' })
  await answer({ type_3: 'توف', per_3: '10' })
  await answer({ color: 'قرمز' })

  // Without the second share the sum falls below 100, so the third part and the colour are
  // emptied.
  await answer({ per_2: '' })
  expect(form.FormData).toMatchObject({ type_3: '', per_3: '', color: '' })
  // 60 and 30 leave 10, so the third share comes back. Its old material, "توف", now belongs to
  // part 2 and does not, so the colour waits for a new one.
  await answer({ type_2: 'توف', per_2: '30' })
  expect(form.FormData).toMatchObject({ type_3: '', per_3: '10', color: '' })
  await answer({ type_3: 'شیل' })
  expect(form.FormData.color).toBe('قرمز')
})

it('tells what is entered about the operation before it is confirmed, and takes it back', async () => {
  // Plays the parent of the card: it holds the props and writes back what the card emits, so the
  // card renders with its own results.
  const card = reactive({
    FormData: drillingType.empty,
    draft: null as DrillingType | null,
    'onUpdate:draft': (draft: DrillingType | null) => (card.draft = draft),
    onExcavationDrillingType: (chosen: DrillingType) => (card.FormData = chosen),
  })
  await render(() => h(DrillingTypeCard, { ...card }))
  // Not matched exactly, because the text of this button takes in the depth once it is confirmed.
  const opener = page.getByRole('button', { name: 'برآورد اولیه حفاری' })

  await opener.click()
  await page.getByRole('combobox', { name: 'نوع عملیات حفاری' }).selectOptions('حفاری جدید')
  await enter({ 'برآورد اولیه عمق چاه در پایان حفاری (متر)': '100' })
  expect(card.draft).toMatchObject({ well_depth: '100' })
  await button('انصراف').click()
  // Polled, as the draft may be cleared a moment after the click.
  await expect.poll(() => card.draft).toBeNull()

  await opener.click()
  // The cancelled answers are gone from the reopened form, so confirming it at once is refused as
  // incomplete.
  await button('تایید').click()
  expect(toasts.map(({ text }) => text)).toEqual(['اطلاعات ورودی ناقص است'])
  await page.getByRole('combobox', { name: 'نوع عملیات حفاری' }).selectOptions('حفاری جدید')
  await enter({ 'برآورد اولیه عمق چاه در پایان حفاری (متر)': '80' })
  await button('تایید').click()
  await expect.element(opener).toHaveTextContent('80')
  expect([card.FormData.well_depth, card.draft]).toEqual(['80', null])
})
