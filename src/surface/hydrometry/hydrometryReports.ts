/*
 * Describes the two hydrometry reports to the rest of the program: where each is posted, which
 * access it needs, and how a sent one is shown. The measurement is listed through labels for its
 * posted fields, the visit through its own form.
 */
import { HydrometryTypes } from '@/core/tables/stations'
import { LevelArray, SoilArray } from '@/reports/questions/measuringCodes'
import type { ReportKinds } from '@/reports/sent/reportTypes'
import { riverLabels } from './riverFlow'
import { stationVisit } from './visitQuestions'

/**
 * `satisfies` checks the entries against `ReportKinds` but keeps their exact keys and types for
 * those who import them.
 */
export const hydrometryReports = {
  /** It lists the record as it is posted, with totals that nobody is asked for, and not the questions. */
  SHM: {
    url: 'hydrometries',
    access: 'Surface_Hydrometry',
    report_key: 'HydrometryMeasurement',
    label: 'گزارش اندازهگیری',
    slot: 'گزارشات اندازهگیری هیدرومتری',
    // Loaded only when called, so the view of the branches adds nothing to the first load. Fields
    // with `options` can hold a code in place of a plain value, such as 0 for a discharge that was
    // not measured.
    details: () => import('./SentBranches.vue'),
    fields: {
      water_level: { label: 'اشل (سانتیمتر)', options: LevelArray },
      flow_status: 'نوع جریان',
      soil_level: { label: 'اشل خاک (سانتیمتر)', options: SoilArray },
      ...riverLabels,
      longitudinal_slope: 'شیب طولی',
      branch_number: { label: 'تعداد شاخه جریان', options: { 0: 'عدم اندازهگیری' } },
      start_level: 'اشل شروع اندازهگیری',
      stop_level: 'اشل پایان اندازهگیری',
      start_time: 'زمان شروع اندازهگیری',
      stop_time: 'زمان خاتمه اندازهگیری',
      logger_type: 'نوع دستگاه ثبات اشل',
      logger_status: 'وضعیت دستگاه',
      logger_start_level: 'اشل دستگاه (شروع اندازهگیری)',
      logger_stop_level: 'اشل دستگاه (پایان اندازهگیری)',
      logger_start_time: 'شروع اندازهگیری دستگاه',
      logger_stop_time: 'خاتمه اندازهگیری دستگاه',
      raper_level: 'ارتفاع رپر (متر)',
    },
  },
  SHV: {
    url: 'visits',
    access: 'Surface_Hydrometry',
    report_key: 'HydrometryVisit',
    label: 'چک لیست بازدید',
    slot: 'چک لیست بازدید هیدرومتری',
    types: HydrometryTypes,
    form: stationVisit,
  },
} satisfies ReportKinds
