import type { ReportKinds } from '@/reports/sent/reportTypes'

// Kinds of report whose forms are still to come. Each block moves beside its form: reports/README.md says how.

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
} satisfies ReportKinds
