import type { CodeTable } from './codeTable'

// What others than the census itself read of it. All its other tables stand in its own room.

/** What a census record is called that waits on the device, by the path that it is posted to. */
export const CensusReportTitles: CodeTable = {
  '/wells/store': 'آماربرداری چاه',
  '/aqueducts/store': 'آماربرداری قنات',
  '/barrages/store': 'آماربرداری آببندان',
  '/creeks/store': 'آمار سردهنه و نهر',
  '/dams/store': 'آماربرداری سد',
  '/founts/store': 'آماربرداری چشمه',
  '/motors/store': 'آمار موتورپمپ سیار',
  '/pumps/store': 'آمار ایستگاه پمپاژ',
}

/** Titles of the form sections, on the screen and in print. */
export const FormSectionTitles: CodeTable = {
  Post: 'موقعیت مکانی منبع',
  Location: 'موقعیت جغرافیایی',
  Info: 'مشخصات و اطلاعات فنی',
  Measurement: 'اندازهگیری',
  Drain: 'تخلیه/کارکرد',
  Usages: 'مصارف',
  Plant: 'کشت/زرع',
}

export const AquiferMaterialOptions: CodeTable = { 0: 'آبرفت', 1: 'سازند سخت' }
