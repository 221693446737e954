import type { CodeTable } from '@/core/tables/codeTable'
import { foldForSearch } from '@/core/values/text'
import type { SourceRecord } from '@/reference/sourceRecord'
import { tellApart } from './distinctions'
import { filterTextOf } from './filterFields'

/** By what a source can be searched for, in the order in which it is offered. */
export const searchFields = {
  id: 'شناسه',
  name: 'نام ایستگاه یا منبع',
  code: 'کد 5 رقمی',
  village: 'آبادی (روستا)',
  tamab: 'کد vidu',
  lng: 'طول جغرافیایی',
  lat: 'عرض جغرافیایی',
} as const satisfies CodeTable

export type SearchField = keyof typeof searchFields

/** A source that can be found, ready for many searches. */
export interface Findable {
  source: SourceRecord
  /** What the user reads. */
  shown: string
  folded: string
}

/** The sources that have a value in the field. */
export function findableSources(sources: readonly SourceRecord[], field: SearchField): Findable[] {
  return sources.flatMap(source => {
    const shown = String(source[field] ?? '')
    return shown ? { source, shown, folded: foldForSearch(shown) } : []
  })
}

/** How many sources a picker lists. */
export const mostSuggested = 10

/**
 * The first sources that a typed text finds; without a text simply the first. One more than is listed tells that
 * there are others.
 */
export function suggestSources<Entry extends Findable>(entries: readonly Entry[], typed: string) {
  const wanted = foldForSearch(typed.trim())
  const found: Entry[] = []
  for (const entry of entries) {
    if (found.length > mostSuggested) break
    if (entry.folded.includes(wanted)) found.push(entry)
  }
  return found
}

/** What may tell a source from another, the plainest first. No two have the same id. */
const marks: readonly ((source: SourceRecord) => string)[] = [
  ({ name }) => String(name ?? ''),
  source => filterTextOf('type', source),
  source => filterTextOf('study', source),
  ({ code }) => (code ? `کد ${code}` : ''),
  ({ id }) => `${searchFields.id} ${id}`,
]

/** What tells an entry from those that read the same. */
export function distinctionOf({ source, folded }: Findable, entries: readonly Findable[]) {
  const twins = entries.filter(entry => entry.folded === folded)
  return tellApart(
    source,
    twins.map(twin => twin.source),
    marks,
  )
}
