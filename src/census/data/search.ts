import type { Cell } from '@/census/fields/cells'
import { testByRow } from './column'
import type { Dataset } from './dataset'
import { rowFilter, type RowFilter } from './rowFilter'
import { searchText } from './searchText'

export interface Search extends RowFilter {
  /** The column that is searched. */
  searchKey?: string
  query?: string
  /** Most rows to find; 10 if it isn't told. */
  limit?: number
}

/** The first sources whose cell contains the text; without a text, the first that pass the filter. */
export function search(dataset: Dataset, { searchKey = '', query = '', limit = 0, ...filter }: Search) {
  if (!Object.hasOwn(dataset.keyIndex, searchKey)) return []
  const sought = searchText(query)
  const texts = sought ? dataset.texts(searchKey) : undefined
  const contains = texts ? testByRow(texts, text => text.includes(sought)) : () => true
  const passes = rowFilter(dataset, filter)

  const found: Cell[][] = []
  const most = limit > 0 ? limit : 10
  for (let row = 0; row < dataset.count && found.length < most; row++)
    if (contains(row) && passes(row)) found.push(dataset.cellsAt(row))
  return found
}
