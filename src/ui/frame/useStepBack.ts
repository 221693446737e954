import { useRouter } from 'vue-router'
import { routeTo, type Place, type RouteName } from '@/core/page/routeTo'

/** Goes one step back in the history. Who opened this very page first is led to another one, as a rule the sign-in. */
export function useStepBack(otherwise: RouteName = 'app_login', place: Place = {}) {
  const router = useRouter()
  return () => (router.options.history.state.back ? router.back() : router.replace(routeTo(otherwise, place)))
}
