import { watch, watchEffect } from 'vue'
import { namesOfPlace, type WellPlace } from './wellPlace'

/** Completes the answers about the place of a well, and drops those that a change has made wrong. */
export function useWellPlace(answers: WellPlace) {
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
}
