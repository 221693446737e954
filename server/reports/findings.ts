/*
 * Makes up the answers of one report so that they agree with each other. findingsOf looks up the
 * maker of measured values by the kind's report_key, lays its result over randomly drawn choices,
 * lets keptBy reduce the whole to the form, and adds networks last. Makers get the same visit:
 * moments are counted back from its time, some values come from its source, and the rest is drawn
 * from its random. Since that one generator is shared, adding or moving a draw can change the
 * values drawn after it.
 */
import { settings } from '@/core/values/settings'
import { notMeasured } from '@/reports/questions/measuringCodes'
import { rainLoggerType, weatherLoggerType } from '@/surface/logger/loggerQuestions'
import { precipitation } from '@/surface/precipitation'
import { choicesOf } from '@/ui/forms/choices'
import type { Source } from '../places/sourceCatalogue'
import type { Random } from '../random'
import { dateText, day, deviceTimeText } from '../times'
import { choicesIn, keptBy, networks, type Findings } from './answers'
import type { Kind } from './kinds'

/** When and where something was reported. */
interface Visit {
  /**
   * In milliseconds, as the offsets subtracted from it are.
   */
  time: number
  source: Source
  /**
   * Its functions are taken out by destructuring and called on their own, so they must not depend
   * on "this".
   */
  random: Random
}

/**
 * Fractions are fine: hours(1.5) is 5,400,000 milliseconds.
 */
const hours = (count: number) => count * 3_600_000

/**
 * Taken by position: the first option has to stay "no rain" and the second snowfall, or the
 * branches of rainfall post the wrong choice.
 */
const [noRain, snowfall] = choicesOf(precipitation.rain_level.options).map(({ value }) => value)

/**
 * Ends in one of three shapes: no rain with no period, rain whose amount is rain_level itself, or
 * snow, where rain_level holds the choice and the amounts have fields of their own. The ranges 6
 * to 12 and 1 to 5 hours don't overlap, so the start always precedes the stop.
 */
function rainfall({ time, random: { between, oneIn } }: Visit): Findings {
  if (!oneIn(3)) return { rain_level: noRain }
  const period = {
    start_time: deviceTimeText(time - hours(between(6, 12))),
    stop_time: deviceTimeText(time - hours(between(1, 5))),
  }
  if (!oneIn(4)) return { rain_level: between(0.4, 32).toFixed(1), ...period }
  // One depth feeds all three snow fields to keep them in proportion: 20 gives 18.0 of water, 20
  // now, and 20 to 40 on the earth.
  const depth = between(1, 40)
  return {
    rain_level: snowfall,
    snow_water_level: (depth * 0.9).toFixed(1),
    snow_earth_level: (depth + between(0, 20)).toFixed(0),
    snow_now_level: depth.toFixed(0),
    ...period,
  }
}

/**
 * The prefix keeps two contracts apart in one report, as in contractors_name and supervisor_name.
 * The date lies at least 30 days back, before the earliest start of repairs, which is 20 days
 * back.
 */
function contract(who: string, { time, random: { whole, pick } }: Visit): Findings {
  // Drawn once, so that the type and the name tell of the same sort of party.
  const isCompany = pick([true, false])
  return {
    [`${who}_type`]: isCompany ? 'شرکت حقوقی' : 'شخص حقیقی',
    [`${who}_name`]: pick(isCompany ? ['سازه آب شرق', 'پایاب توس'] : ['محمود رستگار', 'ابراهیم قاسمی']),
    [`${who}_number`]: `1403/${whole(100, 999)}`,
    [`${who}_date`]: dateText(time - whole(30, 200) * day),
    [`${who}_phone`]: `0513${whole(7_000_000, 8_999_999)}`,
  }
}

const loggerOf = (makers: readonly string[], { whole, pick }: Random): Findings => ({
  logger_name: pick(makers),
  modem_number: `0915${whole(1_000_000, 9_999_999)}`,
})

/** What was measured or told beside all choices, by label set. Each reads as its form posts it: numbers are texts. */
const reported: Record<string, (visit: Visit) => Findings> = {
  Evaluation: ({ random }) => ({ station_distance: String(random.whole(1, 40) * 50) }),

  // The theft lies at least 24 hours back and the call to the police at most 20, so the call comes
  // after it.
  Theft({ time, random }) {
    const { whole, pick, pickCommon, oneIn } = random
    // Built even when it goes unused, so its draws happen either way; only the spread below
    // depends on oneIn(2).
    const withPolice = {
      action: '2',
      call_at: deviceTimeText(time - hours(whole(1, 20))),
      police_station: pick(['پاسگاه شاندیز', 'کلانتری 14', 'پاسگاه گلمکان']),
      station_phone: `0513${whole(4_000_000, 4_999_999)}`,
      officer: pick(['ستوان مرادی', 'سروان حیدری']),
      officer_phone: `0915${whole(1_000_000, 9_999_999)}`,
    }
    return {
      occurrence_at: deviceTimeText(time - hours(whole(24, 90))),
      ...(oneIn(2) ? withPolice : { action: '1' }),
      desc: pickCommon([
        'فنس ایستگاه بریده شده است',
        'پنل خورشیدی و باتری به سرقت رفته است',
        'قفل اتاقک شکسته است',
      ]),
    }
  },

  QuantityMeasurement({ random: { between, whole, oneIn } }) {
    // The code for "not measured" stands in place of the flow, and day and hour are left out with
    // it.
    if (oneIn(8)) return { flow: notMeasured }
    return { flow: between(0.8, 45).toFixed(1), day: String(whole(90, 365)), hour: String(whole(6, 24)) }
  },

  QualityMeasurement({ random: { between, oneIn } }) {
    if (oneIn(8)) return { flow: notMeasured, level: notMeasured }
    return { flow: between(0.8, 45).toFixed(1), level: between(8, 140).toFixed(2) }
  },

  ObservationMeasurement: ({ random: { between, oneIn } }) => ({
    depth: oneIn(8) ? notMeasured : between(8, 140).toFixed(2),
  }),

  // Discharging is dated 3 to 6 days back and charging 0 to 3, so the old filling leaves no later
  // than the new one arrives.
  StorageVisit: ({ time, random: { whole } }) => ({
    charging_status: 'انجام شده است',
    charging_time: dateText(time - whole(0, 3) * day),
    discharging_status: 'انجام شده است',
    discharging_time: dateText(time - whole(3, 6) * day),
  }),

  // Weights come in round steps: calcium from 2000 to 4500 by 50, potassium from 10 to 60 by 10,
  // lime from 100 to 450 by 50.
  StorageChargingOperation: ({ time, random: { between, whole } }) => ({
    ice_volume: between(4, 9).toFixed(1),
    oil_volume: between(0.5, 1.5).toFixed(1),
    calcium_weight: String(whole(40, 90) * 50),
    potassium_weight: String(whole(1, 6) * 10),
    lime_weight: String(whole(2, 9) * 50),
    charge_water: between(8, 16).toFixed(1),
    charging_time: dateText(time),
  }),

  StorageDisChargingOperation({ time, random: { between, whole } }) {
    // Kept as numbers until the sum is made. With ice 5, oil 1, water 10 and rain 12, total_volume
    // is 28.0 and water_volume 12 * 30.833, posted as 370.0. Rain has no field of its own. Adding
    // up the posted parts can differ slightly from the total, which is rounded only once.
    const [ice, oil, water, rain] = [between(4, 9), between(0.5, 1.5), between(8, 16), between(5, 18)]
    // Used for both the charging date and the posted number of days, which therefore match.
    const between_time = whole(330, 380)
    return {
      charging_time: dateText(time - between_time * day),
      ice_volume: ice.toFixed(1),
      oil_volume: oil.toFixed(1),
      charge_water: water.toFixed(1),
      total_volume: (ice + oil + water + rain).toFixed(1),
      discharging_time: dateText(time),
      between_time: String(between_time),
      water_volume: (rain * 30.833).toFixed(1),
    }
  },

  SnowVisit: ({ random }) => ({ level_number: String(random.whole(3, 10)) }),

  SnowMeasurement: ({ time, source: { village, lng, lat, alt }, random: { whole } }) => ({
    start_time: deviceTimeText(time - hours(2)),
    stop_time: deviceTimeText(time),
    near_village: village,
    snow_alignment_height: String(whole(1600, 2300)),
    snow_longitude: String(lng),
    snow_latitude: String(lat),
    snow_altitude: String(alt),
  }),

  // Source types 11 and 13 each have their logger type; any other finds nothing in the table and
  // takes the fallback instead of undefined.
  EvaporationDataLogger: ({ source: { type }, random }) => ({
    ...loggerOf(settings.weatherLoggerMakers, random),
    logger_type: { 11: weatherLoggerType, 13: rainLoggerType }[type] ?? '',
  }),
  HydrometryDataLogger: ({ random }) => loggerOf(settings.riverLoggerMakers, random),

  // The credit source decides which fields follow: a name and number for one, an index for the
  // other, never both.
  RepairRestoration: visit => ({
    problem_statement: visit.random.pick(['درب ایستگاه زنگ زده است', 'کابل حسگر بریده شده است']),
    actions_taken: visit.random.pick(['قطعه معیوب تعویض شد', 'تعمیر و رنگ آمیزی شد']),
    start_time: deviceTimeText(visit.time - visit.random.whole(3, 20) * day),
    stop_time: deviceTimeText(visit.time),
    ...contract('contractors', visit),
    ...contract('supervisor', visit),
    ...(visit.random.oneIn(2)
      ? {
          credit_source: 'طرح',
          credit_name: 'بازسازی شبکه پایش',
          credit_number: String(visit.random.whole(1000, 9999)),
        }
      : { credit_source: 'جاری', credit_index: String(visit.random.whole(100, 999)) }),
  }),

  RainMeasurement: rainfall,

  // Temperatures hang on two draws, which keeps them in order: min, wet (low + 2), dry (low + 6),
  // then max, at least low + 6. Soil cools with depth: a high of 20 gives 15.0 at 20 and 11.0 at
  // 100.
  EvaporationMeasurement(visit) {
    const { between, whole } = visit.random
    const low = between(-4, 18)
    const high = low + between(6, 16)
    const degrees = (number: number) => number.toFixed(1)
    return {
      evaporation_status: 'قابل اندازه گیری',
      water_added: String(whole(20, 420) * 10),
      wind_counter: String(whole(10_000, 990_000)),
      wind_dir: String(whole(0, 35) * 10),
      ...rainfall(visit),
      temp_max: degrees(high),
      temp_min: degrees(low),
      temp_wet: degrees(low + 2),
      temp_dry: degrees(low + 6),
      ...Object.fromEntries(
        [5, 10, 20, 50, 100].map(depth => [`temp_soil_${depth}`, degrees(high - 4 - depth / 20)]),
      ),
    }
  },

  HydrometryMeasurement({ time, random }) {
    const { between, whole, oneIn } = random
    if (oneIn(9)) return { water_level: '10000013', soil_level: String(whole(0, 40)) } // a dry river
    // The river is treated as a rectangular channel, so the derived fields fit together. Width 10,
    // depth 1 and speed 1 give area 10, wetted perimeter 12, radius 0.8333, flow 10.000 and, with
    // slope 0.005, a Manning coefficient of 0.0626.
    const [width, depth, speed, slope] = [between(3, 40), between(0.2, 1.6), between(0.2, 1.8), 0.005]
    const [area, perimeter] = [width * depth, width + 2 * depth]
    // The depth times 100, rounded: 0.84 becomes 84. The logger's start and stop levels stay
    // within 1 of those read by hand.
    const level = Math.round(depth * 100)
    const [start, stop] = [deviceTimeText(time - hours(1.5)), deviceTimeText(time - hours(0.5))]
    return {
      water_level: String(level),
      flow_status: oneIn(8) ? 'سیلابی' : 'غیرسیلابی',
      water_width: width.toFixed(2),
      water_aria: area.toFixed(3),
      water_flow: (area * speed).toFixed(3),
      water_speed: speed.toFixed(4),
      water_environment: perimeter.toFixed(3),
      water_depth: depth.toFixed(4),
      water_radius: (area / perimeter).toFixed(4),
      manning_coefficient: (((area / perimeter) ** (2 / 3) * slope ** 0.5) / speed).toFixed(4),
      longitudinal_slope: String(slope),
      branch_number: '1',
      start_level: String(level),
      stop_level: String(level + 1),
      start_time: start,
      stop_time: stop,
      logger_type: 'دیتالاگر',
      logger_status: 'سالم و در حال کار',
      logger_start_level: String(level + whole(-1, 1)),
      logger_stop_level: String(level + whole(0, 2)),
      logger_start_time: start,
      logger_stop_time: stop,
      raper_level: between(2, 4).toFixed(2),
    }
  },

  // The answer is itself a list, so pick chooses among whole lists, not single uses.
  WellVisit: ({ random: { pick } }) => ({
    use_status: pick([['کشاورزی'], ['صنعت'], ['کشاورزی', 'دامداری']]),
  }),
}

/**
 * Matches anywhere in the key, so StorageVisit and EvaporationDataLogger both count.
 */
const hasNetworks = /Visit|Logger/

/** What such a report would hold, in the fields of its kind. */
export function findingsOf({ report_key, form }: Kind, visit: Visit): Findings {
  const { random } = visit
  // Measured values come second and so win over a drawn choice of the same name. A key without a
  // maker adds nothing.
  const findings = { ...(form && choicesIn(form, random)), ...reported[report_key]?.(visit) }
  return {
    ...(form ? keptBy(form, findings) : findings),
    ...(hasNetworks.test(report_key) && networks(random)),
  }
}
