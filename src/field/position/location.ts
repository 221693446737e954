import type { PhoneFix } from '@/core/device/plugins'
import { settings } from '@/core/values/settings'
import { UtmConverter } from './utm'

/** A position as the device found it, and what the app adds. On the phone it has the plugin's further fields too. */
export interface LocationRecord extends Omit<PhoneFix, 'type'> {
  /** Absent until the device has found itself. */
  type?: string
  utm_x: number
  utm_y: number
  /** Number of the UTM zone. */
  zone: number
  /** Whether it may prove that somebody was at the place. */
  valid: boolean
}

/** The first positions that a browser gives are guesses from its network. */
const guessesOfBrowser = 6

export function isProofOfPlace(fix: PhoneFix, fixesOfBrowser: number) {
  if (fix.type === 'web') return fixesOfBrowser > guessesOfBrowser
  if (fix.type === 'vesk') return !fix.is_mock
  return !(fix.is_mock || fix.anomaly || fix.harsh)
}

export function locationRecord<Fix extends Omit<PhoneFix, 'type'>>(fix: Fix, valid: boolean) {
  const { Easting, Northing, ZoneNumber } = UtmConverter.convertLatLngToUtm(fix.latitude, fix.longitude, 3)
  return { ...fix, utm_x: Math.trunc(Easting), utm_y: Math.trunc(Northing), zone: ZoneNumber, valid }
}

/** Stands until the device has found itself. */
export const unknownLocation: LocationRecord = locationRecord(
  {
    ...settings.defaultPosition,
    accuracy: 10_000,
    timestamp: 946_688_461,
    altitude: null,
    speed: null,
    bearing: null,
  },
  false,
)

/** The time of a fix in milliseconds; some sources give seconds. */
export function fixTime({ timestamp }: Pick<LocationRecord, 'timestamp'>) {
  return timestamp < 1e12 ? timestamp * 1000 : timestamp
}
