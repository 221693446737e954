import type { CodeTable } from '@/core/tables/codeTable'
import { CompanyNames } from '@/core/tables/companies'

/** The provinces in the alphabetical order of their names. */
export const provinceOrder =
  '05 06 25 12 31 18 20 01 16 30 11 29 08 21 22 13 09 28 27 14 10 07 19 26 03 17 04 02 24 15 23'.split(' ')

/** The companies of a province, whose codes begin with that of the province. */
export const companiesIn = (province: string): CodeTable =>
  province
    ? Object.fromEntries(Object.entries(CompanyNames).filter(([code]) => code.startsWith(province)))
    : {}
