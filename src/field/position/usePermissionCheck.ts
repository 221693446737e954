import { usePermissionStore } from '@/core/device/permissionStore'
import { useInterval } from '@/core/page/useInterval'

/** Notices within 3 seconds that the permission for the position was given or withdrawn in the system's settings. */
export function usePermissionCheck() {
  const permission = usePermissionStore()
  useInterval(() => permission.CheckGeoPermission('location'), 3000)
}
