import { onScopeDispose, ref, shallowRef, watch } from 'vue'
import { useRouter, type RouteLocationRaw } from 'vue-router'
import { dismissErrors } from '@/core/page/toast'
import { askServer, isUnheard, tellFirstStands } from '@/core/request/askServer'
import type { RequestData } from '@/core/request/formData'
import { RequestBusy, useRequestStore } from '@/core/request/requestStore'
import { sendWhenFree } from '@/core/request/usePolling'
import { attempt } from '@/core/values/attempt'
import { randomId } from '@/core/values/ids'
import { isSame, pickKeys } from '@/core/values/records'
import { hasOpenDialog } from '@/ui/dialogs/useDialogs'
import { localCopy, useServerCopy, type CopySettings } from '@/ui/lists/useServerCopy'
import {
  hasArrived,
  readThread,
  threadAfter,
  type ThreadAnswer,
  type ThreadEntry,
  type UnheardPost,
} from '@/ui/thread/thread'
import { useDialogKey } from './useDialogKey'
import { usePresence } from './usePresence'
import { useStoredRecord, type StoredRecord } from './useStoredRecord'

/** What the screen makes of a record: where its actions are posted, and the fields that go with each of them. */
export interface ShownRecord {
  url?: string
  AssignForm?: RequestData
  /** How far its review has come. Every decision names it, so that the server can refuse one that comes too late. */
  from_level?: number
}

export interface ModelSettings extends CopySettings {
  /** The actions that may be posted. */
  Actions: readonly string[]
  /** The actions after whose answer the dialogs begin anew. All but an approval close them, too. */
  ModalActions: readonly string[]
  /** Where the store `model` holds the record. */
  StoreModelKey: 'User' | 'Tool' | 'Report' | ''
  /** Where the screen goes when the user may no longer see the record. */
  BackRoute: RouteLocationRaw
}

/** For records of which something would be gone if it was done twice. */
interface Once<Stored> {
  /**
   * Whether an action has arrived whose answer got lost, by the record as it is now. That of the screen is still the one
   * before. With it every action has a key, the same at every try, by which the server can tell a repeat.
   */
  isDone?: (posted: RequestData, now: Stored) => boolean
}

interface Lost {
  posted: RequestData
  /** As much of that as its user has entered. */
  extra: RequestData
  isFound?: boolean
  isChanged?: boolean
}

export interface ModelAnswer<Stored> extends ThreadAnswer {
  Model?: Stored | null
}

const forbidden = 403
/** The decision was about another level than the record has by now. */
const tooLate = 409

/** What can simply be posted once more in other words. All else would be done twice. */
const correctable = ['SendMessage', 'Edited']

/** The server refuses these only for a record that the user may no longer see. */
const sightActions = ['SendMessage', 'DeleteMessage', 'Refreshed']

/**
 * Keeps one record in step with the server and posts what is done to it.
 * - `onModel` gives what the screen shows of a record;
 * - `mapRecord` gives the row to keep on the device, with `LastUpdated` as its `updated_at`, or nothing;
 * - `onReceive` follows every answer, with the action that it answers, and every event of the live channel.
 *
 * What others do to the record shows at once in its thread, and on the screen as soon as no dialog is open: a
 * form may stand there with what was never saved.
 */
export function useModel<Stored extends StoredRecord, Shown extends ShownRecord>(
  onModel: (record: Stored | undefined) => Shown | null | undefined | void,
  mapRecord: (record: Stored, LastUpdated: string) => Stored | null | undefined | void = () => {},
  onReceive: (answer: ModelAnswer<Stored>, action?: string) => unknown = () => {},
  settings: Partial<ModelSettings> & Once<Stored> = {},
) {
  const request = useRequestStore()
  const router = useRouter()

  const Actions = ref(
    settings.Actions ?? ['Approved', 'Returned', 'Deleted', 'SendMessage', 'DeleteMessage', 'Refreshed'],
  )
  const ModalActions = ref(settings.ModalActions ?? ['Approved', 'Returned', 'Deleted'])
  const StoreModelKey = ref(settings.StoreModelKey ?? '')
  const BackRoute = ref<RouteLocationRaw>(settings.BackRoute ?? { name: 'app_home' })
  const copy = localCopy(settings)
  const { appStands, loadOnOpening, newestUpdate } = useServerCopy(copy)
  const stored = useStoredRecord({ ...copy, storeKey: StoreModelKey }, (record: Stored) =>
    mapRecord(record, LastUpdated.value),
  )

  const WebModel = shallowRef<Shown | null>(null)
  const Robots = shallowRef<ThreadEntry[]>([])
  /** Never newer than the list's own rows, or the list would skip what it has not fetched yet. */
  const LastUpdated = ref('2020-01-01T00:00:00.000000Z')
  /** The action under way; "Refreshed" while there is none. */
  const Action = ref('Refreshed')
  /** The last try to read the record from the server has not brought it. */
  const hasFailed = ref(false)
  /** An answer got lost. Until the next one nobody knows how the record stands, and nothing is done to it. */
  const isUncertain = ref(false)
  /** For forms that start anew with every new version of the record. */
  const RefreshDataKey = ref(0)
  const { dialogKey, closeDialogs } = useDialogKey()
  const ChatMsg = ref<{ AfterSend(): unknown } | null>(null)
  const { onlineUsers, followChannel } = usePresence(event => receive(event))

  let marking: Promise<void> | undefined
  let channelPrefix = ''
  let isClosed = false

  /**
   * For the screen to call before it mounts. `channel` is what the name of the record's live channel begins with, empty
   * for records that have none. `keyStart` is what the keys of the list's rows begin with. */
  function InitModel(channel: string, keyStart?: string) {
    const record = stored.handedOver()
    channelPrefix = channel
    marking = attempt('newest row', async () => {
      await appStands
      const newest = await newestUpdate(keyStart)
      const own = record?.updated_at
      if (newest) LastUpdated.value = own && own < newest ? own : newest
    })
    return marking
  }

  async function SingleModel() {
    const record = await stored.loadRecord()
    Robots.value = readThread(record?.robots)
    return shownFrom(record)
  }

  /** What can't be shown whole is shown by its ids alone. So it's refreshed all the same, and may come back better. */
  function shownFrom(record: Stored | undefined) {
    try {
      return onModel(record) ?? null
    } catch (error) {
      console.error('[record] It cannot be shown:', error)
      const ids: object = pickKeys(record as Record<string, unknown> | undefined, ['id', copy.keyField.value])
      return onModel(ids as Stored) ?? null
    }
  }

  async function open() {
    await marking
    WebModel.value = await SingleModel()
    const id = stored.shownId()
    if (channelPrefix && id && !isClosed) followChannel(`${channelPrefix}${id}`)
  }

  const isBehind = ref(false)
  async function show() {
    const record = hasOpenDialog() ? null : await SingleModel()
    isBehind.value = hasOpenDialog() // one may have opened while the record was read
    if (isBehind.value) return
    WebModel.value = record
    standing = undefined
    RefreshDataKey.value++
  }
  watch(
    () => isBehind.value && !hasOpenDialog(),
    canShow => canShow && show(),
  )

  /** What was posted last, if its answer got lost. Its user can have changed it since, and sent that. */
  let unheard: (UnheardPost & Lost) | undefined
  /** An action that has arrived with other words than those that still stand in its dialog. */
  let standing: string | undefined

  /** The last try of an action. It keeps its key until it was answered or has been found. */
  let lastTry: { words: unknown; db_key: string } | undefined
  function keyOf(...words: [action: string, extra: RequestData]) {
    if (!lastTry || !isSame(lastTry.words, words)) lastTry = { words, db_key: randomId(10) }
    return { db_key: lastTry.db_key }
  }

  async function SendRequest(
    action: string,
    extra: RequestData = {},
  ): Promise<typeof RequestBusy | undefined> {
    const { url, AssignForm = { description: '' }, from_level } = WebModel.value ?? {}
    if (!url || !Actions.value.includes(action)) return
    if (request.RequestLoading) return RequestBusy
    if (isUncertain.value && action !== 'Refreshed') return goOnWhenCertain(action, extra)
    if (action === standing) return tellFirstStands()

    Action.value = action
    if (action === 'Refreshed') hasFailed.value = false
    const decision = sightActions.includes(action) ? {} : { from_level }
    const thread = Robots.value
    const key = settings.isDone && action !== 'Refreshed' ? keyOf(action, extra) : {}
    const posted = { ...AssignForm, ...decision, ...extra, ...key, action }
    const reply = await askServer<ModelAnswer<Stored>>(url, posted)
    if (action === 'Refreshed') hasFailed.value = reply.end !== 'success' || !reply.data?.Model
    if (reply.end === 'success') await receive(reply.data, action)
    Action.value = 'Refreshed'
    isUncertain.value = isUnheard(reply)
    if (action !== 'Refreshed') {
      if (!isUncertain.value) lastTry = undefined
      else {
        unheard = { user_id: request.User?.id, action, description: extra.description, thread, posted, extra }
        await askAgain()
      }
    }
    if (reply.end === 'failed') await followRefusal(reply.status, action)
  }

  /** Reads the record first, and goes on only if this isn't done and the record still is as the user saw it. */
  async function goOnWhenCertain(action: string, extra: RequestData): Promise<undefined> {
    const level = WebModel.value?.from_level
    const post = unheard?.action === action ? unheard : undefined
    if (post) post.isChanged = !isSame(post.extra, extra)
    await SendRequest('Refreshed')
    const isDone = post?.isFound && !post.isChanged
    const hasMoved = !sightActions.includes(action) && WebModel.value?.from_level !== level
    if (hasFailed.value || isDone || hasMoved) return
    await sendWhenFree(() => !isClosed && SendRequest(action, extra))
  }

  async function followRefusal(status: number, action: string) {
    if (status === forbidden && sightActions.includes(action)) return leave()
    // An action is refused, too, when the record has moved on since it was read.
    if (status === forbidden || status === tooLate) await askAgain()
  }

  const askAgain = () => sendWhenFree(() => !isClosed && SendRequest('Refreshed'))

  async function leave() {
    const wasKept = await stored.dropRecord()
    if (wasKept && !isClosed) await router.push(BackRoute.value)
  }

  /** Takes the answer to an action of this user, or what another one did to the record. */
  async function receive(data: unknown, action?: string) {
    const answer = (data || {}) as ModelAnswer<Stored>
    const { Model, message, Messages } = answer
    const isWithThread = Model?.robots && stored.isShown(Model)
    Robots.value = threadAfter(isWithThread ? readThread(Model.robots) : Robots.value, answer)
    const answered = Model && action === 'Refreshed' ? (heardOf(Model) ?? action) : action
    if (answered === 'SendMessage') ChatMsg.value?.AfterSend()

    const isCurrent = Model?.id ? await stored.keepRecord(Model) : false
    if (message || Messages) await stored.keepThread(Robots.value)
    if (isClosed) return

    if (answered && ModalActions.value.includes(answered)) {
      // An approval comes from no dialog, and meanwhile its user may have begun to write in the thread.
      if (answered === 'Approved') dialogKey.value++
      else closeDialogs()
    }
    if (isCurrent) await show()
    await onReceive(answer, action)
  }

  /** The action whose answer got lost, if the thread or the record says that it has arrived. */
  function heardOf(now: Stored) {
    const post = unheard
    unheard = undefined
    if (!post || !(hasArrived(post, Robots.value) || settings.isDone?.(post.posted, now))) return
    post.isFound = true
    lastTry = undefined
    dismissErrors()
    if (!post.isChanged) return post.action
    if (!correctable.includes(post.action)) standing = post.action
  }

  /** For a screen that posts an action of its own, which it names in `Action` before. */
  async function ReceiveData(data: unknown) {
    const action = Action.value
    Action.value = 'Refreshed'
    await receive(data, action)
  }

  loadOnOpening(open, () => SendRequest('Refreshed'))
  onScopeDispose(() => (isClosed = true))

  return {
    Actions,
    ModalActions,
    LocalTableName: copy.table,
    LocalPrimaryKey: copy.keyField,
    StoreModelKey,
    BackRoute,
    WebModel,
    Robots,
    LastUpdated,
    Action,
    hasFailed,
    isUncertain,
    ModalKey: dialogKey,
    RefreshDataKey,
    ChatMsg,
    onlineUsers,
    InitModel,
    SingleModel,
    SendRequest,
    ReceiveData,
    ModalRemove: closeDialogs,
  }
}

/** As much of the controller as the parts of a screen need to act on its record. */
export type RecordModel = Pick<
  ReturnType<typeof useModel>,
  'WebModel' | 'Action' | 'isUncertain' | 'ModalKey' | 'Robots' | 'onlineUsers' | 'ChatMsg' | 'SendRequest'
>
