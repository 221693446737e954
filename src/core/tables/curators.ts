import type { CodeTable } from './codeTable'

// What the curators read every day is stored as codes.

/** Whether it rained or snowed, and from -1004 on how. */
export const CuratorRainStates: CodeTable = {
  '-1000': 'بدون بارندگی',
  '-1001': 'بارش به صورت باران',
  '-1002': 'بارش به صورت برف',
  '-1003': 'مخلوط برف و باران',
  '-1004': 'بارش ملایم و غیر رگباری',
  '-1005': 'بارش به صورت رگبار',
  '-1006': 'بارش به صورت تگرگ',
  '-1007': 'نامشخص',
}

export const FlowTypes: CodeTable = { 0: 'غیرسیلابی', 1: 'سیلابی' }

export const StaffGaugeStates: CodeTable = {
  1: 'اشل قابل قرائت',
  2: 'آب پای اشل راکد است',
  3: 'ایستگاه خشک است',
  4: 'ایستگاه اشل ندارد',
  5: 'اشل نیازمند تعمیر است',
  6: 'عدم ارتباط آب با اشل',
  9: 'غیرقابل اندازهگیری',
}
