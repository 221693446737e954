/*
 * Narrows well rows by one filter, prepares a searchable text for each that remains, and supplies
 * the tables that label and decode a picked well. Row values are read through `registerText`, so
 * what the catalogue fills in counts like the register's own fields. The choices and the
 * comparison have to agree: names are normalized both in `filterOptions` and in `findableWells`.
 */
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { LocalStudyAreaNames } from '@/core/tables/studyAreas'
import { foldForSearch, normalizePersian } from '@/core/values/text'
import { allValues } from '@/field/stationPicker/filterFields'
import type { ChoiceTable } from '@/ui/forms/field'
import type { FieldsType } from '@/ui/record/informationRows'
import {
  AffairsOfficeNames,
  FirstLicenceTypes,
  LastLicenceTypes,
  LicenceStatus,
  MeterTypes,
  OwnershipTypes,
  PropulsionTypes,
  SourceFieldLabels,
  TownCodes,
  UsageTypes,
} from './codeTables'
import { registerText, type WellField, type WellRow } from './well'

/** By what the wells can be narrowed, in the order in which it is offered. */
export const filterLabels = {
  study_code: 'دشت (محدوده مطالعاتی)',
  affair_name: 'نام امور آب',
  owner_name: 'نوع مالکیت',
  city: 'نام شهر',
  license_code: 'وضعيت پرونده',
  first_license_code: 'نوع اولين پروانه',
  last_license_code: 'نوع آخرین پروانه',
  usage_code: 'نوع مصرف',
  counter_type: 'نوع کنتور',
} as const satisfies CodeTable

export type FilterField = keyof typeof filterLabels

/** The register has these by their names, in the letters of whoever wrote them. */
const names = (table: CodeTable | readonly string[]) =>
  Object.values(table).map(name => normalizePersian(name))

/**
 * Tables handed over whole map a code to its name, and the row holds the code. The lists made by
 * `names` belong to fields that hold the name itself.
 */
export const filterOptions: Record<FilterField, ChoiceTable> = {
  study_code: LocalStudyAreaNames,
  affair_name: names(AffairsOfficeNames),
  owner_name: names(OwnershipTypes),
  city: names(TownCodes),
  license_code: LicenceStatus,
  first_license_code: FirstLicenceTypes,
  last_license_code: LastLicenceTypes,
  usage_code: UsageTypes,
  counter_type: names(MeterTypes),
}

/** By what a well can be searched for. */
export const searchLabels = {
  class: 'کلاسه چاه',
  samab: 'اشتراک ساماب',
  wrs: 'کد مشترک حفاظت و مطالعات',
  codab: 'کد کداب',
  utm_x: 'UTM X',
  utm_y: 'UTM Y',
  longitude: 'طول جغرافیایی',
  latitude: 'عرض جغرافیایی',
  elec_sub: 'اشتراك برق',
  owner: 'نام مالك',
  phone: 'تلفن مالک',
  first_license_number: 'شماره اولين پروانه',
  last_license_number: 'شماره آخرين پروانه',
} as const satisfies CodeTable

export type SearchField = keyof typeof searchLabels

export interface WellSearch {
  filterField: FilterField
  filterValue: string
  searchField: SearchField
}

/** The wells that a search runs over, ready for many of them. */
export function findableWells(
  rows: readonly WellRow[],
  { filterField, filterValue, searchField }: WellSearch,
) {
  // Only the row's side is normalized here; `filterValue` is compared as it comes, so a caller
  // must pass it normalized already, as the lists from `names` are.
  const fits = (row: WellRow) =>
    filterValue === allValues || normalizePersian(registerText(row, filterField)) === filterValue
  return rows.filter(fits).flatMap(source => {
    const shown = registerText(source, searchField)
    // An empty list makes `flatMap` drop a well that has no text in the searched field. `shown`
    // keeps the original writing, while `folded` is the form to match against: '۱۲۳' becomes
    // '123'.
    return shown ? { source, shown, folded: foldForSearch(shown) } : []
  })
}

// What is shown of the well that was picked

const codes: { readonly [Field in WellField]?: CodeTable } = {
  study_code: LocalStudyAreaNames,
  license_code: LicenceStatus,
  first_license_code: FirstLicenceTypes,
  last_license_code: LastLicenceTypes,
  usage_code: UsageTypes,
  power_code: PropulsionTypes,
}

/**
 * A field without a table is looked up in an empty one; where no name is found the result is an
 * empty text, not undefined.
 */
export const nameOfCode = (field: string, well: Readonly<Record<string, unknown>>) =>
  lookUp(codes[field as WellField] ?? {}, String(well[field])) ?? ''

/**
 * The translated fields are taken from the keys of `codes`, so a table added there is announced
 * here too.
 */
export const fieldKinds: FieldsType = {
  TranslateFiled: Object.keys(codes),
  DateFiled: ['first_license_date', 'last_license_date', 'license_validity_date'],
}

/** A code is shown as its name, so it is called otherwise than in the register. */
const labels: Record<WellField, string> = {
  ...SourceFieldLabels,
  study_code: 'محدوده مطالعاتی',
  license_code: 'وضعيت پروانه',
  first_license_code: 'نوع اولین پروانه',
  last_license_code: 'نوع آخرین پروانه',
  usage_code: 'نوع مصرف',
  industry_code: 'نوع صنعت',
  power_code: 'نيرومحركه',
}

/**
 * The order counts: `detailLabels.inShort` is built from this list and keeps its sequence.
 */
const inShort: readonly WellField[] = [
  'class',
  'study_code',
  'utm_x',
  'utm_y',
  'owner',
  'phone',
  'first_flow',
  'license_validity_date',
  'allowed_flow',
  'working_hour',
  'usage_code',
]

export const detailLabels = {
  all: labels as CodeTable,
  inShort: Object.fromEntries(inShort.map(field => [field, labels[field]])) as CodeTable,
}
