/*
 * Translates between the app and the routing service, without sending anything itself.
 * `directionsQuery` makes the question from the device's fix and the goal, and `readRoutes` turns
 * the answer into flat routes, the steps of all legs in one list.
 */
import { headingOf, type Fix } from '@/field/map/follow'
import type { Place } from '@/field/map/place'

interface Measure {
  value: number
  text: string
}
export interface Step {
  /** The way of this step as an encoded polyline with five decimals. */
  polyline: string
  /**
   * Longitude first, the reverse of the order that `directionsQuery` writes.
   */
  start_location: [longitude: number, latitude: number]
  instruction: string
}
interface Leg {
  summary: string
  duration: Measure
  steps: Step[]
}

/** What is used of the routing service's answer. */
export interface Directions {
  routes: { legs: Leg[] }[]
}

export interface Route {
  title: string
  duration_text: string
  steps: Step[]
}

export function directionsQuery(from: Fix, to: Place): Record<string, string> {
  const heading = headingOf(from)
  return {
    type: 'car',
    origin: `${from.latitude},${from.longitude}`,
    destination: `${to.latitude},${to.longitude}`,
    avoidTrafficZone: 'true',
    avoidOddEvenZone: 'false',
    alternative: 'true',
    ...(heading !== null && { bearing: String(heading) }),
  }
}

export function readRoutes({ routes }: Directions): Route[] {
  return routes.map(({ legs }) => ({
    title: legs[0]?.summary ?? '',
    duration_text: durationText(legs.map(({ duration }) => duration)),
    steps: legs.flatMap(({ steps }) => steps),
  }))
}

/**
 * Rounds the sum before splitting it, so the minutes never reach 60: 7190 s become 120 minutes,
 * thus 2 hours and 0 minutes.
 */
function durationText(durations: Measure[]) {
  if (durations.length === 1) return durations[0]?.text ?? ''
  const minutes = Math.round(durations.reduce((sum, { value }) => sum + value, 0) / 60)
  const hours = Math.floor(minutes / 60)
  return `${hours ? `${hours} ساعت و ` : ''}${minutes % 60} دقیقه`
}
