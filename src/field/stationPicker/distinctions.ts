import { foldForSearch } from '@/core/values/text'

/**
 * What tells an item from others that read the same, and no more than that takes; no text where none does. `marks` say
 * what may tell them apart, the plainest first.
 */
export function tellApart<Item>(
  item: Item,
  twins: readonly Item[],
  marks: readonly ((item: Item) => string)[],
) {
  const told: string[] = []
  let left = twins
  for (const markOf of marks) {
    const mark = markOf(item)
    const same = left.filter(twin => foldForSearch(markOf(twin)) === foldForSearch(mark))
    if (!mark || same.length === left.length) continue
    told.push(mark)
    left = same
  }
  return told.join('، ')
}
