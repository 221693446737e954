import { StateStudies } from '@/reference/studyAreas'
import { countiesOf, townOf } from '../places/areas'
import { villageName } from '../places/places'
import { createRandom, type Random } from '../random'

const firstNames =
  'علی محمد حسین رضا حسن مهدی عباس ابراهیم اکبر کریم مصطفی یعقوب زهرا فاطمه مریم سکینه کبری طیبه'.split(' ')
const lastNames =
  'کریمی حسینی محمدی رضایی کاظمی اکبری موسوی صادقی رحیمی یوسفی کمالی باقری شریفی مرادی قاسمی عسکری ملکی'.split(
    ' ',
  )
const homes = 'زاده نژاد پور نیا فرد‌ طرقی شاندیزی مقدم راد اصل دوست کیا'.split(' ')

/** What everybody agrees on about a source, whichever dataset it stands in. */
export interface Source {
  owner: string
  father: string
  village: string
  county: string
  study: string
  /** Of both, null or 0 where nobody knows. */
  lat: number | null
  lng: number | null
  depth: number
  license: string
  /** Of both surveys, once the office has compared them. */
  common: string
}

const createTowns = (province: string, random: Random) =>
  countiesOf(province).map(({ cell, code }, place) => ({
    county: code,
    study: random.pick(StateStudies[province] ?? []),
    ...townOf(province, place, cell),
  }))

/** The sources of a province, one after the other and the same each time. Most crowd around the first towns. */
export function* createSources(province: string, seed: number): Generator<Source, never> {
  const random = createRandom(seed)
  const { between, whole, pick, pickCommon } = random
  const towns = createTowns(province, random)
  for (;;) {
    const town = pickCommon(towns)
    const distance = between(0.05, 1) ** 2 * 0.2
    const direction = between(0, 2 * Math.PI)
    yield {
      owner: `${pick(firstNames)} ${pick(lastNames)}${whole(0, 2) ? '' : ` ${pick(homes)}`}`,
      father: pick(firstNames),
      village: villageName(random),
      county: town.county,
      study: town.study,
      lat: Number((town.latitude + distance * Math.sin(direction)).toFixed(6)),
      lng: Number((town.longitude + distance * Math.cos(direction)).toFixed(6)),
      depth: whole(8, 320),
      license: String(whole(10_000, 9_999_999)),
      common: `${town.study}-${whole(1, 99_999)}`,
    }
  }
}
