/*
 * Measures the processor time for adding one vertical to a gauging, and sets a long gauging
 * against a short one to show whether the cost grows with the list.
 */
import { createPinia, setActivePinia } from 'pinia'
import { cleanup, render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { figure, onSlowPhone, painted, processorTime } from '@/benchmark.testing'
import '@/ui/styles/index.css'
import River from './River.gallery.vue'

const dialog = page.getByRole('dialog')

/** From the confirmed vertical to the page with its row, the totals and the profile. */
async function timeToAdd(number: number) {
  // A fresh store for each run, so that nothing of the run before is carried over.
  setActivePinia(createPinia())
  const { container } = await render(River, { props: { verticals: number - 1 } })
  await page.getByRole('button', { name: 'افزودن مقطع اندازهگیری' }).click()
  await dialog.getByText('یک نقطه ای').click()
  await dialog.getByLabelText(/^فاصله از/).fill('1.5')
  await dialog.getByLabelText('عمق آب (متر)').fill('0.7')
  await dialog.getByLabelText(/^تعداد دور/).fill('44')
  const accept = dialog.getByRole('button', { name: 'تایید و اضافه کردن' }).element() as HTMLElement
  // Focus and painting are done beforehand, to keep the cost of filling in the dialog out of the
  // figure.
  accept.focus()
  await painted()

  const time = await onSlowPhone(() =>
    processorTime(async () => {
      accept.click()
      await painted()
    }),
  )
  // A page that failed to draw would look fast, so it must not yield a figure.
  if (container.querySelectorAll('.vertical').length !== number + 1 || !container.querySelector('canvas'))
    throw new Error('The vertical was not drawn.')
  cleanup()
  return time
}

figure('The 30th vertical of a gauging, against the third', {
  reached: () => timeToAdd(30),
  floor: () => timeToAdd(3),
  limit: 1.5,
})
