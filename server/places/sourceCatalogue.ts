import { StationTypeNames } from '@/core/tables/stations'
import { StateStudies, Studies } from '@/reference/studyAreas'
import { createRandom, type Random } from '../random'
import { day } from '../times'
import { provinces, villageName, type Province } from './places'
import { registerOf } from './wellRegister'

export interface Source {
  id: number
  type: number
  name: string
  code: string
  /** Study area. */
  study: string
  company: string
  /** The telephone area code of the province. */
  state: number
  status: number
  /** A base station of the network. */
  special: number
  village: string
  tamab: string
  lat: number
  lng: number
  alt: number
  aquifer: string | null
  river: string | null
  created_at: string
  updated_at: string
}

/** How many of a type a province has; the origins of quality samples have a few each. */
const counts: Record<string, number> = {
  11: 18,
  13: 60,
  14: 14,
  15: 10,
  21: 22,
  22: 8,
  23: 4,
  24: 4,
  41: 130,
  42: 60,
  43: 50,
  51: 30,
  52: 20,
  61: 40,
  62: 25,
  100: 8,
  120: 15,
}
const fewest = 2

/** What stands before the name of the village: stations carry the bare name. */
const kinds: Record<string, string> = { 4: 'چاه', 5: 'چشمه', 6: 'قنات', 10: 'سد', 12: 'دیتالاگر' }

const isOnRiver = (type: number) => type >= 21 && type <= 24

function createSource(id: number, type: number, { code, ...province }: Province, random: Random): Source {
  const { between, whole, pick } = random
  const study = pick(StateStudies[code] ?? [])
  const village = villageName(random)
  const river = isOnRiver(type) || type === 100 ? pick(province.rivers) : null
  const kind = kinds[Math.floor(type / 10)]
  const createdAt = Date.UTC(2015, whole(0, 90), whole(1, 28), whole(4, 13), whole(0, 59))

  return {
    id,
    type,
    name: isOnRiver(type) ? `${village} - ${river}` : [kind, village].filter(Boolean).join(' '),
    code: String(whole(10_000, 99_999)),
    study,
    company: `${code}0`,
    state: province.areaCode,
    status: whole(1, 12) < 10 ? 1 : whole(2, 4),
    special: Number(whole(1, 8) === 1),
    village,
    tamab: `${study.slice(0, 2)}-${whole(100, 999)}`,
    lat: Number((province.latitude + between(-0.9, 0.9)).toFixed(6)),
    lng: Number((province.longitude + between(-1.1, 1.1)).toFixed(6)),
    alt: whole(320, 2400),
    aquifer: kind && !river ? (Studies[study] ?? null) : null,
    river,
    created_at: new Date(createdAt).toISOString(),
    updated_at: new Date(createdAt + whole(0, 700) * day).toISOString(),
    ...(kind === 'چاه' && registerOf(id)),
  }
}

/** A few thousand stations and water sources, of every type and around several provinces. */
export function createSources() {
  const random = createRandom(1404)
  const sources: Source[] = []
  for (const province of provinces) {
    for (const type of Object.keys(StationTypeNames)) {
      for (let count = counts[type] ?? fewest; count > 0; count--) {
        sources.push(createSource(1001 + sources.length, Number(type), province, random))
      }
    }
  }
  return sources
}
