import type { Tone } from '@/core/tables/tones'
import { distanceText } from '@/core/values/geometry'
import { distanceClass, distanceTones } from './distance'
import type { LocationRecord } from './location'

/** A line of a table about a position: its value, the unit behind it, and how good it is. */
export interface PositionRow {
  label: string
  value: string
  unit?: string
  tone?: Tone
}

/** A position with what was measured there. */
export interface LocationSnapshot extends LocationRecord {
  flow: string
  depth: string
}

/** What is absent or 0 tells nothing, and has no line. */
const wholeText = (number: number | null | undefined) => (number ? number.toFixed(0) : '')
const hasText = ({ value }: PositionRow) => value !== ''

/** The device's position in short. */
export function currentPositionRows(at: LocationRecord): PositionRow[] {
  return [
    { label: 'UTM', value: `${at.utm_y} , ${at.utm_x} , ${at.zone}N` },
    { label: 'طول و عرض جغرافیایی', value: `${at.longitude.toFixed(6)} , ${at.latitude.toFixed(6)}` },
    { label: 'ارتفاع از سطح دریا', value: wholeText(at.altitude), unit: 'متر' },
    { label: 'دقت مکانی', value: wholeText(at.accuracy), unit: 'متر' },
  ].filter(hasText)
}

/** A position that was captured, with the distance in kilometres to the source that it belongs to. */
export function capturedPositionRows(at: LocationSnapshot, distance: number | null): PositionRow[] {
  return [
    { label: 'آبدهی چاه (لیتر بر ثانیه)', value: at.flow },
    { label: 'عمق چاه (متر)', value: at.depth },
    { label: 'UTM X', value: wholeText(at.utm_x) },
    { label: 'UTM Y', value: wholeText(at.utm_y) },
    { label: 'زون', value: at.zone ? `${at.zone}N` : '' },
    { label: 'طول جغرافیایی', value: at.longitude.toFixed(6) },
    { label: 'عرض جغرافیایی', value: at.latitude.toFixed(6) },
    { label: 'ارتفاع از سطح دریا(متر)', value: wholeText(at.altitude) },
    { label: 'دقت مکانی', value: wholeText(at.accuracy), unit: 'متر', tone: accuracyTone(at.accuracy) },
    ...distanceRow(distance),
  ].filter(hasText)
}

function accuracyTone(metres: number): Tone {
  if (metres <= 50) return 'green'
  return metres <= 100 ? 'brown' : 'red'
}

/** How far from its source something was done, in kilometres. */
export function distanceRow(kilometres: number | null): PositionRow[] {
  if (kilometres === null) return []
  const [value = '', unit] = distanceText(kilometres).split(' ')
  return [{ label: 'فاصله تا منبع', value, unit, tone: distanceTones[distanceClass(kilometres)] }]
}
