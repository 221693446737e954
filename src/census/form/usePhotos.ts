import { reactive, watch } from 'vue'
import type { CensusFormDraft, PhotoName } from '@/census/chosen/draft'

/** What is read of a photo card. While the file of a photo is still made, there is only its picture. */
interface Card {
  imageUrl: string | null
  photo: File | null
}
const isPreparing = ({ imageUrl, photo }: Card) => Boolean(imageUrl && !photo)

const names: readonly PhotoName[] = ['img', 'source_img', 'flow_img']

/**
 * The photos of a census record. What is printed on one has to stay true: once that changes it is left out, and returns
 * when the change is taken back. After the visit all of them stay.
 */
export function usePhotos(draft: CensusFormDraft, printedOn: (name: PhotoName) => string) {
  const cards = new Map<PhotoName, Card>()
  /** A card is only made anew for another photo: a tap on it may just have ended the answer that is printed there. */
  const versions = reactive({ img: 0, source_img: 0, flow_img: 0 })

  function photoOf(name: PhotoName) {
    const photo = draft.photos[name]
    return photo && (draft.visit || photo.of === printedOn(name)) ? photo.file : null
  }

  function keepPhoto(name: PhotoName) {
    const file = cards.get(name)?.photo
    draft.photos[name] = file ? { file, of: printedOn(name) } : undefined
  }

  for (const name of names)
    watch([() => printedOn(name), () => photoOf(name)], ([, file]) => {
      const card = cards.get(name)
      if (card && (card.photo !== file || isPreparing(card))) versions[name]++
    })

  const holderOf = (name: PhotoName) => (card: unknown) =>
    card ? cards.set(name, card as Card) : cards.delete(name)
  const holders = { img: holderOf('img'), source_img: holderOf('source_img'), flow_img: holderOf('flow_img') }

  return {
    photoOf,
    /** Whether a photo has to be taken again, since an answer was corrected that is printed on it. */
    isOutdated: (name: PhotoName) => Boolean(draft.photos[name]) && !photoOf(name),
    isPreparing: () => [...cards.values()].some(isPreparing),
    /** For the card of a photo. */
    cardOf: (name: PhotoName) => ({
      key: versions[name],
      ref: holders[name],
      CoverImage: photoOf(name),
      WatermarkOptions: { landscapeRatio: 0.9, portraitRatio: 0.95 }, // it says much
      onPhotoChanged: () => keepPhoto(name),
    }),
  }
}

export type Photos = ReturnType<typeof usePhotos>
