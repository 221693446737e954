const longestPress = 500

let isBeginning = false
addEventListener(
  'mousedown',
  () => {
    isBeginning = true
    setTimeout(() => (isBeginning = false))
  },
  true,
)

/**
 * Does a step at once; but if a press is just beginning, when it ends. A press on a button first ends the entry of
 * the field before. What comes or goes on the page with that would move the button away, and lose the click.
 */
export function afterPress(step: () => void) {
  if (!isBeginning) return step()
  let isDone = false
  const end = () => {
    if (!isDone) step()
    isDone = true
  }
  addEventListener('mouseup', end, { capture: true, once: true })
  setTimeout(end, longestPress) // the list of a select keeps the end of the press to itself
}
