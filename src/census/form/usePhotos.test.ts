import { afterEach, expect, it } from 'vitest'
import { effectScope, nextTick, reactive, ref } from 'vue'
import type { CensusFormDraft } from '@/census/chosen/draft'
import { usePhotos } from './usePhotos'

const scope = effectScope()
afterEach(() => scope.stop())

it('counts a photo while what is printed on it is true', async () => {
  const draft = reactive({ photos: {} }) as CensusFormDraft
  const flow = ref('8')
  const photos = scope.run(() => usePhotos(draft, () => flow.value))
  if (!photos) throw new Error('There is no scope.')

  const card = reactive<{ imageUrl: string | null; photo: File | null }>({ imageUrl: null, photo: null })
  photos.cardOf('flow_img').ref(card)
  async function answer(value: string) {
    const { key } = photos?.cardOf('flow_img') ?? {}
    flow.value = value
    await nextTick()
    return { photo: photos?.photoOf('flow_img'), isNewCard: photos?.cardOf('flow_img').key !== key }
  }
  expect(await answer('9')).toEqual({ photo: null, isNewCard: false }) // a tap on it must not be lost

  card.imageUrl = 'data:'
  expect(photos.isPreparing()).toBe(true)
  card.photo = new File(['عکس'], '1.jpeg')
  photos.cardOf('flow_img').onPhotoChanged()
  await nextTick()
  const { photo } = card
  expect([photos.photoOf('flow_img') === photo, photos.isPreparing()]).toEqual([true, false])

  expect(await answer('90')).toEqual({ photo: null, isNewCard: true })
  Object.assign(card, { imageUrl: null, photo: null })
  const back = await answer('9')
  expect([back.photo === photo, back.isNewCard]).toEqual([true, true])
})
