/*
 * Makes up thirty past days for each curator who gets a station. `curatorDays` hands out the
 * stations and dates, and `dayFields` draws a level and a reading for each slot of the kind,
 * putting the slot's letter before the field names. The values come from the given generator, but
 * the dates count back from the clock.
 */
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { CuratorRainStates, FlowTypes, StaffGaugeStates } from '@/core/tables/curators'
import type { UserRecord } from '@/core/values/userRecord'
import type { ReportCode } from '@/reportKinds'
import type { Source } from '../places/sourceCatalogue'
import type { Random } from '../random'
import { day, timeText } from '../times'
import { sourceFields, type ArchivedReport } from './archive'
import { signatureOf } from './thread'

type Reading = Record<string, string>

/**
 * The state decides which amounts go with it, and -1000 has none. `pickCommon` squares its
 * fraction, so with four states the first comes up about half the time.
 */
function rainReading({ pickCommon, between }: Random): Reading {
  const rs = pickCommon(['-1000', '-1001', '-1002', '-1003'])
  const depth = between(0.5, 30).toFixed(1)
  if (rs === '-1001') return { rs, rl: depth, rt: pickCommon(['-1004', '-1005', '-1006', '-1007']) }
  if (rs === '-1002') return { rs, sl: depth, sn: depth }
  return rs === '-1003' ? { rs, rl: depth } : { rs }
}

function panReading(random: Random): Reading {
  const temperature = random.between(2, 30)
  return {
    es: random.pickCommon(['1', '4', '2', '3']),
    ...rainReading(random),
    td: temperature.toFixed(1),
    tw: (temperature - 4).toFixed(1),
  }
}

/**
 * State 3 has an amount of its own and no flow; 1 and 2 have a level and a flow, 5 and 6 only the
 * flow. Comparing the codes as texts works because each is a single digit.
 */
function gaugeReading({ pickCommon, whole, oneIn }: Random): Reading {
  const ls = pickCommon(['1', '2', '3', '5', '6'])
  if (ls === '3') return { ls, sl: String(whole(0, 40)) }
  const fs = oneIn(6) ? '1' : '0'
  return ls > '2' ? { ls, fs } : { ls, wl: String(whole(10, 240)), fs }
}

/**
 * Each letter of `slots` is one reading of the day: `mne` leads to fields that begin with `m_`,
 * `n_` and `e_`.
 */
const readings: CodeTable<{ slots: string; read: (random: Random) => Reading }> = {
  SCE: { slots: 'mne', read: panReading },
  SCH: { slots: 'me', read: gaugeReading },
  SCR: { slots: 'me', read: rainReading },
}

const words: CodeTable<CodeTable> = {
  rs: CuratorRainStates,
  rt: CuratorRainStates,
  ls: StaffGaugeStates,
  fs: FlowTypes,
}

/** Some days come with texts in the place of codes, and with the snow's water under another name. */
const inWords = (reading: Reading): Reading =>
  Object.fromEntries(
    Object.entries(reading).map(([field, value]) => [
      field === 'sl' && reading.rs ? 'swl' : field,
      lookUp(words[field] ?? {}, value) ?? value,
    ]),
  )

/** What was read on one day, each reading with its own level; 0 where there was none. */
function dayFields(code: ReportCode, random: Random) {
  const { slots = '', read = rainReading } = readings[code] ?? {}
  // Drawn once a day, so the readings of one day are either all in codes or all in words.
  const isInWords = random.oneIn(2)
  const fields = [...slots].flatMap(slot => {
    const lvl = random.whole(0, 16)
    const reading = isInWords ? inWords(read(random)) : read(random)
    // With level 0 the spread gets a 0 and adds nothing, so only a field such as `m_lvl` remains.
    return Object.entries({ lvl, ...(lvl && reading) }).map(([field, value]) => [`${slot}_${field}`, value])
  })
  return Object.fromEntries(fields)
}

/** The last weeks at a few stations, a base station among them, each with its own curator. */
export function curatorDays(
  code: ReportCode,
  firstId: number,
  stations: Source[],
  curators: UserRecord[],
  random: Random,
) {
  const midnight = Math.floor(Date.now() / day) * day
  const [base] = stations.filter(({ special }) => special)
  // The set drops repeats but keeps the first place of each: stations A, B, C with C as the base
  // give A, C, B. So two curators are enough for the base station to be among them.
  const visited = [...new Set([...stations.slice(0, 1), ...(base ? [base] : []), ...stations])]

  return curators.flatMap((curator, place) => {
    const station = visited[place]
    if (!station) return []
    return Array.from({ length: 30 }, (_, daysAgo): ArchivedReport => {
      // Begins with yesterday and leaves today free. The ids don't overlap, since the second
      // curator's begin at `firstId + 30`. Creation falls 6 to 8 hours into the day and the update
      // at least 12, so the update is always later.
      const time = midnight - (daysAgo + 1) * day
      const date = timeText(time).slice(0, 10)
      return {
        id: firstId + place * 30 + daysAgo,
        id_date: `${station.id}_${date}`,
        user_id: curator.id,
        user: signatureOf(curator),
        date,
        source: sourceFields(station),
        created_at: new Date(time + random.whole(day / 4, day / 3)).toISOString(),
        updated_at: new Date(time + random.whole(day / 2, day)).toISOString(),
        robots: [],
        ...dayFields(code, random),
      }
    })
  })
}
