import { lookUp } from '@/core/tables/codeTable'
import { foldForSearch } from '@/core/values/text'
import { tellApart } from '@/field/stationPicker/distinctions'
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

/** What may tell a source from another, the plainest first. */
const marks: readonly ((source: CensusRow) => string)[] = [
  ({ owner }) => cellText(owner),
  ({ village }) => cellText(village),
  ({ f_name }) => (f_name ? `نام پدر ${f_name}` : ''),
  sourceNumber,
  ({ id }) => `شناسه ${id}`,
]

/** For a list in which sources read as `titleOf` says: what tells each from others that read the same. */
export function sourceDistinctions(sources: readonly CensusRow[], titleOf: (source: CensusRow) => string) {
  const titles = sources.map(source => foldForSearch(titleOf(source)))
  return sources.map((source, place) =>
    tellApart(
      source,
      sources.filter((_, twin) => titles[twin] === titles[place]),
      marks,
    ),
  )
}
