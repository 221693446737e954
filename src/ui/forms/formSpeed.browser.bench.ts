import { cleanup, render } from 'vitest-browser-vue'
import { nextTick, type Component } from 'vue'
import {
  elapsed,
  figure,
  median,
  onSlowPhone,
  painted,
  percentile95,
  processorTime,
} from '@/benchmark.testing'
import '@/ui/styles/index.css'
import BareForm from './BareForm.testing.vue'
import LongForm from './LongForm.gallery.vue'

const drawn = async () => {
  await nextTick()
  return document.body.getBoundingClientRect().height
}

/** Enters a value as the browser does when the user leaves the field. */
function enter(input: HTMLInputElement, value: string) {
  input.value = value
  input.dispatchEvent(new Event('input'))
  input.dispatchEvent(new Event('change'))
  return drawn()
}

/** From the value to the laid-out page: the 95th percentile of right and wrong values in turn. */
async function slowestValue() {
  const { container } = await render(LongForm)
  const inputs = container.querySelectorAll<HTMLInputElement>('input[inputmode="decimal"]')
  await drawn()

  const times: number[] = []
  for (const value of ['12.5', '12345', '3', 'x', '0.25', '-4', '800', '1.234']) {
    for (const input of inputs) times.push(await elapsed(() => enter(input, value)))
  }
  if (container.querySelectorAll('.is-error').length !== inputs.length)
    throw new Error('Nothing was checked.')
  cleanup()
  return percentile95(times)
}

figure('A value entered in a form of 60 fields', { reached: slowestValue, floor: 16, limit: 1 })
figure('The same four times slowed', { reached: () => onSlowPhone(slowestValue), floor: 16, limit: 1 })

/** From the call of a form to the painted page. Several in a row, or one form would clear up after the other. */
async function timeToOpen(Form: Component) {
  const times: number[] = []
  await onSlowPhone(async () => {
    for (let opening = 0; opening < 7; opening++) {
      await painted()
      const time = await processorTime(async () => {
        await render(Form)
        await painted()
      })
      times.push(time)
      cleanup()
    }
  })
  return median(times)
}

figure('A form of 60 fields opened, against bare components', {
  reached: () => timeToOpen(LongForm),
  floor: () => timeToOpen(BareForm),
  limit: 1.4,
})
