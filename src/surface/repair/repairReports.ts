/*
 * Describes two kinds of repair report, for surface water and for groundwater, which share one
 * form, address and report key and differ in access, titles and station types.
 */
import { GroundTypes, SurfaceTypes } from '@/core/tables/stations'
import type { ReportKinds } from '@/reports/sent/reportTypes'
import { repairOperation } from './repairQuestions'

/**
 * The form words the label of a name by the answers, whereas `fields` gives it one fixed text.
 */
const repair = {
  url: 'repairs',
  report_key: 'RepairRestoration',
  form: repairOperation,
  fields: {
    contractors_name: 'نام پیمانکار',
    contractors_date: 'تاریخ ابلاغ قرارداد',
    supervisor_name: 'نام ناظر',
    supervisor_date: 'تاریخ ابلاغ قرارداد',
  },
}

export const repairReports = {
  SRR: {
    ...repair,
    access: 'Surface_Repair',
    label: 'آبهای سطحی',
    slot: 'تعمیر و مرمت آبهای سطحی',
    types: SurfaceTypes,
  },
  GRR: {
    ...repair,
    access: 'Ground_Repair',
    label: 'آبهای زیرزمینی',
    slot: 'تعمیر و مرمت آبهای زیرزمینی',
    types: [...GroundTypes, 120],
  },
} satisfies ReportKinds
