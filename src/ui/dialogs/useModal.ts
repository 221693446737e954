import { onScopeDispose, readonly, ref, type Ref } from 'vue'
import { onBeforeRouteLeave, useRouter, type RouteLocationRaw } from 'vue-router'
import { useAppStore } from '@/core/page/appStore'
import { useRequestStore } from '@/core/request/requestStore'
import { closeAllDialogs, openDialog } from './useDialogs'

/**
 * Keeps a form from being left by accident: a step back, a navigation or a reload asks first, through the
 * screen's own `SaveModal` with the id "SaveModal". Only `RemoveSaveModal` leaves without a question.
 *
 * `sending` is true from the tap on "send" until the record has arrived or is safe on the device. A screen that
 * the server's answer opens meanwhile waits for that, and then takes the place of `BackUrl`.
 */
export function useModal(sending: Readonly<Ref<boolean>> = readonly(ref(false))) {
  const app = useAppStore()
  const request = useRequestStore()
  const router = useRouter()

  const BackUrl = ref<RouteLocationRaw>({ name: 'app_home' })
  const path = location.pathname
  let mayLeave = false
  let isClosed = false
  let answerRoute: string | undefined

  function askFirst() {
    answerRoute = undefined // from here on the user decides
    if (app.FullScreenMode) app.changeFullscreen()
    else openDialog('SaveModal')
  }

  /** An entry of the history for the next step back to use up. The router's own notes stay in its state. */
  function addStep(name: string) {
    history.pushState({ ...history.state, data: name }, name, `#${name}`)
  }

  function stepBack({ state }: PopStateEvent) {
    // A step that reaches another screen is a navigation: the router asks about it below.
    if (!state || location.pathname !== path) return
    addStep('Back')
    askFirst()
  }

  function warn(event: BeforeUnloadEvent) {
    event.preventDefault()
    event.returnValue = 'تغییرات ذخیره نشده است'
  }

  onBeforeRouteLeave(to => {
    if (mayLeave) return true
    // While the request itself runs it is the user who wants to go; once it has ended, its answer does.
    if (sending.value && !request.RequestLoading) answerRoute = to.fullPath
    else askFirst()
    return false
  })

  function release() {
    window.removeEventListener('popstate', stepBack)
    window.removeEventListener('beforeunload', warn)
  }

  /** Leaves for good: to the screen that the server's answer named, else to `route`, else to `BackUrl`. */
  async function RemoveSaveModal(route?: RouteLocationRaw, beforeLeaving: () => unknown = () => {}) {
    if (isClosed) return
    release()
    await beforeLeaving()
    closeAllDialogs()
    mayLeave = true
    await router.push(answerRoute ?? route ?? BackUrl.value)
  }

  app.OpenForms++
  addStep('Back0')
  window.addEventListener('popstate', stepBack)
  window.addEventListener('beforeunload', warn)
  onScopeDispose(() => {
    isClosed = true
    app.OpenForms--
    release()
  })

  return { RemoveSaveModal, BackUrl }
}
