import { defineStore } from 'pinia'
import { computed, ref, watch } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { begunRecords, emptyDrafts } from '@/core/database/draftsDatabase'
import type { KeptQueue } from '@/core/database/messages'
import { isOwnWork } from '@/core/database/ownWork'
import { useTableSync } from '@/core/database/useTableSync'
import { unknownDevice, useDeviceStore } from '@/core/device/deviceStore'
import { useNetworkStore } from '@/core/device/networkStore'
import { useNotifyStore } from '@/core/notices/notifyStore'
import { useAppStore } from '@/core/page/appStore'
import { emptyModels, emptyRecords, useModelStore } from '@/core/page/modelStore'
import { askServer, type RequestManner, type ServerReply } from '@/core/request/askServer'
import type { RequestData } from '@/core/request/formData'
import { useRequestStore } from '@/core/request/requestStore'
import {
  codeOnly,
  confirmedSuccessors,
  pendingCode,
  readAccountAnswer,
  withAccessList,
  type AccountAnswer,
  type Activation as PendingCode,
  type Station,
  type Successor as SuccessorRow,
} from '@/core/values/accountAnswer'
import { attempt } from '@/core/values/attempt'
import { codeText } from '@/core/values/numbers'
import { sleep } from '@/core/values/sleep'
import { userType, type UserRecord } from '@/core/values/userRecord'
import { noteEmptied, noteEmptying, noteSignOut, readNotes } from './signOutNotes'
import { startPage } from './startPage'

const cleanUpPatience = 10_000
/** So long it may take until a tab knows what another one has just stored. */
const settlingTime = 250
const neededOfColleague = ['first_name', 'last_name', 'post', 'rule']

const inPatience = (cleanUp: Promise<unknown>) => Promise.race([cleanUp, sleep(cleanUpPatience)])

/** Whether the server has ended the session, now or before. */
const endedSession = (reply: ServerReply) =>
  reply.end === 'success' || (reply.end === 'failed' && [401, 419].includes(reply.status))

/** What a code is for, beside a new session. */
const servedByCode = ['/account-activation', '/set-new-password']

/** Turns the server's account answers into the session and the working lists of its user. */
export const useUserStore = defineStore(
  'user',
  () => {
    const request = useRequestStore()
    const device = useDeviceStore()
    const database = useDatabaseStore()
    const network = useNetworkStore()
    const app = useAppStore()

    /** Right codes of the user and of those whom the user stands in for. */
    const Accesses = ref<string[]>([])
    /** Post ids of the same people. */
    const Rules = ref<string[]>([])
    const Successor = ref<SuccessorRow[]>([])
    const Stations = ref<Station[]>([])
    const Passengers = ref<unknown[]>([])
    const Drivers = ref<unknown[]>([])
    /** Counts how often the device has stored that the user may report on something else, or with other tools. */
    const GrantsKept = ref(0)
    const Activation = ref<PendingCode>({})
    /** What works only once and was sent without an answer, by path, until the next sign-in. Nothing of its content. */
    const Unanswered = ref<string[]>([])
    /** What stands in the registration form, passwords included: never stored, and gone once it is taken. */
    const UserTemporary = ref<object | null>(null)
    const MyConfirm = computed(() => userType(request.User))
    /** When the record of the user last came, or 0 where the server owes it. The start asks for it by itself. */
    const RefreshedAt = ref(Date.now())
    /** Whose copies of the server's records this device holds. Stays when the session ends. */
    const LastUserId = ref<UserRecord['id'] | null>(null)
    /** The colleagues whom screens offer as receivers and operators. */
    const {
      updatedAt: RefUpdatedAt,
      loading: ReferenceLoading,
      startSync: get_references,
    } = useTableSync('ReferenceUsers', '/reference-users', user =>
      neededOfColleague.every(field => user[field]),
    )

    let latestGrants = ''

    function emptyLists() {
      latestGrants = ''
      for (const list of [Accesses, Rules, Successor, Stations, Passengers, Drivers]) list.value = []
    }
    // At once, so that neither the guard nor the next sign-in meets the rights of this user.
    watch(
      () => request.Token,
      token => token || emptyLists(),
      { flush: 'sync' },
    )

    /** Posts one of the paths that manage accounts. */
    async function accountRequest(
      path: string,
      data: RequestData = {},
      withDevice = false,
      manner: RequestManner = {},
    ) {
      // Before anybody signs in, or it could take what they make here.
      if (!request.Token) await inPatience(attempt('what the last user has left', settleSession))
      const block = withDevice ? await deviceBlock() : {}
      const { Token, User } = request
      const reply = await askServer<AccountAnswer>(path, { ...block, ...data }, manner)

      // The session stands at once, for the answer's next screen. What the device has to write may take its time.
      attempt('account answer', () => {
        if (path === '/logout')
          return endedSession(reply) && forgetUser(request.Token ?? Token ?? '', User?.id)
        if (reply.end !== 'success') return
        const answer = readAccountAnswer(path, reply.data)
        const isTooLate = Token && !request.Token && !answer.Token // the user has signed out in another tab
        if (!isTooLate) return applyAnswer(path, ownPart(answer))
      })
      return reply
    }

    /** Ends the session, if the road to the server is free. */
    const signOut = () => accountRequest('/logout')

    /** Names the device to the server, which binds the session and the keys of the local data to it. */
    async function deviceBlock() {
      if (!device.DeviceID) {
        await device.getDeviceID()
        await sleep(settlingTime) // two tabs of a new device may each make an identifier, and the last one stays
      }
      await device.getDeviceID()
      await device.getDeviceInfo()
      const description = {
        id: device.DeviceID?.identifier ?? '',
        ...(device.DeviceInfo ?? unknownDevice),
      }
      return {
        ver: 'v1',
        device_name: description.model || 'unknown',
        token_description: JSON.stringify(description),
      }
    }

    /**
     * Refreshes the record of the signed-in user, as soon as the road to the server is free. Without a connection the
     * app goes on with the record that it has.
     */
    async function initUser() {
      if (network.connected) return refreshUser()
      const mayRefresh = () => network.connected && !app.OpenForms
      watch(mayRefresh, () => attempt('user record', () => refreshUser(mayRefresh)), { once: true })
    }

    /** Given `isWanted`, it happens behind the user's back, and waits for its turn only as long as that holds. */
    async function refreshUser(isWanted?: () => boolean) {
      const waitsWhile = () => Boolean(request.Token) && (!isWanted || isWanted())
      if (!waitsWhile()) return
      const { end } = await accountRequest('/user', {}, false, {
        inBackground: Boolean(isWanted),
        waitsWhile,
      })
      if (end !== 'success') RefreshedAt.value = 0
    }

    /** Whoever makes an account for somebody else stays signed in as before, unless the answer opens a new session. */
    function ownPart(answer: AccountAnswer) {
      const { Token, Model } = answer
      const isOthers = Model && request.User && String(Model.id) !== String(request.User.id)
      return isOthers && !Token ? codeOnly(answer) : answer
    }

    async function applyAnswer(path: string, answer: AccountAnswer) {
      const { Model } = answer
      const isOtherUser = Model && String(Model.id) !== String(LastUserId.value)
      const formerCompany = codeText(request.User?.company, 3)
      const isOtherCompany = Model && request.User && codeText(Model.company, 3) !== formerCompany
      // Another company starts the app anew. That has time until the form is closed.
      if (path === '/user' && isOtherCompany && formerCompany && app.OpenForms) {
        request.Token = answer.RenewedToken || request.Token
        return (RefreshedAt.value = 0)
      }
      // Both at once: the answer's next screen must not meet what is left of the user before.
      const emptied = (isOtherUser || isOtherCompany) && handOver()
      if (isOtherUser || answer.Token) emptyLists()

      applyToSession(path, answer)
      if (answer.Token) attempt('notifications', () => useNotifyStore().beginSession())
      await emptied
      // Whoever had no company yet has seen none of its records: the app goes on, and fetches them.
      if (isOtherCompany && formerCompany) return startPage.load()
      await database.createDatabase()
      await keepGrants(path, answer)
    }

    /** Empties all that this device keeps of the last user or company, but for unsent work. */
    function handOver() {
      LastUserId.value = null // until it's done
      Object.assign(useModelStore(), emptyModels())
      return emptyTables({ queue: 'all' })
    }

    /** The note stays until it's done: whenever the page is closed, the next start goes on with it. */
    async function emptyTables(keep: KeptQueue) {
      const note = attempt('note of the emptying', () => noteEmptying(keep))
      const drafts = attempt('emptying the drafts', () => emptyDrafts(keep))
      await Promise.all([database.deleteDatabase(keep), drafts, note])
      LastUserId.value = request.User?.id ?? LastUserId.value
      await attempt('note of the end', noteEmptied)
    }

    /**
     * For the start: a device that has died may bring back a session that was over, and still hold what was to be
     * emptied.
     */
    async function settleSession() {
      const { isOver, keep } = await readNotes(request.Token ?? '')
      if (isOver) forgetSession()
      if (isOver || keep) LastUserId.value = null
      if (keep) await emptyTables(keep)
    }

    function applyToSession(path: string, answer: AccountAnswer) {
      if (path === '/user' && answer.Model) [Accesses.value, Rules.value] = [[], []]
      const { Token, RenewedToken } = answer
      if (Token) {
        request.SignedInAt = Date.now()
        Unanswered.value = []
      }
      request.Token = Token || RenewedToken || request.Token
      if (answer.Device) request.DeviceSecret = answer.Device
      Activation.value = pendingCode(Activation.value, answer)
      const isCodeOver = !answer.ActiveType && (Token || servedByCode.includes(path))
      if (isCodeOver) Object.assign(Activation.value, { isOver: true, code: undefined })
      if (path === '/register' || Token) UserTemporary.value = null

      if (answer.Model) {
        RefreshedAt.value = Date.now()
        request.User = withAccessList(answer.Model)
        request.State = codeText(answer.Model.state, 2)
        addRights(request.User)
      }
      if (answer.Passengers) Passengers.value = answer.Passengers
      if (answer.Drivers) Drivers.value = answer.Drivers
      if (Array.isArray(answer.Successor)) {
        Successor.value = confirmedSuccessors(answer.Successor)
        Successor.value.forEach(addRights)
      }
      if (answer.Stations) Stations.value = answer.Stations
    }

    function addRights({ access, rule }: Pick<UserRecord, 'access' | 'rule'>) {
      Accesses.value = [...new Set([...Accesses.value, ...(access ?? [])])]
      if (rule && !Rules.value.includes(rule)) Rules.value.push(rule)
    }

    /** What the user may report on, and with which tools. The record of the user names all of it. */
    async function keepGrants(path: string, { Sources, Tools }: AccountAnswer) {
      if (Array.isArray(Sources)) {
        const grants = Sources.flatMap(grant => (grant.type ? { ...grant, key: grant.type } : []))
        await database.saveBulk('AppSetting', grants)
        if (path === '/user') await dropGrantsBut(grants.map(({ key }) => key))
      }
      if (Array.isArray(Tools)) await database.putRecord('AppSetting', 'Tools', { ...Tools, key: 'Tools' })

      const grants = JSON.stringify([MyConfirm.value, Accesses.value, Sources, Tools])
      if (grants !== latestGrants) GrantsKept.value++
      latestGrants = grants
    }

    async function dropGrantsBut(named: string[]) {
      const stored = await database.getRecords('AppSetting')
      const ended = stored
        .map(({ key }) => String(key))
        .filter(key => key !== 'Tools' && !named.includes(key))
      await Promise.all(ended.map(key => database.deleteRecord('AppSetting', key)))
    }

    /**
     * How many records this user has not sent yet, begun ones included. Waits for the database, which answers "none"
     * before.
     */
    async function countUnsent() {
      await database.createDatabase()
      const rows = await database.getRecords('SyncTable')
      const own = rows.filter(row => isOwnWork(row, request.User?.id) && !row.part_of)
      const begun = await begunRecords(request.User?.id)
      const waits = ({ db_key, replaces }: (typeof begun)[number]) =>
        own.some(row => row.db_key === db_key || row.db_key === replaces)
      return own.length + begun.filter(record => !waits(record)).length
    }

    /** Leaves nothing of the user but the unsent work of others, and starts the app anew in any case. */
    async function forgetUser(token: string, userId: UserRecord['id'] | undefined) {
      forgetSession()
      const keep = { queue: 'others', userId: userId ?? LastUserId.value ?? '' } as const
      const cleanUp = async () => {
        await attempt('note of the sign-out', () => noteSignOut(token, keep)) // first, or an empty session may return
        await attempt('emptying the local database', () => emptyTables(keep))
        await attempt('unregistering notifications', () => useNotifyStore().unregisterNotifications())
      }
      await inPatience(cleanUp())
      startPage.load()
    }

    /** Empties what the stores hold of a user who has signed out. The options of the lists stay. */
    function forgetSession() {
      Object.assign(useModelStore(), emptyRecords())
      Activation.value = {}
      request.Token = request.User = request.DeviceSecret = null
    }

    return {
      Accesses,
      Rules,
      Successor,
      Stations,
      Passengers,
      Drivers,
      GrantsKept,
      Activation,
      Unanswered,
      UserTemporary,
      MyConfirm,
      RefreshedAt,
      LastUserId,
      RefUpdatedAt,
      ReferenceLoading,
      get_references,
      accountRequest,
      initUser,
      refreshUser,
      settleSession,
      signOut,
      countUnsent,
    }
  },
  {
    persist: {
      pick: [
        'LastUserId',
        'Accesses',
        'Rules',
        'Successor',
        'Stations',
        'Passengers',
        'Drivers',
        'Activation',
        'Unanswered',
      ],
      omit: ['Activation.code', 'Activation.came_at'],
    },
  },
)
