/*
 * Drives the report's map in a real browser, with the routing service replaced by the mock `ask`
 * and all other requests let through. `beforeEach` sets up new stores, a granted permission, a
 * device position and the usual answer with two ways, so a test changes only what it is about.
 * Most tests go through `open`, move the device with `stand`, and judge the map by where its marks
 * lie on the page. Since the map moves gradually, they call `settled` before they measure.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { usePermissionStore } from '@/core/device/permissionStore'
import { useAppStore } from '@/core/page/appStore'
import { settings } from '@/core/values/settings'
import { sleep } from '@/core/values/sleep'
import { locationRecord } from '@/field/position/location'
import { useLocationStore } from '@/field/position/locationStore'
import type { SourceRecord } from '@/reference/sourceRecord'
import '@/ui/styles/index.css'
import ReportMaps from './ReportMaps.vue'

/** North-east of the device. One way leads north first, the other one east. */
const Source: SourceRecord = { id: 1, type: 21, lat: '36.31', lng: '59.62' }
/**
 * Gives a way of one leg, for which the service's own duration text is shown: `way('north', 4, …)`
 * holds 240 seconds and the text "4 دقیقه". Each step starts with the longitude, then the
 * latitude.
 */
const way = (summary: string, minutes: number, ...steps: [number, number, string, string][]) => ({
  legs: [
    {
      summary,
      duration: { value: minutes * 60, text: `${minutes} دقیقه` },
      steps: steps.map(([lng, lat, polyline, instruction]) => ({
        start_location: [lng, lat],
        polyline,
        instruction,
      })),
    },
  ],
})
/**
 * Both ways start at the device and end at the source, but along opposite sides of a rectangle, so
 * a click on one side can mean only one of them. The north one comes first and is therefore the
 * one chosen at the start.
 */
const routes = [
  way('north', 4, [59.6, 36.3, '_zp|E_swjJo}@?', 'go'], [59.6, 36.31, 'oxr|E_swjJ?_|B', 'turn right']),
  way('east', 7, [59.6, 36.3, '_zp|E_swjJ?_|B', 'go'], [59.62, 36.3, '_zp|E_p{jJo}@?', '<b>turn left</b>']),
]

/**
 * Typed like `fetch` with a plain address, so that a test can read the address and the options
 * back from the last call.
 */
const ask = vi.fn<(address: string, options: RequestInit) => Promise<Response>>()
/**
 * Makes a new `Response` at every call, because the body of one can be read only once.
 */
const answer = (body: object) => async () => Response.json(body)
/**
 * Taken before `beforeEach` puts the spy in place; read later, it would be the spy, which would
 * then call itself without end.
 */
const realFetch = window.fetch

let location: ReturnType<typeof useLocationStore>
/**
 * Called without arguments, it puts the device back at the start of both ways. The key goes up
 * after the record is written, so whoever reacts to the key already reads the new place.
 */
function stand(latitude = 36.3, longitude = 59.6) {
  const fix = { latitude, longitude, speed: 0, bearing: null, altitude: null, accuracy: 8, timestamp: 5 }
  location.Location = locationRecord(fix, true)
  location.LocationKey++
}

// The new Pinia has to be active before the first store is asked for, and `location` has to be set
// before `stand` writes to it.
beforeEach(() => {
  setActivePinia(createPinia())
  usePermissionStore().FGeoPermission = 'granted'
  location = useLocationStore()
  stand()
  // The reset also drops one-time replies that an earlier test left unused.
  ask.mockReset().mockImplementation(answer({ routes }))
  vi.spyOn(window, 'fetch').mockImplementation((address, options = {}) =>
    String(address).includes('/v4/') ? ask(String(address), options) : realFetch(address, options),
  )
})
afterEach(() => vi.restoreAllMocks())

/**
 * A locator looks for its element each time it is used, so these can stand here before anything is
 * rendered.
 */
const map = page.getByRole('region', { name: 'نقشه' })
const findRoutes = page.getByRole('button', { name: 'مسیر یابی' })
const follow = page.getByRole('button', { name: 'دنبال کردن موقعیت من' })

const mapLoads = () => expect.element(map, { timeout: 10_000 }).toBeVisible()

async function open(props = {}) {
  const screen = await render(ReportMaps, { props: { Source, ...props } })
  await mapLoads()
  return screen
}

/** The middle of something on the page, as seen from the map's corner. */
function middleOf(selector: string) {
  // An element that is not there counts as an empty rectangle at 0, 0 instead of throwing, so that
  // `settled` also works without a source mark.
  const corner = map.element().getBoundingClientRect()
  const { x, y, width, height } = document.querySelector(selector)?.getBoundingClientRect() ?? new DOMRect()
  return { x: Math.round(x + width / 2 - corner.x), y: Math.round(y + height / 2 - corner.y) }
}
/** Waits until nothing moves any more. */
async function settled() {
  // Compares the places of both marks with those of the look before, 300 ms earlier. The first
  // look never matches the empty text, so at least two are needed, and a map still moving after 5
  // seconds fails the test.
  let last = ''
  await expect
    .poll(
      () => {
        const now = JSON.stringify([middleOf('.own-position'), middleOf('.source-mark')])
        const stands = now === last
        last = now
        return stands
      },
      { interval: 300, timeout: 5000 },
    )
    .toBe(true)
}

// The padding pushes the component far below the view. The pause gives a map that loads too early
// the time to show up; without it the check for its absence would prove little.
it('loads the map only when it comes near the screen', async () => {
  document.body.style.paddingBlockStart = '3000px'
  await render(ReportMaps, { props: { Source } })
  await sleep(300)
  expect(map.query()).toBeNull()

  document.body.style.paddingBlockStart = ''
  await mapLoads()
})

// The two clicks follow each other in the same task, so the second one comes while the first
// request is still open, and only one may go out.
it('shows the ways to the source, and what to do on them', async () => {
  const screen = await open()
  const button = findRoutes.element() as HTMLElement
  button.click()
  button.click()
  await expect.element(page.getByText('4 دقیقه')).toBeVisible()
  await settled()

  expect(ask).toHaveBeenCalledOnce()
  const [address, { headers, credentials } = {}] = ask.mock.lastCall ?? []
  expect(address).toMatch(/^\/v4\/direction\?type=car&origin=36.3%2C59.6&destination=36.31%2C59.62&/)
  expect([headers, credentials]).toEqual([
    { 'Api-Key': settings.routingKey, Accept: 'application/json' },
    'omit',
  ])

  // The east way first runs along the device's latitude. A click halfway to the source at that
  // height hits this line alone and chooses the way of 7 minutes.
  const [device, source] = [middleOf('.own-position'), middleOf('.source-mark')]
  await map.click({ position: { x: (device.x + source.x) / 2, y: device.y } })
  await expect.element(page.getByText('7 دقیقه')).toBeVisible()

  // Straight below the source, at the device's height, lies the corner where the east way turns.
  // The tooltip has to show the tags as plain letters, which proves that the service's text is not
  // taken as HTML.
  await map.click({ position: { x: source.x, y: device.y } })
  await expect.element(page.getByRole('tooltip')).toHaveTextContent('<b>turn left</b>')

  await screen.rerender({ Source: { ...Source, id: 2 } })
  await expect.element(page.getByText('دقیقه')).not.toBeInTheDocument()
  await expect.element(page.getByRole('tooltip')).not.toBeInTheDocument()
})

// The three replies fail at different places: at the status check, in `findRoutes` for want of a
// way, and in `fetch` itself. All have to end in the same message.
it.each([
  { trouble: 'a refusal', reply: async () => new Response('{}', { status: 500 }) },
  { trouble: 'an answer without a way', reply: answer({ routes: [] }) },
  { trouble: 'no connection', reply: () => Promise.reject(new TypeError('Failed to fetch')) },
])('keeps the last way after $trouble, and can ask again', async ({ reply }) => {
  await open()
  await findRoutes.click()
  await expect.element(page.getByText('4 دقیقه')).toBeVisible()

  // Only the next request gets the bad reply; the one after it has the usual ways again and must
  // clear the message.
  ask.mockImplementationOnce(reply)
  await findRoutes.click()
  await expect.element(page.getByText('مسیری پیدا نشد')).toBeVisible()
  await expect.element(page.getByText('4 دقیقه')).toBeVisible()

  await findRoutes.click()
  await expect.element(page.getByText('مسیری پیدا نشد')).not.toBeInTheDocument()
})

it('drops the way to a source that was left meanwhile', async () => {
  const screen = await open()
  // The promise hands out its `resolve` through `arrive`, so the test decides when the answer
  // comes: here after the source has changed.
  let arrive = () => {}
  ask.mockReturnValueOnce(new Promise(resolve => (arrive = () => resolve(Response.json({ routes })))))
  await findRoutes.click()
  await screen.rerender({ Source: { ...Source, id: 2, lat: '36.4' } })
  arrive()

  // Waits until the late answer has been dealt with. Before that, no way would be on the page in
  // any case, and the next check would pass without meaning.
  await expect.element(findRoutes).toHaveAttribute('aria-busy', 'false')
  expect(page.getByText('دقیقه').query()).toBeNull()
})

it('follows the device, but not while the user looks around', async () => {
  await open()
  await follow.click()
  stand(36.32)
  await settled()
  // While the map follows, the device's mark lies in the exact middle of the map, to the rounded
  // pixel.
  const middle = middleOf('.own-position')
  const { width, height } = map.element().getBoundingClientRect()
  expect(middle).toEqual({ x: Math.round(width / 2), y: Math.round(height / 2) })

  // The arrow key reaches the map only when it has the focus. It moves the view as a user would,
  // and the follow button then shows a 9.
  map.element().focus()
  await userEvent.keyboard('{ArrowRight}')
  await expect.element(follow).toHaveTextContent('9')
  // The device moves on, yet its mark must not return to the middle, as it would if the map were
  // still following.
  stand(36.321)
  await settled()
  expect(middleOf('.own-position')).not.toEqual(middle)
})

it('lets a driver look at the source for a while', async () => {
  await open()
  await follow.click()
  await page.getByRole('button', { name: 'نمایش منبع روی نقشه' }).click()
  await expect.element(follow).toHaveTextContent('9')
})

/** Draws fingers, or the mouse, across the map. */
function drag(pointerType: 'touch' | 'mouse', fingers = 1) {
  const target = map.element().querySelector('.ol-viewport') as HTMLElement
  const { x, y } = target.getBoundingClientRect()
  const at = [0, 20, 40, 60]
  const tell = (kind: string, distance: number) => {
    for (let id = 1; id <= fingers; id++) {
      const place = { clientX: x + 60 * id, clientY: y + 50 + distance, bubbles: true, cancelable: true }
      target.dispatchEvent(
        new PointerEvent(kind, { ...place, pointerId: id, pointerType, isPrimary: id === 1, button: 0 }),
      )
    }
  }
  tell('pointerdown', 0)
  for (const distance of at) tell('pointermove', distance)
  tell('pointerup', 60)
}

// One finger on a touch screen is left to the page, unless the map fills the screen; two fingers
// or the mouse move the map in either case.
it.each([
  { pointer: 'touch', fingers: 1, isFull: false, moves: false, because: 'it scrolls the page' },
  { pointer: 'touch', fingers: 2, isFull: false, moves: true, because: 'the page needs only one' },
  { pointer: 'mouse', fingers: 1, isFull: false, moves: true, because: 'the wheel scrolls the page' },
  { pointer: 'touch', fingers: 1, isFull: true, moves: true, because: 'there is no page to scroll' },
] as const)('moves with $pointer ($fingers), full screen $isFull: $moves, since $because', async row => {
  await open()
  await settled()
  const before = middleOf('.own-position')
  useAppStore().FullScreenMode = row.isFull
  drag(row.pointer, row.fingers)
  await settled()

  // The drag covers 60 pixels. More than 20 counts as moved, so the map need not follow it to the
  // pixel.
  expect(middleOf('.own-position').y > before.y + 20).toBe(row.moves)
})

it('offers no way without a place to go to or the permission for the own position', async () => {
  const permission = usePermissionStore()
  // Keeps the real request for the permission from running; the test only needs to know that it
  // was made.
  const request = vi.spyOn(permission, 'RequestGeoPermission').mockResolvedValue()
  const screen = await open({ Source: { ...Source, lat: null } })
  expect(findRoutes.query()).toBeNull()
  expect(document.querySelector('.source-mark')).toBeNull()

  await screen.rerender({ Source })
  await expect.element(findRoutes).toBeVisible()
  permission.FGeoPermission = 'denied'
  await expect.element(findRoutes).not.toBeInTheDocument()
  await page.getByRole('button', { name: permission.FGeoPermissionMsg }).click({ force: true })
  expect(request).toHaveBeenCalledWith('location')
})
