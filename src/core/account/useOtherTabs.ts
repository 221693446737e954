import { ref, watch } from 'vue'
import { useAppStore } from '@/core/page/appStore'
import { handOver } from '@/core/page/modelStore'
import { toasts } from '@/core/page/toast'
import { useRequestStore } from '@/core/request/requestStore'
import { startPage } from './startPage'
import { useUserStore } from './userStore'

/**
 * Whoever signs in or out does so in every open tab. One that went on with the old session would have the server
 * refuse it, and would take that for the end of the new one.
 */
export function useOtherTabs() {
  const request = useRequestStore()
  const user = useUserStore()
  const userId = () => request.User?.id

  // An open form is still its user's, and so are the words that tell where it went.
  const app = useAppStore()
  const isOthers = ref(false)
  const mayLoad = () => isOthers.value && !app.OpenForms && !toasts.length
  watch(mayLoad, may => may && startPage.load(), { flush: 'sync' })

  /** Whose things this page shows and holds, also after the session has ended. */
  let owner = userId()
  watch(userId, id => {
    if (!isOthers.value) owner = id ?? owner
  })
  watch(userId, id => (handOver.isKept = Boolean(id)), { immediate: true, flush: 'sync' })

  window.addEventListener('storage', ({ key }) => {
    if (key === 'user') user.$hydrate()
    if (key !== 'SecretInfo') return

    request.User = null // or the fields of two users would mix
    request.$hydrate()
    isOthers.value = Boolean(owner && userId() && userId() !== owner)
  })
}
