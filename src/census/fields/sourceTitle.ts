import { lookUp } from '@/core/tables/codeTable'
import { cellText, type CensusRow } from './cells'
import { CensusFieldLabels } from './fields'
import type { DatasetType } from './sourceTypes'

/** What people call a source. */
export const sourceName = ({ name, owner, village }: Partial<CensusRow>) => cellText(name || owner || village)

/** The number by which offices know a source, with what kind of number it is. */
export function sourceNumber(source: CensusRow) {
  if (source.class) return `کلاسه چاه: ${source.class}`
  if (source.samab) return `اشتراک ساماب: ${source.samab}`
  if (source.license && source.type === 'Well') return `شماره پروانه: ${source.license}`
  const column = ['mo_he', 'm', 'n', 'a'].find(column => source[column])
  if (!column) return ''
  const label = lookUp(CensusFieldLabels[source.type as DatasetType] ?? {}, column)
  return [label, source[column]].filter(Boolean).join(' : ')
}
