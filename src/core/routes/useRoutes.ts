import { router } from '@/core/page/router'
import type { PlannedRoute, RouteName } from '@/core/page/routeTo'
import { useRequestStore } from '@/core/request/requestStore'
import type { RouteNeeds } from './guard'
import { isRouteOffered } from './routeAccess'

/** For menus: which routes they offer to the signed-in user. The guard still decides every navigation. */
export function useRoutes() {
  const request = useRequestStore()
  const Routes = router.getRoutes()

  const HasRoute = (name: RouteName | PlannedRoute, required?: (keyof RouteNeeds)[]) =>
    isRouteOffered(Routes, name, request.User?.access, required)

  return { Routes, HasRoute }
}
