/*
 * Follows one photo through usePhotos: an empty card, a picture still being prepared, the finished
 * file, then an answer that changes and comes back. A plain reactive object stands in for the card
 * that is handed to `ref`. `answer` changes the printed value, waits for the watchers, and tells
 * which photo counts then and whether the card got a new key.
 */
import { afterEach, expect, it } from 'vitest'
import { effectScope, nextTick, reactive, ref, shallowReactive } from 'vue'
import type { CensusFormDraft } from '@/census/chosen/draft'
import type { HeldFile } from '@/core/values/files'
import { usePhotos } from './usePhotos'

const scope = effectScope()
afterEach(() => scope.stop())

it('counts a photo while what is printed on it is true', async () => {
  const draft = reactive({ photos: {} }) as CensusFormDraft
  const flow = ref('8')
  const photos = scope.run(() => usePhotos(draft, () => flow.value))
  if (!photos) throw new Error('There is no scope.')

  const card = shallowReactive({ heldFiles: [] as HeldFile[], isPreparing: false })
  photos.cardOf('flow_img').ref(card)
  const show = (file: File, isReady: boolean) =>
    Object.assign(card, { heldFiles: [{ id: 'photo', file, isReady }], isPreparing: !isReady })
  async function answer(value: string) {
    const { key } = photos?.cardOf('flow_img') ?? {}
    flow.value = value
    // The watchers raise the version only when they are flushed, so a key read before this would
    // still be the old one.
    await nextTick()
    return { photo: photos?.photoOf('flow_img'), isNewCard: photos?.cardOf('flow_img').key !== key }
  }
  expect(await answer('9')).toEqual({ photo: null, isNewCard: false }) // a tap on it must not be lost

  card.isPreparing = true // taken, but its card is still empty
  expect(photos.isPreparing()).toBe(true)

  const picture = new File(['عکس'], 'photo')
  show(picture, false)
  await nextTick()
  const { key } = photos.cardOf('flow_img')
  expect(draft.photos.flow_img).toEqual({ file: picture, of: '9', isUnfinished: true }) // its page may die now
  expect([photos.photoOf('flow_img'), photos.isPreparing()]).toEqual([null, true])

  const photo = new File(['عکس'], '1.jpeg')
  show(photo, true)
  await nextTick()
  expect([photos.photoOf('flow_img') === photo, photos.isPreparing()]).toEqual([true, false])
  expect(photos.cardOf('flow_img').key).toBe(key)

  // The photo was kept with `of` '9', so at '90' it no longer counts while the card still shows
  // it; that mismatch raises the key.
  expect(await answer('90')).toEqual({ photo: null, isNewCard: true })
  // An empty card doesn't touch the draft, so '9' finds the photo again. The card shows nothing of
  // it yet, which raises the key once more.
  card.heldFiles = []
  const back = await answer('9')
  expect([back.photo === photo, back.isNewCard]).toEqual([true, true])
})
