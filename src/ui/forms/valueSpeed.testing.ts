import { nextTick } from 'vue'
import { elapsed, percentile95 } from '@/benchmark.testing'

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

/**
 * For measurements: from a value to the laid-out page, the 95th percentile of right and wrong ones in turn. All of
 * these fields have to check their last one.
 */
export async function slowestValue(inputs: ArrayLike<HTMLInputElement>) {
  await drawn()
  const times: number[] = []
  for (const value of ['12.5', '12345', '3', 'x', '0.25', '-4', '800', '1.234']) {
    for (const input of Array.from(inputs)) times.push(await elapsed(() => enter(input, value)))
  }
  if (Array.from(inputs).some(input => !input.closest('.is-error'))) throw new Error('Nothing was checked.')
  return percentile95(times)
}
