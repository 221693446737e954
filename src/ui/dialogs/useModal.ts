import { onScopeDispose, ref, watch } from 'vue'
import { onBeforeRouteLeave, useRouter, type RouteLocationRaw } from 'vue-router'
import { useAppStore } from '@/core/page/appStore'
import { closeTopLayer } from '@/core/page/useLayer'
import { closeAllDialogs, openDialog } from './useDialogs'

export interface GuardSettings {
  /** Whether leaving would lose something now. Without it, always. */
  isUnsaved?: () => boolean
  /** The form stays open for hours or days: what waits on the device is sent all the same. */
  isLong?: boolean
}

/**
 * Keeps a form from being left by accident: a step back closes what lies over it, and then, as a navigation or a
 * reload does, asks first, through the screen's own `SaveModal` with the id "SaveModal". Only `RemoveSaveModal` leaves
 * without a question. What the app itself wants to open meanwhile waits for that, and then takes the place of
 * `BackUrl`.
 */
export function useModal({ isUnsaved = () => true, isLong = false }: GuardSettings = {}) {
  const app = useAppStore()
  const router = useRouter()

  const BackUrl = ref<RouteLocationRaw>({ name: 'app_home' })
  const path = location.pathname
  let isHere = true
  let isGuarded = true
  let isClosed = false

  /** Whether a step out ends here: at something that lay over the form, or at the question. */
  function isHeldBack() {
    if (closeTopLayer()) return true
    if (!isUnsaved()) return false
    app.NextScreen = null // from here on the user decides
    openDialog('SaveModal', { mustBeAnswered: true })
    return true
  }

  /** An entry of the history for the next step back to use up. The router's own notes stay in its state. */
  function addStep(name: string) {
    history.pushState({ ...history.state, data: name }, name, `#${name}`)
  }

  function followStep({ state }: PopStateEvent) {
    const isReturn = !isHere
    isHere = location.pathname === path
    // A step that reaches another screen is a navigation: the router asks about it below, and takes it back.
    if (!state || !isHere) return
    addStep('Back')
    if (!isReturn && !isHeldBack()) RemoveSaveModal()
  }

  function warn(event: BeforeUnloadEvent) {
    if (!isUnsaved()) return
    event.preventDefault()
    event.returnValue = 'تغییرات ذخیره نشده است'
  }

  onBeforeRouteLeave(() => !(isGuarded && isHeldBack()))

  function count(forms: number) {
    app.OpenForms += forms
    if (isLong) app.LongForms += forms
  }
  const isOpen = ref(true)
  watch(
    () => isOpen.value && isUnsaved(),
    (isNow, before) => (isNow || before) && count(isNow ? 1 : -1),
    {
      immediate: true,
      flush: 'sync',
    },
  )

  function release() {
    if (!isGuarded) return
    isGuarded = false
    window.removeEventListener('popstate', followStep)
    window.removeEventListener('beforeunload', warn)
    isOpen.value = false
  }

  /** Leaves for good: to the screen that the server's answer named, else to `route`, else to `BackUrl`. */
  async function RemoveSaveModal(route?: RouteLocationRaw, beforeLeaving: () => unknown = () => {}) {
    if (isClosed) return
    await beforeLeaving()
    closeAllDialogs()
    const next = app.NextScreen ?? route ?? BackUrl.value
    app.NextScreen = null
    release()
    await router.push(next)
  }

  addStep('Back0')
  window.addEventListener('popstate', followStep)
  window.addEventListener('beforeunload', warn)
  onScopeDispose(() => {
    isClosed = true
    release()
  })

  return { RemoveSaveModal, BackUrl }
}
