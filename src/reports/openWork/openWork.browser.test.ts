/*
 * Drives the open-work screen in a browser against a fake server and the device's own database,
 * and checks what becomes of a record through reloads, refusals, missing replies and a second tab.
 * Each test starts from a screen that `beforeEach` has opened. It then enters answers and compares
 * three places: what was posted, what lies on the device and what the user was told. A test steers
 * the server by replacing `answer`, even while the screen stands. Router, stores and toasts are
 * shared by the tests, so closing the screen, waiting for its writes and deleting the database
 * must happen in that order.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { render, type RenderResult } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h } from 'vue'
import { RouterView } from 'vue-router'
import { router } from '@/appRouter.testing'
import { useUserStore } from '@/core/account/userStore'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useAppStore } from '@/core/page/appStore'
import { holdsStep } from '@/core/page/useLayer'
import { toasts } from '@/core/page/toast'
import { useOpenWorkStore } from '@/core/queue/openWorkStore'
import { useQueueStore } from '@/core/queue/queueStore'
import { takeOpenWork } from '@/core/queue/recordLock'
import { setRecordRules } from '@/core/queue/recordRules'
import { startFakeServer, type FakeAnswer, type SentRequest } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { recordRules } from '@/recordRules'
import '@/ui/styles/index.css'
import OpenWorkScreen from './OpenWorkScreen.vue'
import TestWork from './TestWork.testing.vue'
import { untilWritten } from './untilWritten.testing'

const kind = '/App/Excavations'
const Screen = {
  render: () =>
    h(
      OpenWorkScreen,
      {
        kind,
        HeaderString: 'عملیات حفاری',
        BackUrl: '/menu',
        // Each part of the answers is kept as JSON text of its own. Work without the part "well"
        // falls back to '{}' and has no name.
        nameOf: work => JSON.parse(work.answers.well ?? '{}').name,
      },
      () => h(TestWork),
    ),
}
router.addRoute({ path: '/work', component: Screen })
router.addRoute({ path: '/menu', component: { render: () => null } })
setRecordRules(recordRules)

/**
 * Called anew for each post to `kind`, so a new function counts from the next request on. One that
 * gives undefined leaves the post without a reply, yet the post still appears in `sent`.
 */
let answer: () => FakeAnswer | undefined | Promise<FakeAnswer>
let sent: SentRequest[]
let screen: RenderResult<object> | undefined

const button = (name: string) => page.getByRole('button', { name, exact: true })
const name = page.getByLabelText('نام چاه')
const depth = page.getByLabelText('تا عمق')
const told = () => toasts.map(({ text }) => text)
/**
 * Open work, its files and records that wait to be sent are all rows of this one table, so the
 * lengths expected below add them up.
 */
const device = () => useDatabaseStore().getRecords('SyncTable')
const posts = () => sent.filter(({ path }) => path === kind).map(({ fields }) => fields)

/** Opens the screen as after a reload: nothing but the device remembers. */
async function openScreen() {
  await screen?.unmount()
  // Unmounting doesn't wait for the keeper's last write. The lock on the work is released only
  // after it, so without this wait the new screen could read older answers or find the work still
  // held.
  await untilWritten()
  toasts.length = 0
  sent = startFakeServer(({ path }) => (path === kind ? answer() : { body: [] }))
  useRequestStore().$patch({ User: { id: 7 }, Token: '1|secret' })
  useUserStore().Accesses = ['Ground_Excavation_C']
  useAppStore().Mounted = true
  // After the first opening the router already stands on /work, where another push would be a
  // duplicate without effect. The detour makes each opening a real navigation.
  await router.push('/menu')
  await router.push('/work')
  screen = await render(RouterView, { global: { plugins: [router] } })
}
async function enter(field: typeof name, text: string) {
  await field.fill(text)
  // Leaves the field, as a user does who goes on to the next one.
  await userEvent.tab()
}
async function saveFinally() {
  await button('تایید و ثبت نهایی').click()
  await button('بلی، ثبت نهایی').click()
}

beforeEach(async () => {
  vi.spyOn(navigator.permissions, 'query').mockResolvedValue({ state: 'granted' } as PermissionStatus)
  // An empty answer counts as success. It is set again for each test, because the last one may
  // have ended with a server that refuses or stays silent.
  answer = () => ({})
  await openScreen()
})
afterEach(async () => {
  await screen?.unmount()
  await untilWritten()
  // Keeps the next `openScreen` from unmounting the same screen a second time.
  screen = undefined
  await useDatabaseStore().deleteDatabase()
})

// The keeper writes nothing before the first change of an answer, so a mere visit leaves no row
// behind.
it('begins at once where nothing is open, and leaves nothing of a look at the page', async () => {
  await expect.element(name).toBeVisible()
  await openScreen()
  await expect.element(name).toBeVisible()
  expect(await device()).toEqual([])
})

it(
  'opens again as it was, with its files and an open dialog, beside other work',
  { timeout: 40_000 },
  async () => {
    await enter(name, 'چاه یک')
    await button('لایه جدید').click()
    await enter(depth, '40')
    await button('تایید و اضافه کردن').click()
    await enter(depth, '104.7')
    // The dialog stays open for a further layer after one was added. Cancelling drops the 104.7,
    // which must be missing from the layers that are posted at the end.
    await page.getByRole('dialog').getByRole('button', { name: 'انصراف' }).click()
    const input = document.querySelector('input[type=file]') as HTMLInputElement
    // Script can't put a plain array into a file input, so a property on the element itself hides
    // the native one. No event comes from that, hence the `change` by hand.
    Object.defineProperty(input, 'files', {
      value: [new File(['plan'], 'plan.pdf', { type: 'application/pdf' })],
    })
    input.dispatchEvent(new Event('change'))
    await button('لایه جدید').click()
    await enter(depth, '60')
    // One row for the work and one for its file. The draft of the open dialog has no row, since it
    // is kept among the answers.
    await expect.poll(async () => (await device()).length).toBe(2)

    await openScreen()
    await button('گزارش جدید').click()
    await enter(name, 'چاه دو')
    await openScreen()
    const names = () =>
      page
        .getByRole('article')
        .elements()
        .map(card => card.querySelector('h3')?.textContent)
    // Sorted, because the order of the cards is not what is tested.
    await expect.poll(() => names().sort()).toEqual(['چاه دو', 'چاه یک'])
    await page
      .getByRole('article')
      .filter({ hasText: 'چاه یک' })
      .getByRole('button', { name: 'ادامه گزارش' })
      .click()

    // The dialog has opened by itself with its draft of 60, while the layer of 40 comes from the
    // list.
    await expect.element(depth).toHaveValue('60')
    await expect.element(page.getByText('40 متر')).toBeInTheDocument()
    await button('تایید و اضافه کردن').click()
    await page.getByRole('dialog').getByRole('button', { name: 'انصراف' }).click()
    await expect.element(name).toHaveValue('چاه یک')
    await saveFinally()
    await expect.poll(() => posts().length).toBe(1)
    expect(posts()[0]).toMatchObject({
      name: 'چاه یک',
      submit_type: 'Final',
      layers: JSON.stringify([{ depth: '40' }, { depth: '60' }]),
      'Files[]': expect.any(File),
    })
  },
)

it('opens no dialog again that was closed', async () => {
  await enter(name, 'چاه یک')
  await button('لایه جدید').click()
  await enter(depth, '40')
  // Makes sure that the draft did reach the device. Otherwise the dialog could stay away later
  // merely because it was never kept.
  await expect.poll(async () => JSON.stringify(await device())).toContain('40')
  // Acts as an attempt to leave. The open dialog answers it with a question, and the step itself
  // does nothing.
  holdsStep(() => {})
  await button('بلی، خروج').click()

  await openScreen()
  await button('ادامه گزارش').click()
  await expect.element(name).toHaveValue('چاه یک')
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
})

it('is one record in all of its saves, and stays until the last one has arrived', async () => {
  await enter(name, 'چاه یک')
  await button('ذخیره موقت').click()
  await expect.poll(told).toEqual(['با موفقیت روی سرور بارگزاری شد'])
  answer = () => undefined
  await button('ذخیره موقت').click()
  await expect.poll(told).toContain('گزارش به صورت موقت روی دستگاه ذخیره شد')
  // A temporary save that gets no reply is not queued: the one row is the open work itself.
  expect(await device()).toHaveLength(1)

  await saveFinally()
  await expect.poll(() => router.currentRoute.value.path).toBe('/menu')
  // The work stays beside its queued last save, as that one could still be refused.
  expect(await device()).toHaveLength(2)

  answer = () => ({})
  const [waiting = ''] = await useQueueStore().waitingKeys()
  await useQueueStore().sendStored(waiting, 'Sending')
  // The arrival of the last save removes the queued record, and `onSent` ends the work: two rows
  // become none.
  expect(await device()).toEqual([])
  expect(new Set(posts().map(({ db_key }) => db_key)).size).toBe(1)
  // The second "Final" is the queued record, sent again after the first had no reply.
  expect(posts().map(({ submit_type }) => submit_type)).toEqual(['Temporary', 'Temporary', 'Final', 'Final'])
})

it('is open again with the words of the server that has refused it, whoever has sent it', async () => {
  await enter(name, 'چاه یک')
  answer = () => undefined
  await saveFinally()
  await expect.poll(() => router.currentRoute.value.path).toBe('/menu')
  answer = () => ({ status: 422, body: { errors: { name: 'نام چاه تکراری است' } } })
  // No screen holds the work now, so the refusal comes through the queue. `onRefused` in the work
  // rules notes the corrections on the open work, where the next visit finds them.
  const [waiting = ''] = await useQueueStore().waitingKeys()
  await useQueueStore().sendStored(waiting, 'Sending')

  await openScreen()
  // Seen first on the card in the list, then again in the form once the work is opened.
  await expect.element(page.getByText('نام چاه تکراری است')).toBeVisible()
  await button('ادامه گزارش').click()
  await expect.element(page.getByText('نام چاه تکراری است')).toBeVisible()
  answer = () => ({})
  await saveFinally()
  await expect.poll(device).toEqual([])
})

it('asks before its last save, and only once nothing is missing', async () => {
  await button('تایید و ثبت نهایی').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await enter(name, 'چاه یک')
  await button('تایید و ثبت نهایی').click()
  await expect.element(page.getByRole('dialog', { name: 'پایان گزارش' })).toBeVisible()
  // Stepping back closes only the question. Nothing may have been posted by then.
  holdsStep(() => {})
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  expect(posts()).toEqual([])

  await saveFinally()
  await expect.poll(() => posts().length).toBe(1)
})

it('leaves the screen to the next work, or to the one that waits, where no other screen can open', async () => {
  // Lets just the next navigation fail. The guard removes itself before it throws, and the error
  // reaches the router's `onError`, on which `useStranded` begins the next record here.
  const loseLine = () => {
    const restore = router.beforeEach(() => {
      restore()
      throw new Error('The screen could not be fetched.')
    })
  }
  await enter(name, 'چاه یک')
  loseLine()
  await saveFinally()
  await expect.element(name).toHaveValue('')

  await enter(name, 'چاه دو')
  answer = () => undefined
  loseLine()
  await saveFinally()
  // This save had no reply and waits in the queue, so the screen offers its card instead of an
  // empty form.
  await expect.element(page.getByText('در انتظار ارسال')).toBeVisible()
  const [first, second] = posts()
  expect([first?.name, second?.name]).toEqual(['چاه یک', 'چاه دو'])
  // Different keys prove that the second record is new and doesn't overwrite the first on the
  // server.
  expect(first?.db_key).not.toBe(second?.db_key)
})

it('takes no more answers while its last save is on its way, and takes them again once that was refused', async () => {
  // Gives the inert ancestor that blocks the field, or null while answers can be entered.
  const sections = () => name.element().closest('[inert]')
  let refuse = () => {}
  // Holds the reply back until `refuse` is called, so that the time in between can be observed.
  const refusal = new Promise<void>(resolve => (refuse = resolve))
  answer = () => refusal.then(() => ({ status: 422, body: { errors: { name: 'نام چاه تکراری است' } } }))
  await enter(name, 'چاه یک')
  await saveFinally()
  await expect.poll(sections).not.toBeNull()
  refuse()
  await expect.poll(sections).toBeNull()
  await enter(name, 'چاه دو')
  answer = () => ({})
  await saveFinally()
  await expect.poll(() => posts().at(-1)?.name).toBe('چاه دو')
})

it('can be taken back from the queue, or be deleted, after a question', async () => {
  await enter(name, 'چاه یک')
  answer = () => undefined
  await saveFinally()
  await expect.poll(() => router.currentRoute.value.path).toBe('/menu')
  await openScreen()
  await expect.element(page.getByText('در انتظار ارسال')).toBeVisible()
  await button('ادامه گزارش').click()
  await page.getByRole('dialog').getByRole('button', { name: 'انصراف' }).click()
  // Declining the question leaves the record in the queue; only agreeing takes it out.
  expect(await useQueueStore().waitingKeys()).toHaveLength(1)
  await button('ادامه گزارش').click()
  await button('بلی، ادامه').click()
  await expect.element(name).toHaveValue('چاه یک')
  expect(await useQueueStore().waitingKeys()).toEqual([])

  await openScreen()
  await button('حذف').click()
  await button('بلی، حذف').click()
  await expect.element(name).toHaveValue('')
  expect(await device()).toEqual([])
})

it('says before somebody leaves that all of it is kept, unless something is not', async () => {
  await enter(name, 'چاه یک')
  const stay = () => page.getByRole('dialog').getByRole('button', { name: 'انصراف' }).click()
  holdsStep(() => {})
  await expect.element(page.getByRole('dialog')).toHaveTextContent('روی این دستگاه ذخیره شده است')
  await stay()

  const write = vi.spyOn(useDatabaseStore(), 'putRecord').mockRejectedValue(new Error('The disk is full.'))
  await enter(name, 'چاه دو')
  // Exactly one message: the keeper speaks up only when nothing else has failed before.
  await expect.poll(told).toEqual(['ذخیره سازی گزارش دچار مشکل شده است.'])
  holdsStep(() => {})
  await expect.element(page.getByRole('dialog')).toHaveTextContent('بدون ثبت تغییرات')
  await stay()

  // The next change writes all answers again under the same part, and its success clears the
  // failure. The question then promises again that everything is kept.
  write.mockRestore()
  await enter(name, 'چاه سه')
  await expect.poll(async () => JSON.stringify(await device())).toContain('چاه سه')
  holdsStep(() => {})
  await expect.element(page.getByRole('dialog')).toHaveTextContent('روی این دستگاه ذخیره شده است')
})

it('is neither opened nor deleted while another tab has it', async () => {
  await enter(name, 'چاه یک')
  await expect.poll(device).toHaveLength(1)
  await openScreen()
  await expect.element(button('حذف')).toBeVisible()
  const [work] = await useOpenWorkStore().list(kind)
  // Takes the lock as another tab would. The screen shows only its list here and holds no work, so
  // the lock is free.
  const release = await takeOpenWork(work?.db_key ?? '')

  await button('ادامه گزارش').click()
  await expect.poll(told).toEqual(['این گزارش در پنجره دیگری باز است'])
  // The same words are expected again, so the first message has to go or the next check would pass
  // at once.
  toasts.length = 0
  await button('حذف').click()
  await button('بلی، حذف').click()
  await expect.poll(told).toEqual(['این گزارش در پنجره دیگری باز است'])
  expect(await device()).toHaveLength(1)

  release?.()
  await button('حذف').click()
  await button('بلی، حذف').click()
  await expect.poll(device).toEqual([])
})

it('can be looked at, but not saved, without the right to', async () => {
  // Changed while the screen stands: `maySave` is computed from the store, so the buttons go
  // without a new visit.
  useUserStore().Accesses = ['Ground_Excavation_V']
  await expect.element(page.getByText('شما اجازه ثبت این گزارش را ندارید')).toBeVisible()
  await expect.element(button('ذخیره موقت')).not.toBeInTheDocument()
  await expect.element(button('تایید و ثبت نهایی')).not.toBeInTheDocument()
})
