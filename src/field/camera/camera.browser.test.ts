/*
 * Runs the two photo cards in a real browser, first with the browser's own camera, then with a
 * fake phone whose camera and file plugins answer from variables that the tests set. The tests
 * press the same buttons as a user and then wait for the result, since a photo is made ready only
 * after it was accepted. The store, the recorded calls and the toasts are shared, so they are
 * reset before each test. The last group covers the card with a clock and a code on its board.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, ref, watch } from 'vue'
import { useDeviceStore } from '@/core/device/deviceStore'
import { startFakePhone } from '@/core/device/fakePhone.testing'
import { useAppStore } from '@/core/page/appStore'
import { toasts } from '@/core/page/toast'
import { blobToDataUrl, dataUrlToBlob } from '@/core/values/files'
import { sleep } from '@/core/values/sleep'
import '@/ui/styles/index.css'
import CameraPic from './CameraPic.vue'
import CameraVal from './CameraVal.vue'

/**
 * What the phone's camera does next: an Error is thrown, anything else is returned as the photo.
 */
let phoneAnswer: object | Error
let phonePhoto: string
/**
 * While this promise is pending, the phone's file can't be read, which holds a photo halfway.
 * Undefined lets the reading go on at once.
 */
let fileRead: Promise<void> | undefined
const calls = startFakePhone({
  Camera: {
    takePhoto() {
      if (phoneAnswer instanceof Error) throw phoneAnswer
      return phoneAnswer
    },
  },
  Filesystem: {
    async readFile() {
      await fileRead
      // The plugin hands over bare base64, so the head of the data URL is cut off here;
      // `takePhoneAppPhoto` puts one in front again.
      return { data: phonePhoto.split(',')[1] }
    },
  },
})

const changed = vi.fn()
const invitation = page.getByRole('button', { name: 'با لمس این کادر از محل عکس بگیرید' })
const shutter = page.getByRole('button', { name: 'گرفتن عکس' })
const accept = page.getByRole('button', { name: 'تایید' })
const remove = page.getByRole('button', { name: 'حذف عکس' })
const retake = page.getByRole('button', { name: 'گرفتن دوباره عکس' })

beforeEach(() => {
  vi.restoreAllMocks()
  vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(console, 'warn').mockReturnValue()
  // The new Pinia has to be active before any store is used, or `isNative` would be set on the
  // store of the test before.
  setActivePinia(createPinia())
  useDeviceStore().isNative = false
  // Setting the length empties the arrays in place, so the fake phone and the toast module keep
  // writing to the same ones.
  calls.length = toasts.length = 0
  changed.mockClear()
})

const patience = { timeout: 10_000 }

/**
 * Returns once the photo is accepted, not when its file is there, so callers have to poll for the
 * file. `by` is the button that opens the camera.
 */
async function take(by = invitation) {
  await by.click()
  await shutter.click()
  await accept.click()
}

/** The colour of a photo in the middle of its lower edge. */
async function colourAtFoot(photo: Blob) {
  const image = await createImageBitmap(photo)
  const context = new OffscreenCanvas(image.width, image.height).getContext('2d', {
    willReadFrequently: true,
  })
  context?.drawImage(image, 0, 0)
  // JPEG doesn't keep colours exactly, so only the strongest channel counts: 250, 10, 5 gives
  // "red". The row lies 40 pixels above the edge, within the strip if one was stamped.
  const [red = 0, green = 0, blue = 0] =
    context?.getImageData(image.width / 2, image.height - 40, 1, 1).data ?? []
  return Object.entries({ red, green, blue }).sort(([, a], [, b]) => b - a)[0]?.[0]
}

/** A photo card that keeps the last file, with a strip of one colour as its watermark. */
async function showCard(colour = ref('')) {
  const card = ref<InstanceType<typeof CameraPic>>()
  const strip = () => h('div', { style: { background: colour.value, blockSize: '200px' } })
  // An empty colour passes no slot at all, so the card has no watermark. The colour is read while
  // rendering, so a later change of the ref redraws the strip.
  const screen = await render(() =>
    h(CameraPic, { ref: card, onPhotoChanged: changed }, colour.value ? strip : undefined),
  )
  return { screen, card }
}

describe('in a browser', () => {
  it('takes a photo by keyboard alone and hands over a small file', async () => {
    const { card } = await showCard()
    invitation.element().focus()
    await userEvent.keyboard('{Enter}')
    // Focus has to move to the next button by itself, or the following Enter would press nothing.
    await expect.element(shutter).toHaveFocus()
    expect(useAppStore().ActiveCamera).toBe(true)
    await userEvent.keyboard('{Enter}')
    await expect.element(accept).toHaveFocus()
    await userEvent.keyboard('{Enter}')

    await expect.poll(() => card.value?.photo?.type, patience).toBe('image/jpeg')
    expect(changed).toHaveBeenCalledExactlyOnceWith(card.value?.photo?.name)
    expect(card.value?.photo?.name).toMatch(/^\d{13}\.jpeg$/)
    // The data URL is decoded first, because base64 is a third longer than the bytes it stands for
    // and would make the comparison too easy.
    expect(card.value?.photo?.size).toBeLessThan(dataUrlToBlob(card.value?.imageUrl ?? '').size)
    expect(useAppStore().ActiveCamera).toBe(false)
  })

  it('opens one camera for two presses', async () => {
    await showCard()
    const card = invitation.element() as HTMLElement
    // Clicks on the element itself come in one go, before Vue can render again. Clicks through the
    // locator would wait in between.
    card.click()
    card.click()
    await expect.element(shutter, patience).toBeVisible()
    await sleep(300) // a second one would open just as late
    expect(document.querySelectorAll('video')).toHaveLength(1)
    await page.getByRole('button', { name: 'انصراف' }).click()
    await expect.poll(() => document.querySelector('video')).toBeNull()
  })

  it('stamps what the watermark shows at the time of the photo', async () => {
    const colour = ref('red')
    const { card } = await showCard(colour)
    await take()
    await expect.poll(() => card.value?.photo, patience).toBeTruthy()
    expect(await colourAtFoot(card.value?.photo as File)).toBe('red')

    colour.value = 'blue'
    await take(retake)
    // The first photo is still there during the second, so waiting for a photo would end too
    // early; the second report marks the new one.
    await expect.poll(() => changed.mock.calls.length, patience).toBe(2)
    expect(await colourAtFoot(card.value?.photo as File)).toBe('blue')
  })

  it('keeps the photo when the watermark cannot be made', async () => {
    const { card, screen } = await showCard(ref('red'))
    // With the card's hidden element gone from the page there is nothing to stamp, and the photo
    // must arrive all the same.
    screen.container.querySelector('[hidden]')?.remove()
    await take()
    await expect.poll(() => card.value?.photo, patience).toBeTruthy()
    expect(await colourAtFoot(card.value?.photo as File)).toBe('green') // as the fake camera
  })

  it.each([
    ['NotAllowedError', 'دسترسی به دوربین مسدود شده است'],
    ['NotFoundError', 'دوربینی در این دستگاه یافت نشد'],
    ['NotReadableError', 'دوربین در دسترس نیست'],
  ])('says why there is no picture: %s', async (name, message) => {
    // The name of the exception, its second argument, decides which message is expected; its text
    // is empty.
    vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockRejectedValue(new DOMException('', name))
    await showCard()
    await invitation.click()
    await expect.element(page.getByRole('alert')).toHaveTextContent(message)
    await expect.element(shutter).not.toBeInTheDocument()

    await userEvent.keyboard('{Escape}')
    await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
    await expect.element(invitation).toHaveFocus()
    expect(useAppStore().ActiveCamera).toBe(false)
  })

  it('takes no photo once the camera was taken away, but keeps one that was taken', async () => {
    const opened = vi.spyOn(navigator.mediaDevices, 'getUserMedia')
    const takeAway = async () => {
      const stream = await opened.mock.results.at(-1)?.value
      // Stopping a track from code doesn't fire "ended", so the event is sent by hand, as if the
      // device had been lost. The stream is that of the latest opening.
      stream.getVideoTracks()[0].dispatchEvent(new Event('ended'))
    }
    const { card } = await showCard()
    await invitation.click()
    await expect.element(shutter).toBeVisible()
    await takeAway()
    await expect.element(page.getByRole('alert')).toHaveTextContent('دوربین در دسترس نیست')
    await expect.element(shutter).not.toBeInTheDocument()
    await page.getByRole('button', { name: 'انصراف' }).click()

    await invitation.click()
    await shutter.click()
    // Now the picture has been taken before the camera goes, so accepting it must still work.
    await takeAway()
    await accept.click()
    await expect.poll(() => card.value?.photo, patience).toBeTruthy()
  })

  it('does not bring back a photo that was removed while it was made ready', async () => {
    const { card } = await showCard()
    await take()
    await expect.element(remove).toBeVisible()
    ;(remove.element() as HTMLElement).click() // at once
    await expect.element(invitation).toBeVisible()
    // Gives a late result time to turn up; without the wait the test would pass before the removed
    // photo could return.
    await sleep(500)

    expect([card.value?.photo, card.value?.isPreparing]).toEqual([null, false])
    expect(changed).toHaveBeenLastCalledWith('')
  })

  it('closes the camera with its screen', async () => {
    // Spying on the prototype catches the tracks of whichever stream the card opens.
    const ended = vi.spyOn(MediaStreamTrack.prototype, 'stop')
    const { screen } = await showCard()
    await invitation.click()
    await expect.element(shutter).toBeVisible()
    await screen.unmount()

    await expect.element(shutter).not.toBeInTheDocument()
    expect(ended).toHaveBeenCalled()
    await expect.poll(() => useAppStore().ActiveCamera).toBe(false)
  })
})

describe('on the phone', () => {
  const failure = (code: string) => Object.assign(new Error('No photo'), { code })

  beforeEach(async () => {
    // This runs after the outer `beforeEach`, which has made a new store and set the flag to
    // false.
    useDeviceStore().isNative = true
    const picture = new OffscreenCanvas(40, 30)
    picture.getContext('2d')
    phonePhoto = await blobToDataUrl(await picture.convertToBlob({ type: 'image/jpeg' }))
    phoneAnswer = { uri: 'file:///photo.jpg', metadata: { format: 'jpg' } }
  })

  it('reads the file of the phone and shows it as it is', async () => {
    const { card } = await showCard()
    await invitation.click()
    await expect.poll(() => card.value?.photo?.name).toMatch(/\.jpeg$/)

    // Without a watermark the picture comes through unchanged. The format "jpg" has become "jpeg"
    // on the way, otherwise the two URLs would differ in their heads.
    expect(card.value?.imageUrl).toBe(phonePhoto)
    // Further options may be present, but not further calls: the file is read once, after the
    // photo.
    expect(calls).toMatchObject([
      [
        'Camera.takePhoto',
        { quality: 100, cameraDirection: 'REAR', editable: 'in-app', saveToGallery: false },
      ],
      ['Filesystem.readFile', { path: 'file:///photo.jpg' }],
    ])
  })

  it.each([
    { code: 'OS-PLUG-CAMR-0006', says: [], because: 'the user closed the camera' },
    {
      code: 'OS-PLUG-CAMR-0003',
      says: ['دسترسی به دوربین مسدود شده است'],
      because: 'the permission is refused',
    },
    { code: 'OS-PLUG-CAMR-0010', says: ['دوربین در دسترس نیست'], because: 'the camera is broken' },
  ])('keeps the former photo and says $says: $because', async ({ code, says }) => {
    const { card } = await showCard()
    await invitation.click()
    await expect.poll(() => card.value?.photo, patience).toBeTruthy()
    const former = card.value?.photo

    phoneAnswer = failure(code)
    await retake.click()
    await expect.poll(() => useAppStore().ActiveCamera).toBe(false)
    expect(toasts.map(({ text }) => text.split('.')[0])).toEqual(says)
    // It must be the very same File, not an equal one made again.
    expect(card.value?.photo).toBe(former)
  })

  it('is preparing a photo from the end of the camera until its file is there', async () => {
    const { card } = await showCard(ref('red'))
    const changes: object[] = []
    const noteChange = (isPreparing?: boolean) =>
      changes.push({ isPreparing, hasFile: Boolean(card.value?.photo) })
    // With "sync" each change is noted the moment it happens, together with whether the file is
    // there. By default, changes within one tick would be merged, and a short true would be
    // missed.
    watch(() => card.value?.isPreparing, noteChange, { flush: 'sync' })
    const taken = phoneAnswer
    phoneAnswer = failure('OS-PLUG-CAMR-0006')
    await invitation.click()
    await expect.element(invitation).toHaveAttribute('aria-busy', 'false')
    // Closing the camera without a photo must not count as preparing, not even briefly.
    expect(changes).toEqual([])

    phoneAnswer = taken
    let goOn = () => {}
    // The promise runs its function at once, so `goOn` is already the real one when the camera is
    // pressed.
    fileRead = new Promise(resolve => (goOn = resolve))
    await invitation.click()
    await expect.poll(() => changes).toEqual([{ isPreparing: true, hasFile: false }])
    goOn()
    // The file has to be in place by the time the flag falls, so whoever waits for the flag finds
    // the photo.
    await expect.poll(() => changes.slice(1), patience).toEqual([{ isPreparing: false, hasFile: true }])
  })

  it('prepares nothing for good: a picture that can not be read is no photo', async () => {
    // Throws at the call itself instead of reporting through the reader's error event.
    vi.spyOn(FileReader.prototype, 'readAsDataURL').mockImplementation(() => {
      throw new DOMException('', 'NotReadableError')
    })
    const CoverImage = { id: 'photo', file: new File([], 'photo'), isReady: false }
    const card = ref<InstanceType<typeof CameraPic>>()
    await render(() => h(CameraPic, { ref: card, CoverImage, onPhotoChanged: changed }))
    const hasGivenUp = () => card.value?.isPreparing === false && card.value.heldFiles.length === 0
    await expect.poll(hasGivenUp).toBe(true)
    expect(changed).toHaveBeenCalledExactlyOnceWith('')

    // The same must hold for a photo just taken, not only for one the form brought along.
    await invitation.click()
    await expect.poll(() => changed.mock.calls.length).toBe(2)
    await expect.poll(hasGivenUp).toBe(true)
  })
})

describe('the presence card', () => {
  const updated = vi.fn()
  const board = page.getByRole('button', { name: 'ساعت' })
  beforeEach(() => updated.mockClear())

  it('tells what stands on the board until it is photographed, and again after the photo is removed', async () => {
    await render(CameraVal, {
      props: { SelectedStr: 'ایستگاه سنگ بست', RandomNum: '00412', onDataUpdated: updated },
    })
    // The code is text, so its leading zeros stay, and the board shows it digit by digit.
    await expect.element(board).toHaveTextContent('0-0-4-1-2')
    expect(updated).toHaveBeenCalledWith({
      DataTime: expect.stringMatching(/^\d\d:\d\d - 14\d\d\/\d\d\/\d\d$/),
      RandomNum: '00412',
    })

    await take(board)
    await expect.element(remove).toBeVisible()
    updated.mockClear()
    // Long enough for a report that comes every second to show up, if the card still made one.
    await sleep(1100)
    expect(updated).not.toHaveBeenCalled()

    await remove.click()
    // The calls were cleared above, so there is no last call until the card reports anew.
    await expect.poll(() => updated.mock.lastCall?.[0].RandomNum, { timeout: 2000 }).toBe('00412')
  })

  it('draws its own code, and takes no photo before something is chosen', async () => {
    const card = ref<InstanceType<typeof CameraVal>>()
    await render(() => h(CameraVal, { ref: card, StationType: 'ایستگاه یا منبعی' }))
    expect(card.value?.RandomNumber).toMatch(/^\d{5}$/)
    await expect.element(board).toHaveTextContent('ایستگاه یا منبعی انتخاب نکرده اید')
    await expect.element(board).toBeDisabled()
  })

  it('shows a stored photo, which leaves with the form, and is silent from then on', async () => {
    const CoverImage = new File(['photo'], 'board.jpg', { type: 'image/jpeg' })
    const card = ref<InstanceType<typeof CameraVal>>()
    await render(() => h(CameraVal, { ref: card, CoverImage, Image: '/img/default.jpg' }))
    await expect.poll(() => card.value?.imageUrl).toBe(`data:image/jpeg;base64,${btoa('photo')}`)
    expect(card.value?.photo).toBe(CoverImage)

    // Here the card gets only the path of an image and no file, and it must not report either.
    await render(CameraVal, { props: { Image: '/img/default.jpg', onDataUpdated: updated } })
    expect(updated).not.toHaveBeenCalled()
  })
})
