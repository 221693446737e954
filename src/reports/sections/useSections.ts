import { shallowRef } from 'vue'
import { isHeldUpBy } from '@/reports/frame/leadToObstacle'
import { firstObstacle, reviewOf } from '@/reports/frame/review'
import { openDialog } from '@/ui/dialogs/useDialogs'
import { checksOf, isAnyPreparing, type Sections } from './section'
import { useReadiness } from './useReadiness'

/**
 * What the sections of a frame say of its record, which `state` reads as it stands: `isReady` is for the way to the
 * server; `review` and `openReview` are for a frame with a `ReviewModal`, which also lists the `tabs` that will be sent.
 */
export function useSections<State>(sections: Sections<State>, state: () => State, tabs?: () => string[]) {
  const checks = () => checksOf(sections, state())
  const { isReady } = useReadiness({
    isHeldUp: () => isHeldUpBy(firstObstacle(checks())),
    isPreparing: () => isAnyPreparing(sections, state()),
  })

  const review = shallowRef(reviewOf([]))
  function openReview() {
    review.value = reviewOf(checks(), tabs?.())
    openDialog('VerifyModal')
  }

  return { isReady, review, openReview }
}
