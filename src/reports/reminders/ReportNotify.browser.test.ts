/*
 * Mounts ReportNotify in a browser against a fake server and watches what becomes of each
 * confirmation. A small frame component passes the events of ReportNotify to the changes of
 * useReminders and hands the resulting Tasks back as a prop, so a test sees both the page and the
 * state behind it. The tests share the answers of the server, the list of sent requests, the
 * source and the latest frame. All but the frame are set afresh before each test, and the database
 * is deleted after it.
 */
import { afterEach, beforeEach, expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { defineComponent, h, ref } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useNetworkStore } from '@/core/device/networkStore'
import { useAppStore } from '@/core/page/appStore'
import { toasts } from '@/core/page/toast'
import { useOpenWorkStore } from '@/core/queue/openWorkStore'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { sleep } from '@/core/values/sleep'
import { provideKeeper } from '@/reports/openWork/useKeeper'
import '@/ui/styles/index.css'
import ReportNotify from './ReportNotify.vue'
import type { SourceTask } from './sourceTasks'
import { useReminders } from './useReminders'

/**
 * Its type demands a note, so an empty one is refused.
 */
const seal: SourceTask = {
  id: 1,
  type: 'indoor_seal_status',
  title: 'پلمب داخلی',
  body: 'شماره پلمب یکسان نیست',
  report_time: '2025-03-21 08:30:00',
}
/**
 * Its type demands no note, so it can be confirmed with an empty one.
 */
const key: SourceTask = { id: 2, type: 'task', title: 'یادآوری', body: 'کلید نزد متصدی است' }
/**
 * Without a type it isn't shown, yet it stays in the frame's Tasks.
 */
const hidden: SourceTask = { id: 3, title: 'بدون نوع' }

/**
 * What the server says to each path. A path without an entry counts as a request that got no
 * answer.
 */
let answers: Record<string, FakeAnswer | undefined>
let sent: ReturnType<typeof startFakeServer>
/**
 * Set in the setup of Frame, so it belongs to the frame mounted last and can be read only after a
 * render.
 */
let frame: ReturnType<typeof useReminders>
const source = ref({ id: 7, type: 13 })

/** As the frame holds it: one component for each source. */
const Frame = defineComponent(() => {
  // A getter, so that the watch in useReminders notices when another source is picked.
  frame = useReminders(() => source.value)
  const { Tasks, changes } = frame
  // The key makes a new ReportNotify for another id, which then asks for the reminders of that
  // source.
  return () =>
    h(ReportNotify, {
      key: source.value.id,
      Source: source.value,
      Owner: 7,
      Tasks: Tasks.value,
      onTasksUpdated: changes.TasksUpdated,
      onTaskUpdated: changes.TaskUpdated,
      onErrorUpdated: changes.ErrorUpdated,
    })
})

const none = page.getByText('یادآوری برای این منبع ثبت نشده است')
const dialog = page.getByRole('dialog')
const note = dialog.getByRole('textbox')

/**
 * The same caption stands on two buttons: the one under the opened reminder opens the dialog, the
 * one inside the dialog sends the note. The title must match exactly, because "یادآوری" is also
 * the beginning of a button's caption.
 */
async function confirm(title: string, button: string, text: string) {
  await page.getByText(title, { exact: true }).click()
  await page.getByRole('button', { name: button }).click()
  await note.fill(text)
  await dialog.getByRole('button', { name: button }).click()
}

beforeEach(() => {
  // Emptied in place, since the page writes to this very array.
  toasts.length = 0
  source.value = { id: 7, type: 13 }
  answers = { '/sources/7/tasks': { body: { Tasks: [seal, key, hidden] } } }
  // Looks into answers at each request, so a test may replace them halfway.
  sent = startFakeServer(({ path }) => answers[path])
  useRequestStore().$patch({ User: { id: 7 }, Token: '1|secret' })
})
afterEach(() => useDatabaseStore().deleteDatabase())

it('says that there are none only after the server has said so, and asks again while the road is taken', async () => {
  answers = { '/sources/7/tasks': { body: { Tasks: [] } } }
  useRequestStore().RequestLoading = true
  await render(Frame)
  // Long enough for a message that comes too early to show up.
  await sleep(700)
  expect(none.query()).toBeNull()

  useRequestStore().RequestLoading = false
  await expect.element(none).toBeVisible()
  // The wait has cost no extra request: the server heard one only after the loading had ended.
  expect(sent).toHaveLength(1)
})

it('takes a confirmation to the server, with the note that an issue needs', async () => {
  answers['/tasks/1/update'] = { body: { Task: { ...seal, visit_at: '2025-04-01 10:00:00' } } }
  await render(Frame)
  await expect.element(page.getByText('یادآوری', { exact: true })).toBeVisible()
  // query() looks just once, so it must come after the wait for a visible reminder; before that it
  // would find nothing in any case.
  expect(page.getByText('بدون نوع').query()).toBeNull()

  // An issue with the seal needs a note. The empty one brings a toast and leaves the dialog open,
  // so the next lines can go on in it.
  await confirm('پلمب داخلی', 'تایید بررسی پلمب', '')
  expect(toasts.map(({ text }) => text)).toEqual(['اطلاعات ورودی ناقص است'])
  await note.fill('پلمب تازه نصب شد')
  await dialog.getByRole('button', { name: 'تایید بررسی پلمب' }).click()

  await expect.element(dialog).not.toBeInTheDocument()
  expect(sent.at(-1)).toMatchObject({ path: '/tasks/1/update', fields: { visit_msg: 'پلمب تازه نصب شد' } })
  // The answer carries visit_at, which TaskUpdated merges into the task. It no longer counts as
  // unread, and its button goes.
  expect(page.getByRole('button', { name: 'تایید بررسی پلمب' }).query()).toBeNull()
  expect(frame.OfflineTasks.value).toEqual([])
})

// The answers hold nothing for the two update paths, so both confirmations end in ErrorUpdated.
it('keeps for the report what the server did not hear, until another source is picked', async () => {
  await render(Frame)
  await confirm('پلمب داخلی', 'تایید بررسی پلمب', 'پلمب شد')
  await expect.element(dialog).not.toBeInTheDocument()
  await confirm('یادآوری', 'یادآوری مشاهده شد', '')

  await expect
    .poll(() => frame.OfflineTasks.value)
    .toEqual([
      { id: 1, visit_msg: 'پلمب شد' },
      { id: 2, visit_msg: '' },
    ])
  // The frame gives such a task a visit_at of its own, so it looks confirmed although the server
  // knows nothing of it.
  expect(page.getByRole('button', { name: 'یادآوری مشاهده شد' }).query()).toBeNull()

  // The watch in useReminders empties both lists at once. Source 8 has no answer either, so its
  // page reports that the server was silent.
  source.value = { id: 8, type: 13 }
  await expect.element(page.getByText('پاسخی از سرور دریافت نشد')).toBeVisible()
  expect(frame.OfflineTasks.value).toEqual([])
})

it('begins each reminder with an empty note, and finds one again that was only left for a look', async () => {
  await render(Frame)
  async function ask(title: string, button: string) {
    await page.getByText(title, { exact: true }).click()
    await page.getByRole('button', { name: button }).click()
  }
  const leave = () => dialog.getByRole('button', { name: 'انصراف' }).click()
  await ask('پلمب داخلی', 'تایید بررسی پلمب')
  await note.fill('پلمب شد')
  await leave()
  // The reminder is still unfolded, so its button is enough to come back to the note.
  await page.getByRole('button', { name: 'تایید بررسی پلمب' }).click()
  await expect.element(note).toHaveValue('پلمب شد')
  await leave()

  await ask('یادآوری', 'یادآوری مشاهده شد')
  // The note typed for the seal must not turn up under another reminder.
  await expect.element(note).toHaveValue('')
  await dialog.getByRole('button', { name: 'یادآوری مشاهده شد' }).click()
  // Only what was accepted is kept; the note for the seal was left and doesn't count.
  await expect.poll(() => frame.OfflineTasks.value).toEqual([{ id: 2, visit_msg: '' }])
})

it('asks again after a lost answer, by itself and at the press of a button', async () => {
  // Puts the one prepared answer aside, to give it back once the connection returns.
  const [path, reminders] = Object.entries(answers)[0] ?? []
  answers = {}
  await render(Frame)
  const tryAgain = page.getByRole('button', { name: 'تلاش دوباره' })
  await tryAgain.click()
  // One request from the mounting and one from the button.
  await expect.poll(() => sent.length).toBe(2)
  await expect.element(tryAgain).toBeEnabled()

  const network = useNetworkStore()
  network.connected = false
  answers = { [String(path)]: reminders }
  // Time for a request that should not come: losing the connection is no reason to ask.
  await sleep(100)
  expect(sent).toHaveLength(2)
  network.connected = true
  await expect.element(page.getByText('پلمب داخلی')).toBeVisible()
  await expect.element(tryAgain).not.toBeInTheDocument()
  // The third request came from the return of the connection, with no button pressed.
  expect(sent).toHaveLength(3)
})

it('confirms nothing in the name of somebody who has signed in meanwhile', async () => {
  // The server would accept the confirmation, so only the page itself can hold it back.
  answers['/tasks/1/update'] = { body: {} }
  await render(Frame)
  await expect.element(page.getByText('پلمب داخلی')).toBeVisible()
  // The reminders belong to owner 7, while user 8 is now signed in.
  useRequestStore().User = { id: 8 }
  await confirm('پلمب داخلی', 'تایید بررسی پلمب', 'پلمب شد')

  await expect.poll(() => frame.OfflineTasks.value).toEqual([{ id: 1, visit_msg: 'پلمب شد' }])
  expect(sent.map(({ path }) => path)).toEqual(['/sources/7/tasks'])
})

it('finds the notes again that a page has left behind', async () => {
  useAppStore().Mounted = true
  const openWork = useOpenWorkStore()
  async function open() {
    // The first call finds no kept report and begins one; the second finds that one again, with
    // its notes.
    const [work = openWork.begin('report')] = await openWork.list('report')
    return render(
      defineComponent(() => {
        // Must run in the setup of a parent, so that useKept finds the work when the frame below
        // is set up.
        provideKeeper()(work)
        return () => h(Frame)
      }),
    )
  }
  const screen = await open()
  await confirm('پلمب داخلی', 'تایید بررسی پلمب', 'پلمب سالم است')
  await expect.element(dialog).not.toBeInTheDocument()
  await page.getByText('یادآوری', { exact: true }).click()
  await page.getByRole('button', { name: 'یادآوری مشاهده شد' }).click()
  await note.fill('کلید عوض شده')
  // The unfinished note is stored a little later than it is typed, so the page is left only once
  // the note is there.
  await expect.poll(async () => JSON.stringify(await openWork.list('report'))).toContain('کلید عوض شده')
  await screen.unmount()

  await open()
  // Nobody has clicked anything since the page was opened: the dialog comes back by itself.
  await expect.element(note).toHaveValue('کلید عوض شده')
  expect(frame.OfflineTasks.value).toEqual([{ id: 1, visit_msg: 'پلمب سالم است' }])
  // The server still sends the seal without visit_at. TasksUpdated marks it again from the kept
  // confirmations, so the order seal, key, hidden gives true, false, false.
  await expect
    .poll(() => frame.Tasks.value.map(({ visit_at }) => Boolean(visit_at)))
    .toEqual([true, false, false])
})
