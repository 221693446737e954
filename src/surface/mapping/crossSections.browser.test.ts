/*
 * Drives the CrossSections screen through its buttons and checks which cross-sections and points
 * remain. The ref sections is the shared state: the screen changes it, entered reads the distances
 * out of it, and beforeEach empties it. Each test starts with the dialog already open on a new
 * cross-section.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { defineComponent, h, ref } from 'vue'
import { useOpenWorkStore } from '@/core/queue/openWorkStore'
import { provideKeeper } from '@/reports/openWork/useKeeper'
import '@/ui/styles/index.css'
import CrossSections from './CrossSections.vue'
import type { CrossPoint } from './surveyQuestions'

const sections = ref<CrossPoint[][]>([])
const entered = () => sections.value.map(points => points.map(({ distance }) => distance))

/**
 * Matching is exact, as a name such as 'حذف نقطه 1' would otherwise also fit point 10.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })
const distance = page.getByLabelText('فاصله از نقطه شروع (متر)')
const dialog = page.getByRole('dialog')

async function addPoint(metres: string) {
  await distance.fill(metres)
  await page.getByLabelText('قرائت تار وسط (سانتیمتر)').fill('120')
  await button('تایید و اضافه کردن').click()
  // The blank field shows that the point was taken, so a caller can go on without a race.
  await expect.element(distance).toHaveValue('')
}

/** In a report that is kept. */
const Screen = defineComponent(() => {
  provideKeeper()(useOpenWorkStore().begin('mapping'))
  // No update event is handled here, so the component has to change this very array in place for
  // entered to see it.
  return () => h(CrossSections, { modelValue: sections.value })
})

// The order matters: the store needs an active pinia, and keep has to be replaced before the
// screen is rendered, so that nothing is really stored.
beforeEach(async () => {
  setActivePinia(createPinia())
  vi.spyOn(useOpenWorkStore(), 'keep').mockResolvedValue()
  sections.value = []
  await render(Screen)
  await button('افزودن مقطع عرضی').click()
})

it('takes a new cross-section back with its first point, but none that has points', async () => {
  await button('انصراف').click()
  await expect.element(dialog).not.toBeInTheDocument()
  expect(entered()).toEqual([])

  await button('افزودن مقطع عرضی').click()
  await addPoint('0')
  // The same button that dropped the empty cross-section before now leaves this one, because it
  // has a point. The second one goes with the close button too, which leaves [['0']].
  await button('انصراف').click()
  await button('افزودن مقطع عرضی').click()
  await button('بستن').click()
  expect(entered()).toEqual([['0']])
})

it('begins a new one without the first point that was given up before', async () => {
  await distance.fill('4.5')
  // Moves the focus out of the field, so the distance is typed and left but never confirmed as a
  // point.
  await userEvent.tab()
  await button('انصراف').click()
  expect(entered()).toEqual([])
  await button('افزودن مقطع عرضی').click()
  await expect.element(distance).toHaveValue('')
})

it('asks before a cross-section goes with its points, and not where it has none', async () => {
  await addPoint('0')
  await button('انصراف').click()
  await button('حذف مقطع عرضی 1').click()
  // A different dialog from the one cancelled above: this is the question that the delete button
  // raises, and refusing it keeps the point.
  await button('انصراف').click()
  expect(entered()).toEqual([['0']])

  // Without its last point the cross-section goes at once, with no question.
  await button('حذف نقطه 1').click()
  await button('حذف مقطع عرضی 1').click()
  await expect.element(dialog).not.toBeInTheDocument()
  expect(entered()).toEqual([])
})
