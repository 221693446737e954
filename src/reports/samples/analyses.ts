import type { CodeTable } from '@/core/tables/codeTable'

/** What the laboratory can be asked for. */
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

const { [sediment]: _, ...others } = Analysis
/** Only a river carries sediment. */
export const analysesOfClearWater: CodeTable = others

export const AnalysisFilter: CodeTable = { 1: 'انجام شده', 0: 'انجام نشده' }
export const AnalysisFixed: CodeTable = { 1: 'بلی', 0: 'خیر' }
