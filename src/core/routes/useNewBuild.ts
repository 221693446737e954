import { computed, ref, watch } from 'vue'
import type { Router } from 'vue-router'
import type { BuildQuestion, CacheProgress } from '@/core/page/siteSetting'
import { useRequestStore } from '@/core/request/requestStore'
import { mainScript } from './outdated'

const screensWithoutForm = ['app_index', 'app_home']
const checkInterval = 2_000

/**
 * Loads the page anew once the service worker has all files of the app: on a screen without a form, while
 * nothing is being sent or saved and the user touches nothing. `isBusy` tells of work beside the requests. Until then
 * the worker hears which build this page is, so that its files stay.
 */
export function useNewBuild(router: Router, isBusy: () => boolean, reload = () => location.reload()) {
  const request = useRequestStore()
  const hasAllFiles = ref(false)
  const hasNoForm = () => screensWithoutForm.includes(String(router.currentRoute.value.name))
  const mayReload = computed(() => hasAllFiles.value && hasNoForm() && !request.RequestLoading && !isBusy())

  function listen({ data, ports }: MessageEvent<CacheProgress | BuildQuestion>) {
    if (data.type === 'WHICH_BUILD') ports[0]?.postMessage(mainScript(document))
    if (data.type !== 'CACHE_FINISHED' || !data.id.startsWith('runtime')) return
    hasAllFiles.value ||= !data.failed.length
  }
  navigator.serviceWorker?.addEventListener('message', listen)
  watch(mayReload, (may, _, onCleanup) => {
    if (!may) return
    const timer = setInterval(() => navigator.userActivation.isActive || reload(), checkInterval)
    onCleanup(() => clearInterval(timer))
  })
}
