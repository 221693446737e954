/*
 * Makes up the register entry of a well from its id alone. The id seeds a generator of its own, so
 * a well has the same entry at each call, and the draws here don't disturb those of the catalogue
 * that spreads the entry over a source. Values come out as texts, some of them names and some keys
 * from the code tables.
 */
import {
  AffairsOfficeNames,
  FirstLicenceTypes,
  LastLicenceTypes,
  LicenceStatus,
  MeterTypes,
  OwnershipTypes,
  PropulsionTypes,
  TownCodes,
  UsageTypes,
} from '@/conservation/register/codeTables'
import type { WellField } from '@/conservation/register/well'
import { createRandom } from '../random'

const families = 'حسینی محمدی رضایی صادقی کاظمی نوری یزدانی قربانی'.split(' ')

/** What the register of the company says of a well, beside the catalogue. Of some nobody knows the owner. */
export function registerOf(id: number): Partial<Record<Exclude<WellField, 'state'>, string>> {
  const { whole, pick, oneIn } = createRandom(id)
  // `name` takes what a table says and `code` the key it says it under; each costs one draw.
  const name = (table: object) => String(pick(Object.values(table)))
  const code = (table: object) => pick(Object.keys(table))
  // Drawn once, because two fields state the same power: 100 gives `hp_power` 100 and `kw_power`
  // 75.
  const horsepower = whole(20, 120)
  const licensed = whole(1370, 1395)
  // The fields are drawn in the order they stand in, so moving one changes those after it. Months
  // run from 01 to 09 and days from 10 to 19, which makes each validity date a real one.
  return {
    samab: String(whole(100_000, 999_999)),
    wrs: `51-${whole(1000, 9999)}`,
    affair_name: name(AffairsOfficeNames),
    elec_sub: String(whole(10_000_000, 99_999_999)),
    ...(oneIn(6)
      ? {}
      : { owner: `${pick(families)} ${pick(families)}`, phone: `0915${whole(1_000_000, 9_999_999)}` }),
    owner_name: name(OwnershipTypes),
    city: name(TownCodes),
    license_code: code(LicenceStatus),
    first_license_code: code(FirstLicenceTypes),
    first_license_number: `${licensed}/${whole(100, 999)}`,
    first_flow: String(whole(5, 60)),
    last_license_code: code(LastLicenceTypes),
    license_validity_date: `20${whole(24, 29)}-0${whole(1, 9)}-1${whole(0, 9)}`,
    well_depth: String(whole(40, 250)),
    allowed_flow: String(whole(5, 45)),
    working_hour: String(whole(2000, 6500)),
    pipe_diameter: String(whole(3, 10)),
    hp_power: String(horsepower),
    kw_power: String(Math.round(horsepower * 0.7457)),
    usage_code: code(UsageTypes),
    power_code: code(PropulsionTypes),
    counter_type: pick(MeterTypes),
  }
}
