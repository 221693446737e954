import type { CensusRow } from '@/census/fields/cells'
import type { HeldFile } from '@/core/values/files'

/** The sources of the census record that is being prepared. */
export interface CensusSourceSelection {
  main: CensusRow | null
  /** The same source as other datasets know it. */
  other: CensusRow[]
}

/** A photo, and what it says of the source. It counts for as long as that is true. */
export interface TakenPhoto {
  file: File
  of: string
  /** Only the picture that is shown: the file that is sent is still made of it. */
  isUnfinished?: boolean
}

/** Where and when a record was made that is corrected afterwards, and what it says (`contentOf`). */
export interface Visit {
  latitude: number
  longitude: number
  accuracy: number
  /** "YYYY-MM-DD HH:mm:ss" */
  rpt_at: string
  content: string
}

export type PhotoName = 'img' | 'source_img' | 'flow_img'

/** A census record in preparation: what stands in the sections of its form, and all that goes with them. */
export interface CensusFormDraft {
  Post: object
  Location: object
  Info: object
  Measurement: object
  Drain: object
  Usages: object
  Plant: object
  Samples: unknown[]
  Files: (File | HeldFile)[]
  description: string
  /** The wells from whose register the answers may have come. */
  wells: CensusRow[]
  photos: Partial<Record<PhotoName, TakenPhoto>>
  /** The code on the board of the presence photo. */
  rnd: string
  /** Names the record for the server, from the first answer on. Without it there is no draft. */
  db_key: string
  /** The key of the record that waits, for its correction. */
  replaces: string
  /** When the first answer was given, "YYYY-MM-DD HH:mm:ss". */
  begun_at: string
  /** Why the server has refused it last. */
  refusals: string[]
  /** For a record that is corrected afterwards, wherever that is: nobody can take its photos again. */
  visit: Visit | null
}

/** For whoever would begin a record while its form has another one, here or in another tab. */
export const formIsTaken = 'در فرم این منبع آماربرداری دیگری باز است؛ ابتدا آن را به پایان برسانید'

export const emptySelection = (): CensusSourceSelection => ({ main: null, other: [] })
export const emptyDraft = (): CensusFormDraft => ({
  Post: {},
  Location: {},
  Info: {},
  Measurement: {},
  Drain: {},
  Usages: {},
  Plant: {},
  Samples: [],
  Files: [],
  description: '',
  wells: [],
  photos: {},
  rnd: '',
  db_key: '',
  replaces: '',
  begun_at: '',
  refusals: [],
  visit: null,
})
