import { lookUp, type StoredCode } from '@/core/tables/codeTable'
import { ProvinceNames } from '@/core/tables/provinces'
import { codeText } from '@/core/values/numbers'
import { placeOfSource } from '@/field/map/place'
import { UtmConverter } from '@/field/position/utm'
import type { SourceRecord } from '@/reference/sourceRecord'
import { SourceFieldLabels } from './codeTables'

export type WellField = keyof typeof SourceFieldLabels
const wellFields = Object.keys(SourceFieldLabels) as WellField[]

/** A well of the catalogue. Some rows bring fields of the register. */
export type WellRow = SourceRecord & { readonly [Field in WellField]?: StoredCode }

/** A well as its register describes it, all in texts. What nobody knows is absent. */
export type Well = Pick<SourceRecord, 'id' | 'type' | 'name'> & { readonly [Field in WellField]?: string }

function utmOf(row: WellRow) {
  const place = placeOfSource(row)
  return place && UtmConverter.convertLatLngToUtm(place.latitude, place.longitude, 0)
}

/** What the catalogue says in its own way of a well whose row lacks the field of the register. */
const filledFrom: { readonly [Field in WellField]?: (row: WellRow) => StoredCode } = {
  class: row => row.code,
  study_code: row => row.study,
  village_name: row => row.village,
  latitude: row => row.lat,
  longitude: row => row.lng,
  altitude: row => row.alt,
  utm_x: row => utmOf(row)?.Easting,
  utm_y: row => utmOf(row)?.Northing,
  zone: row => utmOf(row)?.ZoneNumber,
}

const provinceOf = ({ company }: WellRow) => lookUp(ProvinceNames, codeText(company, 3).slice(0, 2))

/** One field of a well; no text where nobody knows it. The catalogue's own `state` is a telephone code. */
export function registerText(row: WellRow, field: WellField) {
  if (field === 'state') return provinceOf(row) ?? ''
  return String((row[field] || filledFrom[field]?.(row)) ?? '')
}

export function wellOf(row: WellRow): Well {
  const known = wellFields.map(field => [field, registerText(row, field)]).filter(([, text]) => text)
  return { id: row.id, type: row.type, name: row.name, ...Object.fromEntries(known) }
}

/** Where the register has a well, as whoever measures a distance asks for it. */
export const placeOfWell = (well: Well | null) => well && { lat: well.latitude, lng: well.longitude }
