const milesPerDegree = 60 * 1.1515
const milesIn = { K: 1.609344, M: 1609.344, N: 0.8684, miles: 1 }

const radians = (degrees: number) => (degrees * Math.PI) / 180

/** The way over the ground between two positions in degrees: in kilometres, metres, nautical or statute miles. */
export function geoDistance(
  lat1: number,
  lon1: number,
  lat2: number,
  lon2: number,
  unit: keyof typeof milesIn = 'K',
) {
  if (lat1 === lat2 && lon1 === lon2) return 0
  const cosine =
    Math.sin(radians(lat1)) * Math.sin(radians(lat2)) +
    Math.cos(radians(lat1)) * Math.cos(radians(lat2)) * Math.cos(radians(lon1 - lon2))
  // Rounding can push the cosine of two near positions just beyond 1, where there is no angle.
  const angle = Math.acos(Math.min(1, Math.max(-1, cosine)))
  return ((angle * 180) / Math.PI) * milesPerDegree * milesIn[unit]
}

export function distanceText(kilometres: number) {
  if (kilometres < 1) return `${(kilometres * 1000).toFixed(0)} متر`
  const decimals = kilometres < 10 ? 3 : kilometres < 100 ? 2 : kilometres < 1000 ? 1 : 0
  return `${kilometres.toFixed(decimals)} کیلومتر`
}

/** The wetted part of a round pipe's cross-section that is filled to a depth. */
export function pipeSegmentArea(diameter: number, depth: number) {
  if (diameter <= 0) return 0
  const filled = Math.min(diameter, Math.max(0, depth))
  const angle = Math.PI + 2 * Math.asin((2 * filled - diameter) / diameter)
  return ((diameter / 2) ** 2 / 2) * (angle - Math.sin(angle))
}

/** That part as a share of the whole cross-section, 0 to 1. */
export function pipeFillRatio(diameter: number, depth: number) {
  return diameter > 0 ? pipeSegmentArea(diameter, depth) / pipeSegmentArea(diameter, diameter) : 0
}
