/*
 * Times ten writes of a work's answers while five files of 5 MB lie beside them, and ten bare
 * writes of the same layer as the floor to compare with.
 */
import { elapsed, figure } from '@/benchmark.testing'
import { bareTime } from '@/core/database/bareTime.testing'
import { useAppStore } from '@/core/page/appStore'
import { loadPage } from '@/core/page/loadPage.testing'
import { useOpenWorkStore } from './openWorkStore'

const MB = 2 ** 20
const layer = { depth_start: '0', depth_stop: '40', well_diameter: '12', create_time: '2027-01-01 08:00:00' }
const answers = { Summary: JSON.stringify([layer]) }

loadPage()
useAppStore().Mounted = true
const openWork = useOpenWorkStore()
const work = openWork.begin('/App/Excavations')
await openWork.keep(work, {})
for (let number = 1; number <= 5; number++) {
  const file = new File([new Uint8Array(5 * MB)], `${number}.jpg`)
  // The number is the end of the row's key, so five different ones make five rows.
  await openWork.keepFile(work, 'Files', { id: file.name, file, isReady: true, number })
}

/** One write is too short to be measured. */
const tenTimes = (write: () => Promise<unknown>) =>
  elapsed(async () => {
    for (let count = 0; count < 10; count++) await write()
  })

figure('Ten layers kept on the device beside five files of 5 MB', {
  // Writes the row of the answers alone; the rows of the files stay untouched.
  reached: () => tenTimes(() => openWork.keep(work, answers)),
  floor: () => tenTimes(() => bareTime('SyncTable', [{ db_key: 'layer', ...layer }])),
  limit: 2,
})
