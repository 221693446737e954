import { onScopeDispose } from 'vue'
import { useRouter } from 'vue-router'
import { isPageOutdated } from '@/core/routes/outdated'

/**
 * Where the next screen can't open after a record has left, the next record begins on this one, with nothing of the last:
 * whoever sent those answers again would have them twice.
 */
export function useStranded(hasLeft: () => boolean, close: () => unknown, beginAnew: () => unknown) {
  const stopHearing = useRouter().onError(async () => {
    if (!hasLeft()) return
    close()
    if (!(await isPageOutdated())) await beginAnew() // else a fresh page opens the next screen
  })
  onScopeDispose(stopHearing)
}
