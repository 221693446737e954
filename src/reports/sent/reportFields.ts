import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { CompanyNames } from '@/core/tables/companies'
import { isChoiceList } from '@/ui/forms/choices'
import { chosenValues, readList } from '@/ui/forms/fieldValues'
import { changedAt } from '@/ui/lists/changedAt'
import type { FieldsType } from '@/ui/record/informationRows'
import { commonLabels, ReportFieldSets, type ListedField } from './reportLabels'
import type { ReportRecord } from './reportRecord'

/** How the fields of a report read; every other field reads as it is stored. */
export const fieldKinds = {
  TranslateFiled: [],
  HeaderFiled: [],
  FloatNumberFiled: [],
  DateFiled: ['discharging_time', 'charging_time', 'contractors_date', 'supervisor_date'],
  MaskFiled: [],
  DateTimeFiled: [
    'occurrence_at',
    'call_at',
    'start_time',
    'stop_time',
    'logger_start_time',
    'logger_stop_time',
  ],
  ExactTimeField: [],
  JsonArrayField: ['antenna', 'use_status', 'signal'],
  ServerTimeField: ['deleted_at', 'updated_at', 'created_at'],
  ExistField: [],
  LargeField: ['problem_statement', 'actions_taken', 'description', 'desc'],
  NotShowField: [],
} satisfies Required<FieldsType>

export const withCommonLabels = (labels: CodeTable | undefined): CodeTable =>
  labels ? { ...labels, ...commonLabels } : {}

export const getTranslateValue = (field: string, { company }: { company?: unknown }) =>
  (field === 'company' && lookUp(CompanyNames, company as string)) || ''

/** Several answers in one field. They come as a list, as its JSON text, or as the sum of their bits. */
function severalAnswers(field: ListedField, stored: unknown) {
  const isMask = !Array.isArray(stored) && /^\d+$/.test(String(stored))
  if (isMask) return chosenValues(field, stored)
  const list = readList(stored)
  return list.length ? list : stored
}

function answerInWords(field: ListedField, stored: unknown) {
  if (field.bitmask) return severalAnswers(field, stored)
  const codes = isChoiceList(field.options) ? {} : (field.options ?? {})
  return lookUp(codes, stored as string) ?? stored
}

/** The report with codes in words, and its last change as its reader means it. */
export function reportInWords(report: ReportRecord, report_key: string): ReportRecord {
  const fields = Object.entries(lookUp(ReportFieldSets, report_key) ?? {})
  const words = fields.map(([name, field]) => [name, answerInWords(field, report[name])])
  return { ...report, ...Object.fromEntries(words), updated_at: changedAt(report) }
}
