import { foldForSearch } from '@/core/values/text'

const shortest = 2

/**
 * Tells of a row whether a search shows it, given the texts that the row can be found by. One letter finds
 * nothing; a row without any text can't be searched for and always shows.
 */
export function searchFor(query: string) {
  const wanted = foldForSearch(query.trim())

  return (...texts: readonly (string | number | null | undefined)[]) => {
    const given = texts.filter(text => text || text === 0)
    if (!wanted || !given.length) return true
    return wanted.length >= shortest && foldForSearch(given.join(' ')).includes(wanted)
  }
}
