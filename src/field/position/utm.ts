import { makeProjection, makeTransforms } from 'ol/proj/utm.js'

const latitudeBands = 'CDEFGHJKLMNPQRSTUVWXX' // of 8 degrees each, from 80 degrees south; the last is longer

/** Zones are 6 degrees wide, but for the south-west of Norway and for Svalbard. */
function zoneOf(latitude: number, longitude: number) {
  if (latitude >= 56 && latitude < 64 && longitude >= 3 && longitude < 12) return 32
  if (latitude >= 72 && longitude >= 0 && longitude < 42) return 31 + 2 * Math.floor((longitude + 3) / 12)
  return Math.floor((longitude + 180) / 6) + 1
}

function transformsOf(zone: number, isNorth: boolean) {
  const projection = makeProjection(`EPSG:${(isNorth ? 32600 : 32700) + zone}`)
  return projection && makeTransforms(projection)
}

/** Between degrees and metres on the map, both on WGS 84. What lies in no zone gives `NaN`. */
export const UtmConverter = {
  convertLatLngToUtm(latitude: number, longitude: number, decimals: number) {
    const zone = zoneOf(latitude, longitude)
    const [easting = NaN, northing = NaN] =
      transformsOf(zone, latitude >= 0)?.forward([longitude, latitude]) ?? []
    return {
      Easting: Number(easting.toFixed(decimals)),
      Northing: Number(northing.toFixed(decimals)),
      ZoneNumber: zone,
      ZoneLetter: latitudeBands[Math.floor((latitude + 80) / 8)] ?? '',
    }
  },

  convertUtmToLatLng(easting: number, northing: number, zone: number, letter: string) {
    const [lng = NaN, lat = NaN] =
      transformsOf(zone, letter.toUpperCase() >= 'N')?.inverse([easting, northing]) ?? []
    return { lat, lng }
  },
}
