import type { CodeTable } from './codeTable'
import { ProvinceNames } from './provinces'

/**
 * Names by county code.
 * Deployment data: a county that is missing here is called after its province, as "خراسان رضوی 4".
 */
const names: CodeTable = {
  '0101': 'تهران',
  '0901': 'آباده',
  1001: 'بافت',
  1008: 'کرمان',
  1101: 'مشهد',
  1102: 'نیشابور',
  1103: 'سبزوار',
  1104: 'تربت حیدریه',
  1105: 'قوچان',
  1106: 'چناران',
  1107: 'طرقبه شاندیز',
  1108: 'فریمان',
  1109: 'سرخس',
  1110: 'تربت جام',
  1111: 'کاشمر',
  1112: 'گناباد',
  2701: 'قم',
  3101: 'کرج',
}

/** How many counties each province has; they count from 01, but for the numbers that were given up. */
const counts: CodeTable<number> = {
  10: 25,
  11: 33,
  12: 28,
  13: 26,
  14: 10,
  15: 10,
  16: 12,
  17: 12,
  18: 12,
  19: 9,
  20: 10,
  21: 8,
  22: 8,
  23: 12,
  24: 13,
  25: 12,
  26: 14,
  27: 3,
  28: 6,
  29: 10,
  30: 12,
  31: 7,
  '01': 16,
  '02': 12,
  '03': 17,
  '04': 22,
  '05': 23,
  '06': 19,
  '07': 18,
  '08': 32,
  '09': 37,
}
const givenUp = ['0102', '0104', '0106', '0108', '0110']

function countiesOf(province: string, count: number) {
  const codes = Array.from({ length: count + givenUp.length }, (_, index) => province + twoDigits(index + 1))
  return codes.filter(code => !givenUp.includes(code)).slice(0, count)
}
const twoDigits = (number: number) => String(number).padStart(2, '0')

/** The counties by code: two digits of the province, two of the county. */
export const CountyNames: CodeTable = Object.fromEntries(
  Object.entries(counts).flatMap(([province, count]) =>
    countiesOf(province, count).map(code => [
      code,
      names[code] ?? `${ProvinceNames[province]} ${Number(code.slice(2))}`,
    ]),
  ),
)
