import sprite from './sprite.svg'

/**
 * Puts the shapes of all icons into the page, where icons find them at once. An icon that points into a file costs as
 * much as several fields of a form: the browser looks the file up for each one, and reads it anew for each screen.
 */
async function placeShapes() {
  try {
    const answer = await fetch(sprite)
    if (!answer.ok) throw new Error(answer.statusText)
    const place = document.createElement('div')
    place.innerHTML = await answer.text()
    document.head.append(place)
  } catch {
    addEventListener('online', placeShapes, { once: true })
  }
}
placeShapes()
