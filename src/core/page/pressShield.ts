/** How soon after another press one is the second tap of a double tap, in milliseconds. */
const soon = 400

/** How far apart two taps of one finger lie at most. */
const nearby = 32

const pressable = 'a, button, label, summary, input, select, textarea, [role], [tabindex], [data-once]'

/** What another tap of the same would take back, or which says itself that it is for once. */
const forOnce = [
  'input:is([type=checkbox], [type=radio])',
  'button:is([aria-pressed], [aria-expanded])',
  'summary',
  '[role=treeitem]',
  '[data-once]',
].join()

/** The button, link or field that an element belongs to. A label is one with its field. */
function thingOf(element: EventTarget | null) {
  if (!(element instanceof Element)) return null
  const thing = element.closest(pressable) ?? element
  return thing instanceof HTMLLabelElement ? (thing.control ?? thing) : thing
}
const thingAt = (x: number, y: number) => thingOf(document.elementFromPoint(x, y))

interface Press {
  pointer: number
  x: number
  y: number
  time: number
  /** What it was meant for. A browser looks around for that where a finger lies between two things. */
  thing: Element | null
  under: Element | null
  /** The first tap, where this is another one at the same place. */
  first?: Press
  isHeldOff?: boolean
  isOver?: boolean
}

/** Whether another tap would meet something else than the first one did. */
function isAstray({ first }: Press, thing: Element | null) {
  if (!first) return false
  return (
    thingAt(first.x, first.y) !== first.under || (thing === first.thing && Boolean(thing?.matches(forOnce)))
  )
}

/**
 * The second tap of a double tap reaches nothing where the first one has brought something else under the finger: has
 * closed a dialog or a list, say, or opened a menu or another screen. Nor does it take back what the first one has
 * chosen, switched, unfolded or enlarged. The same holds for a button with `data-once`, which stays where it is and yet
 * is about something else by then. Any other tap counts at once. An Enter key that is held presses once. Gives what
 * ends it.
 */
export function shieldPresses() {
  // A slow page hears of the next press before it has heard the end of this one.
  let presses: Press[] = []

  function begin(event: PointerEvent) {
    if (!event.isPrimary || event.button) return
    const { pointerId: pointer, clientX: x, clientY: y, timeStamp: time } = event
    const press: Press = { pointer, x, y, time, thing: thingOf(event.target), under: thingAt(x, y) }
    const before = presses.filter(press => time - press.time < soon).slice(-1)
    const [last] = before
    if (last && Math.hypot(x - last.x, y - last.y) < nearby) press.first = last.first ?? last
    presses = [...before, press]
  }

  const pressOf = (event: MouseEvent) =>
    'pointerId' in event
      ? presses.findLast(({ pointer }) => pointer === event.pointerId)
      : presses.find(({ isOver }) => !isOver)

  function holdOff(event: MouseEvent) {
    const press = pressOf(event)
    if (!press || press.isOver) return // the press of a key, or what a label passes on to its field
    press.isHeldOff ||= isAstray(press, thingOf(event.target))
    press.isOver = event.type === 'click'
    if (!press.isHeldOff) return
    event.stopImmediatePropagation()
    if (!event.type.startsWith('pointer')) event.preventDefault()
  }

  function holdOffRepeats(event: KeyboardEvent) {
    if (!event.repeat || event.key !== 'Enter' || event.target instanceof HTMLTextAreaElement) return
    event.stopImmediatePropagation()
    event.preventDefault()
  }

  const shield = new AbortController()
  const first = { capture: true, signal: shield.signal }
  addEventListener('pointerdown', begin, first)
  for (const type of ['pointerdown', 'pointerup', 'mousedown', 'mouseup', 'click'] as const)
    addEventListener(type, holdOff, first)
  addEventListener('pointercancel', () => (presses = []), first) // the finger has moved the page
  addEventListener('keydown', holdOffRepeats, first)
  return () => shield.abort()
}
