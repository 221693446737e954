import type { CodeTable } from '@/core/tables/codeTable'

/** What the census surveys, with the code that opens the code of each source. */
export const SourceTypeCodes = {
  Well: '42',
  Aqueduct: '61',
  Fount: '51',
  Barrage: '71',
  Creek: '81',
  Motor: '32',
  Pump: '45',
  Dam: '66',
} as const satisfies CodeTable

export type CensusSourceType = keyof typeof SourceTypeCodes

/** There is a dataset for each of them, and one of the wells in the national register. */
export type DatasetType = 'Samab' | CensusSourceType

/** The form on which a source of a dataset is surveyed: wells of the register are wells. */
export const formTypeOf = (type: DatasetType): CensusSourceType => (type === 'Samab' ? 'Well' : type)

/** What the dataset of a type is called, on a map and where one source is looked up. */
interface Titles {
  many: string
  one: string
}

/** In the order in which maps offer them. */
export const MapSourceTypes: Readonly<Record<DatasetType, Titles>> = {
  Samab: { many: 'چاههای ساماب', one: 'چاه ساماب' },
  Well: { many: 'چاههای آماربرداری', one: 'چاه آماربرداری' },
  Aqueduct: { many: 'قنات', one: 'قنات' },
  Fount: { many: 'چشمه', one: 'چشمه' },
  Barrage: { many: 'آب بند', one: 'آب بند' },
  Creek: { many: 'سردهنه و نهر', one: 'سردهنه و نهر' },
  Motor: { many: 'موتورپمپ سیار', one: 'موتورپمپ سیار' },
  Pump: { many: 'ایستگاه پمپاژ ثابت', one: 'ایستگاه پمپاژ ثابت' },
  Dam: { many: 'سد', one: 'سد' },
}

/** The picture of a source on maps and in lists. */
export const SourceTypeIcons: Readonly<Record<DatasetType, string>> = {
  Samab: '/img/amar/6.png',
  Well: '/img/amar/3_6.png',
  Aqueduct: '/img/amar/4.png',
  Fount: '/img/amar/5.png',
  Barrage: '/img/amar/1.png',
  Creek: '/img/amar/2.png',
  Motor: '/img/amar/3.png',
  Pump: '/img/amar/14.png',
  Dam: '/img/amar/13.png',
}

export const datasetTypes = Object.keys(MapSourceTypes) as DatasetType[]

/** The datasets in which the source of a census record is looked up. */
export const datasetsFor = (type: CensusSourceType): DatasetType[] =>
  type === 'Well' ? ['Samab', 'Well'] : [type]
