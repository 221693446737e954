import type { RouteTarget } from '@/core/page/routeTo'
import type { IconName } from '@/ui/look/iconNames'

/** Where a tile leads. "#" is for one that leads nowhere yet. */
export type TileLink = '#' | RouteTarget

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
