import type { CensusFormDraft, PhotoName } from '@/census/chosen/censusStore'

/** What is read of a photo card. While the file of a photo is still made, there is only its picture. */
interface Card {
  imageUrl: string | null
  photo: File | null
}

/**
 * The photos of a census record. What is printed on one has to stay true: once that changes it is left out, and returns
 * when the change is taken back.
 */
export function usePhotos(draft: CensusFormDraft, printedOn: (name: PhotoName) => string) {
  const cards = new Map<PhotoName, Card>()

  function photoOf(name: PhotoName) {
    const photo = draft.photos[name]
    return photo?.of === printedOn(name) ? photo.file : null
  }

  function keepPhoto(name: PhotoName) {
    const file = cards.get(name)?.photo
    draft.photos[name] = file ? { file, of: printedOn(name) } : undefined
  }

  /** For the card of a photo, which is a new one whenever something else is to be printed on it. */
  const holderOf = (name: PhotoName) => (card: unknown) =>
    card ? cards.set(name, card as Card) : cards.delete(name)
  const holders = { img: holderOf('img'), source_img: holderOf('source_img'), flow_img: holderOf('flow_img') }

  return {
    photoOf,
    isPreparing: () => [...cards.values()].some(({ imageUrl, photo }) => imageUrl && !photo),
    cardOf: (name: PhotoName) => ({
      key: printedOn(name),
      ref: holders[name],
      CoverImage: photoOf(name),
      onPhotoChanged: () => keepPhoto(name),
    }),
  }
}

export type Photos = ReturnType<typeof usePhotos>
