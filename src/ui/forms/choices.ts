import { normalizePersian } from '@/core/values/text'
import type { ChoiceEntry, ChoiceTable } from './field'

export interface Choice {
  /** What the form stores. */
  value: string
  /** What the user reads, with Latin digits. */
  label: string
  id: string | number | null
}

const choice = (value: string | number, name: string | number, id: Choice['id'] = null): Choice => ({
  value: String(value),
  label: normalizePersian(String(name)),
  id,
})

const choiceOf = (entry: ChoiceEntry) =>
  typeof entry === 'object' ? choice(entry.value, entry.name, entry.id) : choice(entry, entry)

/** The choices of a list or code table, all or those of `orders` that have a label. */
export function choicesOf(
  table: ChoiceTable | null | undefined,
  orders?: readonly (string | number)[] | null,
) {
  const choices = isChoiceList(table)
    ? table.map(choiceOf)
    : Object.entries(table ?? {}).map(([value, label]) => choice(value, label))
  if (!orders) return choices
  return orders.flatMap(key => choices.find(({ value }) => value === String(key)) ?? [])
}

/** `Array.isArray` that knows read-only lists. */
export function isChoiceList(table: ChoiceTable | null | undefined): table is readonly ChoiceEntry[] {
  return Array.isArray(table)
}

/**
 * The width that the tiles of these choices need: the longest one decides, unless it stands alone beside many short ones.
 * A tick box takes four letters.
 */
export function tileWidth(choices: readonly Choice[], withBox = false) {
  const lengths = choices.map(({ label }) => label.length).sort((a, b) => b - a)
  const longest = (lengths[choices.length > 6 ? 1 : 0] ?? 0) + (withBox ? 4 : 0)
  if (longest <= 4) return 'is-short'
  if (longest <= 12) return undefined
  return longest <= 22 ? 'is-medium' : 'is-long'
}
