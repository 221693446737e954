/*
 * Puts `useModel` through the life of one open record: handed over by the list, refreshed from the
 * server, changed by the user's own actions and by what others do. Each test opens a screen on a
 * fresh device, decides through `serve` what the fake server answers, and then looks at the
 * screen's refs, the row in the table, the model store or the requests in `sent`. Opening already
 * sends `Refreshed`, so most tests begin with `openFresh`, which waits until that is over.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { h } from 'vue'
import { useModelStore } from '@/core/page/modelStore'
import { realtime, type PresenceChannel } from '@/core/page/realtime'
import { toasts } from '@/core/page/toast'
import { startFakeServer, type FakeAnswer, type SentRequest } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { sleep } from '@/core/values/sleep'
import AppModal from '@/ui/dialogs/AppModal.vue'
import { closeAllDialogs, hasOpenDialog, openDialog } from '@/ui/dialogs/useDialogs'
import type { ThreadEntry } from '@/ui/thread/thread'
import { openTestScreen, prepareDevice } from './testScreen.testing'
import { useModel } from './useModel'

interface Report {
  id: number
  type_id?: string
  lvl: number
  updated_at: string
  robots?: ThreadEntry[]
}

const report: Report = { id: 12, lvl: 2, updated_at: '2024-05-01T00:00:00Z' }
const other: Report = { id: 13, lvl: 4, updated_at: '2024-05-02T00:00:00Z' }
/**
 * The table is keyed by `type_id`, so record 12 is stored under SHM_12.
 */
const row = (record: Report) => ({ ...record, type_id: `SHM_${record.id}` })
const entry = (id: number): ThreadEntry => ({ id, user_id: 3, action: 'SendMessage' })

let database: Awaited<ReturnType<typeof prepareDevice>>
let sent: SentRequest[]
/**
 * Read anew at each request, so a test changes the server's mind by assigning it. Undefined means
 * that no answer arrives.
 */
let serve: (action: string) => FakeAnswer | undefined | Promise<FakeAnswer>

function openRecord(path?: string) {
  return openTestScreen(() => {
    const model = useModel(
      (record: Report | undefined) =>
        record && {
          ...record,
          url: `reports/${record.id}`,
          AssignForm: { report_id: record.id },
          from_level: record.lvl,
          steps: record.robots?.map(({ action }) => action),
        },
      (record, LastUpdated) => ({ ...row(record), updated_at: LastUpdated }),
      undefined,
      {
        LocalTableName: 'Reports',
        LocalPrimaryKey: 'type_id',
        StoreModelKey: 'Report',
        BackRoute: { name: 'app_tools' },
      },
    )
    model.InitModel('reports.', 'SHM')
    return model
  }, path)
}

/** Opens the record and waits until the server has sent its current state. */
async function openFresh() {
  const screen = await openRecord()
  // A request is listed when it is sent, not when it is answered; an action sent before the answer
  // would be turned away as busy, hence the second wait.
  await vi.waitFor(() => expect(actions()).toContain('Refreshed'))
  await vi.waitFor(() => expect(useRequestStore().RequestLoading).toBe(false))
  return screen
}

const actions = () => sent.map(({ fields }) => fields.action)
const storedRow = (id = 12) => database.getRecord('Reports', `SHM_${id}`)

beforeEach(async () => {
  localStorage.clear()
  serve = () => ({})
  sent = startFakeServer(({ fields }) => serve(String(fields.action)))
  database = await prepareDevice()
  // Stands for the list, which hands the record over through the store.
  useModelStore().Report = row(report)
})
afterEach(async () => {
  closeAllDialogs()
  // Set by the tests on live events; the others must run without a channel.
  realtime.client = null
  await database.deleteDatabase()
})

it('shows what the list handed over, keeps it no newer than the list, and then what the server says', async () => {
  // The newest row in the table is of April 1, the record handed over of May 1. It is stored with
  // the April stamp, and keeps it after the server's answer too.
  await database.saveBulk('Reports', [{ ...row(other), updated_at: '2024-04-01T00:00:00Z' }])
  let answer: (given: FakeAnswer) => void = () => {}
  serve = () => new Promise(resolve => (answer = resolve))

  const { WebModel, RefreshDataKey } = await openRecord()
  await vi.waitFor(() => expect(actions()).toEqual(['Refreshed']))
  expect(WebModel.value?.lvl).toBe(2)
  expect(await storedRow()).toEqual({ ...row(report), updated_at: '2024-04-01T00:00:00Z' })

  answer({ body: { Model: { ...report, lvl: 6 } } })
  await vi.waitFor(() => expect(WebModel.value?.lvl).toBe(6))
  expect(RefreshDataKey.value).toBe(1)
  expect(await storedRow()).toMatchObject({ lvl: 6, updated_at: '2024-04-01T00:00:00Z' })
  expect(useModelStore().Report).toMatchObject({ lvl: 6 })
})

it('refreshes a record that it cannot show, and reads a thread that came as text', async () => {
  // A text has no `map`, so the function that `openRecord` gives to `useModel` throws on this row;
  // the refresh must go out all the same.
  const robots = JSON.stringify([entry(1)]) as never
  await database.saveBulk('Reports', [{ ...row(report), robots }])
  // Mutes one call; a second error would still be printed.
  vi.spyOn(console, 'error').mockImplementationOnce(() => {})
  let answer: (given: FakeAnswer) => void = () => {}
  serve = () => new Promise(resolve => (answer = resolve))
  const { WebModel, Robots } = await openRecord()

  await vi.waitFor(() => expect(actions()).toEqual(['Refreshed']))
  expect(Robots.value).toEqual([entry(1)])
  answer({ body: { Model: { ...report, lvl: 6, robots: [entry(2)] } } })
  await vi.waitFor(() => expect(WebModel.value).toMatchObject({ lvl: 6, steps: ['SendMessage'] }))
})

it('posts with each action its own fields alone', async () => {
  const { SendRequest, Action } = await openFresh()
  // Not awaited, so that the next call finds this one running.
  const returning = SendRequest('Returned', { description: 'اشل نادرست است' })
  expect(Action.value).toBe('Returned')
  expect(await SendRequest('Deleted')).toBeTypeOf('symbol') // busy
  await returning
  await SendRequest('Approved')
  await SendRequest('Exploded')

  expect(Action.value).toBe('Refreshed')
  // The first request is the refresh. Neither `Deleted`, pressed while busy, nor `Exploded` was
  // sent, and the description of `Returned` did not carry over to `Approved`.
  expect(sent.slice(1).map(({ path, fields }) => [path, fields])).toEqual([
    ['reports/12', { report_id: '12', from_level: '2', description: 'اشل نادرست است', action: 'Returned' }],
    ['reports/12', { report_id: '12', from_level: '2', action: 'Approved' }],
  ])
})

it('applies a message and a record that come in one answer', async () => {
  const { SendRequest, Robots, WebModel, ChatMsg } = await openFresh()
  const AfterSend = vi.fn()
  ChatMsg.value = { AfterSend }
  const robots = [entry(1), entry(2)]
  // The record's own thread lacks entry 3, so taking the record as it is would lose the message,
  // and taking the message alone would lose 1 and 2.
  serve = () => ({ body: { message: entry(3), Model: { ...report, lvl: 6, robots } } })

  await SendRequest('SendMessage', { description: '{}' })

  expect(WebModel.value?.lvl).toBe(6)
  expect(Robots.value.map(({ id }) => id)).toEqual([1, 2, 3])
  expect((await storedRow())?.robots).toEqual([...robots, entry(3)])
  expect(AfterSend).toHaveBeenCalledOnce()
})

it('files a late answer with its own record, and leaves the next screen alone', async () => {
  const { SendRequest, close } = await openFresh()
  let answer: (given: FakeAnswer) => void = () => {}
  serve = () => new Promise(resolve => (answer = resolve))
  const approving = SendRequest('Approved')

  await close()
  // The same id under another `type_id`: matching by id alone would put the late answer into this
  // record.
  const next = { ...other, id: report.id, type_id: 'SEM_12' } // kinds count their records anew
  useModelStore().Report = next
  await render(() => h(AppModal, { ModalId: 'Next' }))
  openDialog('Next')
  answer({ body: { Model: { ...report, lvl: 7 } } })
  await approving

  expect((await storedRow())?.lvl).toBe(7)
  expect(useModelStore().Report).toEqual(next)
  expect(hasOpenDialog()).toBe(true)
})

it('shows whom the address names, whoever was handed over last, and keeps a late answer out of the way', async () => {
  // No table here, only the store, and the id comes from the address.
  const settings = { StoreModelKey: 'User', Actions: ['Refreshed', 'Enabled'] } as const
  const open = (id: number) =>
    openTestScreen(
      () =>
        useModel(
          (user?: { id?: number }) => ({ ...user, url: 'user', AssignForm: { id } }),
          undefined,
          undefined,
          settings,
        ),
      `/?id=${id}`,
    )
  const models = useModelStore()
  models.User = { id: 12, name: 'handed over' }
  const answers: ((given: FakeAnswer) => void)[] = []
  serve = () => new Promise(resolve => answers.push(resolve))

  const first = await open(13)
  await vi.waitFor(() => expect(sent[0]?.fields).toEqual({ id: '13', action: 'Refreshed' }))
  expect(first.WebModel.value).not.toHaveProperty('name')
  await first.close()
  const second = await open(14)
  // The answer for 13 arrives when 14 is open. It must not reach the store, nor may the
  // handed-over user 12 stay there.
  answers[0]?.({ body: { Model: { id: 13 } } })
  await vi.waitFor(() => expect(sent).toHaveLength(2))
  expect(models.User).toBeNull()

  answers[1]?.({ body: { Model: { id: 14 } } })
  await vi.waitFor(() => expect(second.WebModel.value).toMatchObject({ id: 14 }))
  expect(models.User).toEqual({ id: 14 })
})

describe('a refusal', () => {
  it('of the refresh means that the record is out of sight', async () => {
    serve = () => ({ status: 403 })
    const { router } = await openRecord()

    await vi.waitFor(() => expect(router.currentRoute.value.name).toBe('app_tools'))
    expect(await storedRow()).toBeUndefined()
    expect(useModelStore().Report).toBeNull()
  })

  it('of an approval shows what others have decided meanwhile', async () => {
    const { SendRequest, Action, ModalKey, WebModel, router } = await openFresh()
    const returned = { body: { Model: { ...report, lvl: 6 } } }
    // Only the approval is refused; the refresh that follows brings level 6, and the screen stays
    // open.
    serve = action => (action === 'Approved' ? { status: 403 } : returned)
    await SendRequest('Approved')

    expect(router.currentRoute.value.name).toBe('screen')
    expect([(await storedRow())?.lvl, WebModel.value?.lvl]).toEqual([6, 6])
    expect([Action.value, ModalKey.value]).toEqual(['Refreshed', 0])
  })
})

describe('an answer that gets lost', () => {
  // User 7 is the one `prepareDevice` signs in, so these entries are the user's own, unlike those
  // of `entry`, which are by user 3.
  const step = (action: string, message = ''): ThreadEntry => ({
    id: 5,
    user_id: 7,
    action,
    comment: { message },
  })

  it('leaves nothing to do until the server has told how the record stands', async () => {
    const { SendRequest, isUncertain, WebModel } = await openFresh()
    serve = () => undefined
    await SendRequest('Approved')
    expect(isUncertain.value).toBe(true)

    serve = () => ({ body: { Model: { ...report, lvl: 7 } } })
    await SendRequest('Approved')
    // The opening, the lost approval, the lost refresh after it, and the refresh of the second
    // press. That one finds level 7 instead of 2, so the approval is not sent again.
    expect(actions()).toEqual(['Refreshed', 'Approved', 'Refreshed', 'Refreshed'])
    expect([isUncertain.value, WebModel.value?.lvl]).toEqual([false, 7])
  })

  it('holds the next press up only until the record is known to be as it was', async () => {
    const { SendRequest } = await openFresh()
    serve = () => undefined
    await SendRequest('SendMessage', { description: '{"message":"اشل؟"}' })

    serve = () => ({ body: { Model: report } })
    await SendRequest('SendMessage', { description: '{"message":"اشل چند است؟"}' })
    // After the opening, the lost message and its lost refresh, the second press first asks how
    // the record stands. Nothing has changed, so its message goes out.
    expect(actions().slice(3)).toEqual(['Refreshed', 'SendMessage'])
    expect(sent.at(-1)?.fields.description).toContain('چند')
  })

  // A message counts as arrived only when its text is in the thread, a decision by its action: the
  // entry of `Returned` has an empty text and still ends it.
  it.each([
    { action: 'SendMessage', robots: [step('SendMessage', 'اشل؟')], isThere: true },
    { action: 'SendMessage', robots: [step('SendMessage', 'دیگر')], isThere: false },
    { action: 'Returned', robots: [step('Returned')], isThere: true },
    { action: 'Returned', robots: [step('Approved')], isThere: false },
  ])('ends $action only if the thread has it: $robots.0', async ({ action, robots, isThere }) => {
    const { SendRequest, ChatMsg } = await openFresh()
    const AfterSend = vi.fn()
    ChatMsg.value = { AfterSend }
    await render(() => h(AppModal, { ModalId: 'Return' }))
    openDialog('Return')
    serve = action => (action === 'Refreshed' ? { body: { Model: { ...report, robots } } } : undefined)
    await SendRequest(action, { description: '{"message":"اشل؟"}' })

    // The end shows in two ways: a decision closes its dialog, a message calls `AfterSend`.
    const hasEnded = action === 'Returned' ? !hasOpenDialog() : AfterSend.mock.calls.length === 1
    expect(hasEnded).toBe(isThere)
  })

  it('sends a corrected message as another one', async () => {
    const { SendRequest, ChatMsg } = await openFresh()
    const AfterSend = vi.fn()
    ChatMsg.value = { AfterSend }
    serve = () => undefined
    await SendRequest('SendMessage', { description: '{"message":"اشل؟"}' })

    // The lost message did arrive. The new text differs from it, so it has to be sent and not
    // taken for done.
    const robots = [step('SendMessage', 'اشل؟')]
    serve = () => ({ body: { Model: { ...report, robots } } })
    await SendRequest('SendMessage', { description: '{"message":"اشل چند است؟"}' })
    expect(sent.at(-1)?.fields).toMatchObject({
      action: 'SendMessage',
      description: expect.stringContaining('چند'),
    })
    expect(AfterSend).toHaveBeenCalledOnce()
  })

  it('does nothing else twice, and keeps a reason that was corrected too late', async () => {
    const { SendRequest, WebModel } = await openFresh()
    await render(() => h(AppModal, { ModalId: 'Return' }))
    openDialog('Return')
    serve = () => undefined
    await SendRequest('Returned', { description: 'اشل نادرست است' })

    serve = () => ({ body: { Model: { ...report, lvl: 7, robots: [step('Returned')] } } })
    // The server has the first reason by now. Both presses must end with one toast and the dialog
    // still open, so that the corrected reason is kept, and without a second `Returned`.
    for (let press = 0; press < 2; press++) {
      toasts.length = 0
      await SendRequest('Returned', { description: 'اشل و دما نادرست است' })
      expect([toasts.length, hasOpenDialog()]).toEqual([1, true])
    }
    expect(actions().filter(action => action === 'Returned')).toHaveLength(1)

    closeAllDialogs()
    await vi.waitFor(() => expect(WebModel.value?.lvl).toBe(7))
  })
})

it('keeps the reason for a decision that came too late, and then shows the record anew', async () => {
  const { SendRequest, ModalKey, WebModel } = await openFresh()
  await render(() => h(AppModal, { ModalId: 'Return' }))
  openDialog('Return')
  serve = action => (action === 'Returned' ? { status: 409 } : { body: { Model: { ...report, lvl: 7 } } })
  await SendRequest('Returned', { description: 'اشل نادرست است' })

  // The decision was made on level 2, which it sends as `from_level`; the refresh after the
  // refusal sends none.
  expect(sent.at(-2)?.fields).toMatchObject({ action: 'Returned', from_level: '2' })
  expect(sent.at(-1)?.fields).not.toHaveProperty('from_level')
  // A new `ModalKey` would start the dialog anew and lose the reason.
  expect([hasOpenDialog(), ModalKey.value]).toEqual([true, 0])
  closeAllDialogs()
  await vi.waitFor(() => expect(WebModel.value?.lvl).toBe(7))
})

describe('what others do', () => {
  const events = new Map<string, (data: unknown) => void>()
  // The leading dot and the namespace are part of the name under which the handler was registered;
  // an unknown event does nothing.
  const happen = (event: string, data: object) => events.get(`.App\\Events\\${event}`)?.(data)
  const join = vi.fn((): PresenceChannel => {
    return {
      established: false,
      // The handlers are called on the spot: 3 and 5 are there, 8 joins, 5 leaves, which makes [3,
      // 8].
      onMembers: handler => handler([3, 5]),
      onJoin: handler => handler(8),
      onLeave: handler => handler(5),
      onEvent: (name, handler) => events.set(name, handler),
    }
  })
  const leave = vi.fn()

  async function openLive() {
    // Only intervals are faked, so ten seconds of them can pass at once below while timeouts keep
    // real time.
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
    realtime.client = { connected: true, socketId: () => '5.1', join, leave }
    const screen = await openRecord('/?id=SHM_12')
    await vi.waitFor(() => expect(actions()).toEqual(['Refreshed']))
    vi.advanceTimersByTime(10_000)
    await render(() => h(AppModal, { ModalId: 'Edit' }))
    openDialog('Edit')
    return screen
  }
  afterEach(() => vi.useRealTimers())

  it('is followed on one channel, for as long as the screen is open', async () => {
    const { onlineUsers, close } = await openLive()
    expect(join.mock.calls).toEqual([['reports.12']])
    expect(onlineUsers.value).toEqual([3, 8])

    await close()
    expect(leave).toHaveBeenCalledWith('reports.12')
  })

  it('reaches the thread at once, and neither the message being written nor an open dialog', async () => {
    const { Robots, WebModel, ModalKey, RefreshDataKey, ChatMsg } = await openLive()
    const AfterSend = vi.fn()
    ChatMsg.value = { AfterSend }

    happen('Messages', { message: entry(1) })
    // The same entry again must not show twice.
    happen('Messages', { message: entry(1) })
    happen('Updated', { Model: { ...report, lvl: 6 } })
    // The table takes the new level at once, while the screen waits for the dialog to close.
    await vi.waitFor(async () => expect((await storedRow())?.lvl).toBe(6))
    // The checks below are about things that must not happen, so they need some time in which they
    // could.
    await sleep(50)

    expect(Robots.value).toEqual([entry(1)])
    expect(AfterSend).not.toHaveBeenCalled()
    expect(hasOpenDialog()).toBe(true)
    expect([WebModel.value?.lvl, ModalKey.value, RefreshDataKey.value]).toEqual([2, 0, 0])

    closeAllDialogs()
    await vi.waitFor(() => expect([WebModel.value?.lvl, RefreshDataKey.value]).toEqual([6, 1]))
  })
})

it('closes the dialogs after the answer to its own action, but for an approval, which comes from none', async () => {
  const { SendRequest, ModalKey } = await openFresh()
  await render(() => h(AppModal, { ModalId: 'Return' }))
  openDialog('Return')
  serve = () => ({ status: 422 })
  await SendRequest('Returned')
  expect([hasOpenDialog(), ModalKey.value]).toEqual([true, 0])

  serve = () => ({ body: { Model: { ...report, lvl: 6 } } })
  await SendRequest('Returned')
  expect([hasOpenDialog(), ModalKey.value]).toEqual([false, 1])

  openDialog('Return')
  // An approval also raises `ModalKey`, here from 1 to 2, but leaves the dialog open, as it was
  // not sent from one.
  await SendRequest('Approved')
  expect([hasOpenDialog(), ModalKey.value]).toEqual([true, 2])
})
