import type { CodeTable } from './codeTable'

// What the curators read every day is stored as codes.

/** Whether it rained or snowed, and from -1004 on how. */
export const CuratorRainStates = {
  '-1000': 'بدون بارندگی',
  '-1001': 'بارش به صورت باران',
  '-1002': 'بارش به صورت برف',
  '-1003': 'مخلوط برف و باران',
  '-1004': 'بارش ملایم و غیر رگباری',
  '-1005': 'بارش به صورت رگبار',
  '-1006': 'بارش به صورت تگرگ',
  '-1007': 'نامشخص',
} as const satisfies CodeTable

/** What stands in the place of a number. */
export const CuratorSpecialCodes: CodeTable = {
  '-1000': 'ندارد',
  '-1001': 'نیازمند تعمیر',
  '-1002': 'نیازمند تعویض',
  '-1003': 'غیرقابل اندازهگیری',
  '-1004': 'مراجعه به توضیحات',
}

export const FlowTypes = { 0: 'غیرسیلابی', 1: 'سیلابی' } as const satisfies CodeTable

export const StaffGaugeStates: CodeTable = {
  1: 'اشل قابل قرائت',
  2: 'آب پای اشل راکد است',
  3: 'ایستگاه خشک است',
  4: 'ایستگاه اشل ندارد',
  5: 'اشل نیازمند تعمیر است',
  6: 'عدم ارتباط آب با اشل',
  9: 'غیرقابل اندازهگیری',
}

export const EvaporationStates: CodeTable = {
  1: 'آب به تشت افزوده شد',
  2: 'آب از تشت برداشته شد',
  3: 'یخبندان',
  4: 'بدون تغییر',
  9: 'غیرقابل اندازهگیری',
}

export const SoilThermometerOptions: CodeTable = { 0: 'ندارد', 1: 'دارد' }
