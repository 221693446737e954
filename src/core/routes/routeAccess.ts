import type { RouteNeeds } from './guard'

interface KnownRoute {
  name?: string | symbol | null
  meta?: RouteNeeds
}

const neededByMenus: (keyof RouteNeeds)[] = ['auth', 'verified', 'rule_verified']

/**
 * Routes for everybody are offered, others when they ask for all of `required` and the user holds one of their
 * rights. Only the user's own rights count here, not those of substitutes.
 */
export function isRouteOffered(
  routes: readonly KnownRoute[],
  name: string,
  ownRights: unknown,
  required = neededByMenus,
) {
  const rights: unknown[] = Array.isArray(ownRights) ? ownRights : []

  const offers = (meta: RouteNeeds = {}) => {
    if (!Object.keys(meta).length || !required.length) return true
    if (!required.every(key => key in meta)) return false
    return !meta.access || meta.access.some(code => rights.includes(code))
  }
  return Boolean(name) && routes.some(route => route.name === name && offers(route.meta))
}
