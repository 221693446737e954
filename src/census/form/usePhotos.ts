import { reactive, shallowReactive, watch } from 'vue'
import type { CensusFormDraft, PhotoName, TakenPhoto } from '@/census/chosen/draft'
import type { HeldFile } from '@/core/values/files'

/** What is read of a photo card. While the file of a photo is still made, it holds the picture that is shown. */
interface Card {
  heldFiles: readonly HeldFile[]
  isPreparing: boolean
}

const coverOf = (photo?: TakenPhoto): HeldFile | undefined =>
  photo && { id: 'photo', file: photo.file, isReady: !photo.isUnfinished }

const names: readonly PhotoName[] = ['img', 'source_img', 'flow_img']

/**
 * The photos of a census record. What is printed on one has to stay true: once that changes it is left out, and returns
 * when the change is taken back. After the visit all of them stay.
 */
export function usePhotos(draft: CensusFormDraft, printedOn: (name: PhotoName) => string) {
  const cards = shallowReactive(new Map<PhotoName, Card>())
  /** A card is only made anew for another photo: a tap on it may just have ended the answer that is printed there. */
  const versions = reactive({ img: 0, source_img: 0, flow_img: 0 })

  /** The photo that counts now. */
  function truePhoto(name: PhotoName) {
    const photo = draft.photos[name]
    return photo && (draft.visit || photo.of === printedOn(name)) ? photo : undefined
  }
  function photoOf(name: PhotoName) {
    const photo = truePhoto(name)
    return photo && !photo.isUnfinished ? photo.file : null
  }

  const shownBy = (name: PhotoName) => cards.get(name)?.heldFiles[0]
  function keepPhoto(name: PhotoName) {
    const held = shownBy(name)
    const of = printedOn(name)
    draft.photos[name] = held && { file: held.file, of, ...(!held.isReady && { isUnfinished: true }) }
  }

  for (const name of names) {
    // The page may die before its file is made. An empty card says nothing: the photo may only have become untrue.
    watch(
      () => shownBy(name),
      held => held && held.file !== draft.photos[name]?.file && keepPhoto(name),
    )
    watch([() => printedOn(name), () => truePhoto(name)?.file], ([, file]) => {
      if (cards.has(name) && shownBy(name)?.file !== file) versions[name]++
    })
  }

  const holderOf = (name: PhotoName) => (card: unknown) =>
    card ? cards.set(name, card as Card) : cards.delete(name)
  const holders = { img: holderOf('img'), source_img: holderOf('source_img'), flow_img: holderOf('flow_img') }

  return {
    photoOf,
    /** Whether a photo has to be taken again, since an answer was corrected that is printed on it. */
    isOutdated: (name: PhotoName) => Boolean(draft.photos[name]) && !photoOf(name),
    isPreparing: () => [...cards.values()].some(({ isPreparing }) => isPreparing),
    /** For the card of a photo. */
    cardOf: (name: PhotoName) => ({
      key: versions[name],
      ref: holders[name],
      CoverImage: coverOf(truePhoto(name)),
      WatermarkOptions: { landscapeRatio: 0.9, portraitRatio: 0.95 }, // it says much
      onPhotoChanged: () => keepPhoto(name),
    }),
  }
}

export type Photos = ReturnType<typeof usePhotos>
