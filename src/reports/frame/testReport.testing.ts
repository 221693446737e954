import { vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import type { Component } from 'vue'
import { RouterView } from 'vue-router'
import { router } from '@/appRouter.testing'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useModelStore } from '@/core/page/modelStore'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import type { SourceRecord } from '@/reference/sourceRecord'
import { untilWritten } from '@/reports/openWork/untilWritten.testing'

const session = {
  User: { id: 1 },
  Token: '1|secret',
  DeviceSecret: 'AAECAwQFBgcICQoLDA0ODzplMfwRglpRAMIiQWabAz8=', // issued to the device "phone-1"
}

const EmptyScreen = { render: () => null }
for (const name of ['app_surface', 'app_ground', 'app_index', 'app_home'])
  router.addRoute({ path: `/${name}`, name, component: EmptyScreen })

/** The operator stands a hundred metres north of the station. */
function stand({ lat, lng }: SourceRecord, fixes: number) {
  const coords = { latitude: Number(lat) + 0.0009, longitude: Number(lng), accuracy: 8, altitude: 985.5 }
  vi.spyOn(navigator.permissions, 'query').mockResolvedValue({ state: 'granted' } as PermissionStatus)
  vi.spyOn(navigator.geolocation, 'watchPosition').mockImplementation(found => {
    for (let count = 0; count < fixes; count++)
      found({ coords, timestamp: Date.now() } as GeolocationPosition)
    return 1
  })
}

interface Opening {
  /** How often the device finds itself. The first times prove nothing. */
  fixes?: number
  /** Of the screen's route, for one that reads it. */
  name?: string
  /** What the device has kept from earlier days. */
  keep?: (database: ReturnType<typeof useDatabaseStore>) => Promise<unknown>
}

/**
 * For tests: opens a report screen on a device whose catalogue has one station. `answer` is the server's to the
 * posted report; none is a lost connection.
 */
export async function openTestReport(
  Screen: Component,
  station: SourceRecord,
  answer: () => FakeAnswer | undefined | Promise<FakeAnswer>,
  { fixes = 7, name = 'report', keep = async () => {} }: Opening = {},
) {
  stand(station, fixes)
  localStorage.clear()
  localStorage.setItem('_capuid', 'phone-1')
  const sent = startFakeServer(({ path }) => (path.endsWith('/store') ? answer() : { body: [] }))
  useRequestStore().$patch(session)
  const database = useDatabaseStore()
  await database.createDatabase()
  await database.saveBulk('Sources', [station])
  await keep(database)
  useModelStore().Station = station

  router.addRoute({ path: '/test-report', name, component: Screen })
  await router.push('/app_surface')
  await router.push('/test-report')
  const show = () => render(RouterView, { global: { plugins: [router] } })
  let screen = await show()

  return {
    /** What was posted as a report. */
    reports: () => sent.filter(({ path }) => path.endsWith('/store')).map(({ fields }) => fields),
    queue: () => database.getRecords('SyncTable'),
    place: () => router.currentRoute.value.name,
    /** Opens the screen as after its page has died: nothing but the device remembers. */
    async reopen() {
      await screen.unmount()
      screen = await show()
    },
    async close() {
      await screen.unmount()
      await untilWritten()
      await database.deleteDatabase()
    },
  }
}

export const button = (name: string) => page.getByRole('button', { name, exact: true })

export async function pickStation({ name }: SourceRecord) {
  await page.getByLabelText('نام ایستگاه یا منبع').fill(String(name))
  await page.getByRole('option', { name: String(name) }).click()
}

/** Photographs the board with the code. */
export async function takePhoto() {
  await page.getByRole('button', { name: 'ساعت' }).click()
  await button('گرفتن عکس').click()
  await button('تایید').click()
  await vi.waitUntil(() => button('حذف عکس').query(), { timeout: 10_000 })
}
