import { cellText, type Cell } from '@/census/fields/cells'
import { normalizePersian } from '@/core/values/text'

const halfSpaces = /\u200c/g

/** A text as a search compares it: the same whichever keyboard wrote it. */
export const searchText = (cell: Cell) =>
  normalizePersian(cellText(cell)).replace(halfSpaces, ' ').toLowerCase()
