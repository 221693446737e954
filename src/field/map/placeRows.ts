import { distanceTones, type DistanceLevel } from '@/field/position/distance'
import type { LocationRecord } from '@/field/position/location'
import type { PositionRow } from '@/field/position/positionRows'

/** Above a map: where the device is, and how far from the place that the user is heading for. */
export function placeRows(at: LocationRecord, level: DistanceLevel | '', distance: string): PositionRow[] {
  const rows: PositionRow[] = [
    { label: 'طول جغرافیایی', value: at.longitude.toFixed(7) },
    { label: 'عرض جغرافیایی', value: at.latitude.toFixed(7) },
    { label: 'ارتفاع از سطح دریا', ...metres(at.altitude) },
  ]
  if (Number.isFinite(at.utm_x) && Number.isFinite(at.utm_y))
    rows.push(
      { label: 'UTM X', value: at.utm_x.toFixed(0) },
      { label: 'UTM Y', value: at.utm_y.toFixed(0) },
      { label: 'زون', value: String(at.zone) },
    )
  if (at.accuracy) rows.push({ label: 'دقت مکانی', ...metres(at.accuracy) })
  if (level) {
    const [value = '', unit] = distance.split(' ')
    rows.push({ label: 'فاصله هوایی تا مقصد', value, unit, tone: distanceTones[level] })
  }
  return rows
}

/** Phones give 0 for a height that they don't know. */
const metres = (value: number | null) =>
  value ? { value: value.toFixed(0), unit: 'متر' } : { value: '- - -' }
