import type { CensusRow } from '@/census/fields/cells'
import type { DatasetType } from '@/census/fields/sourceTypes'
import type { Dataset } from './dataset'
import { download, openKept, renewKept } from './datasetFiles'
import { unpackFile } from './decodeFile'
import { filterOptions, type FilterOptions } from './filterValues'
import { mapPoints, type PointsWanted } from './mapPoints'
import { readDataset } from './readDataset'
import { countRows, rowFilter, type RowFilter } from './rowFilter'
import { search, type Search } from './search'

/** Names a dataset: its type, ":" and the province. */
interface Keyed {
  key: string
}
export interface Load extends Keyed, RowFilter {
  /** Of the dataset's file. */
  url: string
  password: string
  sourceType: DatasetType
}

interface Loaded {
  dataset: Dataset
  options: FilterOptions
}

/** What the census worker can be asked. It owns the datasets, since no screen could hold one. */
export function createCensusCalls() {
  const datasets = new Map<string, Loaded>()
  const loads = new Map<string, Promise<Loaded>>()
  /** How much has come of those that are downloaded. */
  const shares = new Map<string, number>()
  let lastLoad: Promise<unknown> = Promise.resolve()
  let lastRenewal: Promise<unknown> = Promise.resolve()

  function find(key: string) {
    const loaded = datasets.get(key)
    if (!loaded) throw new Error('Census dataset is not loaded.')
    return loaded.dataset
  }

  async function readFile({ key, url, password, sourceType }: Load) {
    const read = (packed: Uint8Array<ArrayBuffer>) => readDataset(unpackFile(packed), sourceType)
    const readKept = async () => {
      const packed = await openKept(url, password)
      return packed && read(packed)
    }
    // A damaged file, or one of an earlier password, counts as none.
    const kept = await readKept().catch(error => console.info('[census] The kept file is of no use:', error))
    if (kept) lastRenewal = lastRenewal.then(() => renewKept(url, password))

    const dataset = kept ?? (await read(await download(url, password, share => shares.set(key, share))))
    const loaded = { dataset, options: filterOptions(dataset) }
    datasets.set(key, loaded)
    return loaded
  }

  /** One file after the other, and each only once: two at a time would need the memory of both. */
  function loadInTurn(payload: Load) {
    const load = lastLoad
      .then(() => readFile(payload))
      .finally(() => {
        loads.delete(payload.key)
        shares.delete(payload.key)
      })
    lastLoad = load.catch(() => {})
    loads.set(payload.key, load)
    return load
  }

  return {
    async load(payload: Load) {
      const { key, password } = payload
      if (!datasets.has(key) && !password) throw new Error('Census password is empty.')
      const { dataset, options } = datasets.get(key) ?? (await (loads.get(key) ?? loadInTurn(payload)))
      const { columns, keyIndex } = dataset
      const count = countRows(dataset, rowFilter(dataset, payload))
      return { columns, keyIndex, filterOptions: options, count }
    },
    /** How much of these datasets is here, from 0 to 1; null unless one is downloaded whose length is known. */
    arrived({ keys }: { keys: string[] }) {
      if (!shares.size) return null
      const sum = keys.reduce((sum, key) => sum + (datasets.has(key) ? 1 : (shares.get(key) ?? 0)), 0)
      return sum / keys.length
    },
    filter({ key, ...filter }: Keyed & RowFilter) {
      const dataset = find(key)
      return { count: countRows(dataset, rowFilter(dataset, filter)) }
    },
    search: ({ key, ...sought }: Keyed & Search) => search(find(key), sought),
    getMapPoints: ({ key, ...wanted }: Keyed & PointsWanted) => mapPoints(find(key), wanted),
    /** One source by its row, with the type of its dataset; null for a row that doesn't exist. */
    select({ key, rowIndex }: Keyed & { rowIndex: number }): CensusRow | null {
      const { columns, count, sourceType, cellsAt } = find(key)
      if (!Number.isInteger(rowIndex) || rowIndex < 0 || rowIndex >= count) return null
      const source = Object.fromEntries(cellsAt(rowIndex).map((cell, place) => [columns[place], cell]))
      return { ...source, type: (source.type as DatasetType) || sourceType }
    },
    release: ({ key }: Keyed) => void datasets.delete(key),
  }
}

export type CensusCalls = ReturnType<typeof createCensusCalls>
