import { readKind, ToolNames } from './toolKinds'

/** What the words for a tool's fields depend on. Forms have both as answers. */
interface Described {
  type: string
  tool_type?: string | null
}

/** The words for one kind of tool, or for all others. */
const byKind =
  (words: Partial<Record<string, string>>, others = '') =>
  ({ type }: Described) =>
    words[type] ?? others

/** What the fields of a tool are called, in the order in which its record shows them. */
export const toolLabels = {
  group: 'مدیریت توسط گروه',
  name: ({ type }: Described) => `نام ${ToolNames[readKind(type)]}`,
  model: 'مدل دستگاه',
  length: 'طول عمقیاب (متر)',
  tool_type: byKind({ logger: 'نوع دیتالاگر', consumer: 'واحد اندازهگیری', molina: 'نوع دبیسنج' }),
  amount: ({ tool_type }: Described) => `مقدار اولیه (${tool_type ?? ''})`,
  consumed: ({ tool_type }: Described) => `مقدار مصرف شده (${tool_type ?? ''})`,
  count: byKind({ molina: 'تعداد پروانه' }, 'تعداد سنسور'),
  number: 'شماره اموال',
  code: 'شماره بدنه',
  manufacturer: 'شرکت/کارخانه سازنده',
  tech_person: 'نام پشتیبان فنی',
  tech_phone: 'تلفن پشتیبان فنی',
  telemetry: 'تلهمتری',
  phone: 'شماره سیمکارت',
  unique: 'کد یونیک دیتالاگر',
  company: 'شرکت یا سازمان مرتبط',
  owner: 'مالک اصلی',
  pay_date: 'تاریخ خرید',
  warranty_date: byKind({ consumer: 'تاریخ انقضاء' }, 'تاریخ (اتمام) گارانتی'),
  receiver: 'تحویل گیرنده',
  operator: 'کاربر (استفاده کننده)',
  place: 'محل قرارگیری یا استفاده',
  project: 'نام پروژه',
  desc: 'توضیحات',
  apr_at: 'زمان تایید',
  created_at: 'تاریخ ایجاد (ثبت)',
  updated_at: 'آخرین ویرایش',
  deleted_at: 'غیرفعال کردن',
}

/** The same of a certificate of calibration. */
export const calibrationLabels = {
  center: 'مرکز کالیبراسیون',
  number: 'گواهی کالیبراسیون',
  phone: 'تلفن مرکز کالیبراسیون',
  calibration_at: 'تاریخ کالیبراسیون',
  expired_at: 'انقضاء کالیبراسیون',
  desc: toolLabels.desc,
  created_at: toolLabels.created_at,
  updated_at: toolLabels.updated_at,
  deleted_at: toolLabels.deleted_at,
}

/** The same of a range in which a propeller is rated. */
export const rangeLabels = {
  lower: 'از N بزرگتر مساوی',
  upper: 'تا N کوچکتر از',
  a: 'ضریب معادله کالیبراسیون(A)',
  b: 'ثابت معادله کالیبراسیون(B)',
}
