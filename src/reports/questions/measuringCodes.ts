import type { CodeTable } from '@/core/tables/codeTable'

/** Why a level or a discharge was not measured. */
export const NotMeasuredReasons: CodeTable = {
  1: 'خشک',
  2: 'اندازهگیری نشده',
  3: 'بدون منصوبات',
  4: 'پس زده',
  5: 'راه مسدود است',
  6: 'نبود وسیله نقلیه',
  7: 'خاموش',
  8: 'فصلی',
}

/** Stands in a depth or discharge field in the place of a value. */
export const notMeasured = '10000010'
export const NotMeasuredCode: CodeTable = { [notMeasured]: 'عدم اندازهگیری' }

/** How the discharge of a well, spring or qanat was measured. */
export const FlowMeasuringMethods: CodeTable = {
  1: 'جت',
  2: 'حجمی',
  3: 'پارشال فلوم',
  4: 'مولینه یا میکرومولینه',
  5: 'فلوتر',
  6: 'سرریز',
  7: 'تخمینی',
  8: 'لوله پیتو',
  9: 'روزنه',
  10: 'مواد شیمیایی',
}

/** What measured the depth of the water. */
export const LevelMeasuringMethods: CodeTable = {
  1: 'عمق یاب',
  2: 'لیزر',
  3: 'التراسونیک',
  4: 'دیتالاگر',
}

/** Stands in the place of a reading of the staff gauge. */
export const LevelArray: CodeTable = {
  10000010: 'غیرقابل اندازهگیری',
  10000012: 'ندارد',
  10000013: 'خشک',
  10000014: 'عدم ارتباط',
  10000020: 'نیازمند تعمیر',
  10000030: 'سایر',
}

/** The same at the gauge in the bed of a dry river. */
export const SoilArray: CodeTable = {
  10000010: 'غیرقابل اندازه گیری',
  10000011: 'به توضیحات مراجعه شود',
}
