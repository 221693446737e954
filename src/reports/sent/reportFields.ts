import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { CompanyNames } from '@/core/tables/companies'
import {
  FlowMeasuringMethods,
  LevelArray,
  LevelMeasuringMethods,
  NotMeasuredCode,
  NotMeasuredReasons,
  SoilArray,
} from '@/reports/questions/measuringCodes'
import { coverage } from '@/reports/questions/siteQuestions'
import { theftActions, theftKinds } from '@/reports/theft/theftQuestions'
import { chosenValues, readList } from '@/ui/forms/fieldValues'
import type { FieldsType } from '@/ui/record/informationRows'
import { changedAt, type ReportRecord } from './reportRecord'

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
  JsonArrayField: ['antenna', 'use_status', 'signal'],
  ServerTimeField: ['deleted_at', 'updated_at', 'created_at'],
  ExistField: [],
  LargeField: ['description', 'desc'],
  NotShowField: [],
} satisfies Required<FieldsType>

/** What every kind of report has below its own fields. */
const commonLabels: CodeTable = {
  description: 'توضیحات',
  desc: 'توضیحات',
  apr_at: 'زمان تایید',
  created_at: 'تاریخ ایجاد (ثبت)',
  updated_at: 'آخرین ویرایش',
  deleted_at: 'غیرفعال کردن',
}

export const withCommonLabels = (labels: CodeTable | undefined): CodeTable =>
  labels ? { ...labels, ...commonLabels } : {}

export const getTranslateValue = (field: string, { company }: { company?: unknown }) =>
  (field === 'company' && lookUp(CompanyNames, company as string)) || ''

/** Answers that some reports hold as codes, by label set. */
const codedAnswers: CodeTable<CodeTable<CodeTable>> = {
  Theft: { report: theftKinds, action: theftActions },
  HydrometryMeasurement: {
    water_level: LevelArray,
    soil_level: SoilArray,
    branch_number: { 0: 'عدم اندازهگیری' },
  },
  QuantityMeasurement: {
    flow: NotMeasuredCode,
    method: FlowMeasuringMethods,
    reason: NotMeasuredReasons,
  },
  QualityMeasurement: {
    flow: NotMeasuredCode,
    level: NotMeasuredCode,
    f_mtd: FlowMeasuringMethods,
    l_mtd: LevelMeasuringMethods,
    reason: NotMeasuredReasons,
  },
  ObservationMeasurement: {
    depth: NotMeasuredCode,
    method: LevelMeasuringMethods,
    reason: NotMeasuredReasons,
  },
}

/** Several answers in one field. They come as a list, as its JSON text, or as the sum of their bits. */
const severalAnswers = {
  antenna: coverage.antenna,
  signal: coverage.signal,
  use_status: { bitmask: true, options: ['صنعت', 'کشاورزی', 'دامداری', 'پرورش ماهی', 'سایر'] },
}

function listed(field: keyof typeof severalAnswers, stored: unknown) {
  const isMask = !Array.isArray(stored) && /^\d+$/.test(String(stored))
  if (isMask) return chosenValues(severalAnswers[field], stored)
  const list = readList(stored)
  return list.length ? list : stored
}

/** The report with codes in words, and its last change as its reader means it. */
export function readable(report: ReportRecord, report_key: string): ReportRecord {
  const codes = lookUp(codedAnswers, report_key) ?? {}
  const words = Object.entries(codes).map(([field, table]) => {
    const stored = report[field]
    return [field, lookUp(table, stored as string) ?? stored]
  })
  const lists = (Object.keys(severalAnswers) as (keyof typeof severalAnswers)[]).map(field => [
    field,
    listed(field, report[field]),
  ])
  return { ...report, ...Object.fromEntries([...words, ...lists]), updated_at: changedAt(report) }
}
