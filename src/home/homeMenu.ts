/*
 * Turns the facts about a user into the tiles of the home screen. The fixed entries become tiles
 * with a flag that shows or hides them, and for a curator tiles made from the stations come before
 * them. Nothing is read from a store here: rights, stations and the unsent count all arrive in
 * `HomeFacts`, so the result depends on the arguments alone.
 */
import { routeTo, type PlannedRoute, type RouteName } from '@/core/page/routeTo'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { StationTypeNames } from '@/core/tables/stations'
import type { Station } from '@/core/values/accountAnswer'
import type { MenuTile } from './menuTile'

/** What the home menu depends on. */
interface HomeFacts {
  /** The role key of the user's post. */
  role: string
  /** The stations that a curator reads. */
  stations: Station[]
  /**
   * Becomes the badge of the tile for unsent reports. The other tiles get 0, which shows none.
   */
  unsent: number
  isTestUser: boolean
  isOffered: (name: RouteName | PlannedRoute) => boolean
}

/**
 * One object for four station types, which `stationTiles` recognises by identity. An equal copy in
 * the table would lose the flood tile.
 */
const hydrometry = { picture: 'menus/1', route: 'app_curators_hydrometry' } as const

/** What a curator reads at a station, by its type. Stations of other types have no daily readings. */
const readings: CodeTable<{ picture: string; route: RouteName }> = {
  11: { picture: 'menus/2', route: 'app_curators_evaporation' },
  13: { picture: 'menus/3', route: 'app_curators_rain' },
  21: hydrometry,
  22: hydrometry,
  23: hydrometry,
  24: hydrometry,
}

interface Entry {
  title: string
  picture: string
  route: RouteName | PlannedRoute
  /** Also for curators, who otherwise see their own stations only. */
  forCurators?: true
}

/**
 * The order here is the order on the screen.
 */
const entries: Entry[] = [
  { title: 'آبهای سطحی', picture: 'menus/surface', route: 'app_surface' },
  { title: 'آبهای زیرزمینی', picture: 'menus/ground', route: 'app_ground' },
  { title: 'شبکه پایش', picture: 'menus/network', route: 'app_monitoring' },
  { title: 'آزمایشگاه', picture: 'menus/laboratory', route: 'app_laboratory' },
  { title: 'آماربرداری سراسری', picture: 'menus/amar', route: 'app_censuses' },
  { title: 'پیش بینی هوا', picture: 'menus/forecast', route: 'app_forecast', forCurators: true },
  { title: 'گزارش ارسال نشده', picture: 'menus/programs', route: 'app_unsent_reports' },
  { title: 'ابزار و ادوات', picture: 'menus/tools', route: 'app_tools_index' },
  { title: 'ایستگاههای آنلاین', picture: 'menus/online', route: 'app_onlineStation' },
  { title: 'کاربران سامانه', picture: 'menus/users', route: 'app_users' },
  { title: 'پشتیبان سامانه', picture: 'menus/support', route: 'app_support', forCurators: true },
  { title: 'تست', picture: 'test', route: 'app_test', forCurators: true },
]

/**
 * Visible by default. `homeTiles` spreads the result first and then sets its own `VIf`, so that
 * order matters.
 */
function tile(title: string, picture: string, route: RouteName | PlannedRoute): MenuTile {
  return { ItemTitle: title, ItemImage: `/img/${picture}.png`, ItemLink: routeTo(route), VIf: true }
}

/**
 * Leaves out stations whose type has no readings, and adds one flood tile at the end however many
 * river stations there are. Without stations the list is empty.
 */
function stationTiles(stations: Station[]): MenuTile[] {
  const tiles = stations.flatMap((station): MenuTile[] => {
    const reading = lookUp(readings, station.type)
    if (!reading) return []
    // `||` and not `??`, since an empty name must also fall back to the name of the type.
    const title = station.name || lookUp(StationTypeNames, station.type) || ''
    return [{ ...tile(title, reading.picture, reading.route), ItemStores: [['Station', station]] }]
  })
  const hasRiver = stations.some(({ type }) => lookUp(readings, type) === hydrometry)
  return hasRiver ? [...tiles, tile('ثبت سیلاب', 'menus/flow', 'app_home')] : tiles
}

/** The tiles of the home screen, a curator's stations first. */
export function homeTiles({ role, stations, unsent, isTestUser, isOffered }: HomeFacts): MenuTile[] {
  const isCurator = role === 'WRS_Clerk'
  // Hidden entries stay in the list with `VIf` false, so whoever draws it has to heed the flag.
  // For a curator who is no test user, `app_test` passes `forCurators` but fails the last
  // condition.
  const fixed = entries.map(({ title, picture, route, forCurators }) => ({
    ...tile(title, picture, route),
    ItemCount: route === 'app_unsent_reports' ? unsent : 0,
    VIf: isOffered(route) && (!isCurator || Boolean(forCurators)) && (route !== 'app_test' || isTestUser),
  }))
  return isCurator ? [...stationTiles(stations), ...fixed] : fixed
}
