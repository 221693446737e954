import { useRequestStore } from '@/core/session/requestStore'
import type { RouteNeeds } from './guard'
import { hasRoute } from './routeAccess'
import { router } from './router'

/** For menus: which routes they offer to the signed-in user. The guard still decides every navigation. */
export function useRoutes() {
  const request = useRequestStore()
  const Routes = router.getRoutes()

  const HasRoute = (name: string, required?: (keyof RouteNeeds)[]) =>
    hasRoute(Routes, name, request.User?.access, required)

  return { Routes, HasRoute }
}
