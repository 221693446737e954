import type { ToolKind } from '@/tools/toolKinds'

interface Model {
  names: string[]
  model?: string
  manufacturer: string
  /** The groups that keep such tools. */
  groups: number[]
  /** What only this kind has, in the words of its record. */
  more?: object
  /** Years between two calibrations; for a consumable how long it keeps. */
  years: number
}

/** What the company has bought of each kind. */
export const models: Record<ToolKind, Model> = {
  molina: {
    names: ['مولینه میله‌ای', 'مولینه کابلی', 'میکرومولینه'],
    model: 'C31',
    manufacturer: 'OTT',
    groups: [1],
    more: { tool_type: 'مولینه', count: 1 },
    years: 2,
  },
  depth: {
    names: ['عمق‌یاب ۱۰۰ متری', 'عمق‌یاب ۲۰۰ متری', 'عمق‌یاب ۳۰۰ متری'],
    model: 'KL 010',
    manufacturer: 'SEBA',
    groups: [2, 4],
    more: { length: 200 },
    years: 3,
  },
  logger: {
    names: ['دیتالاگر باران', 'دیتالاگر سطح آب', 'دیتالاگر چاه'],
    model: 'CR300',
    manufacturer: 'Campbell',
    groups: [1, 2],
    more: { tool_type: 'هیدرومتری', unique: 'LG-7714', telemetry: 1, phone: '09150001122', count: 3 },
    years: 4,
  },
  gps: {
    names: ['جی‌پی‌اس دستی', 'جی‌پی‌اس نقشه‌برداری'],
    model: 'eTrex 32x',
    manufacturer: 'Garmin',
    groups: [1, 2, 4],
    years: 5,
  },
  laboratory: {
    names: ['طیف‌سنج', 'ترازوی آزمایشگاهی', 'کدورت‌سنج'],
    model: 'DR3900',
    manufacturer: 'Hach',
    groups: [3],
    years: 1,
  },
  ec: {
    names: ['هدایت‌سنج قابل حمل', 'هدایت‌سنج رومیزی'],
    model: 'Cond 3310',
    manufacturer: 'WTW',
    groups: [3, 2],
    more: { count: 1 },
    years: 1,
  },
  ph: {
    names: ['پی‌اچ‌متر قابل حمل', 'پی‌اچ‌متر رومیزی'],
    model: 'pH 3110',
    manufacturer: 'WTW',
    groups: [3, 2],
    more: { count: 1 },
    years: 1,
  },
  consumer: {
    names: ['اسید نیتریک', 'محلول بافر', 'کاغذ صافی', 'کابل برق'],
    manufacturer: 'مرک',
    groups: [3, 1],
    years: 2,
  },
  other: {
    names: ['چکمه صحرایی', 'جلیقه نجات', 'قایق بادی'],
    manufacturer: 'نامشخص',
    groups: [1, 2, 3, 4],
    years: 2,
  },
}

/** In which unit a consumable is counted, and how much of it comes at once. */
export const supplies: Record<string, [unit: string, amount: number]> = {
  'اسید نیتریک': ['کیلوگرم', 2.5],
  'محلول بافر': ['گرم', 500],
  'کاغذ صافی': ['عدد', 100],
  'کابل برق': ['متر', 80],
}
