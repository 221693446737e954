/*
 * Registers the kinds of ground water reports by a three-letter key, each with its address part,
 * access right, labels and form. Settings shared by several kinds of source sit in three base
 * objects. Each entry spreads one of them and adds its own access, slot and types; only the
 * observation measurement is written out in full.
 */
import type { ReportKinds } from '@/reports/sent/reportTypes'
import { observationMeasurement, qualityMeasurement, quantityMeasurement } from './measurementQuestions'
import { wellVisit } from './wellVisitQuestions'

/**
 * The measurement forms need a source of meters; here they get an empty list.
 */
const noMeters = () => []

const quantityReport = {
  url: 'quantities',
  report_key: 'QuantityMeasurement',
  label: 'گزارش اندازهگیری',
  form: quantityMeasurement,
  fields: {
    flow: 'میزان آبدهی (لیتر بر ثانیه)',
    method: 'روش اندازه گیری',
    reason: 'علت عدم اندازه گیری',
  },
}

/**
 * The form is built once and shared by the three quality entries.
 */
const qualityReport = {
  url: 'qualities',
  report_key: 'QualityMeasurement',
  label: 'گزارش اندازهگیری',
  form: qualityMeasurement(noMeters),
  fields: {
    f_mtd: 'روش اندازه گیری آبدهی',
    l_mtd: 'روش اندازه گیری عمق آب',
    tool_id: '',
    reason: 'علت عدم اندازه گیری',
  },
  order: ['level', 'f_mtd'],
}

const wellVisitReport = {
  url: 'visits',
  report_key: 'WellVisit',
  label: 'چک لیست بازدید',
  form: wellVisit,
}

/**
 * A measurement and a visit of the same wells share access and type, as `TWM` and `TWV` do with
 * 42. `satisfies` checks the entries against `ReportKinds` without widening their keys.
 */
export const groundReports = {
  GOM: {
    url: 'observations',
    access: 'Ground_Observation',
    report_key: 'ObservationMeasurement',
    label: 'گزارش اندازهگیری',
    slot: 'گزارشات اندازهگیری چاه مشاهدهای',
    form: observationMeasurement(noMeters),
    fields: { tool_id: '' },
  },
  TWM: {
    ...quantityReport,
    access: 'Quantity_Well',
    slot: 'گزارشات اندازهگیری چاه کمی',
    types: [42],
  },
  TAM: {
    ...quantityReport,
    access: 'Quantity_Aqueduct',
    slot: 'گزارشات اندازهگیری قنات کمی',
    types: [61],
  },
  TFM: {
    ...quantityReport,
    access: 'Quantity_Fount',
    slot: 'گزارشات اندازهگیری چشمه کمی',
    types: [51],
  },
  YWM: {
    ...qualityReport,
    access: 'Quality_Well',
    slot: 'گزارشات اندازهگیری چاه کیفی',
    types: [43],
  },
  YFM: {
    ...qualityReport,
    access: 'Quality_Fount',
    slot: 'گزارشات اندازهگیری چشمه کیفی',
    types: [52],
  },
  YAM: {
    ...qualityReport,
    access: 'Quality_Aqueduct',
    slot: 'گزارشات اندازهگیری قنات کیفی',
    types: [62],
  },
  GOV: {
    ...wellVisitReport,
    access: 'Ground_Observation',
    slot: 'چک لیست بازدید چاه مشاهدهای',
    types: [41],
  },
  TWV: {
    ...wellVisitReport,
    access: 'Quantity_Well',
    slot: 'چک لیست بازدید چاه کمی',
    types: [42],
  },
  YWV: {
    ...wellVisitReport,
    access: 'Quality_Well',
    slot: 'چک لیست بازدید چاه کیفی',
    types: [43],
  },
} satisfies ReportKinds
