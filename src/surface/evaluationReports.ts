/*
 * Describes the clerk evaluation as three kinds of report, for hydrometry, evaporation and rain
 * stations, which share one base and differ in access, slot, station types and, for evaporation,
 * the form.
 */
import { HydrometryTypes } from '@/core/tables/stations'
import type { ReportKinds } from '@/reports/sent/reportTypes'
import { always, never } from '@/ui/forms/questions'
import { evaluation } from './evaluationQuestions'

/**
 * The form in this base never asks about the noon reading, which holds for SHE and SRE as they
 * bring none of their own.
 */
const clerkEvaluation = {
  url: 'evaluations',
  report_key: 'Evaluation',
  label: 'ارزیابی متصدی',
  form: evaluation(never),
  fields: {
    clerk_presence: 'حضور هنگام بازدید',
    clerk_socializing: 'برخورد و آداب معاشرت',
    clerk_obligation: 'تعهد و مسئولیت پذیری',
    clerk_literacy: 'وضعیت سواد و تحصیلات',
    clerk_update: 'آشنایی با ابزارهای هوشمند',
    station_access: 'وضعیت و نحوه دسترسی',
    clerk_commuting: 'نحوه رفت و آمد',
    station_distance: 'فاصله ایستگاه (متر)',
  },
}

/**
 * The base is spread first so that later keys win: SEE thereby replaces the form with one that
 * asks about noon.
 */
export const evaluationReports = {
  SHE: {
    ...clerkEvaluation,
    access: 'Surface_Hydrometry',
    slot: 'ارزیابی متصدی هیدرومتری',
    types: HydrometryTypes,
  },
  SEE: {
    ...clerkEvaluation,
    access: 'Surface_Evaporation',
    slot: 'ارزیابی متصدی تبخیرسنجی',
    types: [11],
    form: evaluation(always),
  },
  SRE: {
    ...clerkEvaluation,
    access: 'Surface_Rain',
    slot: 'ارزیابی متصدی بارانسنجی',
    types: [13],
  },
} satisfies ReportKinds
