import type { StoredCode } from '@/core/tables/codeTable'

/** A station or water source of the catalogue, as the server sends it. */
export interface SourceRecord {
  id: number
  /** Source type code, one of `StationTypeNames`. */
  type: number | string
  name?: StoredCode
  /** Five digits, as the station's board shows them. */
  code?: StoredCode
  /** Study area. */
  study?: StoredCode
  company?: StoredCode
  /** The telephone area code of the province. */
  state?: StoredCode
  /** One of `StationStatusNames`. */
  status?: StoredCode
  /** Set for a base station of the network. */
  special?: boolean | StoredCode
  village?: StoredCode
  /** Code in the national data system. */
  tamab?: StoredCode
  aquifer?: StoredCode
  river?: StoredCode
  lat?: number | string | null
  lng?: number | string | null
  alt?: number | string | null
  created_at?: string | null
  updated_at?: string | null
}

declare module '@/core/database/schema' {
  interface TableRows {
    Sources: SourceRecord
  }
}
