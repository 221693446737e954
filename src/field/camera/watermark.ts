import { lazyPart } from '@/core/page/lazyPart'

const width = 1200

const screenshot = lazyPart(() => import('modern-screenshot'))
screenshot.preparePart()

/**
 * Makes a picture of an element that the page hides, as it stands now. A copy of it is laid out beside the page for
 * a moment, since what is hidden has no size.
 */
export async function pictureOfElement(elementId: string) {
  const element = document.getElementById(elementId)
  if (!element) throw new Error('عنصر واترمارک یافت نشد')

  const copy = element.cloneNode(true) as HTMLElement
  copy.hidden = false
  const place = document.createElement('div')
  // Dark on any photo's light strip, whichever theme the app has.
  place.style.cssText = `position: fixed; top: 0; left: -9999px; z-index: -1; width: ${width}px; color: black`
  place.append(copy)
  document.body.append(place)

  try {
    const images = [...copy.querySelectorAll('img')].map(image => image.decode().catch(() => {}))
    const [{ domToCanvas }] = await Promise.all([screenshot.fetchPart(), ...images])
    return await createImageBitmap(await domToCanvas(copy, { scale: 2 }))
  } finally {
    place.remove()
  }
}
