import type { Source } from './sourceCatalogue'

/** For tests: as when somebody at the office corrects a source. */
export function changeSource(sources: Source[], id: number, change: Partial<Source>) {
  const source = sources.find(source => source.id === id)
  if (!source) throw new Error(`The catalogue has no source ${id}. It counts from ${sources[0]?.id}.`)
  return Object.assign(source, change, { updated_at: new Date().toISOString() })
}
