/*
 * Puts files into a mounted pond as a user would and checks what comes out: which files it keeps,
 * under which names, and what it says about the rest. Each test mounts the pond with `showPond`,
 * feeds its file input through `choose`, waits with `isReady` until nothing is being prepared, and
 * then reads `files`. Pictures are really redrawn here, so the photos need true image data, while
 * the tests of limits only need files that claim a size. Toasts live in a list shared by all tests
 * and are cleared before each one.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, ref } from 'vue'
import { toasts } from '@/core/page/toast'
import '@/ui/styles/index.css'
import MyPond from './MyPond.vue'

const MB = 2 ** 20

/** A file that claims a size without taking the memory. */
const fileOf = (size: number, name: string, type: string) =>
  Object.defineProperty(new File(['content'], name, { type }), 'size', { value: size })

/** A picture with so much in it that its quality matters. */
async function photo(width = 800, height = 600, type = 'image/jpeg') {
  // Every fourth byte is the opacity and stays at 255; the others jump about, which compresses
  // badly. A plain area would be tiny at any quality, and the comparison of sizes would prove
  // nothing.
  const noise = new ImageData(width, height)
  noise.data.forEach((_, place) => (noise.data[place] = place % 4 === 3 ? 255 : (place * 7919) % 251))
  const canvas = new OffscreenCanvas(width, height)
  canvas.getContext('2d')?.putImageData(noise, 0, 0)
  return canvas.convertToBlob({ type, quality: 1 })
}

/** The mark of a camera that was held upright. */
const turned = new Uint8Array([
  ...[0xff, 0xe1, 0, 34, 0x45, 0x78, 0x69, 0x66, 0, 0, 0x4d, 0x4d, 0, 42, 0, 0, 0, 8],
  ...[0, 1, 1, 0x12, 0, 3, 0, 0, 0, 1, 0, 6, 0, 0, 0, 0, 0, 0],
])

/**
 * `files` and `isReady` are functions because the pond changes after mounting: each call reads its
 * present state. Preparing happens in a worker, hence the polling for up to ten seconds.
 */
async function showPond(props: InstanceType<typeof MyPond>['$props'] = {}) {
  const pond = ref<InstanceType<typeof MyPond>>()
  await render(() => h(MyPond, { ref: pond, ...props }))
  const files = () => [...(pond.value?.myFiles.values() ?? [])]
  const isReady = () => expect.poll(() => pond.value?.isPreparing, { timeout: 10_000 }).toBe(false)
  return { pond, files, isReady }
}

/** As the file chooser does it. */
function choose(...files: File[]) {
  const input = document.querySelector('input[type=file]') as HTMLInputElement
  // The input accepts nothing but a FileList, so a property of the element itself covers the
  // built-in one. It has to be configurable, or a second `choose` in the same test would throw.
  Object.defineProperty(input, 'files', { configurable: true, value: files })
  // Listeners run before this returns, so a test may check right after `choose` what the pond does
  // at once.
  input.dispatchEvent(new Event('change'))
}
const invitation = page.getByRole('button', { name: 'فایل قابل انتخاب است' })

// The list of toasts is emptied in place, since the pond writes to that same array. Warnings are
// silenced because a picture that can't be drawn logs one on its way to being kept.
beforeEach(() => {
  vi.restoreAllMocks()
  vi.spyOn(console, 'warn').mockReturnValue()
  setActivePinia(createPinia())
  toasts.length = 0
})

it('makes photos small and upright, and gives each file a name of its own, in order', async () => {
  const { pond, files, isReady } = await showPond()
  const taken = await photo()
  // A JPEG opens with a marker of two bytes, and the block with the camera's mark has to follow
  // directly behind it.
  const upright = new Blob([taken.slice(0, 2), turned, taken.slice(2)])
  choose(
    new File([upright], 'photo.JPG', { type: 'image/jpeg' }),
    new File(['1'], 'a.csv', { type: 'text/csv' }),
    new File(['2'], 'گزارش', { type: 'text/csv' }), // a name without an ending gets that of its type
    new File([await photo(8, 8, 'image/png')], 'plan.png', { type: 'image/png' }),
  )
  expect(pond.value?.isPreparing).toBe(true)
  await isReady()

  // The names begin with a number of 13 digits that differs from run to run. Without it only the
  // ending is left to compare, and `photo.JPG` shows that endings become lower case.
  expect(files().map(({ name, type }) => `${name.replace(/^\d{13}/, '')} ${type}`)).toEqual([
    '.jpg image/jpeg',
    '.csv text/csv',
    '.csv text/csv',
    '.png image/png',
  ])
  // Files chosen together can be handled within the same millisecond, so the time alone would not
  // keep their names apart.
  expect(new Set(files().map(({ name }) => name)).size).toBe(4)
  const [first] = files()
  expect(first?.size).toBeLessThan(upright.size / 2)
  // The photo was drawn 800 wide and 600 high; the swapped sides show that the camera's mark was
  // heeded.
  expect(await createImageBitmap(first as File)).toMatchObject({ width: 600, height: 800 })
})

// The redrawing fails on these bytes, and `prepareFile` falls back to a plain copy, so the text
// comes through unchanged.
it('keeps a picture that can not be drawn as it is, and says so', async () => {
  const { files, isReady } = await showPond()
  choose(new File(['damaged'], 'photo.jpg', { type: 'image/jpeg' }))
  await isReady()
  expect(await files()[0]?.text()).toBe('damaged')
  await expect.element(page.getByRole('alert')).toHaveTextContent('این تصویر باز نشد')
})

it('offers another try for a file that can not be read', async () => {
  const file = new File(['content'], 'report.pdf', { type: 'application/pdf' })
  // A PDF is not redrawn, so `prepareFile` goes straight to `arrayBuffer`. Only the first call
  // fails; the second try reads the real content.
  vi.spyOn(file, 'arrayBuffer').mockRejectedValueOnce(new DOMException('', 'NotReadableError'))
  const { files, isReady } = await showPond()
  choose(file)
  await isReady()
  expect(files()).toEqual([])

  await page.getByRole('button', { name: 'برای تلاش مجدد ضربه بزنید' }).click()
  await expect.poll(() => files()[0]?.name).toMatch(/\.pdf$/)
})

// Each row meets another check of `refusalOf`: the type, then the empty file, then the 50 MB for a
// single one.
it.each([
  { file: fileOf(9, 'song.mp3', 'audio/mpeg'), reason: 'بارگیری این نوع فایل مجاز نیست' },
  { file: fileOf(0, 'minutes.pdf', 'application/pdf'), reason: 'فایل خالی است' },
  { file: fileOf(60 * MB, 'flood.mp4', 'video/mp4'), reason: 'حجم فایل زیاد است' },
])('refuses $file.name: $reason', async ({ file, reason }) => {
  const { files, isReady } = await showPond()
  // Without a type the name decides, and `.rar` is enough. This file also shows that a refused
  // neighbour doesn't hold up the rest of the choice.
  choose(file, new File(['content'], 'plan.rar')) // a device that doesn't know the type of an archive
  await isReady()
  await expect.element(page.getByRole('alert')).toHaveTextContent(reason)
  expect(files()).toHaveLength(1)
})

// The new file is within the limit for one file, but 40 + 40 + 30 makes 110 MB.
it('refuses what goes beyond 100 MB in all', async () => {
  const stored = [40, 40].map(size => fileOf(size * MB, `${size}.mp4`, 'video/mp4'))
  const { files } = await showPond({ UnsentFiles: stored })
  choose(fileOf(30 * MB, 'flood.mp4', 'video/mp4'))
  await expect.element(page.getByRole('alert')).toHaveTextContent('حجم مجموع باید کمتر از 100 مگابایت باشد')
  expect(files()).toEqual(stored)
})

it('takes so many files and no more, and has room again when one is removed', async () => {
  const stored = Array.from({ length: 4 }, (_, number) => new File([], `${number}.csv`, { type: 'text/csv' }))
  const { files, isReady } = await showPond({ UnsentFiles: stored })
  await expect.element(invitation).toHaveTextContent('حداکثر 5 فایل')

  const two = ['4.csv', '5.csv'].map(name => fileOf(9, name, 'text/csv'))
  // Four are stored and five allowed, so two more are one too many. The whole choice is turned
  // down, not just the second file.
  choose(...two)
  expect(toasts.map(({ text }) => text)).toEqual(['حداکثر 5 فایل قابل پیوست است'])
  expect(files()).toEqual(stored)

  choose(...two.slice(1), fileOf(9, 'song.mp3', 'audio/mpeg')) // one that is refused needs no room
  await isReady()
  await expect.element(invitation).not.toBeInTheDocument()
  await page.getByRole('button', { name: 'حذف' }).first().click()
  await expect.element(invitation).toBeVisible()
  expect(files()).toHaveLength(4)
})

// The larger of the count and the number of stored files is the limit, so a record with seven
// keeps room for seven under a count of five. One has to be removed there first, as the invitation
// is gone while the pond is full.
it.each([
  { count: 10, stored: 0, most: 10 },
  { count: 5, stored: 7, most: 7 },
])(
  'has room for $most files with a count of $count and $stored stored ones',
  async ({ count, stored, most }) => {
    await showPond({ count, UnsentFiles: Array.from({ length: stored }, () => new File([], 'a.csv')) })
    if (stored) await page.getByRole('button', { name: 'حذف' }).first().click()
    await expect.element(invitation).toHaveTextContent(`حداکثر ${most} فایل`)
  },
)

it('does not bring back a file that was removed while it was made ready', async () => {
  const { files, isReady } = await showPond()
  choose(new File([await photo()], 'photo.jpg', { type: 'image/jpeg' }))
  const stop = page.getByRole('button', { name: 'متوقف کردن' })
  // The button is there only while the photo is being made ready; clicking earlier would stop
  // nothing.
  await expect.element(stop).toBeVisible()
  await userEvent.click(stop)
  choose(new File(['1'], 'next.csv', { type: 'text/csv' }))
  await isReady()
  expect(files().map(({ type }) => type)).toEqual(['text/csv'])
})
