/*
 * Runs the screens for tools in a real browser against a fake server that records what it is sent.
 * For the record of a tool, each test sets the user's rights and the opened tool, works the page
 * by its visible words, and then looks at the posted fields, the stored row or the address. The
 * remaining tests mount the propeller fields, the place picker and the photo preview by themselves
 * and read what these expose. Device, server and answers are set up anew before each test.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, reactive, ref } from 'vue'
import { RouterView } from 'vue-router'
import { useAppStore } from '@/core/page/appStore'
import { useModelStore } from '@/core/page/modelStore'
import { startFakeServer, type SentRequest } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { prepareDevice, routerTo } from '@/ui/record/testScreen.testing'
import '@/ui/styles/index.css'
import Propellers from './calibration/Propellers.vue'
import { createSections } from './create/createSections'
import ImagePreview from './create/ImagePreview.vue'
import PlacePicker from './forms/PlacePicker.vue'
import Tool from './record/Tool.vue'
import type { ToolRecord } from './toolRecord'

/**
 * The exact match matters: "فعالسازی" is also the end of "غیرفعالسازی", so a looser search would
 * find the button for disabling too.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })

/**
 * An approved tool of group 1, whose rights begin with "Surface_Tool". Its count is filled
 * although a depth sounder is not asked for one, which the test of corrections relies on.
 */
const sounder: ToolRecord = {
  id: 12,
  type: 'depth',
  type_id: 'depth_12',
  group: 1,
  name: 'عمق‌یاب',
  length: '200.000',
  count: 4,
  owner: 'شرکت',
  manufacturer: 'SEBA',
  code: '1',
  number: '2',
  apr_at: '2025-01-01 08:00:00',
  users: [{ type: 'receiver', user_id: 3, name: 'مریم کاظمی - کارشناس', delivered_at: '2025-01-01' }],
  created_at: '2025-01-01T06:10:00.000000Z',
  updated_at: '2025-08-03T06:20:00.000000Z',
}

let database: Awaited<ReturnType<typeof prepareDevice>>
let sent: SentRequest[]
/**
 * What the server answers about the tool. Tests replace it before they press a button, so that the
 * reply already shows the outcome.
 */
let onServer: ToolRecord
/** Whether the answers to what is done to a tool get lost. */
let isLost: boolean
beforeEach(async () => {
  localStorage.clear()
  history.replaceState(null, '') // as in a new tab
  onServer = sounder
  isLost = false
  sent = startFakeServer(({ path, fields }) => {
    // Refreshing is still answered while other replies get lost, so the screen can learn from the
    // record whether its action arrived.
    if (isLost && fields.action !== 'Refreshed') return undefined
    return path.includes('/tools/') ? { body: { Model: onServer } } : { body: [] }
  })
  database = await prepareDevice()
  useAppStore().Mounted = true
})
afterEach(() => database.deleteDatabase())

/**
 * The fields of the first request with this action, or undefined as long as there is none, which
 * is what the tests wait on.
 */
const posted = (action: string) => sent.find(({ fields }) => fields.action === action)?.fields

describe('the record of a tool', () => {
  // User and tool have to be in their stores before the screen is mounted: useOpenTool looks for
  // the tool once, during setup, and goes to the list without it. The waits at the end let the
  // first refresh go out before a test begins its own steps.
  async function open(access: string[]) {
    useRequestStore().User = { id: 7, access }
    useModelStore().Tool = sounder
    const router = routerTo({ app_tool: Tool })
    await router.push('/tool?type=depth')
    await render(RouterView, { global: { plugins: [router] } })
    await vi.waitFor(() => expect(posted('Refreshed')).toBeDefined())
    await expect.element(button('گردش کار').last()).toBeEnabled()
  }

  // One right has the letter for managing but the wrong group, the other the right group but only
  // the letter for entering.
  it('offers nothing to the managers of another group', async () => {
    await open(['Ground_Tool_A', 'Surface_Tool_C'])
    // Waiting for the heading first gives the checks below their meaning: they look once, and an
    // empty page would pass them.
    await expect.element(page.getByRole('heading', { name: 'تحویل گیرندگان' })).toBeVisible()
    expect(page.getByRole('button', { name: /فعالسازی|ویرایش|ثبت/ }).elements()).toEqual([])
    expect(page.getByRole('link', { name: /ثبت/ }).elements()).toEqual([])
  })

  it('goes back to the list where this device does not know the tool of its tab', async () => {
    useModelStore().Tool = sounder
    const router = routerTo({ app_tool: Tool })
    // The history state names another tool than the store does, and this test stores no row for
    // it.
    await router.push({ name: 'app_tool', query: { type: 'depth' }, state: { Tool: 'depth_99' } })
    await render(RouterView, { global: { plugins: [router] } })
    await vi.waitFor(() => expect(router.currentRoute.value.fullPath).toBe('/tools?type=depth'))
  })

  it('lets a tool be activated again once it is disabled', async () => {
    await open(['Surface_Tool_A'])
    // The approval is left out of the answer, not sent as null. The answer is laid over the stored
    // row, so the old approval would survive if useOpenTool did not put a null beneath it.
    const { apr_at, ...disabled } = sounder
    onServer = { ...disabled, updated_at: '2025-08-04T06:20:00.000000Z' }
    await button('غیرفعالسازی').click()
    await page.getByRole('textbox').fill('کابل پاره است')
    await button('ثبت و ارسال').click()

    await expect.element(button('فعالسازی')).toBeVisible()
    expect(posted('Disabled')?.description).toBe('کابل پاره است')
    // The stored row keeps an old updated_at, while the real time of the change stands in
    // changed_at.
    expect(await database.getRecord('Tools', 'depth_12')).toMatchObject({
      updated_at: '2020-01-01T00:00:00.000000Z', // the list has yet to be fetched
      changed_at: onServer.updated_at,
    })
  })

  it('keeps a tool in its group, whoever corrects it', async () => {
    // The right to enter tools covers group 2 only, so groupsOfKeeper alone would offer that group
    // and not the tool's own.
    await open(['Surface_Tool_A', 'Ground_Tool_C'])
    await button('ویرایش اطلاعات').click()
    await expect.element(page.getByRole('radio', { name: 'آبهای سطحی' })).toBeChecked()
    await page.getByLabelText('مدل دستگاه').fill('KL')
    await button('ثبت و ذخیره').click()

    await vi.waitFor(() => expect(posted('Edited')).toBeDefined())
    // "200.000" is posted as "200". The count of 4 goes out empty, because neither it nor
    // telemetry is asked of a depth sounder.
    expect(posted('Edited')).toMatchObject({
      group: '1',
      model: 'KL',
      length: '200',
      count: '',
      telemetry: '',
    })
    // toMatchObject passes over additional fields, so this count is what notices one that is added
    // or dropped.
    expect(Object.keys(posted('Edited') ?? {})).toHaveLength(23) // with the description, the action and its key
  })

  it('takes a tool back without handing it on', async () => {
    await open(['Surface_Tool_A'])
    await button('ثبت تحویلگیرنده').click()
    // The label has the receiver's name up to the dash, without the post.
    await page.getByRole('combobox', { name: 'تاریخ عودت از مریم کاظمی' }).click()
    const picker = page.getByRole('dialog', { name: 'تاریخ عودت' })
    await expect.element(picker).toBeVisible()
    await userEvent.click(picker.element().querySelector('[data-today]') as Element)
    await expect.element(picker).not.toBeInTheDocument()
    await button('ثبت و ذخیره').click()

    await vi.waitFor(() => expect(posted('UserEdited')).toBeDefined(), 10_000)
    // The day of return is today's and changes with each run, so only its form is checked.
    const { return_at, ...others } = posted('UserEdited') ?? {}
    expect(return_at).toMatch(/^\d{4}-\d\d-\d\d$/)
    // The old_id is the present receiver's user_id as text; the fields for a next one stay empty.
    expect(others).toMatchObject({ type: 'receiver', old_id: '3', user: '', user_id: '', delivered_at: '' })
  })

  it('hands a tool over once, though the answer got lost and the thread says nothing of it', async () => {
    await open(['Surface_Tool_A'])
    await button('ثبت استفادهکننده').click()
    await page.getByRole('combobox', { name: 'کاربر استفاده کننده بعدی' }).fill('انبار')
    await userEvent.tab()
    // The server has carried out the hand-over, and only its reply is lost: the next refresh
    // brings the new operator, by which the screen can tell that it is done.
    onServer = { ...sounder, users: [...(sounder.users ?? []), { type: 'operator', name: 'انبار' }] }
    isLost = true
    await button('ثبت و ذخیره').click()

    await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
    // A second request would hand the tool over twice.
    expect(sent.filter(({ fields }) => fields.action === 'UserEdited')).toHaveLength(1)
    expect(posted('UserEdited')?.db_key).toMatch(/^\w{10}$/)
  })
})

it('keeps the propellers of a meter until it really has fewer', async () => {
  const state = reactive({ count: '2', hasCertificate: true })
  const propellers = ref<InstanceType<typeof Propellers>>()
  await render(() => h(Propellers, { ...state, ref: propellers }))
  const numbers = () => propellers.value?.ratings.map(({ fan_num }) => fan_num)
  const number = page.getByRole('textbox', { name: 'شماره پروانه' })

  await number.fill('1')
  await page.getByRole('tab', { name: 'پروانه 2' }).click()
  // The second propeller gets the number of the first, which has to be reported as an error before
  // "2" is accepted.
  await number.fill('1')
  await userEvent.tab()
  await expect.element(page.getByText('ورودی صحیح نیست').last()).toBeVisible()
  await number.fill('2')
  await userEvent.tab()
  expect(numbers()).toEqual(['1', '2'])

  // The changes add up, since each one overwrites only what it names. An empty count, one that is
  // no number and a missing certificate each hide the fields, yet the ratings have to stay.
  for (const change of [{ count: '' }, { count: 'دو' }, { count: '2', hasCertificate: false }]) {
    Object.assign(state, change)
    await expect.element(number).not.toBeInTheDocument()
    expect(numbers()).toEqual(['1', '2'])
  }
  // Only a real, smaller number drops a propeller, and it is the last one that goes.
  Object.assign(state, { count: '1', hasCertificate: true })
  await expect.element(number).toHaveValue('1')
  expect(numbers()).toEqual(['1'])
})

it('forgets the station when the place changes', async () => {
  const station = { id: 5, type: 21, name: 'پل سفید', study: '6001', company: '110' }
  await database.saveBulk('Sources', [station])
  const state = reactive({ place: 'ایستگاه هیدرومتری', name: 'مولینه' })
  const picker = ref<InstanceType<typeof PlacePicker>>()
  await render(() => h(PlacePicker, { ...state, ref: picker }))
  await page.getByRole('combobox', { name: 'نام ایستگاه یا منبع' }).click()
  await page.getByRole('option', { name: 'پل سفید' }).click()
  expect(picker.value?.source).toMatchObject(station)

  state.place = 'چاه مشاهدهای'
  // The picker reacts to the new place after the change is rendered, hence the wait.
  await vi.waitFor(() => expect(picker.value?.source).toBeNull())
})

it('sends the photo that was chosen last, though it is still being made ready', async () => {
  const cover = ref<InstanceType<typeof ImagePreview>>()
  const Options = { background: '', text_top: '', text_bottom: '' }
  await render(() => h(ImagePreview, { ref: cover, Options }))
  const { tool } = createSections('مولینه')
  const state = () => ({ spec: null, owner: null, cover: cover.value ?? null, openTab() {} })

  const canvas = new OffscreenCanvas(40, 30)
  // Browsers may refuse to make a blob of a canvas that never had a context, so one is requested
  // though nothing is drawn.
  canvas.getContext('2d')
  // The files of an input can be set only from a FileList, which a DataTransfer supplies.
  const chosen = new DataTransfer()
  chosen.items.add(new File([await canvas.convertToBlob()], 'meter.png', { type: 'image/png' }))
  const input = document.querySelector<HTMLInputElement>('input[type=file]')
  if (input) input.files = chosen.files
  // Setting the files from a script fires no event, so the change is announced by hand.
  input?.dispatchEvent(new Event('change'))

  // Nothing is awaited since the event, so the photo is still being prepared. The cover check must
  // not fail meanwhile, and the file is read only once the preparation has ended.
  expect(tool.isPreparing?.(state())).toBe(true)
  expect(tool.checks?.(state()).find(({ flag }) => flag === 'cover')?.isFailing).toBe(false)
  await vi.waitFor(() => expect(tool.isPreparing?.(state())).toBe(false))
  expect(tool.posts?.(state()).img).toBeInstanceOf(File)
})
