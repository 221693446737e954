import { CountyNames } from '@/core/tables/counties'
import { ProvinceNames } from '@/core/tables/provinces'
import { maxLength, persian_type_valid } from '@/core/values/validators'
import { StateStudies, Studies } from '@/reference/studyAreas'
import { formOf } from '@/ui/forms/questions'

/** In the order of their names. */
const provinces =
  '05 06 25 12 31 18 20 01 16 30 11 29 08 21 22 13 09 28 27 14 10 07 19 26 03 17 04 02 24 15 23'.split(' ')

const countiesOf = (state: string) =>
  state ? Object.keys(CountyNames).filter(code => code.startsWith(state)) : []

/** The province, county, village and study area of a source. `villagesOf` suggests names for a county. */
export const LocationFields = (villagesOf: (county: string) => readonly string[] = () => []) =>
  formOf({
    state: { label: 'نام استان', type: 'select', options: ProvinceNames, orders: provinces },
    county: {
      label: 'نام شهرستان',
      type: 'select',
      options: CountyNames,
      orders: ({ state }) => countiesOf(state),
    },
    village: {
      label: 'نام آبادی',
      datalist: ({ county }) => villagesOf(county),
      rules: { maxLength: maxLength(100), persian_type_valid },
    },
    study: {
      label: 'نام محدوده مطالعاتی',
      type: 'select',
      options: Studies,
      orders: ({ state }) => [...new Set(StateStudies[state])].sort(),
    },
  })

export interface Place {
  state: string
  county: string
  village: string
  study: string
}

/** What a new province or county leaves of a place: all that was told of the former one goes. */
export function placeAfter(former: Place, next: Place): Place {
  const kept = (name: keyof Place) => (next[name] === former[name] ? '' : next[name])
  if (former.state && next.state !== former.state)
    return { state: next.state, county: kept('county'), study: kept('study'), village: kept('village') }
  return former.county && next.county !== former.county ? { ...next, village: kept('village') } : next
}
