import type { Cell } from '@/census/fields/cells'

const rowsBegin = /"rows"\s*:\s*\[/
const [quote, escape, open, close] = [...'"\\[]'].map(sign => sign.charCodeAt(0))

/**
 * Reads the JSON text of a dataset while it arrives, since all of it at once would need more memory than a phone
 * has: `take` gets the rows in portions, and `finish` gives the object with an empty list in their place.
 */
export function createRowReader(take: (rows: Cell[][]) => void) {
  let around = ''
  let place: 'before' | 'within' | 'after' = 'before'
  /** The beginning of a row whose end is still to come. */
  let rest = ''
  let depth = 0
  let isQuoted = false
  /** How many signs of the next portion belong to an escape that the last one began. */
  let skipped = 0

  const parse = (rows: string) => take(JSON.parse(`[${rows.replace(/^\s*,/, '')}]`))

  function readRows(text: string) {
    let wholeRows = 0
    let at = skipped
    for (; at < text.length; at++) {
      const sign = text.charCodeAt(at)
      if (isQuoted) {
        if (sign === escape) at++
        else if (sign === quote) isQuoted = false
      } else if (sign === quote) isQuoted = true
      else if (sign === open) depth++
      else if (sign === close) {
        if (!depth) return endRows(text, at)
        if (--depth === 0) wholeRows = at + 1
      }
    }
    skipped = at - text.length
    if (wholeRows) parse(rest + text.slice(0, wholeRows))
    rest = (wholeRows ? '' : rest) + text.slice(wholeRows)
  }

  function endRows(text: string, end: number) {
    parse(rest + text.slice(0, end))
    place = 'after'
    around += text.slice(end)
  }

  return {
    read(text: string) {
      if (place === 'within') return readRows(text)
      around += text
      const begin = place === 'before' && rowsBegin.exec(around)
      if (!begin) return
      place = 'within'
      const start = begin.index + begin[0].length
      const rows = around.slice(start)
      around = around.slice(0, start)
      readRows(rows)
    },
    finish: (): unknown => JSON.parse(around),
  }
}
