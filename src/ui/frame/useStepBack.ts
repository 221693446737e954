import { useRouter } from 'vue-router'
import { routeTo, type Place, type RouteName } from '@/core/page/routeTo'
import { formerScreen } from '@/core/page/useBackSteps'
import { holdsStep } from '@/core/page/useLayer'

/** Goes one step back in the history. Who opened this very page first is led to another one, as a rule the sign-in. */
export function useStepBack(otherwise: RouteName = 'app_login', place: Place = {}) {
  const router = useRouter()
  const leave = () => (formerScreen(router) ? router.back() : router.replace(routeTo(otherwise, place)))
  return () => holdsStep(leave) || leave()
}
