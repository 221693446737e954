/*
 * Drives the document slider in a real browser: turning, downloading, viewing pictures large and
 * playing films. Most tests call `showSlider`, which stores the props in `slider` and walks the
 * router from `/list` to `/record`, where the route renders the slider with them. That leaves a
 * page to go back to, so a test can tell whether a step back closes just the viewer or leaves the
 * screen. Pictures and films are made on a canvas, and full screen is played by mocks.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, ref } from 'vue'
import { createRouter, createWebHistory, RouterView } from 'vue-router'
import { shieldPresses } from '@/core/page/pressShield'
import { useBackSteps } from '@/core/page/useBackSteps'
import { sleep } from '@/core/values/sleep'
import Single from '@/ui/record/Single.vue'
import '@/ui/styles/index.css'
import DocumentSlider from './DocumentSlider.vue'

const next = page.getByRole('button', { name: 'بعدی' })

async function picture(name: string, width = 40, height = 30) {
  const canvas = new OffscreenCanvas(width, height)
  canvas.getContext('2d')?.fillRect(0, 0, 20, 30)
  return new File([await canvas.convertToBlob()], name, { type: 'image/png' })
}

/** Two seconds of a picture, as a phone films it. */
async function film(name: string) {
  const canvas = document.createElement('canvas')
  const context = canvas.getContext('2d')
  const recorder = new MediaRecorder(canvas.captureStream(25))
  // The recorder was given no interval, so its data comes in one piece after `stop`. The handler
  // is in place before the recording starts.
  const recorded = new Promise<Blob>(resolve => (recorder.ondataavailable = ({ data }) => resolve(data)))
  recorder.start()
  for (let frame = 0; frame < 10; frame++) {
    // The rectangle moves by a pixel each time because a canvas stream gets a new frame only when
    // something is drawn.
    context?.fillRect(frame, 0, 20, 30)
    await new Promise(resolve => setTimeout(resolve, 40))
  }
  recorder.stop()
  return new File([await recorded], name, { type: 'video/mp4' })
}

let slider = {}
const router = createRouter({
  history: useBackSteps(createWebHistory('/')),
  routes: [
    { path: '/list', component: { render: () => 'list' } },
    { path: '/record', component: { render: () => h(DocumentSlider, slider) } },
  ],
})

/** The slider on a screen of its own, which a step back leaves. */
async function showSlider(props: object) {
  // The props must be set before the route renders, since `slider` is a plain variable and a later
  // change would not be noticed.
  slider = props
  await router.push('/list')
  await router.push('/record')
  await render(RouterView, { global: { plugins: [router] } })
}

beforeEach(() => {
  vi.restoreAllMocks()
  vi.spyOn(console, 'warn').mockReturnValue()
  setActivePinia(createPinia())
})

it('turns round and round, also when the documents arrive after the screen', async () => {
  const documents = ref<unknown[]>([])
  const changed = vi.fn()
  await render(() => h(DocumentSlider, { Documents: documents.value, onSlideChanged: changed }))
  documents.value = [await picture('a.png'), 'reports/b.pdf']

  // With two slides three clicks lead to 1, back round to 0 and to 1 again.
  for (let step = 0; step < 3; step++) await next.click()
  expect(changed.mock.calls).toEqual([[1], [0], [1]])
})

it('names a download after its file', async () => {
  await showSlider({ Documents: ['reports/2025/b.PDF'] })
  // The name is what follows the last slash of the stored path, with its capitals kept.
  const link = page.getByRole('link', { name: 'b.PDF' })
  await expect.element(link).toHaveAttribute('download', 'b.PDF')
  await expect.element(link).toHaveAttribute('href', `${location.origin}/storage/reports/2025/b.PDF`)
  await expect.element(next).not.toBeInTheDocument()
})

it('opens the pictures over the page, by keyboard alone, and closes them at a step back', async () => {
  // The PDF in the middle is left out of the viewer, which therefore counts two pictures and goes
  // from the first straight to the last.
  const Documents = [await picture('a.png'), 'b.pdf', await picture('c.png')]
  await showSlider({ Documents })
  const viewer = page.getByRole('dialog')
  const first = page.getByRole('button', { name: 'تصویر 1' })
  first.element().focus()
  await userEvent.keyboard('{Enter}')
  await expect.element(viewer).toHaveTextContent('1 / 2')
  await userEvent.keyboard('{ArrowRight}')
  await expect.element(viewer).toHaveTextContent('2 / 2')
  await userEvent.keyboard('{Escape}')
  await expect.element(viewer).not.toBeInTheDocument()
  // The viewer hands the focus back to the button that opened it. The next Enter relies on that,
  // as nothing focuses the button again.
  await expect.element(first).toHaveFocus()

  await userEvent.keyboard('{Enter}')
  history.back()
  await expect.element(viewer).not.toBeInTheDocument()
  // A step back takes effect later, so the address is polled. Both it and the router must still be
  // at the record: the step was used up by the viewer.
  await expect.poll(() => location.pathname).toBe('/record')
  expect(router.currentRoute.value.path).toBe('/record')
})

it('shows the large photos of a record whole, one beside the other', async () => {
  const Documents = [await picture('board.png', 3000, 4000), await picture('river.png', 4000, 3000)]
  await page.viewport(1366, 850)
  await render(() => h(Single, null, { Image: () => h(DocumentSlider, { Documents }) }))
  await page.getByRole('button', { name: 'تصویر 1' }).click()
  const viewer = page.getByRole('dialog')
  const board = viewer.getByRole('img', { name: 'تصویر 1' })
  const footer = viewer.getByRole('button', { name: 'بستن' }).element().getBoundingClientRect()
  // At 4000 pixels the board is far higher than the window, so it has to be scaled down to end
  // above the row of the close button.
  expect(board.element().getBoundingClientRect().bottom).toBeLessThanOrEqual(footer.top)

  await userEvent.wheel(board, { delta: { x: 1000 } })
  await expect.element(viewer).toHaveTextContent('2 / 2')
  // The size of the window outlasts the test, and those below run with this one.
  await page.viewport(390, 800)
})

it('enlarges a picture by two taps as by one', async () => {
  // The shield is up before the slider appears and stays until the check is done, so both taps
  // have to get past it.
  const endShield = shieldPresses()
  await showSlider({ Documents: [await picture('a.png')] })
  await page.getByRole('button', { name: 'تصویر 1' }).click()
  await sleep(400)
  const viewer = page.getByRole('dialog')
  await viewer.getByRole('img').dblClick()
  // If each tap switched the enlargement, the second would undo the first and the button would not
  // stay pressed.
  await expect.element(viewer.getByRole('button', { name: 'بزرگنمایی', pressed: true })).toBeVisible()
  endShield()
})

it('shows a frame of a video, and plays it full screen until the user leaves that', async () => {
  let shown: Element | null = null
  vi.spyOn(document, 'fullscreenElement', 'get').mockImplementation(() => shown)
  // The element is set before the event goes out, because a listener looks at
  // `document.fullscreenElement` to learn whether full screen began or ended.
  const change = (element: Element | null) => {
    shown = element
    document.dispatchEvent(new Event('fullscreenchange'))
  }
  // A function rather than an arrow, since `this` is the video that asks for full screen.
  vi.spyOn(HTMLVideoElement.prototype, 'requestFullscreen').mockImplementation(async function (
    this: Element,
  ) {
    change(this)
  })
  vi.spyOn(document, 'exitFullscreen').mockImplementation(async () => change(null))
  const play = vi.spyOn(HTMLVideoElement.prototype, 'play').mockResolvedValue()
  const pause = vi.spyOn(HTMLVideoElement.prototype, 'pause')

  await showSlider({ Documents: [await film('flood.mp4')] })
  const slide = page.getByRole('button', { name: 'ویدئو 1' })
  // The slide shows a picture taken from the film itself, where `slidesOf` alone would give the
  // icon for videos.
  await expect
    .element(slide.getByRole('img'))
    .toHaveAttribute('src', expect.stringMatching(/^data:image\/jpeg/))

  await slide.click()
  const player = document.querySelector('video')
  await expect.element(player).toBeVisible()
  expect(play).toHaveBeenCalledOnce()

  // Going back ends the film and not the visit: it pauses and hides while the route stays.
  history.back()
  await expect.poll(() => pause).toHaveBeenCalled()
  expect(router.currentRoute.value.path).toBe('/record')
  await expect.element(player).not.toBeVisible()
})

// Without a list of documents `slidesOf` gives no slides, and `Src` is shown in their place.
it('shows the one picture of a record without documents', async () => {
  await showSlider({ Documents: null, Src: '/img/default.jpg' })
  await expect.poll(() => document.querySelector('img')?.getAttribute('src')).toBe('/img/default.jpg')
  await expect.element(next).not.toBeInTheDocument()
})
