import { onScopeDispose, ref, watch } from 'vue'
import { onBeforeRouteLeave, useRouter, type RouteLocationRaw } from 'vue-router'
import { useAppStore } from '@/core/page/appStore'
import { leaveBehind } from '@/core/page/useBackSteps'
import { useLastQuestion } from '@/core/page/useLayer'
import { closeAllDialogs, openDialog } from './useDialogs'

export interface GuardSettings {
  /** Whether leaving would lose something now. Without it, always. */
  isUnsaved?: () => boolean
  /** The form stays open for hours or days: what waits on the device is sent all the same. */
  isLong?: boolean
}

/**
 * Keeps a form from being left by accident: a step back that finds nothing to close over it, a navigation and a reload
 * ask first, through the screen's own `SaveModal` with the id "SaveModal". Only `RemoveSaveModal` leaves without a
 * question. What the app itself wants to open meanwhile waits for that, and then takes the place of `BackUrl`.
 */
export function useModal({ isUnsaved = () => true, isLong = false }: GuardSettings = {}) {
  const app = useAppStore()
  const router = useRouter()

  const BackUrl = ref<RouteLocationRaw>({ name: 'app_home' })
  /** Until its user has agreed to leave the screen, or it is gone. */
  const isGuarded = ref(true)
  const mustAsk = () => isGuarded.value && isUnsaved()
  let isClosed = false

  function ask() {
    app.NextScreen = null // from here on the user decides
    openDialog('SaveModal', { mustBeAnswered: true })
  }
  useLastQuestion(ask, mustAsk)
  onBeforeRouteLeave(() => {
    if (!mustAsk()) return true
    ask()
    return false
  })

  function warn(event: BeforeUnloadEvent) {
    if (!mustAsk()) return
    event.preventDefault()
    event.returnValue = 'تغییرات ذخیره نشده است'
  }
  window.addEventListener('beforeunload', warn)

  function count(forms: number) {
    app.OpenForms += forms
    if (isLong) app.LongForms += forms
  }
  // In its clean-up, since a form may be taken away while it still asks: then the watch has ended with it.
  watch(
    mustAsk,
    (isAsking, _, onCleanup) => {
      if (!isAsking) return
      count(1)
      onCleanup(() => count(-1))
    },
    { immediate: true, flush: 'sync' },
  )

  function release() {
    isGuarded.value = false
    window.removeEventListener('beforeunload', warn)
  }

  /** Ends the questions. Gives the screen that the server's answer has named meanwhile, else `route`. */
  function nextScreen(route: RouteLocationRaw) {
    closeAllDialogs()
    const next = app.NextScreen ?? route
    app.NextScreen = null
    release()
    return next
  }

  /** Leaves for good: to the screen that the server's answer named, else to `route`, else to `BackUrl`. */
  async function RemoveSaveModal(route?: RouteLocationRaw, beforeLeaving: () => unknown = () => {}) {
    if (isClosed) return
    await beforeLeaving()
    await leaveBehind(router, nextScreen(route ?? BackUrl.value))
  }

  /** Leaves for a look at another screen, from where a step back returns. */
  async function leaveFor(route: RouteLocationRaw) {
    if (!isClosed) await router.push(nextScreen(route))
  }

  onScopeDispose(() => {
    isClosed = true
    release()
  })

  return { RemoveSaveModal, leaveFor, BackUrl, isGuarded }
}
