/*
 * Compares how long one small row takes on several ways: through bareTime, through an IndexedDB
 * database that the page opens itself, through the methods of the database store and through the
 * keep of open work. Each step runs 40 times in each of three rounds, and the medians come out in
 * the message of the error that ends the run.
 */
import { it } from 'vitest'
import { elapsed, median } from '@/benchmark.testing'
import { bareTime } from '@/core/database/bareTime.testing'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useAppStore } from '@/core/page/appStore'
import { loadPage } from '@/core/request/fakeServer.testing'
import { useOpenWorkStore } from './openWorkStore'

const layer = { depth_start: '0', depth_stop: '40', well_diameter: '12', create_time: '2027-01-01 08:00:00' }
const answers = { Summary: JSON.stringify([layer]) }
loadPage()
useAppStore().Mounted = true
const openWork = useOpenWorkStore()
const database = useDatabaseStore()
const work = openWork.begin('/App/Excavations')
await openWork.keep(work, {})
const opening = indexedDB.open('IN_PAGE')
opening.onupgradeneeded = () => opening.result.createObjectStore('t', { keyPath: 'db_key' })
await new Promise(r => (opening.onsuccess = r))
const inPage = () => new Promise(r => {
  const t = opening.result.transaction('t', 'readwrite', { durability: 'strict' })
  t.objectStore('t').put({ db_key: 'layer', ...layer })
  // Waits for the whole transaction, not just for the put, so the time includes the commit.
  t.oncomplete = r
})
it('probe', { timeout: 60000 }, async () => {
  const row = { db_key: 'layer', ...layer }
  const steps = {
    // Takes the time that bareTime itself returns. The next step measures around the same call, so
    // the difference is what the way there and back costs.
    bareInWorker: () => bareTime('SyncTable', [row]),
    bareRoundTrip: () => elapsed(() => bareTime('SyncTable', [row])),
    inPage: () => elapsed(inPage),
    put: () => elapsed(() => database.putRecord('SyncTable', 'layer', row)),
    add: () => elapsed(() => database.addRecord('SyncTable', 'layer', row)),
    update: () => elapsed(() => database.updateRecord('SyncTable', 'layer', row)),
    get: () => elapsed(() => database.getRecord('SyncTable', 'layer')),
    keep: () => elapsed(() => openWork.keep(work, answers)),
  }
  const out: string[] = []
  // Going through all steps in each round spreads a slow spell over them.
  for (let round = 0; round < 3; round++)
  for (const [name, step] of Object.entries(steps)) {
    const times = []
    for (let i = 0; i < 40; i++) times.push(await step())
    out.push(`${name} ${median(times).toFixed(2)}`)
  }
  throw new Error(out.join(' | '))
})
