import type { CodeTable } from '@/core/tables/codeTable'
import { ProvinceNames } from '@/core/tables/provinces'

/**
 * Where an office sits, by its code.
 * Deployment data: an office that is missing here is called after its province, as "خراسان رضوی 4".
 */
const places: CodeTable = {
  '0101': 'تهران بزرگ',
  '0306': 'رودبار',
  '0804': 'ایذه - باغملک',
  '0890': 'منطقه جنوب',
  '0898': 'منطقه مركز',
  1001: 'بافت',
  1015: 'رودبار',
  2390: 'منطقه شمالی',
}

/** The office numbers of each province, in the order in which they are listed. */
const numbers: CodeTable = {
  10: '01 02 03 04 05 06 07 08 09 10 11 12 13 14 15 16 17 19 20 21 23',
  11: '04 05 06 07 08 13 14 15 16 17 19 20 28',
  12: '01 02 03 04 05 06 07 08 09 10 11 12 13 14 15 16 17 18 19 21 22 23 24',
  13: '01 02 03 05 06 07 09 12 13 14 15 16 23',
  14: '01 02 03 04 05 06 07 08 09 10',
  15: '01 02 03 04 05 06 07 08 09',
  16: '01 02 03 04 05 09',
  17: '01 02 03 04 05 06 07 08 09 10 11',
  18: '01 02 03 04 05 06 07',
  19: '01 02 03 04 05 06 07',
  20: '01 02 03 04 05 06 07 09 10',
  21: '01 03 04 06 07 08 09 11',
  22: '01 02 03 04 05 06 07',
  23: '02 03 05 07 09 90',
  24: '02 03 05 06 07 08 09 11',
  25: '01 03 04 05 06 07 08 09 10',
  26: '03 04 05 06 07 08 09 10 11',
  27: '01 02',
  28: '01 02 03 04 05 06',
  29: '01 02 03 04 06',
  30: '01 04 05 06 07 11',
  31: '01 02 03 04 05',
  '02': '01 05 03 04 07 06 10 11 12 13',
  '03': '01 02 03 04 05 10 06 07 08 09 11 14',
  '04': '01 02 04 05 06 07 10 14 15 16 19 21 24',
  '05': '02 03 05 06 07 10 11 12 13 14 15 16 19 21 20 23 22 24 26 25 27 28 29',
  '06': '01 02 03 04 05 06 07 08 09 10 11 12 13 14 15 16 17 20',
  '07': '01 02 03 04 05 06 07 08 09 10 11 12 13 14',
  '08': '02 04 11 13 90 91 92 93 94 95 96 97 98',
  '09': '01 02 03 04 05 06 07 08 09 10 11 12 13 14 15 16 17 18 19 20 21 22 23 24 29 25 27 28 31 34',
  '01': '01 02 03 04 06 09 10 12 13 14',
}

/** The water-resources affairs offices by code: two digits of the province, two of the office. */
export const Affairs: CodeTable = Object.fromEntries(
  Object.entries(numbers).flatMap(([province, offices]) =>
    offices.split(' ').map(number => {
      const code = province + number
      return [code, `امور منابع آب ${places[code] ?? `${ProvinceNames[province]} ${Number(number)}`}`]
    }),
  ),
)
