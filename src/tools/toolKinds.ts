import { lookUp, mapTable, type CodeTable, type StoredCode } from '@/core/tables/codeTable'
import { HydrometryTypes } from '@/core/tables/stations'
import type { RightCode } from '@/reference/rights'

/** The kinds of measuring tools, as records and addresses name them. */
export const ToolNames = {
  molina: 'دستگاه دبیسنج',
  depth: 'دستگاه عمقیاب',
  logger: 'دستگاه دیتالاگر',
  gps: 'دستگاه GPS',
  laboratory: 'تجهیز آزمایشگاهی',
  ec: 'دستگاه EC متر',
  ph: 'دستگاه pH متر',
  consumer: 'مواد مصرفی',
  other: 'ادوات و ابزار',
}
export type ToolKind = keyof typeof ToolNames

const isKind = (type: unknown): type is ToolKind => Boolean(lookUp(ToolNames, String(type)))

/** The kind that a record or an address names; where it names none, "other". */
export const readKind = (type: unknown): ToolKind => (isKind(type) ? type : 'other')

// Who looks after a tool

/** The groups that manage tools, and the subject of their rights to them. */
const toolGroups = {
  1: { name: 'آبهای سطحی', subject: 'Surface_Tool' },
  2: { name: 'آبهای زیرزمینی', subject: 'Ground_Tool' },
  3: { name: 'پایش کیفی', subject: 'Quality_Tool' },
  4: { name: 'تلفیق و بیلان', subject: 'Amar_Tool' },
} as const satisfies CodeTable<{ name: string; subject: string }>

export const GroupNames = mapTable(toolGroups, ({ name }) => name)

/** Whether somebody with these rights may enter tools of a group ("C"), or manage those that it has ("A"). */
export function mayKeepTools(letter: 'C' | 'A', group: StoredCode, access: readonly string[] = []) {
  const subject = lookUp(toolGroups, group)?.subject
  return subject !== undefined && access.includes(`${subject}_${letter}` satisfies RightCode)
}

/** The groups for which somebody with these rights may enter tools. */
export const groupsOfKeeper = (access?: readonly string[]): CodeTable =>
  Object.fromEntries(Object.entries(GroupNames).filter(([group]) => mayKeepTools('C', group, access)))

// What a tool is, and where it is

export const logger_types = ['هواشناسی', 'بارانسنجی', 'هیدرومتری', 'درونچاهی']
export const molina_types = ['مولینه', 'میکرومولینه']
/** The units in which a consumable is counted. */
export const consumer_types = ['گرم', 'کیلوگرم', 'سانتیمتر', 'متر', 'عدد']

/** Of this unit there are only whole ones. */
export const pieces = 'عدد'

/** Whether a logger reports over the mobile network. */
export const Telemetry: CodeTable = { 1: 'دارد', 0: 'ندارد' }

/** Places of use at a station or water source, with the types of source that lie there. Others are free text. */
export const Places: CodeTable<readonly number[]> = {
  'ایستگاه هیدرومتری': HydrometryTypes,
  'ایستگاه تبخیرسنجی': [11],
  'ایستگاه بارانسنجی': [13],
  'ایستگاه بارانسنج ذخیرهای': [14],
  'ایستگاه برفسنجی': [15],
  'چاه مشاهدهای': [41],
  'چاه انتخابی کمی': [42],
  'چشمه انتخابی کمی': [51],
  'قنات انتخابی کمی': [61],
  'چاه انتخابی کیفی': [43],
  'چشمه انتخابی کیفی': [52],
  'قنات انتخابی کیفی': [62],
}
