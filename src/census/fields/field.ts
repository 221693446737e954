import type { CodeTable } from '@/core/tables/codeTable'

/** What the app knows of a dataset's column. */
export interface Field {
  label: string
  /** How a cell reads; without a kind it stands as it is, or as `names` calls it. */
  kind?: 'yesNo' | 'date' | 'casing' | 'flags'
  names?: CodeTable
}
export type Fields = CodeTable<Field>
