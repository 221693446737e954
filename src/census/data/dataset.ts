import { cellNumber, type Cell } from '@/census/fields/cells'
import type { DatasetType } from '@/census/fields/sourceTypes'
import type { Column, RowValues } from './column'
import { searchText } from './searchText'

/** The sources of one type in one province, column by column: as rows they would need several times the memory. */
export function createDataset(
  sourceType: DatasetType,
  names: string[],
  columns: Column[],
  /** How many cells each row has; a short row lacks the last ones. */
  lengths: Column,
  count: number,
) {
  /** The place of each column; of two with one name the later has it. */
  const keyIndex: Record<string, number> = Object.fromEntries(names.map((name, place) => [name, place]))

  /** What `read` makes of the cells of a column; nothing where there is no such column. */
  function map<Value>(name: string, read: (cell: Cell) => Value): RowValues<Value> | undefined {
    return Object.hasOwn(keyIndex, name) ? columns[keyIndex[name] as number]?.map(read) : undefined
  }

  /** The same, kept for the next time. */
  function remembered<Value>(read: (cell: Cell) => Value) {
    const known = new Map<string, RowValues<Value> | undefined>()
    return (name: string) => {
      if (!known.has(name)) known.set(name, map(name, read))
      return known.get(name)
    }
  }

  return {
    sourceType,
    columns: names,
    keyIndex,
    count,
    map,
    numbers: remembered(cellNumber),
    texts: remembered(searchText),
    cellsAt: (row: number): Cell[] =>
      columns.slice(0, Number(lengths.cellAt(row))).map(column => column.cellAt(row)),
  }
}

export type Dataset = ReturnType<typeof createDataset>
