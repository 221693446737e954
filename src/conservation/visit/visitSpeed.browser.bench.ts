/*
 * Measures how long the slowest number field takes to accept a value in a full visit, with a long
 * plain form as the yardstick. Each measurement renders its own component, hands its inputs to
 * `slowestValue` and unmounts it again, so that neither page burdens the other.
 */
import { createPinia, setActivePinia } from 'pinia'
import { cleanup, render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { defineComponent, h, nextTick } from 'vue'
import { figure } from '@/benchmark.testing'
import LongForm from '@/ui/forms/LongForm.gallery.vue'
import { slowestValue } from '@/ui/forms/valueSpeed.testing'
import '@/ui/styles/index.css'
import { useVisitForms, type VisitForms } from './useVisitForms'
import { tabNames, visitTabs } from './visitSheet'
import VisitTabs from './VisitTabs.vue'

const well = { id: 1201, type: 42, class: '48213' }
const running = { counter: 'دارد', type: 'رهروان', status: 'روشن', display: 'سالم', calibration: 'دارد' }

/** In a visit whose four tabs have all been opened, with a meter that can be read. */
async function valueInVisit() {
  setActivePinia(createPinia())
  let forms: VisitForms | undefined
  const Visit = defineComponent(() => {
    // The forms are made during setup and also kept outside, where the answers can be filled in
    // without typing.
    const made = (forms = useVisitForms('WaterElectricity', () => well))
    return () => h(VisitTabs, { forms: made })
  })
  const { container } = await render(Visit)
  Object.assign(forms?.visit.form.FormData ?? {}, { well_status: 'فعال', motor_status: 'روشن' })
  Object.assign(forms?.flow.form.FormData ?? {}, { measurable_flow: 'بلی' })
  await nextTick()
  Object.assign(forms?.meter.form.FormData ?? {}, running)
  // The second visit to 'meter' leaves that tab open for the measurement.
  for (const tab of [...tabNames, 'meter'] as const)
    await page.getByRole('tab', { name: visitTabs[tab].title }).click()

  // These match the end of an id, so 'flow' also finds `counter_flow`. `querySelectorAll` still
  // returns each input once.
  const numbers = ['hour', 'flow', 'volume', 'power', 'counter_flow'].map(name => `[id$="${name}-input"]`)
  const time = await slowestValue(container.querySelectorAll(numbers.join()))
  cleanup()
  return time
}

async function valueInLongForm() {
  const { container } = await render(LongForm)
  const time = await slowestValue(container.querySelectorAll('input[inputmode="decimal"]'))
  cleanup()
  return time
}

figure('A value entered in a visit of 141 fields, against a form of 60', {
  reached: valueInVisit,
  floor: valueInLongForm,
  limit: 1.5,
})
