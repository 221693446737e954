import type { Rules } from '@/core/values/validators'

/** One choice of a field. Where only a text or a number stands, it is both value and name. */
export type ChoiceEntry =
  string | number | { name: string; value: string | number; id?: string | number | null }

/** The choices of a field: a list, or a code table from the stored key to its label. */
export type ChoiceTable = readonly ChoiceEntry[] | Readonly<Record<string, string>>

interface Unit {
  name: string
  /** What turns a value in this unit into the stored one; the stored unit has 1. */
  unit: number
}

type FieldType =
  'text' | 'password' | 'textarea' | 'select' | 'checklist' | 'multiselect' | 'date' | 'datetime'

export type TimeUnit = 'years' | 'months' | 'weeks' | 'days' | 'hours' | 'minutes' | 'seconds'

/** What only a tree-select field reads. */
interface TreeSettings {
  /** Several leaves may be chosen. */
  multiple?: boolean
  searchable?: boolean
  /** Branches tell how many leaves they hold. */
  show_count?: boolean
  /** Only leaves can be chosen. Else the choice of a branch means its leaves. */
  disable_branch?: boolean
  /** The highest height of the open list, in pixels. */
  height?: number
  /** So many chosen items are named; `limit_text` sums up the rest. */
  limit?: number
  limit_text?: (count: number) => string
  /** The field of an item that names it in the place of its label. */
  slot?: string
  placeholder?: string
  clear_value?: string
  no_results?: string
  no_options?: string
  no_children?: string
  loading_text?: string
}

/** Everything about one field as it stands now. `Name` are the form's fields, for the keys that point to another one. */
export interface Field<Name extends string = string> extends TreeSettings {
  label?: string
  type?: FieldType
  /** Drawn among the others. One that says no is also emptied; one without a word is left to the form itself. */
  shown?: boolean
  /** Is not emptied while it isn't shown. */
  keepsValue?: boolean
  /** Must be filled, unless it isn't shown. */
  required?: boolean
  readonly?: boolean
  disabled?: boolean
  /** Help behind the question mark, a text for each line. */
  info?: readonly string[] | null
  /** A remark under the field. It never blocks. */
  warning?: { text: string; class?: string; style?: string } | null
  /** Of a date or a tree: whether the choice can be taken back. */
  clearable?: boolean
  /** Marks the field as valid while nothing is wrong with it, although it is not required. */
  Success?: boolean
  /** The control of the form's `Elements` that draws this field. */
  component?: string
  /** The value as it reads in the tables of a record. */
  print?: string

  // Typed text
  inputmode?: 'text' | 'numeric' | 'decimal' | 'tel' | 'email' | 'url' | 'search' | 'none'
  /** What the browser, a password manager or the keyboard may fill in by itself, as "username". */
  autocomplete?: string
  /** Hands on every key press, for forms whose button waits for a valid text. */
  live?: boolean
  /** Digits that people write in groups: the blanks between them don't count. */
  isGrouped?: boolean
  place?: string
  maxlength?: number
  minlength?: number
  rows?: number
  float?: boolean
  signed?: boolean
  units?: readonly Unit[] | null
  /** Decimals that survive the change of a unit. */
  toFix?: number

  // Choices; beside typed text and dates they are its special values
  options?: ChoiceTable | null
  /** Those keys of `options` that are offered now, in this order. Another single choice is emptied. */
  orders?: readonly (string | number)[] | null
  /** Suggestions while typing. */
  datalist?: ChoiceTable | null
  /** Several choices are stored as the sum of their bits, not as a list. */
  bitmask?: boolean
  /** Only so many choices stay; the latest win. */
  max?: number
  /** A second tap leaves the chosen tile as it is. */
  isFinal?: boolean
  /** Choices that exclude every other one. */
  single?: readonly (string | number)[] | null

  // Dates and times. `min` and `max` mean the distance of the bounds from now, counted in `str`.
  format?: string
  display?: string
  str?: TimeUnit
  min?: number
  init?: 'now' | number | (string & {})
  /** Fields that hold the earliest and the latest allowed value. */
  MinTime?: Name
  MaxTime?: Name
  /** The field of the time that ends what this one begins. They bound each other and are drawn as a pair, here. */
  until?: Name
  jumpMinute?: number
  roundMinute?: boolean
  showNowBtn?: boolean
}

export type FieldName<Data> = keyof Data & string

/** The fields of a form. A name that its data doesn't have is a compile error. */
export type FieldsOf<Data> = { readonly [Name in keyof Data]?: Field<FieldName<Data>> }

/** A form as data. */
export interface FormPlan<Data extends object> {
  /** Every field with its first value, in the order in which a failing form leads to what is wrong. */
  empty: Data
  /** How the fields stand after some answers, in the order in which they are drawn. */
  fieldsAfter(answers: Data): FieldsOf<Data> // a method, so that one list can hold the plans of different forms
  /** The checks of each field. That a required field is filled needs no rule of its own. */
  rules: Rules<Data>
}
