import { onScopeDispose, watch } from 'vue'
import { usePermissionStore } from '@/core/device/permissionStore'
import { useAppStore } from '@/core/page/appStore'
import { useLocationStore } from '@/field/position/locationStore'
import { usePermissionCheck } from '@/field/position/usePermissionCheck'

/** For a screen that is a map: follows the device as soon as that is allowed, until the screen closes. */
export function useWatchedPosition() {
  const app = useAppStore()
  const permission = usePermissionStore()
  const location = useLocationStore()

  app.MapView = true
  permission.CheckGeoPermission('location')
  usePermissionCheck()
  watch(
    () => permission.FGeoPermission === 'granted',
    isGranted => isGranted && location.setLocation(true),
    { immediate: true },
  )
  onScopeDispose(() => {
    app.MapView = false
    location.setLocation(false)
  })
}
