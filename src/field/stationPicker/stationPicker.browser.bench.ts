/*
 * Measures the time from a changed search text to the finished layout of the picker, under slowed
 * conditions. Once the catalogue is on the page, ten searches run five times over, and the 95th
 * percentile of these 50 times is the result.
 */
import { createPinia, setActivePinia } from 'pinia'
import { cleanup, render } from 'vitest-browser-vue'
import { nextTick } from 'vue'
import { elapsed, figure, onSlowPhone, percentile95 } from '@/benchmark.testing'
import '@/ui/styles/index.css'
import StationPicker from './StationPicker.gallery.vue'

/** Searches that find much, little and nothing, with and without an open list before them. */
const searches = ['پ', 'پل', 'پل ', 'پل سفید 999', 'پل سفید 9999', 'پل سفید 99999', '', 'چاه', 'x', '۱۲۳']

async function type(input: HTMLInputElement, text: string) {
  input.value = text
  // Setting the value from code fires no event, so the component would not notice the text without
  // this.
  input.dispatchEvent(new Event('input'))
  await nextTick()
  // Asking for a box makes the browser lay out the page at once, which brings that work into the
  // measured time.
  document.body.getBoundingClientRect()
}

/** From a key to the laid-out list. */
async function slowestKey() {
  setActivePinia(createPinia())
  const { container } = await render(StationPicker)
  // Typing before the sources are there would time an empty list.
  while (!container.textContent?.includes('10000')) await new Promise(requestAnimationFrame)
  const input = container.querySelector<HTMLInputElement>('[role="combobox"]')
  if (!input) throw new Error('There is no search field.')
  input.focus()

  const times: number[] = []
  await onSlowPhone(async () => {
    for (const text of Array(5).fill(searches).flat()) times.push(await elapsed(() => type(input, text)))
  })
  cleanup()
  return percentile95(times)
}

figure('A key in the search among 10,000 sources, four times slowed', {
  reached: slowestKey,
  floor: 16,
  limit: 1,
})
