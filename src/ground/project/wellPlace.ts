/*
 * Defines the questions about where a well lies and derives the names and codes that follow from
 * the answers. The choices narrow by prefix: county codes begin with the code of their province,
 * and study areas with that of their basin. `useWellPlace` writes the result of `namesOfPlace`
 * back into the answers, where the `carried` fields hold it. The position questions stand apart
 * and are filled from the location of the device.
 */
import { SubBasinNames } from '@/core/tables/basins'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { CountyNames } from '@/core/tables/counties'
import { ProvinceNames } from '@/core/tables/provinces'
import { AquiferMaterialOptions } from '@/core/tables/waterSources'
import { settings } from '@/core/values/settings'
import { normalizePersian } from '@/core/values/text'
import type { LocationRecord } from '@/field/position/location'
import { Studies } from '@/reference/studyAreas'
import { carried, never, quantity } from '@/ui/forms/questions'

/** Where a well lies, as its form asks for it. */
export interface WellPlace {
  /**
   * The name of the province, not its code; `codeOfProvince` finds the code when it is needed.
   */
  province: string
  city_name: string
  basin_code: string
  /**
   * Has to begin with `basin_code`; `useWellPlace` empties it when a new basin breaks that.
   */
  scope_code: string
  /**
   * Holds the name of an aquifer, in spite of its key, because the options are plain names.
   */
  aquifer_code: string
}

/**
 * Looks the table up backwards, by exact name. An unknown or empty name gives an empty code.
 */
const codeOfProvince = (name: string) =>
  Object.keys(ProvinceNames).find(code => ProvinceNames[code] === name) ?? ''
/**
 * Every code starts with an empty string, so without a province or basin the whole table is
 * offered. With basin 60, an area such as 6013 stays.
 */
const below = (names: CodeTable, code: string) =>
  Object.fromEntries(Object.entries(names).filter(([own]) => own.startsWith(code)))

/**
 * The setting is a code, but the province question answers with a name, so it is translated here.
 */
const defaultProvince = lookUp(ProvinceNames, settings.defaultProvince)

const list = { type: 'select' } as const

/** The province, county and waters of a well. `aquifers` are those that the device knows, by their names. */
export const areaQuestions = (aquifers: () => readonly string[]) => ({
  province: {
    ...list,
    label: 'استان',
    options: Object.values(ProvinceNames),
    initially: defaultProvince,
  },
  city_name: {
    ...list,
    label: 'شهرستان',
    // Only the names are passed on, so the answer is the name of a county.
    options: ({ province }: WellPlace) => Object.values(below(CountyNames, codeOfProvince(province))),
  },
  basin_code: { ...list, label: 'حوزه آبریز درجه 2', options: SubBasinNames },
  scope_code: {
    ...list,
    label: 'محدوده مطالعاتی',
    // The table keeps its codes here, so the answer is a code and `namesOfPlace` looks up its
    // name.
    options: ({ basin_code }: WellPlace) => below(Studies, basin_code),
  },
  aquifer_code: { ...list, label: 'نام آبخوان', options: aquifers, requiredWhen: never },
  source_type: { ...list, label: 'نوع مخزن', options: Object.values(AquiferMaterialOptions) },

  basin_name: carried,
  scope_study: carried,
  aquifer_name: carried,
  province_code: { ...carried, initially: settings.defaultProvince },
  organization_code: { ...carried, initially: settings.defaultProvince },
  organization: { ...carried, initially: defaultProvince },
})

/**
 * A code that the table lacks, or one not chosen yet, gives an empty name.
 */
const nameIn = (names: CodeTable, code: string) => normalizePersian(lookUp(names, code) ?? '')

/** What follows from the chosen places: the names beside the codes, and the company of the province. */
export function namesOfPlace({ province, basin_code, scope_code, aquifer_code }: WellPlace) {
  // The keys returned differ from the four answers that are read. That matters in `useWellPlace`,
  // whose effect assigns them to the same object and would otherwise set itself off again.
  const code = codeOfProvince(province)
  return {
    basin_name: nameIn(SubBasinNames, basin_code),
    scope_study: nameIn(Studies, scope_code),
    aquifer_name: aquifer_code,
    province_code: code,
    organization_code: code,
    organization: province,
  }
}

/**
 * `digits` gives the places before and after the decimal point. `positionAnswers` writes degrees
 * with six decimals, which fits the eight allowed here.
 */
export const positionQuestions = {
  longitude: quantity('طول جغرافیایی', { min: -181, max: 181, digits: [3, 8] }),
  latitude: quantity('عرض جغرافیایی', { min: 0, max: 90, digits: [2, 8] }),
  altitude: quantity('ارتفاع از سطح دریا (متر)', { min: 0, max: 9999, digits: [4, 2] }),
  zone: quantity('زون', { min: 0, max: 61, digits: [2, 0] }),
  utm_x: quantity('UTM X', { min: 0, max: 999_999, digits: [6, 2] }),
  utm_y: quantity('UTM Y', { min: 0, max: 9_999_999, digits: [7, 2] }),
}

/** The position of the device as the answers to these questions. */
export const positionAnswers = ({ longitude, latitude, altitude, zone, utm_x, utm_y }: LocationRecord) => ({
  longitude: longitude.toFixed(6),
  latitude: latitude.toFixed(6),
  altitude: altitude ? altitude.toFixed(0) : '',
  zone: String(zone),
  utm_x: String(utm_x),
  utm_y: String(utm_y),
})
