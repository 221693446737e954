/*
 * Measures how long fast typing blocks the page when the search box stands above 300,000 wells.
 * The dataset is loaded and the box rendered first, and only the typing runs inside the
 * measurement on a slowed device. The open box is kept in `input`, so a further run types into the
 * same one.
 */
import { createPinia, setActivePinia } from 'pinia'
import { commands } from 'vitest/browser'
import { render } from 'vitest-browser-vue'
import { figure, longestBlock, onSlowPhone } from '@/benchmark.testing'
import { CensusWorkerClient } from '@/census/data/censusWorkerClient'
import { useRequestStore } from '@/core/request/requestStore'
import { sleep } from '@/core/values/sleep'
import '@/ui/styles/index.css'
import CensusAutoComp from './CensusAutoComp.vue'

const wells = { key: 'Samab:11', sourceType: 'Samab', password: 'rood-o-baran-1404' } as const

/** The box above all wells of a large province. */
async function openBox() {
  // The '11' here, in the key of `wells` and in `State` below belongs together; change it in all
  // three places.
  const path = await commands.censusFile('Samab', '11', 300_000)
  await CensusWorkerClient.acquire({ ...wells, url: new URL(path, location.href).href })
  setActivePinia(createPinia())
  localStorage.setItem('_capuid', 'phone-1')
  useRequestStore().$patch({
    State: '11',
    DeviceSecret: 'AAECAwQFBgcICQoLDA0ODzplMfwRglpRAMIiQWabAz8=', // issued to the device "phone-1"
  })
  const { container } = await render(CensusAutoComp, { props: { SourceType: 'Samab' } })
  // The number appears once the box has counted its wells. Typing earlier would measure the
  // loading as well.
  while (!container.textContent?.includes('300000')) await sleep(50)
  return container.querySelector('input') as HTMLInputElement
}
let input: HTMLInputElement | undefined

figure('longest block of fast typing among 300,000 wells, four times slowed', {
  async reached() {
    // Opens the box on the first run only, outside `onSlowPhone`, so that neither loading nor
    // rendering counts.
    input ??= await openBox()
    const field = input
    field.focus()
    return onSlowPhone(() =>
      longestBlock(async () => {
        // Types a name letter by letter, deletes part of it, clears the box and begins another.
        // The letters kaf and yeh are the Arabic ones, not the Persian.
        for (const text of ['ك', 'كر', 'كري', 'كريم', 'كريمي', 'كريم', 'كر', '', 'ع', 'عل', 'علي']) {
          field.value = text
          // Setting `value` from a script fires no event, so the box would not notice the text
          // without this.
          field.dispatchEvent(new Event('input'))
          await sleep(60)
        }
      }),
    )
  },
  floor: 50,
  limit: 1,
})
