import type { SourceRecord } from '@/reference/sourceRecord'

export interface Place {
  latitude: number
  longitude: number
}

/** Where a source lies; null when nobody knows, which an empty value says as 0 does. */
export function placeOfSource(source?: Pick<SourceRecord, 'lat' | 'lng'> | null): Place | null {
  const [latitude, longitude] = [Number(source?.lat), Number(source?.lng)]
  return latitude && longitude ? { latitude, longitude } : null
}
