/*
 * Measures what committing a new well depth costs on a slowed processor, once in the whole census
 * form and once in the well section alone. Both runs use the same stored answers for that section
 * and the same loop in `slowest`, so the difference comes from the rest of the form. Each run
 * mounts its page, lets it settle and then hands its container to the loop, which unmounts it at
 * the end.
 */
import { vi } from 'vitest'
import { cleanup, render } from 'vitest-browser-vue'
import { defineComponent, h, type Component } from 'vue'
import { router } from '@/appRouter.testing'
import { figure, onSlowPhone, painted, percentile95, processorTime } from '@/benchmark.testing'
import { useCensusStore } from '@/census/chosen/censusStore'
import { WellInfoFields } from '@/census/questions/wellInfo'
import { loadPage } from '@/core/page/loadPage.testing'
import { sleep } from '@/core/values/sleep'
import FormFields from '@/ui/forms/FormFields.vue'
import { useForm } from '@/ui/forms/useForm'
import '@/ui/styles/index.css'
import CensusForm from './CensusForm.vue'

/** Without the types of its properties, which `h` would take ten seconds to compare. */
const Fields: Component = FormFields

/**
 * Keyed by form section; the run with the section alone takes just `Info`.
 */
const answers = {
  Post: { utm_x: '733465', utm_y: '4020360', zone: '40', alt: '980' },
  Location: { state: '11', county: '1101', village: 'کنگ', study: '6001' },
  Info: {
    owner_type: '4',
    owner: 'علی',
    license: '4455',
    depth: '120',
    diameter: '4',
    power: '1',
    counter: '1',
    c_type: '1',
  },
  Measurement: {
    has_flow: '1',
    measurable: '1',
    flow_device: '6',
    flow: '9.5',
    temp: '17',
    ec: '900',
    ph: '7',
  },
  Drain: { sp_day: '60', sp_mdm: '10', su_day: '60', su_mdm: '10' },
  Usages: { types: '1', agriculture: '100' },
}

/** What all but the slowest twentieth of new depths of the well cost the page until they are drawn. */
async function slowest(container: Element) {
  // The field is found by the ending of its id, and a missing one throws, so that a changed form
  // can't yield an empty measurement.
  const depth = [...container.querySelectorAll<HTMLElement>('.field')].find(({ id }) => id.endsWith('depth'))
  const input = depth?.querySelector('input')
  if (!input) throw new Error('The depth of the well is not asked.')
  const times: number[] = []
  // Sixty depths, 100 to 159, each different from the one before, so no commit repeats the present
  // value.
  for (let value = 100; value < 160; value++) {
    const time = await processorTime(() => {
      input.value = String(value)
      // Setting `value` from a script fires no event, so the change is announced by hand.
      input.dispatchEvent(new Event('change', { bubbles: true }))
      return painted()
    })
    times.push(time)
  }
  cleanup()
  return percentile95(times)
}

async function inWholeForm() {
  loadPage()
  await router.push('/census/Well')
  const census = useCensusStore()
  await census.turnTo('Well')
  Object.assign(census.WellForm, answers)
  const { container } = await render(CensusForm, { global: { plugins: [router] } })
  // An empty list yields 0, which keeps `waitUntil` waiting until there are tabs.
  const tabs = await vi.waitUntil(() => {
    const found = [...container.querySelectorAll<HTMLElement>('[role=tab]')]
    return found.length && found
  })
  for (const tab of tabs) tab.click()
  // Gives the work started by opening the tabs time to finish before the timing begins.
  await sleep(500)
  return slowest(container)
}

/** The same questions about the well, and nothing else on the page. */
async function inSectionAlone() {
  const Section = defineComponent(() => {
    const form = useForm(WellInfoFields(1405), { InitData: answers.Info })
    return () => h(Fields, { form })
  })
  const { container } = await render(Section)
  await sleep(500)
  return slowest(container)
}

figure('A value committed in a filled well form, against its section alone', {
  reached: () => onSlowPhone(inWholeForm),
  floor: () => onSlowPhone(inSectionAlone),
  limit: 1.5,
})
