/*
 * Mounts one phase of a pumping test in a real browser, works it by its labels and buttons as a
 * user would, and reads the outcome from the `PumpingTest` behind it. `showPhase` hands that
 * object out, so a case can also write answers straight into its forms instead of typing them. The
 * clock and the position are set before each case, which makes stamps and the days of the picker
 * predictable.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { defineComponent, h, reactive } from 'vue'
import { toasts } from '@/core/page/toast'
import { loadPage } from '@/core/page/loadPage.testing'
import { useLocationStore } from '@/field/position/locationStore'
import '@/ui/styles/index.css'
import DrawdownPhase from './DrawdownPhase.vue'
import RecoveryPhase from './RecoveryPhase.vue'
import { usePumpingTest, type PumpingTest } from './usePumpingTest'

/**
 * Written out here instead of imported from `useConfirming`, so a change of the wording there has
 * to be made here too.
 */
const untrusted = 'زمان و یا مکان دستگاه قابل اعتماد نیست'
const incomplete = 'اطلاعات ورودی ناقص است'

const button = (name: string | RegExp) => page.getByRole('button', { name })
const dialog = page.getByRole('dialog')
const field = (name: string) => dialog.getByLabelText(name, { exact: true })
/**
 * Matches by the beginning of the name. The date picker has a button of this name as well, which
 * is why that one is looked up inside its own dialog.
 */
const confirm = button(/^تایید/)
const told = () => toasts.map(({ text }) => text)

/**
 * Fills the fields of the dialog in the order given. The tab at the end takes the focus out of the
 * last one, as when a user moves on.
 */
async function enter(values: Record<string, string>) {
  for (const [name, value] of Object.entries(values)) await field(name).fill(value)
  await userEvent.tab()
}

/** A day of Ordibehesht in the picker. */
const day = (number: number) => button(` ${number} اردیبهشت `)

beforeEach(() => {
  // Timers stay real, so whatever waits by them still goes on; just the date stands still.
  vi.useFakeTimers({ toFake: ['Date'] })
  vi.setSystemTime(new Date('2024-05-10 12:00:00')) // 21 Ordibehesht 1403
  loadPage()
  // The list is shared by all cases, so it is emptied in place; otherwise `told()` would still
  // give the messages of the case before.
  toasts.length = 0
  const location = useLocationStore()
  const found = { latitude: 36.3, longitude: 59.6, accuracy: 8.4, valid: true }
  location.Location = { ...location.Location, ...found }
})

afterEach(() => vi.useRealTimers())

/** A phase of a new test. */
async function showPhase(Phase: typeof DrawdownPhase | typeof RecoveryPhase) {
  const state = reactive({ TimeValid: true })
  const places: (string | undefined)[] = []
  let test: PumpingTest | undefined
  const Screen = defineComponent(() => {
    // Called within the setup of a component, so that the watcher of the test ends when the
    // component is unmounted.
    const used = (test = usePumpingTest())
    // Spreading `state` inside the render function reads its keys on each render, so a later
    // `state.TimeValid = false` reaches the phase as a new prop.
    return () => h(Phase, { test: used, ...state, onGoToSection: part => places.push(part) })
  })
  await render(Screen)
  // TypeScript doesn't follow the assignment inside the setup function, hence the cast. It holds
  // because `render` has run that setup by now.
  return { test: test as unknown as PumpingTest, state, places }
}

describe('the drawdown', () => {
  const head = {
    measurement_method: 'پمپاژ با دبی متغیر(پله ای)',
    water_before_level: '12.4',
    before_pumping_level: '12.5',
    start_time: '2024-05-08 08:00:00',
  }

  /** The phase with its head answered, on a page that trusts the device until it says otherwise. */
  async function show(answers: Partial<typeof head> = head) {
    const { test, state, places } = await showPhase(DrawdownPhase)
    Object.assign(test.forms.went.FormData, answers)
    return { state, places, readings: () => test.drawdown.FinalItems.value }
  }

  /** Opens the dialog in a test without steps, which asks for less. */
  async function showPlain() {
    const phase = await show({ ...head, measurement_method: 'پمپاژ با دبی ثابت' })
    await button('افزودن اندازه گیری').click()
    return phase
  }

  it('takes one reading after the other, and none twice', async () => {
    const { readings } = await showPlain()
    await enter({ 'عمق سطح آب (متر)': '15.25', 'دور موتور (RPM)': '1200' })
    await confirm.click()
    // The drop is measured from the level before pumping: 15.25 - 12.5 = 2.75. From
    // `water_before_level`, 12.4, it would be 2.85. The time is the first entry of `PumpingTimes`.
    expect(readings()).toMatchObject([
      {
        ...{ index: 1, time: '30', time_left: '30 ثانیه', step: '', step_name: '' },
        ...{ water_depth: '15.25', water_drop: '2.75', water_up: '', rpm: '1200' },
        ...{ create_longitude: '59.600000', create_accuracy: '8', edit_time: '' },
      },
    ])

    // The dialog stays open for the next reading. Waiting for its new title and focus keeps the
    // next click from falling on the form just confirmed.
    await expect.element(dialog).toHaveAccessibleName('اندازه گیری مرحله رفت شماره 2')
    await expect.element(field('عمق سطح آب (متر)')).toHaveFocus()
    await confirm.click()
    expect(told()).toEqual([incomplete])
    expect(readings()).toHaveLength(1)

    await enter({ 'عمق سطح آب (متر)': '10' })
    await confirm.click()
    // The water now stands above its old level, 12.5 - 10 = 2.5, so the rise is filled and the
    // drop is empty. The motor speed wasn't typed again: it is carried over from the first
    // reading.
    expect(readings()[1]).toMatchObject({ time: '60', rpm: '1200', water_drop: '', water_up: '2.5' })
  })

  it('opens a step without losing what was measured', async () => {
    const { readings } = await show()
    await button('افزودن اندازه گیری').click()
    await expect.element(field('زمان شروع پله اول')).toHaveFocus()
    await enter({
      'عمق سطح آب در شروع پله اول (متر)': '12.5',
      'عمق سطح آب (متر)': '15',
      'دور موتور (RPM)': '1200',
    })
    await field('زمان شروع پله اول').click()
    // The test began on 8 May, the 19th of Ordibehesht, and the clock stands at the 21st, so this
    // day lies between the two.
    await day(20).click()
    await page
      .getByRole('dialog', { name: 'زمان شروع پله اول' })
      .getByRole('button', { name: 'تایید' })
      .click()
    await confirm.click()
    // The step began at 12.5, which is also the level before pumping, hence a drop of 0.
    expect(readings()).toMatchObject([{ step_name: 'پله اول', step_water_drop: '0' }])

    await enter({ 'عمق سطح آب (متر)': '17' })
    await dialog.getByText('پله دوم').click()

    // Times count from the start of a step, so the second one begins at 30 again, where the first
    // would go on with 60. The depth already typed stays, but the level at the start of the new
    // step is asked afresh.
    await expect.element(field('زمان سپری شده از شروع پله دوم')).toHaveValue('30')
    await expect.element(field('عمق سطح آب (متر)')).toHaveValue('17')
    await expect.element(field('عمق سطح آب در شروع پله دوم (متر)')).toHaveValue('')
  })

  it('waits for the position, and takes nothing away when it is lost', async () => {
    const { state, places, readings } = await show({})
    state.TimeValid = false
    await button(untrusted).click()
    expect(places).toEqual([undefined]) // the clock
    await expect.element(page.getByText('نوع آزمایش پمپاژ')).not.toBeInTheDocument()
    state.TimeValid = true
    await page.getByText('پمپاژ با دبی ثابت').click()
    await page.getByLabelText('عمق سطح آب قبل از شروع پمپاژ (متر)').fill('12')

    // The same loss as above, but now there are answers: the warning appears and the questions
    // stay. No reading exists yet, so it can't be a reading that keeps them on the page.
    state.TimeValid = false
    await expect.element(button(untrusted)).toBeVisible()
    await expect.element(page.getByLabelText('عمق سطح آب قبل از شروع پمپاژ (متر)')).toHaveValue('12')
    expect(readings()).toEqual([])
  })

  it('only refuses to confirm a reading while the position is lost', async () => {
    const { state, readings } = await showPlain()
    await enter({ 'دور موتور (RPM)': '1200' })
    // Filled without leaving the field, so the position is lost while the depth is still being
    // typed.
    await field('عمق سطح آب (متر)').fill('15')
    state.TimeValid = false
    await expect.element(dialog.getByText(untrusted)).toBeVisible()
    await confirm.click()
    // `useConfirming` checks for completeness before trust, so this message also shows that the
    // answers themselves were complete.
    expect(told()).toEqual([untrusted])

    // Nothing is typed again: the refused answers are still in the dialog and are taken as they
    // stand.
    state.TimeValid = true
    await confirm.click()
    expect(readings()).toMatchObject([{ water_depth: '15' }])
  })

  const sample = {
    'هدایت الکتریکی': '900',
    'آب pH': '7',
    'دمای آب (درجه سانتیگراد)': '14',
    'اکسیژن محلول آب DO (میلی گرم بر لیتر)': '8',
  }

  it('gives back what was measured of a sample once its barcode is corrected', async () => {
    const { readings } = await showPlain()
    await enter({ 'دور موتور (RPM)': '1200', 'بارکد نمونه کیفی آب': '2145800021' })
    await field('آنالیز درخواستی').selectOptions('فیزیکی و شیمیایی')
    await enter(sample)

    // Without a barcode there is no sample, so its questions disappear. The new barcode brings
    // them back with their old answers, which is why neither `sample` nor the analysis is entered
    // a second time.
    await enter({ 'بارکد نمونه کیفی آب': '' })
    await expect.element(field('آب pH')).not.toBeInTheDocument()
    await enter({ 'بارکد نمونه کیفی آب': '2145800012' })
    await confirm.click()
    expect(readings()).toMatchObject([
      { barcode: '2145800012', water_ec: '900', water_ph: '7', water_temp: '14', water_do: '8' },
    ])
  })

  it('takes a barcode once, also when its reading is changed', async () => {
    const { readings } = await showPlain()
    async function addSample() {
      await enter({ 'دور موتور (RPM)': '1200', 'بارکد نمونه کیفی آب': '2145800012' })
      await field('آنالیز درخواستی').selectOptions('فیزیکی و شیمیایی')
      await enter(sample)
      await confirm.click()
    }
    await addSample()
    await addSample()
    // One message for two attempts: the first sample was taken, and the second was refused for its
    // barcode.
    expect(told()).toEqual(['بارکد وارد شده تکراری است'])
    expect(readings()).toHaveLength(1)

    await button('خروج').click()
    await button('ویرایش اندازه گیری شماره 1').click()
    // The barcode stays as it is. A reading must not count as a duplicate of itself, or it could
    // never be changed.
    await enter({ 'دور موتور (RPM)': '1300' })
    await confirm.click()
    await expect.element(dialog).not.toBeInTheDocument()
    // An edit adds its own stamp over the former reading, so the stamp of its creation has to
    // survive beside it.
    expect(readings()).toMatchObject([{ barcode: '2145800012', rpm: '1300', edit_longitude: '59.600000' }])
    expect(readings()[0]?.create_time).not.toBe('')

    // 12.5 is a valid answer that a reading rests on, so `lockedWhile` disables it until the last
    // reading is deleted.
    await expect.element(page.getByLabelText('عمق سطح آب قبل از شروع پمپاژ (متر)')).toBeDisabled()
    await button('حذف اندازه گیری شماره 1').click()
    await expect.element(page.getByLabelText('عمق سطح آب قبل از شروع پمپاژ (متر)')).toBeEnabled()
  })
})

describe('the recovery', () => {
  const drawdown = {
    measurement_method: 'پمپاژ با دبی ثابت',
    before_pumping_level: '12.5',
    start_time: '2024-05-08 08:00:00',
  }

  it('follows the drawdown, and is measured by it', async () => {
    const { test, places } = await showPhase(RecoveryPhase)
    await button('آزمایش مرحله رفت ناقص است').click()
    expect(places).toEqual(['went'])
    Object.assign(test.forms.went.FormData, drawdown)
    Object.assign(test.forms.back.FormData, {
      back_pumping_level: '20',
      start_time: '2024-05-09 08:00:00',
    })
    // 20 when the recovery began, less 12.5 before pumping.
    await expect.element(page.getByText('افت باقیمانده سطح آب: 7.5 متر')).toBeVisible()

    await button('افزودن اندازه گیری').click()
    await enter({ 'عمق سطح آب (متر)': '18.25' })
    await confirm.click()
    const readings = test.recovery.FinalItems
    // The rise counts from the start of the recovery, 20 - 18.25 = 1.75, and the rest from the
    // level before pumping, 18.25 - 12.5 = 5.75.
    expect(readings.value).toMatchObject([
      { time: '30', water_up: '1.75', water_drop: '', residual_drop: '5.75' },
    ])

    // Results are computed and not stored with the reading, so a corrected level changes them at
    // once: 18.25 - 12 = 6.25.
    test.forms.went.FormData.before_pumping_level = '12'
    expect(readings.value[0]?.residual_drop).toBe('6.25')
  })

  it('doesn’t start before the drawdown has ended', async () => {
    const { test } = await showPhase(RecoveryPhase)
    Object.assign(test.forms.went.FormData, { ...drawdown, stop_time: '2024-05-09 08:00:00' })
    await page.getByRole('combobox', { name: 'زمان شروع آزمایش برگشت' }).click()
    // The drawdown stopped on the 20th. The day before is closed, but that day itself stays open,
    // since the recovery may begin later on it.
    await expect.element(day(19)).toHaveAttribute('data-disabled')
    await expect.element(day(20)).not.toHaveAttribute('data-disabled')
  })
})

it('forgets what only a pumping well has, but no reading, once it is another well', async () => {
  const { test } = await showPhase(DrawdownPhase)
  Object.assign(test.forms.pumper.FormData, { full_name: 'سعید رحیمی' })
  Object.assign(test.forms.went.FormData, { before_pumping_level: '12.5', water_before_level: '12.4' })

  test.well.value = { ...test.well.value, well_pump_type: 'چاه مشاهده ای' }

  // The watcher that restarts the forms of the pump doesn't run at the moment of the assignment,
  // so the result is polled for.
  await expect.poll(() => test.forms.pumper.FormData).toMatchObject({ full_name: '' })
  expect(test.forms.went.FormData).toMatchObject({ before_pumping_level: '12.5', water_before_level: '' })
})
