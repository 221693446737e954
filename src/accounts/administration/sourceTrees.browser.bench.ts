/*
 * Measures how long `useSourceTrees` takes to deliver its first trees from a filled database,
 * against reading the same records with nothing built from them.
 */
import { effectScope, watch } from 'vue'
import { elapsed, figure } from '@/benchmark.testing'
import { useAppStore } from '@/core/page/appStore'
import { startFakeServer } from '@/core/request/fakeServer.testing'
import { exampleSources } from '@/field/stationPicker/exampleSources.testing'
import { prepareDevice } from '@/ui/record/testScreen.testing'
import { grantedDomains, SourceTypes } from './sourceFields'
import { useSourceTrees } from './useSourceTrees'

startFakeServer(() => ({ status: 500 }))
const database = await prepareDevice()
useAppStore().Mounted = true

const fields = Object.fromEntries(
  grantedDomains(['Surface', 'Ground', 'Quality']).flatMap(domain =>
    Object.entries(SourceTypes[domain] ?? {}).map(([name, { types }]) => [name, types]),
  ),
)
/**
 * The three domains give 15 types, so the index wraps at 15 and each type gets 666 or 667 of the
 * 10,000 sources.
 */
const types = Object.values(fields).flat()
await database.saveBulk(
  'Sources',
  exampleSources(10_000).map((source, index) => ({ ...source, type: types[index % types.length] ?? 11 })),
)

async function makeTrees() {
  const scope = effectScope()
  await scope.run(() => {
    const trees = useSourceTrees(fields)
    // The trees are undefined until they are made, so the first change ends the wait, and the sync
    // flush adds no scheduler tick to the time.
    return new Promise(resolve => watch(trees, resolve, { flush: 'sync' }))
  })
  // Ends the watchers of this run, which would otherwise pile up with each repetition.
  scope.stop()
}

figure('Trees of 10,000 sources, beside the bare reading of them', {
  reached: () => elapsed(makeTrees),
  floor: () => elapsed(() => database.getRecords('Sources')),
  limit: 1.5,
})
