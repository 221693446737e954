/*
 * Works through SampleInfo in a browser as a user would, from the empty dialog to the finished
 * list. Each test starts with a fresh Pinia and a local database that holds two meters, mounts the
 * list through show() under a route name, and compares the Items that the component exposes. The
 * scanner is tried with a canvas stream in place of the camera. Fields are found by their
 * captions, so a changed caption breaks these tests.
 */
import drawBarcode from 'jsbarcode'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, ref } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useAppStore } from '@/core/page/appStore'
import { toasts } from '@/core/page/toast'
import { prepareDevice } from '@/ui/record/testScreen.testing'
import '@/ui/styles/index.css'
import { isotopeSample } from './analyses'
import { emptySample } from './sample'
import SampleInfo from './SampleInfo.vue'
import { noReading } from './sampleQuestions'

const meters = [
  { id: 301, type: 'ph', name: 'پی‌اچ‌متر', number: 'PH-20' },
  { id: 302, type: 'ec', name: 'هدایت‌سنج', number: 'EC-11' },
]

beforeEach(async () => {
  vi.restoreAllMocks()
  // Comes before everything that asks for a store, since stores are taken from the active Pinia.
  setActivePinia(createPinia())
  toasts.length = 0
  const database = await prepareDevice()
  // The row holds the meters under the keys 0 and 1 beside its own key. It must lie there before a
  // list is mounted and reads it.
  await database.putRecord('AppSetting', '', { ...meters, key: 'Tools' })
})
afterEach(() => useDatabaseStore().deleteDatabase())

/** The list of a report, as its frame reads it. */
async function show(props: InstanceType<typeof SampleInfo>['$props'] = {}, route = 'report') {
  // The name of the route matters: it decides whether sediment is among the analyses. The memory
  // history leaves the address of the test page alone.
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/', name: route, component: SampleInfo }],
  })
  // Awaited, so that the name is known at the first render.
  await router.push('/')
  const list = ref<InstanceType<typeof SampleInfo>>()
  const { unmount } = await render(() => h(SampleInfo, { ref: list, ...props }), {
    global: { plugins: [router] },
  })
  // Items are read at each call, so a test sees the present list. After unmounting it is empty.
  return { unmount, items: () => list.value?.Items ?? [] }
}

const button = (name: string | RegExp) => page.getByRole('button', { name })
const dialog = page.getByRole('dialog')
const field = (name: string) => dialog.getByLabelText(name, { exact: true })
const barcode = field('بارکد نمونه کیفی')
const addition = button('افزودن نمونه')
const accept = button(/^تایید/)

/**
 * Answers to all the readings. Conductivity and pH were not taken, so no meter is asked for unless
 * a test overrides them.
 */
const readings = {
  'هدایت الکتریکی': noReading,
  'آب pH': noReading,
  'دمای آب (درجه سانتیگراد)': '-0.5',
  'اکسیژن محلول آب DO (میلی گرم بر لیتر)': '8',
}
async function enter(values: Record<string, string>) {
  for (const [name, value] of Object.entries(values)) await field(name).fill(value)
  // Leaves the last field, so that its value is treated as finished.
  await userEvent.tab()
}

/**
 * A complete sample as the list stores it. Neither conductivity nor pH was read, so it needs no
 * meter.
 */
const water = { test: '2', ec: noReading, ph: noReading, tmp: '12', do: noReading }
const bottles = ['100001', '100002', '100003'].map(brc => ({ ...emptySample, ...water, brc }))

it('records one bottle after the other', async () => {
  const { items } = await show()
  await addition.click()
  await expect.element(dialog).toHaveAccessibleName('نمونه کیفی شماره 1')
  await accept.click()
  // The comparison includes the length: an empty form brings one toast, about the barcode, and not
  // one for each field.
  expect(toasts).toMatchObject([{ title: 'بارکد نمونه کیفی', text: 'ورودی ضروری است' }])

  await field('آنالیز درخواستی').selectOptions('فلزات سنگین')
  await dialog.getByText('بلی').click()
  // With milliseconds of siemens chosen, the entered 1.5 is multiplied by 1000 and stored as
  // "1500".
  await dialog.getByLabelText('واحد').selectOptions('میلی زیمنس بر سانتیمتر')
  // The barcode is typed in Persian digits and expected in Latin ones.
  await enter({ ...readings, 'بارکد نمونه کیفی': '۲۱۴۵۸۰۰۰۱۲', 'هدایت الکتریکی': '1.5' })
  // Can be chosen only now, because the list of meters appears with a conductivity reading.
  await field('انتخاب EC متر').selectOptions('هدایت‌سنج - ش.ا:EC-11')
  await accept.click()

  const measured = { ec: '1500', ec_id: '302', ph: 'عدم اندازه گیری', ph_id: '', tmp: '-0.5', do: '8' }
  // The filter stays empty because only isotopes ask for it, and ph_id because no pH was taken.
  expect(items()).toEqual([{ brc: '2145800012', test: '4', filter: '', fixed: '1', ...measured, desc: '' }])
  // Accepting a new sample leaves the dialog open, with an empty form for the next one.
  await expect.element(dialog).toHaveAccessibleName('نمونه کیفی شماره 2')
  await expect.element(barcode).toHaveValue('')

  await button('خروج').click()
  await expect.element(page.getByRole('img', { name: '2145800012' })).toHaveTextContent('2145800012')
  await expect.element(page.getByRole('table')).toHaveTextContent('فلزات سنگین')
})

it('knows how many microsiemens a decisiemens is', async () => {
  const { items } = await show()
  await addition.click()
  await field('آنالیز درخواستی').selectOptions('فیزیکی و شیمیایی')
  await dialog.getByLabelText('واحد').selectOptions('دسی زیمنس بر سانتیمتر')
  // 0.015 times 100,000 is 1500.
  await enter({ ...readings, 'بارکد نمونه کیفی': '2145800012', 'هدایت الکتریکی': '0.015' })
  await field('انتخاب EC متر').selectOptions('هدایت‌سنج - ش.ا:EC-11')
  await accept.click()

  expect(items()[0]?.ec).toBe('1500')
})

it('changes and removes samples by the numbers that they show', async () => {
  // The fourth sample has a lvl, so it is listed but offers no button to change it.
  const { items } = await show({ InitItems: [...bottles, { ...water, brc: '100004', lvl: 2 }] })
  await expect.element(button('ویرایش نمونه کیفی 3')).toBeVisible()
  await expect.element(button('ویرایش نمونه کیفی 4')).not.toBeInTheDocument()

  await button('ویرایش نمونه کیفی 2').click()
  await expect.element(dialog).toHaveAccessibleName('نمونه کیفی شماره 2')
  // That number belongs to the third bottle, so it is refused. The bottle's own number, filled in
  // next, is not taken for a duplicate of itself.
  await barcode.fill('100003')
  await accept.click()
  expect(toasts.map(({ text }) => text)).toEqual(['بارکد وارد شده تکراری است'])
  await barcode.fill('100002')
  await field('دمای آب (درجه سانتیگراد)').fill('15')
  await accept.click()
  await expect.element(dialog).not.toBeInTheDocument()
  // The other values must come through the editing untouched.
  expect(items()[1]).toEqual({ ...bottles[1], tmp: '15' })

  // The numbers move up: what was sample 2 with barcode 100002 is now sample 1.
  await button('حذف نمونه کیفی 1').click()
  await button('ویرایش نمونه کیفی 1').click()
  await expect.element(barcode).toHaveValue('100002')
  await button('خروج').click()
  await addition.click()
  // The form was last filled with an existing sample, and nothing of that may stay in a new one.
  await expect.element(barcode).toHaveValue('')
  expect(items().map(({ brc }) => brc)).toEqual(['100002', '100003', '100004'])
})

it('asks the laboratory for what can be found in the water', async () => {
  const analyses = field('آنالیز درخواستی')
  const { unmount } = await show()
  await addition.click()
  // The first analysis follows the prompt directly, which shows that sediment isn't offered here.
  await expect.element(analyses).toHaveTextContent(/^انتخاب کنیدفیزیکی و شیمیایی/)
  // Two mounted lists would both answer to the same captions.
  await unmount()

  const river = await show({}, 'app_surface_hydrometry_create')
  await addition.click()
  await expect.element(analyses).toHaveTextContent(/^انتخاب کنیدآنالیز رسوب/)
  await river.unmount()

  const { items } = await show({ SampleType: isotopeSample })
  await addition.click()
  await expect.element(analyses).not.toBeInTheDocument()
  await dialog.getByText('انجام نشده').click()
  await enter({ ...readings, 'بارکد نمونه کیفی': '100001' })
  await accept.click()
  // The analysis was never asked for, yet the sample carries "6", and with it the question about
  // the filter.
  expect(items()).toMatchObject([{ brc: '100001', test: '6', filter: '0' }])
})

describe('the scanner', () => {
  const scan = button('اسکن بارکد')

  /** A camera that looks at the label of a bottle. */
  function showLabel(text: string) {
    const label = document.createElement('canvas')
    const view = document.createElement('canvas')
    drawBarcode(label, text)
    Object.assign(view, { width: 1280, height: 720 })
    const context = view.getContext('2d')
    // A canvas stream gets a new frame only when the canvas is painted, so the label is drawn
    // again every 50 milliseconds.
    const look = setInterval(() => {
      context?.fillRect(0, 0, view.width, view.height)
      context?.drawImage(label, 400, 250)
    }, 50)
    const stream = view.captureStream()
    stream.getVideoTracks()[0]?.addEventListener('ended', () => clearInterval(look))
    vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockResolvedValue(stream)
    return stream
  }

  it('takes the barcode of the bottle and gives the camera back', async () => {
    const stream = showLabel('2145800012')
    await show()
    await addition.click()
    // Typed before the scan, to show that the form survives it.
    await field('دمای آب (درجه سانتیگراد)').fill('12')
    await scan.click()

    // Looks the field up anew at each try and allows ten seconds, since the scanner needs some
    // frames to read the label.
    await expect.poll(() => barcode.element(), { timeout: 10_000 }).toHaveValue('2145800012')
    await expect.element(field('دمای آب (درجه سانتیگراد)')).toHaveValue('12')
    // A stream is inactive once all its tracks have ended, so the camera is no longer held.
    expect(stream.active).toBe(false)
  })

  it('leads back to typing when the camera is refused', async () => {
    // Keeps the expected warning out of the test output.
    vi.spyOn(console, 'warn').mockReturnValue()
    vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockRejectedValue(
      new DOMException('', 'NotAllowedError'),
    )
    vi.spyOn(navigator.permissions, 'query').mockResolvedValue({ state: 'denied' } as PermissionStatus)
    await show()
    await addition.click()
    // The refusal is already known when the dialog has opened, before anybody presses the scan
    // button.
    expect(useAppStore().CameraPermission).toBe('denied')
    await scan.click()
    await expect.element(barcode).not.toBeVisible()

    // The message about the blocked camera is itself the button that leads back to typing.
    await button('دسترسی به دوربین مسدود است جهت وارد کردن دستی بارکد ضربه بزنید').click()
    await expect.element(barcode).toBeVisible()
  })
})
