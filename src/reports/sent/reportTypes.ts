import { lookUp, mapTable, type CodeTable } from '@/core/tables/codeTable'

/** The sources of one kind, as the server is asked for them. */
type SourceTypes = readonly number[]

/**
 * Every kind of sent report under its code: the path of its list, the subject of its rights, its labels in
 * `ReportLabelSets` (of census records their census type), its name in the tree, the title of its list, and
 * the types of source that it covers where several kinds share a path.
 */
const types = {
  AWM: ['wells', 'Amar_Well', 'Well', 'چاهها', 'آماربرداری چاهها'],
  AAM: ['aqueducts', 'Amar_Aqueduct', 'Aqueduct', 'قناتها', 'آماربرداری قناتها'],
  AFM: ['founts', 'Amar_Fount', 'Fount', 'چشمهها', 'آماربرداری چشمهها'],
  ABM: ['barrages', 'Amar_Barrage', 'Barrage', 'آب بندها', 'آماربرداری آب بندها'],
  ACM: ['creeks', 'Amar_Creek', 'Creek', 'نهر و سردهنهها', 'آماربرداری نهر و سردهنهها'],
  AMM: ['motors', 'Amar_Motor', 'Motor', 'موتورپمپهای سیار', 'آماربرداری موتورپمپهای سیار'],
  ADM: ['dams', 'Amar_Dam', 'Dam', 'سدها', 'آماربرداری سدها'],
  APM: ['pumps', 'Amar_Pump', 'Pump', 'ایستگاههای پمپاژ ثابت', 'آماربرداری ایستگاههای پمپاژ ثابت'],
  SHM: [
    'hydrometries',
    'Surface_Hydrometry',
    'HydrometryMeasurement',
    'گزارش اندازهگیری',
    'گزارشات اندازهگیری هیدرومتری',
  ],
  SHV: [
    'visits',
    'Surface_Hydrometry',
    'HydrometryVisit',
    'چک لیست بازدید',
    'چک لیست بازدید هیدرومتری',
    [21, 22, 23, 24],
  ],
  SHE: [
    'evaluations',
    'Surface_Hydrometry',
    'Evaluation',
    'ارزیابی متصدی',
    'ارزیابی متصدی هیدرومتری',
    [21, 22, 23, 24],
  ],
  SEM: [
    'evaporations',
    'Surface_Evaporation',
    'EvaporationMeasurement',
    'گزارش اندازهگیری',
    'گزارشات اندازهگیری تبخیرسنجی',
  ],
  SEV: [
    'visits',
    'Surface_Evaporation',
    'EvaporationVisit',
    'چک لیست بازدید',
    'چک لیست بازدید تبخیرسنجی',
    [11],
  ],
  SEE: ['evaluations', 'Surface_Evaporation', 'Evaluation', 'ارزیابی متصدی', 'ارزیابی متصدی تبخیرسنجی', [11]],
  SRM: ['rains', 'Surface_Rain', 'RainMeasurement', 'گزارش اندازهگیری', 'گزارشات اندازهگیری بارانسنجی'],
  SRV: ['visits', 'Surface_Rain', 'RainVisit', 'چک لیست بازدید', 'چک لیست بازدید بارانسنجی', [13]],
  SRE: ['evaluations', 'Surface_Rain', 'Evaluation', 'ارزیابی متصدی', 'ارزیابی متصدی بارانسنجی', [13]],
  SCO: [
    'storage_charges',
    'Surface_Storage',
    'StorageChargingOperation',
    'گزارش عملیات شارژ',
    'عملیات شارژ بارانسنج ذخیرهای',
  ],
  SDO: [
    'storage_discharges',
    'Surface_Storage',
    'StorageDisChargingOperation',
    'گزارش عملیات دشارژ',
    'عملیات دشارژ بارانسنج ذخیرهای',
  ],
  STV: ['visits', 'Surface_Storage', 'StorageVisit', 'چک لیست بازدید', 'چک لیست بارانسنج ذخیرهای', [14]],
  SSM: ['snows', 'Surface_Snow', 'SnowMeasurement', 'گزارش عملیات برفسنجی', 'گزارشات عملیات برف سنجی'],
  SSV: ['visits', 'Surface_Snow', 'SnowVisit', 'چک لیست بازدید', 'چک لیست بازدید برف سنجی', [15]],
  GOM: [
    'observations',
    'Ground_Observation',
    'ObservationMeasurement',
    'گزارش اندازهگیری',
    'گزارشات اندازهگیری چاه مشاهدهای',
  ],
  GOV: ['visits', 'Ground_Observation', 'WellVisit', 'چک لیست بازدید', 'چک لیست بازدید چاه مشاهدهای', [41]],
  TWM: [
    'quantities',
    'Quantity_Well',
    'QuantityMeasurement',
    'گزارش اندازهگیری',
    'گزارشات اندازهگیری چاه کمی',
    [42],
  ],
  TWV: ['visits', 'Quantity_Well', 'WellVisit', 'چک لیست بازدید', 'چک لیست بازدید چاه کمی', [42]],
  TAM: [
    'quantities',
    'Quantity_Aqueduct',
    'QuantityMeasurement',
    'گزارش اندازهگیری',
    'گزارشات اندازهگیری قنات کمی',
    [61],
  ],
  TFM: [
    'quantities',
    'Quantity_Fount',
    'QuantityMeasurement',
    'گزارش اندازهگیری',
    'گزارشات اندازهگیری چشمه کمی',
    [51],
  ],
  YWM: [
    'qualities',
    'Quality_Well',
    'QualityMeasurement',
    'گزارش اندازهگیری',
    'گزارشات اندازهگیری چاه کیفی',
    [43],
  ],
  YWV: ['visits', 'Quality_Well', 'WellVisit', 'چک لیست بازدید', 'چک لیست بازدید چاه کیفی', [43]],
  YFM: [
    'qualities',
    'Quality_Fount',
    'QualityMeasurement',
    'گزارش اندازهگیری',
    'گزارشات اندازهگیری چشمه کیفی',
    [52],
  ],
  YAM: [
    'qualities',
    'Quality_Aqueduct',
    'QualityMeasurement',
    'گزارش اندازهگیری',
    'گزارشات اندازهگیری قنات کیفی',
    [62],
  ],
  SHL: [
    'loggers',
    'Surface_Logger',
    'HydrometryDataLogger',
    'هیدرومتری',
    'بازدید دیتالاگر هیدرومتری',
    [21, 22, 23, 24],
  ],
  SEL: ['loggers', 'Surface_Logger', 'EvaporationDataLogger', 'تبخیرسنجی', 'بازدید دیتالاگر تبخیرسنجی', [11]],
  SRL: ['loggers', 'Surface_Logger', 'EvaporationDataLogger', 'بارانسنجی', 'بازدید دیتالاگر بارانسنجی', [13]],
  GOL: [
    'loggers',
    'Ground_Logger',
    'EvaporationDataLogger',
    'چاه مشاهدهای',
    'بازدید دیتالاگر چاه مشاهدهای',
    [41],
  ],
  SCE: ['evaporation_curators', 'Clerk_Evaporation', '', 'تبخیرسنجی', 'اندازهگیری متصدیان تبخیرسنجی'],
  SCH: ['hydrometry_curators', 'Clerk_Hydrometry', '', 'هیدرومتری', 'اندازهگیری متصدیان هیدرومتری'],
  SCR: ['rain_curators', 'Clerk_Rain', '', 'بارانسنجی', 'اندازهگیری متصدیان بارانسنجی'],
  SRR: [
    'repairs',
    'Surface_Repair',
    'RepairRestoration',
    'آبهای سطحی',
    'تعمیر و مرمت آبهای سطحی',
    [21, 22, 23, 24, 11, 13, 15, 14],
  ],
  GRR: [
    'repairs',
    'Ground_Repair',
    'RepairRestoration',
    'آبهای زیرزمینی',
    'تعمیر و مرمت آبهای زیرزمینی',
    [41, 61, 51, 42],
  ],
  STT: [
    'thefts',
    'Surface_Theft',
    'Theft',
    'آبهای سطحی',
    'تخریب و سرقت آبهای سطحی',
    [21, 22, 23, 24, 11, 13, 15, 14],
  ],
  GTT: ['thefts', 'Ground_Theft', 'Theft', 'آبهای زیرزمینی', 'تخریب و سرقت آبهای زیرزمینی', [41, 61, 51, 42]],
  QTT: ['thefts', 'Quality_Theft', 'Theft', 'پایش کیفی', 'تخریب و سرقت پایش کیفی', [62, 52, 43]],
} as const satisfies CodeTable<
  readonly [url: string, access: string, report_key: string, label: string, slot: string, types?: SourceTypes]
>

export type ReportCode = keyof typeof types

export const ReportTypeKeys = mapTable(types, ([url, access, report_key]) => ({ url, access, report_key }))

export type ReportFamily = 'census' | 'curators' | 'operators'

/** Census records and the curators' daily readings are listed and reviewed in ways of their own. */
export function familyOf(code: string): ReportFamily {
  const subject = lookUp(ReportTypeKeys, code)?.access ?? ''
  if (subject.startsWith('Amar_')) return 'census'
  return subject.startsWith('Clerk_') ? 'curators' : 'operators'
}

/** The local key of a report begins with the code of its kind: "SHM_1532". */
export const typeIdOf = (code: string, id: string | number) => `${code}_${id}`
export const codeOf = (type_id: string | undefined) => type_id?.split('_')[0] ?? ''

/** Something of the tree that is offered to those who have a right that begins with one of these texts. */
interface Offered {
  readonly access?: readonly string[]
}
export interface ReportLeaf extends Offered {
  readonly id: string
  readonly label: string
  /** The title of the list. */
  readonly slot: string
  readonly types: SourceTypes | null
}
export interface ReportBranch extends Offered {
  readonly id: string
  readonly label: string
  readonly children: readonly ReportNode[]
}
export type ReportNode = ReportBranch | ReportLeaf

function leaf(code: ReportCode, access?: readonly string[]): ReportLeaf {
  const [, , , label, slot, sourceTypes = null] = types[code] as (typeof types)['SHM' | 'SHV']
  return { id: code, label, slot, types: sourceTypes, access }
}

/** Kinds that each have a right of their own. */
const ownRights = (...codes: ReportCode[]) => codes.map(code => leaf(code, [types[code][1]]))

/** What is reported of one kind of site. */
const site = (label: string, id: string, access: string, ...codes: ReportCode[]): ReportBranch => ({
  label,
  id,
  access: [access],
  children: codes.map(code => leaf(code)),
})

const group = (label: string, id: string, ...children: ReportNode[]): ReportBranch => ({
  label,
  id,
  access: children.flatMap(({ access = [] }) => access),
  children,
})

/** Whoever reports on a kind of site also reports what was stolen there. */
const thefts = (code: 'STT' | 'GTT' | 'QTT', ...sites: string[]) =>
  leaf(code, [types[code][1], ...sites.map(access => `${access}_C`)])

const tree: readonly ReportNode[] = [
  group('آماربرداری سراسری', 'AM', ...ownRights('AWM', 'AAM', 'AFM', 'ABM', 'ACM', 'AMM', 'ADM', 'APM')),
  group(
    'آبهای سطحی',
    'Surface',
    site('هیدرومتری', 'SH', 'Surface_Hydrometry', 'SHM', 'SHV', 'SHE'),
    site('تبخیرسنجی', 'SE', 'Surface_Evaporation', 'SEM', 'SEV', 'SEE'),
    site('باران سنجی', 'SR', 'Surface_Rain', 'SRM', 'SRV', 'SRE'),
    site('بارانسنج ذخیرهای', 'ST', 'Surface_Storage', 'SCO', 'SDO', 'STV'),
    site('برف سنجی', 'SS', 'Surface_Snow', 'SSM', 'SSV'),
  ),
  group(
    'آبهای زیرزمینی',
    'GW',
    site('چاه مشاهدهای', 'GO', 'Ground_Observation', 'GOM', 'GOV'),
    site('چاه - کمی', 'QTW', 'Quantity_Well', 'TWM', 'TWV'),
    site('قنات - کمی', 'QTA', 'Quantity_Aqueduct', 'TAM'),
    site('چشمه - کمی', 'QTF', 'Quantity_Fount', 'TFM'),
  ),
  group(
    'منابع انتخابی کیفی',
    'QY',
    site('چاه', 'QYW', 'Quality_Well', 'YWM', 'YWV'),
    site('چشمه', 'QYF', 'Quality_Fount', 'YFM'),
    site('قنات', 'QYA', 'Quality_Aqueduct', 'YAM'),
  ),
  group('بازدید ایستگاه دیتالاگری', 'LG', ...ownRights('SHL', 'SEL', 'SRL', 'GOL')),
  group('اندازهگیری متصدیان', 'SC', ...ownRights('SCE', 'SCH', 'SCR')),
  group('تعمیر و مرمت', 'RP', ...ownRights('SRR', 'GRR')),
  group(
    'تخریب و سرقت',
    'TFT',
    thefts(
      'STT',
      'Surface_Hydrometry',
      'Surface_Evaporation',
      'Surface_Rain',
      'Surface_Storage',
      'Surface_Snow',
    ),
    thefts('GTT', 'Ground_Observation', 'Quantity_Well', 'Quantity_Aqueduct', 'Quantity_Fount'),
    thefts('QTT', 'Quality_Well', 'Quality_Aqueduct', 'Quality_Fount'),
  ),
]

/** What somebody with these rights may open. Entries without a right of their own go with their branch. */
export function getReportTree(rights: readonly string[], nodes = tree): ReportNode[] {
  return nodes
    .filter(({ access }) => !access || rights.some(right => access.some(prefix => right.startsWith(prefix))))
    .map(node =>
      'children' in node
        ? { label: node.label, id: node.id, children: getReportTree(rights, node.children) }
        : node,
    )
}
