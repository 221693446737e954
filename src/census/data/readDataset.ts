import type { Cell } from '@/census/fields/cells'
import type { DatasetType } from '@/census/fields/sourceTypes'
import { sleep } from '@/core/values/sleep'
import { blockSize, createColumn } from './column'
import { createDataset } from './dataset'
import { createRowReader } from './rowReader'

/** How long reading may hold up what else is asked of the worker, in milliseconds. */
const longestStretch = 50

const emptyBlock: Cell[][] = Array.from({ length: blockSize }, () => [])

/** Takes rows of any length and turns them into columns. */
function createTable() {
  const columns: ReturnType<typeof createColumn>[] = []
  const lengths = createColumn()
  let waiting: Cell[][] = []
  let count = 0

  /** One that no row had a cell for until now. */
  function lateColumn() {
    const column = createColumn()
    for (let row = 0; row < count; row += blockSize) column.add(emptyBlock, 0)
    return column
  }

  function addBlock(rows: Cell[][]) {
    const width = Math.max(...rows.map(row => row.length))
    while (columns.length < width) columns.push(lateColumn())
    columns.forEach((column, place) => column.add(rows, place))
    lengths.add(
      rows.map(row => [row.length]),
      0,
    )
    count += rows.length
  }

  return {
    add(rows: Cell[][]) {
      waiting = waiting.concat(rows)
      while (waiting.length >= blockSize) addBlock(waiting.splice(0, blockSize))
    },
    finish(names: string[], sourceType: DatasetType) {
      if (waiting.length) addBlock(waiting)
      while (columns.length < names.length) columns.push(lateColumn())
      const finished = columns.slice(0, names.length).map(column => column.finish())
      return createDataset(sourceType, names, finished, lengths.finish(), count)
    },
  }
}

const isFile = (file: unknown): file is { columns: string[] } =>
  Array.isArray(Object(file).columns) && Array.isArray(Object(file).rows)

/** Reads the JSON text of a dataset as it arrives, and lets other work have its turn in between. */
export async function readDataset(text: ReadableStream<string>, sourceType: DatasetType) {
  const table = createTable()
  const rows = createRowReader(table.add)
  const reader = text.getReader()
  let started = performance.now()
  for (let part = await reader.read(); !part.done; part = await reader.read()) {
    rows.read(part.value)
    if (performance.now() - started < longestStretch) continue
    await sleep(0)
    started = performance.now()
  }
  const file = rows.finish()
  if (!isFile(file)) throw new Error('Invalid census file format.')
  return table.finish(file.columns, sourceType)
}
