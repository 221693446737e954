import { readJsonList } from '@/core/values/records'

type Answers = Readonly<Record<string, unknown>>

/** Lists are JSON text, in any order and with codes as numbers or texts. Null is no list: it allows nothing. */
function comparable(answer: unknown) {
  const text = String(answer || '[]')
  return text.startsWith('[') ? readJsonList(text).map(String).sort().join() : text
}

/**
 * Whether a colleague has given or taken any of this since the form was opened. `known` is what the form began with and
 * what it has posted: the answer to that may have got lost.
 */
export const isChangedByColleague = (names: readonly string[], known: readonly Answers[], latest: Answers) =>
  names.some(name => !known.some(answers => comparable(answers[name]) === comparable(latest[name])))
