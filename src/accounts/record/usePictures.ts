import { computed, ref, watch } from 'vue'
import type { UserRecord } from '@/core/values/userRecord'
import { picturesOf } from './pictures'

/** The pictures of an account for a slider, with the number of the one that is seen. */
export function usePictures(user: () => UserRecord | null) {
  const pictures = computed(() => picturesOf(user()))
  /** The slider is made anew with other pictures, and begins with the first of them. */
  const pictureKeys = computed(() => pictures.value.map(({ key }) => key).join())
  const shown = ref(0)
  watch(pictureKeys, () => (shown.value = 0))
  return { pictures, pictureKeys, shown }
}
