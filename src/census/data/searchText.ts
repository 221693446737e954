import { cellText, type Cell } from '@/census/fields/cells'
import { foldForSearch } from '@/core/values/text'

/** A cell as a search compares it. */
export const searchText = (cell: Cell) => foldForSearch(cellText(cell))
