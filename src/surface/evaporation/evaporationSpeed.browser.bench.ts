/*
 * Measures how long the evaporation report takes to open from its tile on a slowed device, against
 * a plain long form as the floor. Both go through the same steps, so the difference lies in what
 * is opened.
 */
import { render } from 'vitest-browser-vue'
import { h } from 'vue'
import { RouterView } from 'vue-router'
import { router } from '@/appRouter.testing'
import { elapsed, figure, onSlowPhone, painted } from '@/benchmark.testing'
import { startFakeServer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import LongForm from '@/ui/forms/LongForm.gallery.vue'
import '@/ui/styles/index.css'

router.addRoute({ path: '/long-form', component: LongForm })

/** From a tap in the menu of surface water to a screen that takes its first answer. */
async function timeToOpen(tap: (menu: HTMLElement) => unknown) {
  startFakeServer(() => ({ body: [] }))
  useRequestStore().User = { id: 3, rule: 'AEIA_E', access: ['Surface_Evaporation_C'] }
  await router.push('/surface')
  const app = { render: () => h('div', { class: 'app' }, h(RouterView)) }
  const { container, unmount } = await render(app, { global: { plugins: [router] } })
  // The menu has to be drawn before the clock starts, or its own rendering would count.
  await painted()

  const time = await onSlowPhone(() =>
    elapsed(async () => {
      tap(container)
      // Looks again after each paint, at least once, until the first choice is on the screen.
      do await painted()
      while (!container.querySelector('.fields .choice'))
    }),
  )
  await unmount()
  return time
}

figure('The evaporation report, opened from its tile', {
  reached: () => timeToOpen(menu => menu.querySelector<HTMLElement>('.tile')?.click()),
  floor: () => timeToOpen(() => router.push('/long-form')),
  limit: 1.5,
})
