import { computed, ref, watch } from 'vue'
import type { Router } from 'vue-router'
import type { CacheProgress } from '@/core/page/siteSetting'
import { useRequestStore } from '@/core/request/requestStore'

/** Screens without a form. */
const restScreens = ['app_index', 'app_home']
const rest = 2_000

/**
 * Loads the page anew once the service worker has all files of the app: on a screen without a form, while
 * nothing is being sent or saved and the user touches nothing. `isBusy` tells of work beside the requests.
 */
export function useNewBuild(router: Router, isBusy: () => boolean, reload = () => location.reload()) {
  const request = useRequestStore()
  const hasFiles = ref(false)
  const isAtRest = () => restScreens.includes(String(router.currentRoute.value.name))
  const mayReload = computed(() => hasFiles.value && isAtRest() && !request.RequestLoading && !isBusy())

  navigator.serviceWorker?.addEventListener('message', ({ data }: MessageEvent<CacheProgress>) => {
    if (data.type !== 'CACHE_FINISHED' || !data.id.startsWith('runtime')) return
    hasFiles.value ||= !data.failed.length
  })
  watch(mayReload, (may, _, onCleanup) => {
    if (!may) return
    const timer = setInterval(() => navigator.userActivation.isActive || reload(), rest)
    onCleanup(() => clearInterval(timer))
  })
}
