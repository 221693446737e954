import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { render, type RenderResult } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { defineComponent, h } from 'vue'
import { RouterView } from 'vue-router'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { router } from '@/core/routes/router'
import { useRequestStore } from '@/core/session/requestStore'
import { useFakeServer, type FakeAnswer } from '@/core/session/useFakeServer'
import { toasts } from '@/core/toast'
import { closeDialog } from '@/ui/dialogs/useDialogs'
import '@/ui/styles/index.css'
import Host from './Report.gallery.vue'

const station = { id: 7, type: 13, name: 'اخلمد', lat: 36.6, lng: 58.9 }
const session = {
  User: { id: 1 },
  Token: '1|secret',
  DeviceSecret: 'AAECAwQFBgcICQoLDA0ODzplMfwRglpRAMIiQWabAz8=', // issued to the device "phone-1"
}

const EmptyScreen = defineComponent(() => () => h('p'))
router.addRoute({ path: '/rain-report', component: Host })
for (const name of ['app_surface', 'app_index'])
  router.addRoute({ path: `/${name}`, name, component: EmptyScreen })

const kept = 'گزارش به صورت موقت روی دستگاه ذخیره شد'

let answer: () => FakeAnswer | undefined
let sent: ReturnType<typeof useFakeServer>
let screen: RenderResult<object>

const reports = () => sent.filter(({ path }) => path === '/rains/store').map(({ fields }) => fields)
const queue = () => useDatabaseStore().getRecords('SyncTable')
const place = () => router.currentRoute.value.name
const messages = () => toasts.map(({ text }) => text)

const button = (name: string) => page.getByRole('button', { name, exact: true })
const openReview = button('تایید و ثبت نهایی')
const review = page.getByRole('dialog', { name: 'بررسی گزارش قبل از ارسال' })
const accept = review.getByRole('button', { name: 'تایید و ارسال' })

async function pickStation() {
  await page.getByLabelText('نام ایستگاه یا منبع').fill('اخل')
  await page.getByRole('option', { name: 'اخلمد' }).click()
}
const takePhoto = async () => {
  await page.getByRole('button', { name: 'ساعت' }).click()
  await button('گرفتن عکس').click()
  await button('تایید').click()
  await expect.element(button('حذف عکس')).toBeVisible()
}
async function fillIn() {
  await pickStation()
  await page.getByLabelText('ارتفاع باران (میلیمتر)').fill('12.5')
  await takePhoto()
}

beforeEach(async () => {
  vi.spyOn(navigator.permissions, 'query').mockResolvedValue({ state: 'granted' } as PermissionStatus)
  vi.spyOn(navigator.geolocation, 'watchPosition').mockImplementation(found => {
    const coords = { latitude: 36.6009, longitude: 58.9, accuracy: 8, altitude: 985.5 }
    found({ coords, timestamp: Date.now() } as GeolocationPosition)
    return 1
  })
  localStorage.clear()
  localStorage.setItem('_capuid', 'phone-1')
  toasts.length = 0
  answer = () => ({ body: {} })
  sent = useFakeServer(({ path }) => (path === '/rains/store' ? answer() : { body: [] }))
  useRequestStore().$patch(session)
  const database = useDatabaseStore()
  await database.createDatabase()
  await database.saveBulk('Sources', [station])

  await router.push('/app_surface')
  await router.push('/rain-report')
  screen = await render(RouterView, { global: { plugins: [router] } })
})

afterEach(async () => {
  await screen.unmount()
  await useDatabaseStore().deleteDatabase()
})

it('leads to what is missing, one thing after the other', async () => {
  await openReview.click()
  await expect.element(review).toHaveTextContent('ایستگاه یا منبع انتخاب نشده است')
  await expect.element(review).toHaveTextContent('عکس اعتبارسنجی پیوست نشده است')
  await review.getByRole('button', { name: 'مشاهده خطا' }).click()
  expect(messages()).toEqual(['منبعی انتخاب نشده است'])
  await expect.element(review).not.toBeInTheDocument()

  await pickStation()
  await openReview.click()
  await expect.element(review).toHaveTextContent('فاصله تا منبع: 100 متر')
  await review.getByRole('button', { name: 'مشاهده خطا' }).click()
  expect(messages().at(-1)).toBe('هیچ کدام از فرمهای اطلاعاتی کامل نیست')
  expect(reports()).toEqual([])
})

describe('a complete report', () => {
  beforeEach(async () => {
    await fillIn()
    await openReview.click()
  })

  it.each<{ given: FakeAnswer | undefined; text: string; leadsTo: string; waiting: number }>([
    { given: { body: {} }, text: 'با موفقیت روی سرور بارگزاری شد', leadsTo: 'app_surface', waiting: 0 },
    { given: { status: 500 }, text: kept, leadsTo: 'app_surface', waiting: 1 },
    { given: undefined, text: kept, leadsTo: 'app_surface', waiting: 1 },
    { given: { status: 401 }, text: kept, leadsTo: 'app_index', waiting: 1 },
    {
      given: { body: { goto: 'app_index' } },
      text: 'با موفقیت روی سرور بارگزاری شد',
      leadsTo: 'app_index',
      waiting: 0,
    },
  ])('answered with $given says "$text" and opens $leadsTo', async ({ given, text, leadsTo, waiting }) => {
    answer = () => given
    await accept.click()

    await expect.poll(place).toBe(leadsTo)
    expect(messages()).toEqual([text])
    const [report] = reports()
    expect(report).toMatchObject({
      Measurement: '{"rain_level":"12.5"}',
      source_id: '7',
      'source[name]': 'اخلمد',
      alt: '986',
    })
    expect(report).not.toHaveProperty('queued_by')
    expect(report?.img).toBeInstanceOf(File)
    const rows = await queue()
    expect(rows).toHaveLength(waiting)
    if (waiting)
      expect(rows[0]).toMatchObject({
        db_key: report?.db_key,
        rpt_at: report?.rpt_at,
        errors: null,
        queued_by: 1,
      })
  })

  it('stays after a refusal, and goes under a new key once it is corrected', async () => {
    answer = () => ({ status: 422, body: { errors: { rain_level: 'مقدار باران زیاد است' } } })
    await accept.click()
    await expect.poll(messages).toEqual(['مقدار باران زیاد است'])
    await expect.element(accept).toBeEnabled()
    expect(await queue()).toEqual([])

    answer = () => ({ body: {} })
    await review.getByRole('button', { name: 'انصراف' }).click()
    await page.getByLabelText('ارتفاع باران (میلیمتر)').fill('1.5')
    await openReview.click()
    await accept.click()
    await expect.poll(place).toBe('app_surface')
    const [refused, corrected] = reports()
    expect(corrected?.Measurement).toBe('{"rain_level":"1.5"}')
    expect(corrected?.db_key).not.toBe(refused?.db_key)
  })

  it('is one report for two taps', async () => {
    const element = accept.element() as HTMLButtonElement
    element.click()
    element.click()
    await expect.poll(place).toBe('app_surface')
    expect(reports()).toHaveLength(1)
  })

  it('stays on the screen when neither the server nor the device has it, and keeps its key', async () => {
    const database = useDatabaseStore()
    vi.spyOn(database, 'addRecord').mockRejectedValue(new Error('The disk is full.'))
    answer = () => undefined
    await accept.click()
    await expect.poll(messages).toEqual(['ذخیره سازی گزارش دچار مشکل شده است.'])
    expect(place()).toBeUndefined()

    answer = () => ({ body: {} })
    await accept.click()
    await expect.poll(place).toBe('app_surface')
    const [first, second] = reports()
    expect(second).toMatchObject({ db_key: first?.db_key, rpt_at: first?.rpt_at, rnd: first?.rnd })
  })
})
