import type { CodeTable } from '@/core/tables/codeTable'
import { normalizePersian } from '@/core/values/text'
import type { SourceRecord } from '@/reference/sourceRecord'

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

/** Whichever keyboard wrote the letters and digits of a text, and however large. */
const foldLetters = (text: string) => normalizePersian(text).toLowerCase()

/** The sources that have a value in the field. */
export function findableSources(sources: readonly SourceRecord[], field: SearchField): Findable[] {
  return sources.flatMap(source => {
    const shown = String(source[field] ?? '')
    return shown ? { source, shown, folded: foldLetters(shown) } : []
  })
}

/** The first sources that a typed text finds; without a text simply the first. */
export function suggestSources(entries: readonly Findable[], typed: string, most = 10) {
  const wanted = foldLetters(typed.trim())
  const found: Findable[] = []
  for (const entry of entries) {
    if (found.length === most) break
    if (entry.folded.includes(wanted)) found.push(entry)
  }
  return found
}
