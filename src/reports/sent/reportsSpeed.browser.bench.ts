/*
 * Measures how long the list of sent reports takes to show its first rows with 5,000 reports on
 * the device, set against the bare time of the database. The stored reports, the user's right and
 * the chosen kind must agree before the list is opened, so all of that is prepared first.
 */
import { cleanup, render } from 'vitest-browser-vue'
import { createMemoryHistory, createRouter, RouterView } from 'vue-router'
import { elapsed, figure } from '@/benchmark.testing'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { bareTime } from '@/core/database/bareTime.testing'
import { useAppStore } from '@/core/page/appStore'
import { useModelStore } from '@/core/page/modelStore'
import { startFakeServer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { routes } from '@/routes'
import { prepareDevice } from '@/ui/record/testScreen.testing'
import '@/ui/styles/index.css'
import { exampleReports } from './exampleReports.testing'

const reports = exampleReports(5000, 'SEV')
// The server answers with an empty list, so the rows have to come from the local table.
startFakeServer(() => ({ body: [] }))
const database = await prepareDevice()
await database.saveBulk('Reports', reports)
await bareTime('Reports', reports)

useRequestStore().$patch({ User: { ...fakeUser, access: ['Surface_Evaporation_S'] } })
Object.assign(useModelStore().Reports, {
  id: 'SEV',
  url: '/visits',
  types: [11],
  title: 'چک لیست بازدید تبخیرسنجی',
})
useAppStore().Mounted = true

const nextFrame = () => new Promise(requestAnimationFrame)

const router = createRouter({ history: createMemoryHistory(), routes })
await router.push('/home')

async function openList() {
  await router.push('/reports')
  // Ends only when a row is on the page, so the setup above must leave the list something to show.
  while (!document.querySelector('.record')) await nextFrame()
  // One more frame, so that painting the rows counts in the time.
  await nextFrame()
}

async function firstRows() {
  render(RouterView, { global: { plugins: [router] } })
  const time = await elapsed(openList)
  cleanup()
  // Going home makes the next push a real navigation; the router ignores a push to the address it
  // is already at.
  await router.push('/home')
  return time
}
// A run whose time is dropped, so that work done only on the first visit stays out of the figure.
await firstRows()

figure('The first rows of 5,000 sent reports', {
  reached: firstRows,
  floor: () => bareTime('Reports'),
  limit: 1.5,
})
