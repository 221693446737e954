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

  router.beforeEach(({ path, meta }, from) => {
    if (from.matched.length && path === from.path) return true
    const session = { Token: request.Token, User: request.User, Accesses: user.Accesses }
    const name = redirectFor(session, meta)
    return name ? routeTo(name) : true
  })
}
