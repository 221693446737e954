import { SourceTypeCodes, type CensusSourceType } from '@/census/fields/sourceTypes'
import { censusSections } from '@/census/questions/sections'
import type { UserRecord } from '@/core/values/userRecord'
import { familyOf } from '@/reports/sent/reportTypes'
import type { Source } from '../places/sourceCatalogue'
import type { Random } from '../random'
import { day, deviceTimeText } from '../times'
import { choicesIn, keptBy } from './answers'
import { sourceFields, type ArchivedReport } from './archive'
import { findingsOf } from './findings'
import { historyOf, longestHistory } from './history'
import type { Kind } from './kinds'
import { photoPath } from './photos'
import { signatureOf } from './thread'

/** Most devices were there and knew it; a few were far away, inexact, or told nothing. */
function positionOf({ lat, lng, alt }: Source, { between, whole, oneIn }: Random) {
  if (oneIn(20)) return { lat: null, lng: null, alt: null, prs: null }
  const distance = oneIn(12) ? 0.03 : 0.0003
  return {
    lat: Number((lat + between(-distance, distance)).toFixed(6)),
    lng: Number((lng + between(-distance, distance)).toFixed(6)),
    alt: alt + whole(-9, 9),
    prs: oneIn(8) ? whole(40, 600) : whole(4, 15),
  }
}

const owners = ['علی‌اکبر توکلی', 'شرکت زراعی دشت سبز', 'حسین‌قلی نوروزی', 'ورثه مرحوم صفایی', 'دهیاری روستا']

/** What is asked about a source of each type and its water. */
const surveys = Object.fromEntries(
  (Object.keys(SourceTypeCodes) as CensusSourceType[]).map(type => {
    const { Info, Measurement } = censusSections(type)
    return [type, [Info, Measurement]]
  }),
)

/** A census record names the surveyed source itself, or at least who has or runs it. */
function surveyed({ report_key }: Kind, { name, village, study }: Source, random: Random) {
  const { pick, oneIn } = random
  const answers = surveys[report_key]?.map(form => form && keptBy(form, choicesIn(form, random)))
  return {
    ...Object.assign({}, ...(answers ?? [])),
    state: '11',
    county: '1101',
    village,
    study,
    name: oneIn(6) ? null : name,
    owner: oneIn(8) ? null : pick(owners),
    agent: pick(owners),
  }
}

const withSamples = ['qualities', 'hydrometries', 'evaporations', 'rains', 'observations']
const remarks = [
  'مسیر دسترسی پس از بارندگی لغزنده است.',
  'بازدید با حضور متصدی انجام شد.',
  'نیاز به پیگیری دارد.',
]

/** A working hour of the last two years, early enough for a whole review; rather a late one. */
function workingTime({ between, whole }: Random) {
  const daysAgo = longestHistory / day + Math.floor(between(0, 1) ** 2 * 700)
  return (Math.floor(Date.now() / day) - daysAgo) * day + whole(day / 8, day / 2.4)
}

interface Story {
  id: number
  lvl: number
  author: UserRecord
  /** Those who brought it to its level. */
  reviewers: UserRecord[]
  source: Source
}

/** A report as somebody sent it from a source. */
export function pastReport(
  kind: Kind,
  { id, lvl, author, reviewers, source }: Story,
  random: Random,
): ArchivedReport {
  const { whole, pick, oneIn } = random
  const time = workingTime(random)
  const robots = historyOf(kind, lvl, author, reviewers, time, random)
  const rnd = String(whole(0, 99_999)).padStart(5, '0')
  const files = Array.from({ length: whole(0, 3) }, (_, view) => photoPath(source.type, rnd, view + 1))
  const subject =
    familyOf(kind.code) === 'census'
      ? { documents: files.map(url => ({ url })), ...surveyed(kind, source, random) }
      : { docs: files, source: sourceFields(source), ...findingsOf(kind, { time, source, random }) }

  return {
    id,
    user_id: author.id,
    user: signatureOf(author),
    lvl,
    rpt_at: deviceTimeText(time),
    created_at: robots[0]?.created_at ?? '',
    updated_at: robots.at(-1)?.created_at ?? '',
    rnd,
    img: oneIn(25) ? null : photoPath(source.type, rnd),
    brc: withSamples.includes(kind.url) && !oneIn(3) ? `21458${whole(10_000, 99_999)}` : null,
    ...positionOf(source, random),
    description: oneIn(3) ? pick(remarks) : '',
    ...subject,
    robots,
  }
}
