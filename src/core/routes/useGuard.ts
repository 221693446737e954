import type { Router } from 'vue-router'
import { useUserStore } from '@/core/account/userStore'
import { routeTo } from '@/core/page/routeTo'
import { useRequestStore } from '@/core/request/requestStore'
import { redirectFor } from './guard'

/**
 * Holds every navigation, whoever starts it, against the session as it then stands. A step in the history that stays
 * on its screen is none.
 */
export function useGuard(router: Router) {
  const request = useRequestStore()
  const user = useUserStore()

  /** A step in the history has an entry already. A new one on top of it would be met again at the next step back. */
  const hasEntry = (fullPath: string) => router.options.history.location === fullPath

  router.beforeEach(({ path, fullPath, meta }, from) => {
    if (from.matched.length && path === from.path) return true
    const session = { Token: request.Token, User: request.User, Accesses: user.Accesses }
    const name = redirectFor(session, meta)
    return name ? routeTo(name, hasEntry(fullPath) ? { replace: true } : {}) : true
  })
}
