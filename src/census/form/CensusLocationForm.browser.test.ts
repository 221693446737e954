/*
 * Drives the auto-fill buttons of the location form in a browser, with the map worker replaced by
 * a mock that returns an area code, nothing or an error. Each test starts from a freshly opened
 * form with stored answers, then presses a button and reads the form data or the last toast. The
 * form, the position and the toast list are shared, so they are set again before each test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { defineComponent, h, reactive } from 'vue'
import { censusSections } from '@/census/questions/sections'
import { toasts } from '@/core/page/toast'
import { loadPage } from '@/core/page/loadPage.testing'
import { sleep } from '@/core/values/sleep'
import { useForm } from '@/ui/forms/useForm'
import CensusLocationForm from './CensusLocationForm.vue'

/**
 * `vi.mock` is moved above the imports, so the mock function it uses has to be created by
 * `vi.hoisted` to exist by then.
 */
const found = vi.hoisted(() => vi.fn())
vi.mock('@/census/map/useMapWorker', () => ({ useMapWorker: () => found }))

const lookUp = (field: string) => page.getByRole('button', { name: `تکمیل خودکار ${field}` }).click()
let form: ReturnType<typeof open>['form']
const position = reactive({ lng: '51.4', lat: '35.7' })

/**
 * `useForm` runs in the setup of a small component, and the form is handed out so that tests can
 * read its data.
 */
function open() {
  let form: unknown
  const Screen = defineComponent(() => {
    const location = useForm(censusSections('Well').Location, {
      InitData: { state: '11', county: '1101', village: 'کنگ', study: '6001' },
    })
    form = location
    const PostData = position as never
    return () => h(CensusLocationForm, { form: location as never, PostData })
  })
  const shown = render(Screen)
  return { shown, form: form as { FormData: Record<string, string> } }
}
beforeEach(async () => {
  loadPage()
  toasts.length = 0
  position.lng = '51.4'
  const opened = open()
  await opened.shown
  form = opened.form
})
afterEach(() => void found.mockReset())

it('gives a code its zero back, and takes the county with its province', async () => {
  found.mockResolvedValue('101')
  await lookUp('نام شهرستان')
  // '101' is padded to '0101', and its first two digits give the province '01'.
  await expect.poll(() => form.FormData).toMatchObject({ state: '01', county: '0101' })
})

it('drops an answer for an earlier position', async () => {
  let late = ''
  // The answer is held back until `late` is set, which happens after the position has moved.
  found.mockImplementation(async () => {
    while (!late) await sleep(10)
    return late
  })
  await lookUp('نام استان')
  position.lng = '59.6'
  late = '1'
  // The enabled button shows that the lookup has ended; without this wait the next check could
  // pass before the late answer arrives.
  await expect.element(page.getByRole('button', { name: 'تکمیل خودکار نام استان' })).toBeEnabled()
  expect(form.FormData.state).toBe('11')
})

it('says why it finds nothing without a connection, each time', async () => {
  found.mockRejectedValue(new Error('Failed to fetch'))
  for (let taps = 0; taps < 2; taps++) {
    // Emptied before each tap, so the second round can't pass on the toast of the first.
    toasts.length = 0
    await lookUp('نام استان')
    await expect.poll(() => toasts.at(-1)?.text).toBe('پاسخی از سرور دریافت نشد')
  }
  expect(form.FormData.state).toBe('11')
})

it.each([
  { because: 'no area', code: undefined, told: 'در لایه مکانی پیدا نشد' },
  {
    because: 'one of another province',
    code: '1501',
    told: 'محدوده مطالعاتی این نقطه در استان انتخاب شده نیست',
  },
])('says when a place lies in $because, and leaves the answer as it was', async ({ code, told }) => {
  found.mockResolvedValue(code)
  await lookUp('نام محدوده مطالعاتی')
  await expect.poll(() => toasts.at(-1)?.text).toBe(told)
  expect(form.FormData).toMatchObject({ state: '11', study: '6001' })
})
