import { defineStore } from 'pinia'
import { ref } from 'vue'
import type { RouteLocationRaw } from 'vue-router'
import { attempt } from '@/core/values/attempt'
import { readChoice } from './ownChoices'
import { useLayer } from './useLayer'
import { useSiteSetting } from './useSiteSetting'

/** Older phones and tablets know full screen only under a name of their own. */
interface PrefixedDocument extends Document {
  webkitFullscreenElement?: Element | null
  webkitExitFullscreen?: () => void
}
interface PrefixedElement extends HTMLElement {
  webkitRequestFullscreen?: () => void
}

/** The flags of the page that several screens share, and the small services behind them. */
export const useAppStore = defineStore(
  'app',
  () => {
    /** The app stands and its local database is ready. */
    const Mounted = ref(false)
    const MapView = ref(false)
    const ActiveCamera = ref(false)
    /** How many forms stand that ask before they are left. */
    const OpenForms = ref(0)
    /** Those of them that stay open for hours or days, so that nothing can wait for their end. */
    const LongForms = ref(0)
    /** What the app itself wanted to open meanwhile. It has its turn when the form is left. */
    const NextScreen = ref<RouteLocationRaw | null>(null)
    const FullScreenMode = ref(false)
    const CameraPermission = ref<PermissionState | 'error'>('error')
    const InstallTemporary = ref<string | null>(null)

    async function InitApp() {
      const MapCached = readChoice('MapCached')
      useSiteSetting().PostMessage({ PageCached: 'Cached', MapCached, BGSynced: 'Install' })
    }

    /** Leaves full screen, or else puts the named element there. */
    async function changeFullscreen(elementId = '') {
      const page: PrefixedDocument = document
      const shown = page.fullscreenElement ?? page.webkitFullscreenElement
      const element: PrefixedElement | null = shown ? null : document.getElementById(elementId)
      FullScreenMode.value = Boolean(element)
      try {
        if (shown) await (page.exitFullscreen ?? page.webkitExitFullscreen)?.call(page)
        else await (element?.requestFullscreen ?? element?.webkitRequestFullscreen)?.call(element)
      } catch (error) {
        FullScreenMode.value = Boolean(shown)
        console.warn('[app] Full screen refused:', error)
      }
    }

    useLayer(() => changeFullscreen(), FullScreenMode)

    function KeepAwakeChange(awake = false) {
      return attempt('keep awake', async () => {
        const { KeepAwake } = await import('@/core/device/plugins')
        if (!(await KeepAwake.isSupported()).isSupported) return
        const { isKeptAwake } = await KeepAwake.isKeptAwake()
        if (awake && !isKeptAwake) await KeepAwake.keepAwake()
        if (!awake && isKeptAwake) await KeepAwake.allowSleep()
      })
    }

    // The user can also leave full screen with a gesture or a key.
    document.addEventListener('fullscreenchange', () => {
      FullScreenMode.value &&= Boolean(document.fullscreenElement)
    })

    async function CameraPermissionRequest() {
      try {
        CameraPermission.value = (await navigator.permissions.query({ name: 'camera' })).state
      } catch {
        CameraPermission.value = 'error'
      }
    }

    return {
      Mounted,
      MapView,
      ActiveCamera,
      OpenForms,
      LongForms,
      NextScreen,
      FullScreenMode,
      CameraPermission,
      InstallTemporary,
      InitApp,
      changeFullscreen,
      KeepAwakeChange,
      CameraPermissionRequest,
    }
  },
  { persist: { pick: ['InstallTemporary'] } },
)
