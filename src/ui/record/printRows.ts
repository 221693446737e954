import { lookUp } from '@/core/tables/codeTable'
import { FormSectionTitles } from '@/core/tables/waterSources'
import { textSizeClass } from '@/core/values/text'
import { ValidationMessages } from '@/core/values/validationMessages'
import type { Failure } from '@/core/values/validators'

export interface PrintCell {
  /** The key of the field. */
  id: string
  class: string
  /** What is wrong with the field, if anything. */
  title: string | null
  colspan: 1 | 2
  value: string
}

/** A section of a record as a table to read. */
export interface PrintSection {
  rows: PrintCell[][]
  header: { id: string; error: number; value: string }
}

/** An empty list, which can be asked for rows all the same. */
type NoSection = [] & { [Key in keyof PrintSection]?: undefined }

/** What is read of a field's definition. */
export interface PrintField {
  label?: string | null
  print?: string | number | null
}

/** Label and value beside each other, or one under the other when either is long. */
function rowsOf(id: string, label: string, print: string, message: string | undefined, limit: number) {
  const large = [label, print].some(text => textSizeClass(text, limit) === 'large')
  const cell = (side: 'right' | 'left', value: string): PrintCell => ({
    id,
    class: `${large ? 'large-' : ''}${side}-mode${message === undefined ? '' : ' error-mode'}`,
    title: message ?? null,
    colspan: large ? 2 : 1,
    value,
  })
  const cells = [cell('right', label), cell('left', print || message || '')]
  return large ? cells.map(alone => [alone]) : [cells]
}

/**
 * The table of a form's section: the fields that have something to print, and those that a rule refuses.
 * Without `printAll` only the latter.
 */
export function buildPrintRows(
  section: string,
  fields: Readonly<Record<string, PrintField>> | null | undefined,
  errors: readonly Failure[] = [],
  printAll = true,
  limit = 32,
): PrintSection | NoSection {
  const messages = new Map(
    errors.map(({ $property, $validator }) => [$property, ValidationMessages[$validator] ?? '']),
  )
  const rows = Object.entries(fields ?? {}).flatMap(([id, { label, print }]) => {
    const text = String(print ?? '')
    const isShown = label && ((printAll && text) || messages.has(id))
    return isShown ? rowsOf(id, label, text, messages.get(id), limit) : []
  })
  if (!section || !rows.length) return []

  const title = lookUp(FormSectionTitles, section) ?? section
  return { rows, header: { id: section, error: messages.size, value: title } }
}
