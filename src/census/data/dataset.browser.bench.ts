/*
 * Compares loading, memory and searching of a large dataset with floors, which do only the bare
 * work on the same data. The file is fetched once beforehand, so no figure includes the network.
 * The order of the figures matters: the memory figure leaves its dataset in `held`, and both
 * search figures use it.
 */
import { cdp, commands } from 'vitest/browser'
import { elapsed, figure } from '@/benchmark.testing'
import type { Dataset } from './dataset'
import { decryptFile, unpackFile } from './decodeFile'
import { filterOptions } from './filterValues'
import { readDataset } from './readDataset'
import { search } from './search'
import { searchText } from './searchText'

// All wells of a large province, as the national register has them.
const password = 'rood-o-baran-1404'
const file = await (await fetch(await commands.censusFile('Samab', '11', 300_000))).arrayBuffer()

async function load() {
  // The options belong to the measured time, since the worker also makes them with every load.
  const dataset = await readDataset(unpackFile(await decryptFile(file, password)), 'Samab')
  filterOptions(dataset)
  return dataset
}
async function readText() {
  const packed = new Blob([await decryptFile(file, password)])
  return new Response(packed.stream().pipeThrough(new DecompressionStream('gzip'))).text()
}

figure('load 300,000 wells', {
  reached: () => elapsed(load),
  floor: () => elapsed(async () => JSON.parse(await readText())),
  limit: 2,
})

interface Inspector {
  send(command: 'HeapProfiler.collectGarbage'): Promise<void>
  send(command: 'Runtime.getHeapUsage'): Promise<{ usedSize: number; backingStorageSize: number }>
}
async function megabytesHeld() {
  const inspector = cdp() as unknown as Inspector
  await inspector.send('HeapProfiler.collectGarbage')
  // The codes of shared columns lie in typed arrays, whose memory counts as backing storage and
  // not as used heap.
  const { usedSize, backingStorageSize } = await inspector.send('Runtime.getHeapUsage')
  return (usedSize + backingStorageSize) / 1e6
}
let held: Dataset | undefined

figure('memory of 300,000 wells beside their JSON text', {
  async reached() {
    // Lets go of the dataset of an earlier run, which would otherwise count as memory held before.
    held = undefined
    const before = await megabytesHeld()
    held = await load()
    return (await megabytesHeld()) - before
  },
  floor: async () => new Blob([await readText()]).size / 1e6,
  limit: 1,
  unit: 'MB',
})

/** A text that no well has in any column. */
const query = 'ژژژ'
const columns = ['owner', 'phone', 'license', 'electricity_bill', 'village']

/**
 * Spreads shared values out to one text for each row, so that the floor looks at as many texts as
 * there are rows.
 */
function textsOf(column: string) {
  const { values, codes } = held?.map(column, searchText) ?? { values: [] }
  return codes ? Array.from(codes, code => values[code] ?? '') : values
}
const searchIn = (column = '') => elapsed(() => held && search(held, { searchKey: column, query }))

/**
 * A dataset keeps the searchable texts of a column once they are made, so each run has to take a
 * column that has not been searched yet.
 */
let run = 0
figure('first search in a column', {
  reached: () => searchIn(columns[run++]),
  floor() {
    const texts = textsOf(columns[run] ?? '')
    return elapsed(() => texts.filter(text => searchText(text).includes(query)))
  },
  limit: 1.5,
})

figure('later searches', {
  reached: () => searchIn('phone'),
  floor() {
    // Prepared outside the timing, so the floor is the bare comparison of finished texts.
    const texts = textsOf('phone')
    return elapsed(() => texts.filter(text => text.includes(query)))
  },
  limit: 4,
})
