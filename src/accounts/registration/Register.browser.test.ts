/*
 * Runs the registration screen in a browser against a fake server. The form is shown already
 * filled from UserTemporary, then the tests press the button and look at the posted requests, the
 * toasts or what the store has kept. The variables answer and sent and the list of toasts are
 * shared, so they are set anew before each test.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { router } from '@/appRouter.testing'
import { useUserStore } from '@/core/account/userStore'
import { useNetworkStore } from '@/core/device/networkStore'
import { toasts } from '@/core/page/toast'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import '@/ui/styles/index.css'
import Register from './Register.vue'
import { registration } from './registrationQuestions'

/**
 * A complete entry that the form accepts. access is filled, so the first test can see that it is
 * sent empty.
 */
const driver = {
  ...registration.empty,
  first_name: 'پروین',
  last_name: 'کریمی',
  code_melli: '0903574187',
  rule: 'CM_D',
  post: 'راننده شرکت مشاور',
  access: '["Surface_Rain_C"]',
  username: 'parvin',
  gender: 'زن',
  phone: '09151234567',
  state: '11',
  company: '110',
  car_type: 'سواری',
  car_name: 'سمند',
  car_model: '1398',
  car_color: 'سفید',
  car_tag: '["36","12","ب","345"]',
  car_insurance_company: 'بیمه ایران',
  car_insurance_number: '1404/22',
  car_insurance_start: '2025-08-01',
  car_insurance_stop: '2026-08-01',
  driver_license_number: '990231',
  driver_license_start: '2019-05-01',
  driver_license_stop: '2029-05-01',
  password: 'Rood@1404',
  password_confirmation: 'Rood@1404',
}

/**
 * The server function reads this at the time of a request, so a test may change it after the
 * start.
 */
let answer: FakeAnswer | undefined
let sent: ReturnType<typeof startFakeServer>
vi.spyOn(router, 'push').mockResolvedValue()

beforeEach(() => {
  toasts.length = 0
  answer = { body: { ActiveType: 'Activation' } }
  sent = startFakeServer(() => answer)
})

const show = (typed: object = driver) => {
  useUserStore().UserTemporary = typed
  return render(Register, { global: { plugins: [router] } })
}
const register = page.getByRole('button', { name: 'ثبت نام و عضویت' })
const arrived = () => vi.waitFor(() => expect(sent).toHaveLength(1), 10_000)

it('posts the whole form without rights for a driver, and forgets it once it is taken', async () => {
  const screen = await show()
  await register.click()
  await arrived()
  expect(sent[0]).toMatchObject({ path: '/register', fields: { ...driver, access: '', ver: 'v1' } })

  // The answer has to be handled before the screen is left. The second look, after unmounting,
  // shows that leaving doesn't store the form again.
  await vi.waitFor(() => expect(useUserStore().UserTemporary).toBeNull())
  await screen.unmount()
  expect(useUserStore().UserTemporary).toBeNull()
})

it('keeps what was typed when the server refuses it', async () => {
  answer = { status: 422, body: { errors: { username: 'تکراری است' } } }
  const screen = await show()
  await register.click()
  await arrived()
  await screen.unmount()

  expect(useUserStore().UserTemporary).toMatchObject({ username: 'parvin', password: 'Rood@1404' })
})

it('knows of a try whose answer was not waited for, until the next sign-in', async () => {
  // This promise never settles, so the request goes out and the screen is left while it is still
  // open.
  sent = startFakeServer(() => new Promise(() => {}))
  const screen = await show()
  await register.click()
  await arrived()
  await screen.unmount()
  // A new server starts a new list in sent, and the second try is refused because of a name that
  // the first may have taken.
  sent = startFakeServer(() => answer)
  answer = { status: 422, body: { errors: { username: 'تکراری است' } } }
  const again = await show()
  await register.click()
  await expect.element(page.getByText('به احتمال زیاد انجام شده است')).toBeVisible()
  expect(JSON.stringify(localStorage)).not.toContain(driver.password)
  await again.unmount()

  answer = { body: { Token: '12|secret', Model: { id: 12 } } }
  // Signing in empties the list of tries without an answer.
  await useUserStore().accountRequest('/login', {}, true)
  expect(useUserStore().Unanswered).toEqual([])
})

it('only says that it may be done after a try that can have left the phone', async () => {
  await show()
  const network = useNetworkStore()
  const hint = page.getByText('به احتمال زیاد انجام شده است')
  // Offline, the first try can't have reached the server, and the later refusal brings no hint.
  // Connected, it may have, so one hint shows.
  for (const connected of [false, true]) {
    network.connected = connected
    answer = undefined
    await register.click()
    await vi.waitFor(() => expect(toasts).toHaveLength(1))
    network.connected = true
    answer = { status: 422, body: { errors: { username: 'تکراری است' } } }
    await register.click()
    await vi.waitFor(() => expect(toasts[0]?.text).toBe('تکراری است'))
    await expect.poll(() => hint.elements().length).toBe(connected ? 1 : 0)
    toasts.length = 0
  }
})

it('posts nothing before the privacy policy is accepted', async () => {
  await show()
  // The box starts ticked, as the other tests post without touching it, so this click takes the
  // consent away.
  await page.getByRole('checkbox').click()
  await register.click()

  expect(toasts[0]?.text).toBe('شما شرایط و سیاست حریم خصوصی را نپذیرفته اید')
  expect(sent).toEqual([])
})

it('takes a national post back when the company has none, and asks for another', async () => {
  await show({ ...driver, state: '01', company: '011', rule: 'MIF_E', post: 'کارشناس' })
  await expect
    .element(page.getByRole('combobox', { name: 'نقش کاربر در سامانه' }))
    .toHaveTextContent('کارشناس')
  // Company '010' lacks the post chosen for '011', so the choice is dropped and the required field
  // fails.
  await page.getByLabelText('نام شرکت یا سازمان مرتبط').selectOptions('010')
  await register.click()

  expect(toasts[0]).toMatchObject({ title: 'نقش کاربر در سامانه', text: 'ورودی ضروری است' })
})
