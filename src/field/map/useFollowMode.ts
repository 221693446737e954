import { onScopeDispose, ref, watch } from 'vue'
import { useAppStore } from '@/core/page/appStore'
import { useLocationStore } from '@/field/position/locationStore'
import { tellSearching } from '@/field/position/tellSearching'
import { aimAtDevice, secondsLeft, type FollowRules } from './follow'
import type { StreetMap } from './useMap'

/** Keeps a map on its device while the user drives, and the phone's screen awake meanwhile. */
export function useFollowMode(
  { view, userMoves, flyTo }: Pick<StreetMap, 'view' | 'userMoves' | 'flyTo'>,
  rules: FollowRules,
  clock = Date.now,
) {
  const app = useAppStore()
  const location = useLocationStore()
  const isFollowing = ref(false)
  /** Counts down the seconds for which the map stays where the user moved it. */
  const secondsHeld = ref(0)

  const goToDevice = () => flyTo(aimAtDevice(location.Location, view.getZoom() ?? 0, rules))
  watch(
    () => location.LocationKey,
    () => {
      if (isFollowing.value && !secondsHeld.value) goToDevice()
    },
  )

  let movedAt = 0
  let timer: ReturnType<typeof setInterval> | undefined
  watch(userMoves, () => {
    if (!isFollowing.value) return
    movedAt = clock()
    timer ??= setInterval(countDown, 1000)
    countDown()
  })
  function countDown() {
    secondsHeld.value = secondsLeft(movedAt, clock(), rules)
    if (!secondsHeld.value) stopCount()
  }
  function stopCount() {
    clearInterval(timer)
    timer = undefined
    secondsHeld.value = 0
  }

  function toggleFollowing() {
    isFollowing.value = !isFollowing.value
    stopCount()
    if (!isFollowing.value) flyTo({ bearing: 0 })
    else if (location.hasFix) goToDevice()
    else tellSearching() // the first fix takes the map along
    app.KeepAwakeChange(isFollowing.value)
  }
  onScopeDispose(() => {
    stopCount()
    if (isFollowing.value) app.KeepAwakeChange(false)
  })

  return { isFollowing, secondsHeld, toggleFollowing }
}
