import type { LocationRecord } from '@/field/position/location'
import type { Place } from './place'

/** How a map follows its device; each kind of map has its own numbers. */
export interface FollowRules {
  /** The map comes at least this near. */
  leastZoom: number
  /** Above this speed (m/s) the direction of travel points up. */
  turningSpeed: number
  /** How long the map stands still after the user moved it. */
  secondsHeld: number
}

/** Where a map is to go. What is left out stays as it is. */
export interface Aim {
  place?: Place
  zoom?: number
  /** How far the map is turned clockwise, in degrees. */
  bearing?: number
}

/** Some phones tell the direction of travel as `heading`; other phones and all browsers as `bearing`. */
export type Fix = Pick<LocationRecord, 'latitude' | 'longitude' | 'speed' | 'bearing'> & {
  heading?: number | null
}

/** The direction of travel in degrees; null while the device stands, for which browsers give `NaN`. */
export function headingOf({ heading, bearing }: Pick<Fix, 'heading' | 'bearing'>) {
  const degrees = heading ?? bearing ?? NaN
  return Number.isNaN(degrees) ? null : degrees
}

export function aimAtDevice(fix: Fix, zoom: number, { leastZoom, turningSpeed }: FollowRules): Aim {
  const heading = headingOf(fix)
  return {
    place: { latitude: fix.latitude, longitude: fix.longitude },
    zoom: Math.max(zoom, leastZoom),
    ...(heading !== null && (fix.speed ?? 0) > turningSpeed && { bearing: 360 - heading }),
  }
}

/** What a countdown shows while the map still stands where the user moved it; times in milliseconds. */
export function secondsLeft(movedAt: number, now: number, { secondsHeld }: FollowRules) {
  return Math.max(0, Math.ceil(secondsHeld - (now - movedAt) / 1000))
}
