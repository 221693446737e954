import type { HistoryState, LocationQueryRaw, RouteLocationRaw, RouteMap } from 'vue-router'

/** The name of a screen. The table of routes tells which there are. */
export type RouteName = keyof RouteMap & string

/** Screens that bars and menus name already. As long as they don't exist, nobody is led to them. */
export type PlannedRoute = 'app_actions' | 'app_monitoring'

export type RouteTarget = RouteLocationRaw

export interface Place {
  params?: Record<string, string>
  query?: LocationQueryRaw
  /** What the tab remembers of it, also after a reload. */
  state?: HistoryState
  /** It takes the entry of the present screen in the history. */
  replace?: true
}

/** Leads to a screen whose name stands in a variable: the router's own type only takes one that is written out. */
export const routeTo = (name: RouteName | PlannedRoute, place: Place = {}) =>
  ({ name, ...place }) as RouteTarget
