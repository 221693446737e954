import { watch, watchEffect } from 'vue'
import { Toast } from '@/core/page/toast'
import { useLocationStore } from '@/field/position/locationStore'
import { namesOfPlace, positionAnswers, type WellPlace } from './wellPlace'

/** Completes the answers about the place of a well with what follows from them. */
export function useWellPlace(answers: WellPlace) {
  const location = useLocationStore()

  watchEffect(() => Object.assign(answers, namesOfPlace(answers)))
  watch(
    () => answers.province,
    () => (answers.city_name = ''),
  )
  watch(
    () => answers.basin_code,
    basin => {
      if (!answers.scope_code.startsWith(basin)) answers.scope_code = ''
    },
  )

  /** Takes the position of the device, once it has found itself. */
  function takePosition() {
    if (location.Location.valid) Object.assign(answers, positionAnswers(location.Location))
    else Toast.vesk('error', 'موقعیت مکانی در دسترس نیست')
  }
  return { takePosition }
}
