import type { IconName } from '@/ui/icons/iconNames'

/** Where a tile leads. "#" is for one that leads nowhere yet. */
export type TileLink = '#' | { name: string; params?: Record<string, string>; query?: Record<string, string> }

/** What a `MenuIcon` draws, and whether the menu shows it. */
export interface MenuTile {
  ItemTitle: string
  /** Address of the picture, or else an icon. */
  ItemImage?: string
  ItemSvg?: IconName
  ItemLink?: TileLink
  /** Shown as a badge, unless it is 0. */
  ItemCount?: number
  /** Names and values for the store `model`, put there before the route opens. */
  ItemStores?: [name: string, value: unknown][]
  VIf: boolean
}
