/*
 * Ties the code of a kind of census record to its path, labels and source type, and finds a kind
 * by that source type. The lookup runs over a list made from the table when the module loads, so a
 * new kind needs an entry in the table alone. The path for posting is built on the same lookup and
 * fails with it.
 */
import type { CodeTable } from '@/core/tables/codeTable'
import type { ReportKind } from '@/reports/sent/reportTypes'
import type { CensusSourceType } from './fields/sourceTypes'

/** The census records by the code of their kind. `report_key` is the type of their source. */
export const censusReports = {
  AWM: {
    url: 'wells',
    access: 'Amar_Well',
    report_key: 'Well',
    label: 'چاهها',
    slot: 'آماربرداری چاهها',
  },
  AAM: {
    url: 'aqueducts',
    access: 'Amar_Aqueduct',
    report_key: 'Aqueduct',
    label: 'قناتها',
    slot: 'آماربرداری قناتها',
  },
  AFM: {
    url: 'founts',
    access: 'Amar_Fount',
    report_key: 'Fount',
    label: 'چشمهها',
    slot: 'آماربرداری چشمهها',
  },
  ABM: {
    url: 'barrages',
    access: 'Amar_Barrage',
    report_key: 'Barrage',
    label: 'آب بندها',
    slot: 'آماربرداری آب بندها',
  },
  ACM: {
    url: 'creeks',
    access: 'Amar_Creek',
    report_key: 'Creek',
    label: 'نهر و سردهنهها',
    slot: 'آماربرداری نهر و سردهنهها',
  },
  AMM: {
    url: 'motors',
    access: 'Amar_Motor',
    report_key: 'Motor',
    label: 'موتورپمپهای سیار',
    slot: 'آماربرداری موتورپمپهای سیار',
  },
  ADM: {
    url: 'dams',
    access: 'Amar_Dam',
    report_key: 'Dam',
    label: 'سدها',
    slot: 'آماربرداری سدها',
  },
  APM: {
    url: 'pumps',
    access: 'Amar_Pump',
    report_key: 'Pump',
    label: 'ایستگاههای پمپاژ ثابت',
    slot: 'آماربرداری ایستگاههای پمپاژ ثابت',
  },
} satisfies CodeTable<ReportKind & { report_key: CensusSourceType }>

const kinds = Object.entries(censusReports).map(([code, kind]) => ({ code, ...kind }))

export function kindOfSource(type: CensusSourceType) {
  // The first match wins, so a source type should stand in one entry only. "Well" gives the entry
  // with code AWM and url "wells", hence the path "/wells/store".
  const kind = kinds.find(({ report_key }) => report_key === type)
  // The type of the table checks that a report_key is a source type, not that a source type has an
  // entry. That gap shows up here.
  if (!kind) throw new Error(`No kind of report is about a "${type}". Add it to censusReports.`)
  return kind
}

/** Where the form of a type posts its records. */
export const pathOf = (type: CensusSourceType) => `/${kindOfSource(type).url}/store`
