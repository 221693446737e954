import type { Cell } from '@/census/fields/cells'
import type { Field } from '@/census/fields/field'
import { samabFields } from '@/census/fields/samabFields'
import { datasetTypes, formTypeOf, type DatasetType } from '@/census/fields/sourceTypes'
import { ValueClasses } from '@/census/fields/valueClasses'
import { wellFields } from '@/census/fields/wellFields'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { pickKeys } from '@/core/values/records'
import { UtmConverter } from '@/field/position/utm'
import { createRandom, type Random } from '../random'
import { createSources, type Source } from './sources'

type Maker = (source: Source, random: Random, id: number) => Cell

const notMeasurable = -1003

/** Some offices type with the Arabic letters and digits of their keyboard, and some with the Persian ones. */
function typed(text: string, { oneIn }: Random) {
  if (oneIn(2)) return text
  return text
    .replaceAll('ی', 'ي')
    .replaceAll('ک', 'ك')
    .replace(/\d/g, digit => String.fromCharCode(0x6f0 + Number(digit)))
}

const number =
  (low: number, high: number, decimals = 0): Maker =>
  (_, { between }) =>
    Number(between(low, high).toFixed(decimals))
const digits =
  (count: number): Maker =>
  (_, { whole }) =>
    String(whole(10 ** (count - 1), 10 ** count - 1))
const sometimes =
  (maker: Maker, times = 2): Maker =>
  (source, random, id) =>
    random.oneIn(times) ? maker(source, random, id) : ''
const flow: Maker = (source, random, id) =>
  random.oneIn(12) ? notMeasurable : number(0.5, 60, 1)(source, random, id)

/** The position in metres; the office has a second one in its own files. */
const metres =
  (direction: 'Easting' | 'Northing'): Maker =>
  ({ lat, lng }) =>
    lat && lng ? UtmConverter.convertLatLngToUtm(lat, lng, 0)[direction] : ''

const makers: Record<string, Maker> = {
  id: (_source, _random, id) => id,
  state: ({ county }) => county.slice(0, 2),
  county: ({ county }) => county,
  study: ({ study }) => study,
  affairs: ({ county }, { pick }) => county.slice(0, 2) + pick(['04', '05', '06', '07', '08']),
  village: ({ village }, random) => typed(village, random),
  owner: ({ owner }, random) => typed(owner, random),
  l_owner: sometimes(({ owner }, random) => typed(owner, random)),
  f_name: ({ father }, random) => typed(father, random),
  city: ({ village }, random) => typed(village, random),
  rural: sometimes(({ village }, random) => typed(village, random)),
  district: (_, { pickCommon }) => pickCommon(['مرکزی', 'احمدآباد', 'رضویه', 'میان‌جلگه']),
  org: sometimes((_, { pick }) => pick(['جهاد كشاورزي', 'شرکت آب و فاضلاب روستایی', 'آستان قدس']), 6),
  dasht: (_, { pickCommon }) => pickCommon(['مشهد', 'نيشابور', 'سبزوار', 'تربت جام', 'کاشمر']),
  melli: digits(10),
  phone: (_, { whole }) => `0915${whole(1_000_000, 9_999_999)}`,
  lat: ({ lat }) => lat,
  lng: ({ lng }) => lng,
  utm_x: metres('Easting'),
  utm_y: metres('Northing'),
  utm_xh: metres('Easting'),
  utm_yh: metres('Northing'),
  zone: () => 40,
  code: digits(8),
  class: ({ license }) => license.slice(0, 5),
  mo_he: ({ common }, random) => typed(common, random),
  codab: sometimes(digits(12), 4),
  license: ({ license }) => license,
  license1: ({ license }) => license,
  depth: ({ depth }) => depth,
  d_year: number(1330, 1402),
  diameter: (_, { pick }) => pick([2, 3, 4, 6, 8, 10]),
  wall: (_, { pick, oneIn }) => (oneIn(9) ? 99_999 : pick([10, 12, 14, 16, 20])),
  power: sometimes(number(5, 150)),
  motor_type: (_, { pick }) => pick(['الكتروپمپ شناور', 'شافت و غلاف', '']),
  digging: sometimes(digits(6)),
  installation: sometimes(digits(6), 4),
  electricity_sub: sometimes(digits(9)),
  electricity_doc: sometimes(digits(9)),
  electricity_bill: sometimes(digits(13)),
  land: number(0, 80, 1),
  irrigation_land: sometimes(number(0, 80, 1)),
  hour1: number(0, 8000),
  volume1: number(0, 400_000),
  flow1: flow,
  flow: sometimes(flow),
  flow_tool: flow,
  l_flow: number(1, 60),
  total: number(0, 8000),
  discharge: number(0, 400_000),
  temp: number(12, 26, 1),
  ec: number(300, 9000),
  ph: number(6.5, 8.5, 1),
}

/** What the surveyors chose from a list, noted as each of their programs does it; many left it empty. */
function chosen({ kind, names }: Field): Maker {
  if (kind === 'yesNo') return (_, { pick }) => pick([true, false, true, false, 1, 0, '1', null])
  if (kind === 'date')
    return sometimes((_, { whole }) => `${whole(1990, 2024)}-0${whole(1, 9)}-${whole(10, 28)}`)
  const codes = Object.keys(names ?? {})
  return codes.length ? sometimes((_, { pickCommon }) => pickCommon(codes)) : () => ''
}

/** An amount that reaches into most of the classes by which it is filtered. */
function amount(column: string) {
  const most = lookUp(ValueClasses, column)?.[1]?.[1]
  return most && sometimes(number(0, most, 1))
}

const makersOf = (fields: CodeTable<Field>): [column: string, make: Maker][] =>
  Object.entries(fields).map(([column, field]) => [column, makers[column] || amount(column) || chosen(field)])

const columnsOf: Partial<Record<DatasetType, ReturnType<typeof makersOf>>> = {
  Samab: makersOf(samabFields),
  Well: makersOf(wellFields),
}
const others = makersOf(
  pickKeys(wellFields, ['id', 'owner', 'village', 'county', 'study', 'lat', 'lng', 'flow']),
)

/** By this number the ids of the wells in the register differ from those of the census. */
const registerIds = 700_000

/**
 * A dataset as the office would publish it. The wells of the register and those of the census are the same,
 * under other ids.
 */
export function createDataset(type: DatasetType, province: string, count: number, seed = 1404) {
  const columns = columnsOf[type] ?? others
  const place = datasetTypes.indexOf(formTypeOf(type))

  function* rows() {
    const random = createRandom(seed - datasetTypes.indexOf(type))
    const sources = createSources(province, seed + place)
    for (let id = 1; id <= count; id++) {
      const source: Source = sources.next().value
      if (random.oneIn(40))
        Object.assign(source, random.oneIn(2) ? { lat: 0, lng: 0 } : { lat: null, lng: null })
      const row = columns.map(([, make]) => make(source, random, type === 'Samab' ? registerIds + id : id))
      yield random.oneIn(50) ? row.slice(0, -3) : row // programs that leave out what is empty at the end
    }
  }
  return { columns: columns.map(([column]) => column), rows }
}
