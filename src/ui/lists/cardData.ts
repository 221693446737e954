import type { Tone } from '@/core/tables/tones'
import type { IconName } from '@/ui/look/iconNames'

/** One reading of a day: how far its review is, what was read, and a sign for it. */
export interface DayCell {
  colors?: Tone
  text: string
  icon?: IconName
}

/** The readings of a day, each absent when the station has none then. */
export interface DayTable {
  title?: string
  Morning?: DayCell | null
  Midday?: DayCell | null
  Evening?: DayCell | null
}

/** What a list shows of a record. */
export interface CardData {
  /** An address, or a picture that was taken on this device. */
  Src?: string | File | null
  Badge?: string | number | null
  Badge2?: string | null
  /** By name, since the three colours behind it differ between the themes. */
  BadgeColors?: Tone
  Time?: string
  UserName?: string | null
  Subject?: string | number | null
  /** Takes the place of the picture. */
  Table?: DayTable | null
}
