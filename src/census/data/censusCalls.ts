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

/** Takes steps one after the other. */
function createTurns() {
  let last: Promise<unknown> = Promise.resolve()
  return <Result>(step: () => Promise<Result>) => {
    const turn = last.then(step)
    last = turn.catch(() => {})
    return turn
  }
}

/** What the census worker can be asked. It owns the datasets, since no screen could hold one. */
export function createCensusCalls() {
  const datasets = new Map<string, Loaded>()
  const loads = new Map<string, Promise<Loaded>>()
  /** How much has come of those that are downloaded. */
  const shares = new Map<string, number>()
  /** Keys of the datasets that a screen shows or waits for. */
  const wanted = new Set<string>()
  /** What needs the line, the one that is downloaded first. */
  const downloads: { key: string; stop: AbortController }[] = []
  const downloadInTurn = createTurns()
  const renewInTurn = createTurns()
  /** Two files at a time would need the memory of both. */
  const unpackInTurn = createTurns()

  function find(key: string) {
    const loaded = datasets.get(key)
    if (!loaded) throw new Error('Census dataset is not loaded.')
    return loaded.dataset
  }

  function checkWanted(key: string) {
    if (!wanted.has(key)) throw new Error('Nobody waits for this dataset any more.')
  }
  /** A download that nobody wants any more goes on for the next time, unless somebody waits for another one. */
  function makeWay() {
    const [first, ...others] = downloads
    if (!first || wanted.has(first.key) || !others.some(({ key }) => wanted.has(key))) return
    loads.delete(first.key)
    first.stop.abort()
  }

  async function fetchFile({ key, url, password }: Load) {
    const own = { key, stop: new AbortController() }
    downloads.push(own)
    makeWay()
    try {
      return await downloadInTurn(async () => {
        checkWanted(key)
        return download(url, password, {
          signal: own.stop.signal,
          hearShare: share => shares.set(key, share),
        })
      })
    } finally {
      downloads.splice(downloads.indexOf(own), 1)
      makeWay()
    }
  }

  async function readFile(payload: Load) {
    const { key, url, password, sourceType } = payload
    const read = (packed: Uint8Array<ArrayBuffer>) => readDataset(unpackFile(packed), sourceType)
    const readKept = async () => {
      const packed = await openKept(url, password)
      return packed && read(packed)
    }
    const readNew = async () => {
      const packed = await fetchFile(payload)
      checkWanted(key)
      return unpackInTurn(() => read(packed))
    }
    // A damaged file, or one of an earlier password, counts as none.
    const kept = await unpackInTurn(readKept).catch(error =>
      console.info('[census] The kept file is of no use:', error),
    )
    if (kept) renewInTurn(() => renewKept(url, password))

    const dataset = kept ?? (await readNew())
    const loaded = { dataset, options: filterOptions(dataset) }
    checkWanted(key)
    datasets.set(key, loaded)
    return loaded
  }

  /** Each file only once, whoever waits for it. */
  function startLoad(payload: Load) {
    const { key } = payload
    const load = readFile(payload).finally(() => {
      if (loads.get(key) === load) loads.delete(key)
      shares.delete(key)
    })
    loads.set(key, load)
    return load
  }

  return {
    async load(payload: Load) {
      const { key, password } = payload
      wanted.add(key)
      if (!datasets.has(key) && !password) throw new Error('Census password is empty.')
      const { dataset, options } = datasets.get(key) ?? (await (loads.get(key) ?? startLoad(payload)))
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
    release({ key }: Keyed) {
      wanted.delete(key)
      datasets.delete(key)
      makeWay()
    },
  }
}

export type CensusCalls = ReturnType<typeof createCensusCalls>
