import { flagLabels, lookUp } from '@/core/tables/codeTable'
import { JalaliDate } from '@/core/values/dates'
import { cellNumber, cellText, cellYesNo, type Cell } from './cells'
import type { Field } from './field'
import { fieldOf } from './fields'
import type { DatasetType } from './sourceTypes'

/** Above this many inches a casing diameter stands for an open-mouth well. */
const openMouth = 20_000

const asStored = (cell: Cell, { names = {} }: Field) => lookUp(names, cellText(cell)) ?? cellText(cell)

const readAs: Record<NonNullable<Field['kind']>, typeof asStored> = {
  yesNo: (cell, field) => asStored(cellYesNo(cell), field),
  date: cell => JalaliDate.format(cellText(cell)) || cellText(cell),
  casing: cell => (cellNumber(cell) > openMouth ? 'دهانه گشاد' : cellText(cell)),
  flags: (cell, { names = {} }) => flagLabels(names, cellText(cell)),
}

/** The text that a user reads in a column of a source. */
export function formatCensusValue(column: string, row: Record<string, Cell>, type: DatasetType) {
  const field = fieldOf(type, column)
  const cell = row[column]
  if (!field || cellText(cell) === '') return cellText(cell)
  return field.kind ? readAs[field.kind](cell, field) : asStored(cell, field)
}
