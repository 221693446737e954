/*
 * Measures the long form in a browser: a value entered at normal and slowed speed, and the
 * processor time to open the form. Opening is compared with a form of bare components, timed by
 * the same function under the same slowdown.
 */
import { cleanup, render } from 'vitest-browser-vue'
import type { Component } from 'vue'
import { figure, median, onSlowPhone, painted, processorTime } from '@/benchmark.testing'
import '@/ui/styles/index.css'
import BareForm from './BareForm.testing.vue'
import LongForm from './LongForm.gallery.vue'
import { slowestValue } from './valueSpeed.testing'

async function timeOfValue() {
  const { container } = await render(LongForm)
  const time = await slowestValue(container.querySelectorAll('input[inputmode="decimal"]'))
  cleanup()
  return time
}

figure('A value entered in a form of 60 fields', { reached: timeOfValue, floor: 16, limit: 1 })
figure('The same four times slowed', { reached: () => onSlowPhone(timeOfValue), floor: 16, limit: 1 })

/** From the call of a form to the painted page. Several in a row, or one form would clear up after the other. */
async function timeToOpen(Form: Component) {
  const times: number[] = []
  await onSlowPhone(async () => {
    for (let opening = 0; opening < 7; opening++) {
      // Lets the page settle first, so that work left from the previous cleanup stays out of this
      // opening's time.
      await painted()
      const time = await processorTime(async () => {
        await render(Form)
        await painted()
      })
      times.push(time)
      cleanup()
    }
  })
  // The median keeps one unusually slow or quick opening from deciding the result.
  return median(times)
}

figure('A form of 60 fields opened, against bare components', {
  reached: () => timeToOpen(LongForm),
  floor: () => timeToOpen(BareForm),
  limit: 1.4,
})
