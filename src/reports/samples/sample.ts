import type { CodeTable } from '@/core/tables/codeTable'

/** One bottle, as the report carries it. */
export const emptySample = {
  /** The number under the barcode of the bottle. */
  brc: '',
  /** What the laboratory is asked for, one of `Analysis`. */
  test: '',
  filter: '',
  fixed: '',
  /** In microsiemens per centimetre. */
  ec: '',
  ec_id: '',
  ph: '',
  ph_id: '',
  tmp: '',
  do: '',
  desc: '',
}

export type QualitySample = typeof emptySample & {
  /** Set once the sample is under review. It can't be changed here then. */
  lvl?: unknown
}

/** A sample with its number in the list, from 1 on. */
export interface NumberedSample {
  number: number
  sample: QualitySample
}

/** Stands in a reading that was not taken. */
export const notMeasured = 'عدم اندازه گیری'

export const Analysis: CodeTable = {
  1: 'آنالیز رسوب',
  2: 'فیزیکی و شیمیایی',
  3: 'آلودگی شیمیایی و مواد سمی',
  4: 'فلزات سنگین',
  5: 'آزمایش میکروبی',
  6: 'آزمایش ایزوتوپی',
}
export const sediment = '1'
export const heavyMetals = '4'
export const isotopes = '6'
/** The type of sample that is taken for nothing but that analysis. */
export const isotopeSample = 'ایزوتوپی'

export const AnalysisFilter: CodeTable = { 1: 'انجام شده', 0: 'انجام نشده' }
export const AnalysisFixed: CodeTable = { 1: 'بلی', 0: 'خیر' }
