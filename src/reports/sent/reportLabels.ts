import { mapTable, type CodeTable } from '@/core/tables/codeTable'
import type { Field } from '@/ui/forms/field'

type Answers = Readonly<Record<string, string>>

/** What the list takes from a question: its label, and how a stored answer reads. */
export type ListedField = Pick<Field, 'label' | 'options' | 'bitmask'>

/** A form with its questions, as `formOf` makes it. */
export interface AskedForm {
  readonly empty: Answers
  fieldsAfter(answers: Answers): CodeTable<Field>
}

/** The form behind a kind of report, and in what the list differs from it. */
export interface ListedForm {
  readonly form?: AskedForm
  /**
   * Labels that the list says otherwise, mostly shorter; "" leaves a field out. Fields that the form doesn't
   * have follow in the order of this table.
   */
  readonly fields?: CodeTable<string | ListedField>
  /** Fields that change places among themselves. */
  readonly order?: readonly string[]
  /** Fields that are posted under one name and listed under another. */
  readonly names?: CodeTable
}

/** What every kind of report has below its own fields. */
export const commonLabels: CodeTable = {
  description: 'توضیحات',
  desc: 'توضیحات',
  apr_at: 'زمان تایید',
  created_at: 'تاریخ ایجاد (ثبت)',
  updated_at: 'آخرین ویرایش',
  deleted_at: 'غیرفعال کردن',
}

function inOrder(names: string[], order: readonly string[]) {
  const moved = order.values()
  return names.map(name => (order.includes(name) ? (moved.next().value ?? name) : name))
}

/** The fields of a report as its list has them. */
export function listedFields({
  form,
  fields = {},
  order = [],
  names = {},
}: ListedForm): CodeTable<ListedField> {
  const asked = form?.fieldsAfter(form.empty) ?? {}
  const own = mapTable(fields, field => (typeof field === 'string' ? { label: field } : field))
  const listed = inOrder(Object.keys({ ...asked, ...own }), order)
    .map(name => [names[name] ?? name, { ...asked[name], ...own[name] }] as const)
    .filter(([name, { label }]) => label && !Object.hasOwn(commonLabels, name))
  return Object.fromEntries(listed)
}

/** The fields of sent reports, by the `report_key` of their kind. */
export const ReportFieldSets: CodeTable<CodeTable<ListedField>> = {}

/** What these fields are called. */
export const ReportLabelSets: CodeTable<CodeTable> = {}

export function addLabelSet(report_key: string, kind: ListedForm) {
  const fields = listedFields(kind)
  if (!Object.keys(fields).length) return
  Object.assign(ReportFieldSets, { [report_key]: fields })
  Object.assign(ReportLabelSets, { [report_key]: mapTable(fields, ({ label }) => label) })
}
