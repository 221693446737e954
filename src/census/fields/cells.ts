import type { DatasetType } from './sourceTypes'

/** What a dataset holds of a source in one column; nothing where the row is shorter than the others. */
export type Cell = string | number | boolean | null | undefined

/** One source of a dataset, by column, with the type of its dataset. */
export type CensusRow = Record<string, Cell> & { type: DatasetType }

export const cellText = (cell: Cell) => String(cell ?? '')

const decimal = /^\s*[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?\s*$/i

/** The number that a cell spells; `NaN` for every other cell, an empty one included. */
export function cellNumber(cell: Cell) {
  if (typeof cell === 'string') return decimal.test(cell) ? Number(cell) : NaN
  return typeof cell === 'number' ? cell : typeof cell === 'boolean' ? Number(cell) : NaN
}

const yesNo = new Map<Cell, string>([
  ...[true, 1, '1', 'true'].map(yes => [yes, '1'] as const),
  ...[false, 0, '0', 'false'].map(no => [no, '0'] as const),
])

/** "1" for yes, "0" for no; nothing for what is neither. */
export const cellYesNo = (cell: Cell) => yesNo.get(cell)
