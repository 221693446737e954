/*
 * Builds the questions about where a source lies and derives from the answers its census code and
 * its place in degrees. The ranges for easting, northing and zone are shared: the form checks
 * single fields with them, and isWhole checks a whole position before sourceCode or degreesOf
 * works with it. The two altitudes of a qanat limit each other through the rules of the form.
 * Readings of a device come in through capturedAnswers as texts, like typed answers.
 */
import { SourceTypeCodes, type CensusSourceType } from '@/census/fields/sourceTypes'
import { toNumber } from '@/core/values/numbers'
import { NumberValid } from '@/core/values/validators'
import type { LocationRecord } from '@/field/position/location'
import { UtmConverter } from '@/field/position/utm'
import { always, carried, formOf, never, quantity } from '@/ui/forms/questions'

/** Where exactly a source is: what its position is taken at. */
export const SourcePlaceNames: Readonly<Record<CensusSourceType, string>> = {
  Well: 'چاه',
  Aqueduct: 'مظهر قنات',
  Fount: 'مظهر چشمه',
  Barrage: 'محل خروجی آببندان',
  Creek: 'محل انشعاب از رودخانه',
  Motor: 'موتور پمپ',
  Pump: 'ایستگاه پمپاژ',
  Dam: 'تاج سد',
}

const altitudeLabels: Partial<Record<CensusSourceType, string>> = {
  Fount: 'ارتفاع مظهر چشمه از سطح دریا(متر)',
  Aqueduct: 'ارتفاع مظهر قنات از سطح دریا(متر)',
  Creek: 'ارتفاع از سطح دریا (محل انشعاب از رودخانه)',
  Barrage: 'ارتفاع از سطح دریا (محل خروجی - متر)',
}

const MaxSourceAltitude: Partial<Record<CensusSourceType, number>> = {
  Barrage: 3500,
  Creek: 3500,
  Motor: 3500,
  Pump: 3500,
  Aqueduct: 4000,
}
/**
 * The limit in metres for types without one of their own is 4500.
 */
const highest = (type: CensusSourceType) => MaxSourceAltitude[type] ?? 4500

const motherWell = '(مادرچاه رشته اصلی)'

/**
 * sourceCode relies on these limits: they give an easting six digits before the point and a
 * northing seven, so its slices have a fixed length.
 */
const easting = { min: 100_000, max: 999_999, digits: [6, 2] } as const
const northing = { min: 2_600_000, max: 4_500_000, digits: [7, 2] } as const
const zones = { min: 38, max: 41, digits: [2, 0] } as const

const longitude = NumberValid(true, 44, 64, 2, 8)
const latitude = NumberValid(true, 24, 40, 2, 8)
const altitude = (value: string, lowest: number, highest: number) =>
  NumberValid(false, lowest, highest, 4, 0)(value)

/** What a device thought of its own position, when that was taken over. */
function accuracyNote(of: string, metres: string) {
  // Without an accuracy there is no note, as when the position was typed. Otherwise up to 50 m is
  // green, up to 100 m brown and more than that red.
  if (!metres) return null
  const number = toNumber(metres)
  const tone = number > 100 ? 'red' : number > 50 ? 'brown' : 'green'
  return { text: `دقت مکانی ${of}${metres} متر`, class: `tone-${tone}` }
}

/** The mother well lies uphill of the outlet, so neither number can be the same. */
const apartFrom = <Outlet extends string>(outlet: Outlet) => ({
  // An empty value passes, so a mother well not yet filled in isn't reported as the same. The
  // answers are compared as texts.
  not_same_as_utm: (value: string, answers: Record<Outlet, string>) => !value || value !== answers[outlet],
})

/** Where a source lies; of a qanat also where its mother well does. */
export function CoordinateFields(type: CensusSourceType, hasCode: () => boolean = always) {
  const place = SourcePlaceNames[type]
  const ofMotherWell = type === 'Aqueduct' ? always : never
  // Made before the form, because their range rules are spread together with the rule of apartFrom
  // below. Giving `rules` anew without that spread would drop the range check.
  const motherWells = {
    utm_x: quantity(`مختصات UTM X ${motherWell}`, easting, [], ofMotherWell),
    utm_y: quantity(`مختصات UTM Y ${motherWell}`, northing, [], ofMotherWell),
  }

  return formOf({
    type: { ...carried, label: 'سیستم مختصات جغرافیایی', initially: '1', print: '' },
    lng: { ...carried, label: `طول جغرافیایی ${place}`, rules: { NumberValid: longitude } },
    lat: { ...carried, label: `عرض جغرافیایی ${place}`, rules: { NumberValid: latitude } },
    utm_x: quantity(`مختصات UTM X ${place}`, easting),
    utm_y: quantity(`مختصات UTM Y ${place}`, northing),
    zone: quantity(`زون UTM ${place}`, zones),
    alt: {
      label: altitudeLabels[type] ?? 'ارتفاع از سطح دریا (متر)',
      inputmode: 'decimal',
      warning: ({ acy }) => accuracyNote('', acy),
      rules: {
        // The outlet may lie no higher than its mother well. Without an m_alt toNumber gives 0,
        // and the limit of the type holds instead: for a qanat 4000, but 1100 once m_alt is 1100.
        // The rule of m_alt mirrors this, with alt as its lowest value.
        NumberValid: (value, { m_alt }) => altitude(value, 0, toNumber(m_alt) || highest(type)),
      },
    },
    acy: { ...carried, label: 'دقت مکانی (متر)' },
    m_lng: { ...carried, label: `طول جغرافیایی ${motherWell}`, rules: { NumberValid: longitude } },
    m_lat: { ...carried, label: `عرض جغرافیایی ${motherWell}`, rules: { NumberValid: latitude } },
    m_utm_x: { ...motherWells.utm_x, rules: { ...motherWells.utm_x.rules, ...apartFrom('utm_x') } },
    m_utm_y: { ...motherWells.utm_y, rules: { ...motherWells.utm_y.rules, ...apartFrom('utm_y') } },
    m_zone: quantity(`زون UTM ${motherWell}`, zones, [], ofMotherWell),
    m_alt: {
      label: 'ارتفاع از سطح دریا مادرچاه رشته اصلی (متر)',
      inputmode: 'decimal',
      shownWhen: ofMotherWell,
      warning: ({ m_acy }) => accuracyNote('مادرچاه رشته اصلی ', m_acy),
      rules: { NumberValid: (value, { alt }) => altitude(value, toNumber(alt), highest(type)) },
    },
    m_acy: { ...carried, label: 'دقت مکانی مادرچاه رشته اصلی (متر)' },
    source_photo: { label: `عکس ${place}`, keepsValue: true, shownWhen: hasCode },
  })
}

interface UtmPosition {
  utm_x: string
  utm_y: string
  zone: string
}

/**
 * The keys must be those of UtmPosition, since isWhole looks up each answer by them.
 */
const scales = { utm_x: easting, utm_y: northing, zone: zones }

/** Whether all of a position is there and lies in the country. */
const isWhole = (position: UtmPosition) =>
  Object.entries(scales).every(([name, { min, max, digits }]) => {
    const value = position[name as keyof UtmPosition]
    // Empty is ruled out here on its own, so half a position never counts as whole, whatever the
    // range check makes of an empty text.
    return value !== '' && NumberValid(false, min, max, ...digits)(value)
  })

const surveyYear = '01401'

/** By these 17 characters a source of the census is known everywhere; none without a valid position. */
export function sourceCode(type: CensusSourceType, position: UtmPosition) {
  if (!isWhole(position)) return ''
  // Turning the text into a number and back removes zeros in front, which would shift the slices
  // below.
  const [x = '', y = '', zone = ''] = [position.utm_x, position.utm_y, position.zone].map(value =>
    String(Number(value)),
  )
  // For a Well in zone 38 at 733465.25 and 2600000 the parts are 42, 8, 7334, 26000 and 01401. The
  // last digit of the zone is enough, as 38 to 41 end in 8, 9, 0 and 1. The slices keep the
  // position to 100 m. Changing the length of a part changes the 17 characters.
  return `${SourceTypeCodes[type]}${zone[1]}${x.slice(0, 4)}${y.slice(0, 5)}${surveyYear}`
}

/** The same place in degrees; nothing for one that can't be turned into them. */
export function degreesOf(position: UtmPosition) {
  const { utm_x, utm_y, zone } = position
  if (!isWhole(position)) return null
  // The zone number alone doesn't tell the hemisphere, so the northern one is given.
  const { lat, lng } = UtmConverter.convertUtmToLatLng(Number(utm_x), Number(utm_y), Number(zone), 'N')
  // A result of 0 or NaN becomes an empty text, so a caller can get an object with empty degrees
  // as well as null.
  const text = (degrees: number) => (degrees ? degrees.toFixed(6) : '')
  return { lng: text(lng), lat: text(lat) }
}

/** What a form takes over from the device. Of a browser, which often knows no altitude, that one stays as typed. */
export function capturedAnswers(position: LocationRecord) {
  const { longitude, latitude, utm_x, utm_y, zone, altitude, accuracy } = position
  const answers = {
    lng: longitude.toFixed(6),
    lat: latitude.toFixed(6),
    utm_x: utm_x.toFixed(0),
    utm_y: utm_y.toFixed(0),
    zone: zone.toFixed(0),
    alt: altitude?.toFixed(0) ?? '',
    acy: accuracy.toFixed(0),
  }
  // Zero and empty values are dropped, so an altitude of null doesn't overwrite a typed one. An
  // accuracy of 0.4 is rounded to '0' and dropped too.
  return Object.entries(answers).filter(([, value]) => toNumber(value) !== 0)
}
