/*
 * Drives the account store in a real browser against a fake server, from sign-in through refreshed
 * records to sign-out, and looks at what is left in the stores, in localStorage and in the local
 * database. A test puts replies into `answers`, sends a request through the store and reads the
 * requests back from `sent`. The store hands a reply back before the device has written
 * everything, so tests wait with `soon` before they read tables or load the page again.
 * `loadPage`, `reload` and `start` stand for opening the app again, with more or less of its
 * start-up.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { router } from '@/appRouter.testing'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { deleteAllDrafts, readDraft, writeDraft } from '@/core/database/draftsDatabase'
import { schema, type Row, type TableName } from '@/core/database/schema'
import { useNetworkStore } from '@/core/device/networkStore'
import { useNotifyStore } from '@/core/notices/notifyStore'
import { useAppStore } from '@/core/page/appStore'
import { useModelStore } from '@/core/page/modelStore'
import { loadPage } from '@/core/page/loadPage.testing'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import type { AccountAnswer } from '@/core/values/accountAnswer'
import { readNotes } from './signOutNotes'
import { startPage } from './startPage'
import { useUserStore } from './userStore'

// Issued to the device "phone-1".
const Device = 'AAECAwQFBgcICQoLDA0ODzplMfwRglpRAMIiQWabAz8='
/**
 * Both users belong to company 10, so going from one to the other tests the change of user alone.
 * They differ in id, right and rule, which shows at once whose data a list holds.
 */
const maryam = { id: 7, first_name: 'مریم', company: 10, state: 5, access: ['Surface_Rain_C'], rule: '10_a' }
const reza = { id: 8, first_name: 'رضا', company: 10, state: 5, access: ['Amar_Well_C'], rule: '10_b' }

/**
 * A real load would take away the page in which the tests run. The spy also counts how often the
 * store wants the app to start anew.
 */
const load = vi.spyOn(startPage, 'load').mockImplementation(() => {})
vi.spyOn(router, 'push').mockResolvedValue()
vi.spyOn(console, 'error').mockImplementation(() => {})

/** What the server answers on each path; a test changes it on the way. */
let answers: Record<string, AccountAnswer | FakeAnswer | unknown[]>
let sent: ReturnType<typeof startFakeServer>

// Storage is emptied and filled before anything else, so that no session of an earlier test is
// found there. The identifier "phone-1" is set in advance; without it the store would make one and
// wait for other tabs first.
beforeEach(() => {
  localStorage.clear()
  localStorage.setItem('_capuid', 'phone-1')
  load.mockClear()
  answers = { '/login': { Token: '12|secret', Device, Model: maryam } }
  sent = startFakeServer(({ path }) => {
    // Looked up at each request, so a test can change an answer between two requests. A path
    // without an entry gets an empty object, which carries neither a token nor a record.
    const answer = answers[path] ?? {}
    // An object with a `status` key is taken as the whole reply, anything else as its body. An
    // account answer in `answers` must therefore have no top-level `status`; the `state` of a user
    // does no harm.
    return 'status' in answer ? answer : { body: answer }
  })
  useAppStore().Mounted = true
})
// Tables and drafts lie outside localStorage, so clearing that in the set-up would leave them to
// the next test.
afterEach(async () => {
  await useDatabaseStore().deleteDatabase()
  await deleteAllDrafts()
})

/** What the browser has written of the page, to put it back as after a crash. */
async function savedPage() {
  // Stores are written to localStorage a tick after they change; without the wait the copy would
  // miss the latest change.
  await nextTick()
  const written = { ...localStorage }
  return () => {
    // Keys written after the copy was taken would otherwise survive beside the old ones.
    localStorage.clear()
    Object.assign(localStorage, written)
  }
}
/** The user leaves, and the page is closed before the local tables are emptied. */
async function cutOff(leave: () => Promise<unknown>) {
  // With a promise that never settles, `emptyTables` stops before it notes the end, just as when
  // the page is closed at that point. The note of the emptying stays behind.
  vi.spyOn(useDatabaseStore(), 'deleteDatabase').mockReturnValue(new Promise<never>(() => {}))
  await leave()
  // `leave` resolves with the server's reply, while the note is still being written. Going on
  // earlier would test a page that was closed before it had noted anything.
  await soon(async () => expect(await readNotes('')).toHaveProperty('keep.queue'))
}

/** The app is opened anew: what comes before the first screen, and the database. */
async function start() {
  // The order is that of a real start: stored state is written, the page loads, `settleSession`
  // finishes what the notes still ask for, and only then is the database opened. Opened sooner, it
  // could show rows that are due to be emptied.
  await nextTick()
  loadPage()
  await useUserStore().settleSession()
  useAppStore().Mounted = true
  await useDatabaseStore().createDatabase()
}

/**
 * Leaves out `settleSession`, unlike `start`. A test that uses it sees what storage and tables
 * hold by themselves, without the help of the notes.
 */
function reload() {
  loadPage()
  useAppStore().Mounted = true
  return useDatabaseStore().createDatabase()
}
/**
 * The token follows from the id unless one is given: maryam gets "7|secret", reza "8|secret". Once
 * this resolves the session stands, but the tables may still be emptied or created.
 */
const signIn = (Model = maryam, Token = `${Model.id}|secret`) => {
  answers['/login'] = { Token, Device, Model }
  return useUserStore().accountRequest('/login', { username: 'x' }, true)
}
/** Stands for all tables that hold copies of the server's records. */
const copies = 'FlowMeters'
/**
 * The first entry of a table's schema names its key field, so one helper serves tables with
 * different keys.
 */
const keysOf = async (table: TableName) =>
  (await useDatabaseStore().getRecords(table)).map(row => (row as Row)[schema[table][0]])
/** What follows an answer on the device takes its time. */
const soon = (expectation: () => unknown) => vi.waitFor(expectation, 5000)

describe('a sign-in', () => {
  it('gives a fresh device its session, its rights and its grants', async () => {
    // Each successor tries one rule. "10_c" is confirmed and counts; "user" is no post, "10_d" is
    // unconfirmed and "10_e" is deleted, so "User_All_A" must not turn up. The rights come as JSON
    // text here and still have to become a list, and the source without a type must leave no row.
    answers['/login'] = {
      Token: '12|secret',
      Device,
      Model: { ...maryam, access: '["Surface_Rain_C","Surface_Snow_C"]' },
      Stations: [{ id: 3, type: 13, name: 'گلمکان' }],
      Successor: [
        { rule: '10_c', rule_verified_at: '2025-01-01', access: ['Surface_Snow_C', 'Surface_Tool_C'] },
        { rule: 'user', rule_verified_at: '2025-01-01', access: ['User_All_A'] },
        { rule: '10_d', rule_verified_at: null, access: ['User_All_A'] },
        { rule: '10_e', rule_verified_at: '2025-01-01', deleted_at: '2025-02-01', access: ['User_All_A'] },
      ],
      Sources: [{ type: 'Evaporation', sources: [3, 4] }, {}],
      Tools: [
        { id: 1, type: 'ph' },
        { id: 2, type: 'ec' },
      ],
    } as AccountAnswer
    await useUserStore().accountRequest('/login', { username: '0123' }, true)

    const { fields } = sent[0] ?? {}
    expect(fields).toMatchObject({ username: '0123', ver: 'v1', device_name: expect.stringMatching(/./) })
    expect(JSON.parse(String(fields?.token_description))).toMatchObject({ id: 'phone-1', iOSVersion: 0 })

    // The grants are stored after the reply has been handed back. Loading the page before that
    // would lose them.
    await soon(async () => expect(await keysOf('AppSetting')).toEqual(['Evaporation', 'Tools']))
    await reload()

    expect(useRequestStore()).toMatchObject({ Token: '12|secret', State: '05', User: { id: 7 } })
    // "Surface_Snow_C" comes from the user and from the successor, and is listed once because
    // `addRights` joins the lists through a set.
    expect(useUserStore()).toMatchObject({
      Accesses: ['Surface_Rain_C', 'Surface_Snow_C', 'Surface_Tool_C'],
      Rules: ['10_a', '10_c'],
      Stations: [{ name: 'گلمکان' }],
    })
    // The array is spread into a record, so its positions become the keys 0 and 1 beside `key`.
    expect(await useDatabaseStore().getRecord('AppSetting', 'Tools')).toEqual({
      0: { id: 1, type: 'ph' },
      1: { id: 2, type: 'ec' },
      key: 'Tools',
    })
  })

  it('names the identifier that stays, where another tab of a new device has made one at the same moment', async () => {
    localStorage.removeItem('_capuid')
    // Not awaited on purpose: the store makes an identifier, waits 250 ms and reads it again. The
    // test puts "phone-1" in its place during that pause, and the request has to carry that one.
    const answer = signIn()
    await soon(() => expect(localStorage.getItem('_capuid')).toBeTruthy())
    localStorage.setItem('_capuid', 'phone-1')
    await answer

    expect(JSON.parse(String(sent[0]?.fields.token_description))).toMatchObject({ id: 'phone-1' })
  })

  it('by another user finds nothing of the last one but unsent work', async () => {
    await signIn(maryam)
    const database = useDatabaseStore()
    await soon(() => expect(database.DBCreated).toBe(true))
    await database.putRecord(copies, 1, { id: 1, name: 'چاه' })
    await database.putRecord('SyncTable', 'r1', { db_key: 'r1', queued_by: 7 })
    const draft = { db_key: 'Well_abc' }
    await writeDraft('7 WellForm', draft)
    useModelStore().Report = { id: 5 }
    // The refusal by itself empties nothing, as the next check shows. Only the sign-in with id 8,
    // where `LastUserId` is still 7, hands the device over.
    answers['/user'] = { status: 401 }
    await useUserStore().initUser()
    expect(await keysOf(copies)).toEqual([1])

    // The table is read right after this without `soon`, because a screen may ask just as early
    // and must not get the rows of user 7.
    await signIn(reza)
    // The first thing that the next screen asks for.
    expect(await keysOf(copies)).toEqual([])
    expect(await keysOf('SyncTable')).toEqual(['r1'])
    // The queued row is still there but carries `queued_by: 7`, so it does not count as unsent
    // work of user 8.
    expect(await useUserStore().countUnsent()).toBe(0)
    expect(useModelStore().Report).toBeNull()
    expect(await readDraft('7 WellForm')).toEqual(draft)
    expect(useUserStore()).toMatchObject({ Accesses: ['Amar_Well_C'], Rules: ['10_b'] })
  })

  it('by another user empties the device once, also when the page is closed in the middle', async () => {
    await signIn(maryam)
    const database = useDatabaseStore()
    await soon(() => expect(database.DBCreated).toBe(true))
    await database.putRecord(copies, 1, { id: 1, name: 'چاه' })
    answers['/user'] = { status: 401 }
    await useUserStore().initUser()
    await cutOff(() => signIn(reza))

    // `settleSession` finds the note, empties the tables and sets `LastUserId` to 8. Had that
    // stayed null, the refresh below would take reza for a new user and delete record 2 as well.
    await start()
    expect(await keysOf(copies)).toEqual([])
    await useDatabaseStore().putRecord(copies, 2, { id: 2, name: 'قنات' })
    answers['/user'] = { Model: reza }
    await useUserStore().initUser()
    await useDatabaseStore().createDatabase()
    expect(await keysOf(copies)).toEqual([2])
  })

  it('begins without the rights that an unreadable session left behind', async () => {
    await signIn(maryam)
    // `LastUserId` is set only when the emptying is done, and one tick later it is in storage.
    // Both are needed, or the next sign-in would count as another user's and empty the lists for
    // that reason.
    await soon(() => expect(useUserStore().LastUserId).toBe(maryam.id))
    await nextTick()
    localStorage.setItem('SecretInfo', 'damaged')
    loadPage()
    // The same id 7 signs in, so nothing is handed over. It is the new token that makes
    // `applyAnswer` empty the lists; otherwise "Surface_Rain_C" would stay beside the new right.
    await signIn({ ...maryam, access: ['Surface_Snow_C'] })

    expect(useUserStore().Accesses).toEqual(['Surface_Snow_C'])
  })

  it('keeps a one-time code in memory only, until the new password is set', async () => {
    answers['/password_reset_code'] = { ActiveType: 'ForgetPassword', code: '123456', expired_at: 120 }
    await useUserStore().accountRequest('/password_reset_code')
    const { Activation } = useUserStore()
    expect(Activation).toMatchObject({ type: 'ForgetPassword', code: '123456', total: 120 })
    // The answer gives the time left in seconds, the store keeps a point in time. Of the 120
    // seconds, ten are allowed for a slow run.
    expect(Date.parse(Activation.expired_at ?? '') - Date.now()).toBeGreaterThan(110_000)

    loadPage()
    expect(useUserStore().Activation).toEqual({ ...Activation, code: undefined, came_at: undefined })

    // Loading the page has already dropped the code. It is fetched again so that the last check
    // proves that setting the password removes it.
    await useUserStore().accountRequest('/password_reset_code')
    await useUserStore().accountRequest('/set-new-password')
    expect(useUserStore().Activation.code).toBeUndefined()
  })
})

describe("the record of somebody else's new account", () => {
  beforeEach(async () => {
    await signIn()
    await soon(() => expect(useDatabaseStore().DBCreated).toBe(true))
    await useDatabaseStore().putRecord(copies, 1, { id: 1 })
    await writeDraft('7 Well', 'a census record in preparation')
  })

  // The answer names user 8 without a token while user 7 is signed in, so `ownPart` lets through
  // only what concerns the code. Even the stations in it must not reach the list.
  it('changes neither the session nor the device', async () => {
    const Stations = [{ id: 3, type: 13, name: 'گلمکان' }]
    answers['/register'] = { Model: reza, Stations, ActiveType: 'Activation', username: '0915' }
    await useUserStore().accountRequest('/register', {}, true)
    await useDatabaseStore().createDatabase()

    expect(useRequestStore()).toMatchObject({ Token: '7|secret', User: { id: 7 } })
    expect(useUserStore()).toMatchObject({ Accesses: maryam.access, Stations: [], LastUserId: 7 })
    expect(useUserStore().Activation).toMatchObject({ type: 'Activation', username: '0915' })
    expect(await keysOf(copies)).toEqual([1])
    expect(await readDraft('7 Well')).toBeDefined()
  })

  // A token makes the same kind of answer a sign-in: session, `LastUserId` and tables all pass to
  // user 8.
  it('changes both with a new token', async () => {
    answers['/register'] = { Model: reza, Token: '8|secret', Device }
    await useUserStore().accountRequest('/register', {}, true)

    expect(useRequestStore()).toMatchObject({ Token: '8|secret', User: { id: 8 } })
    await soon(async () => expect(await keysOf(copies)).toEqual([]))
  })
})

describe('a fresh record of the user', () => {
  beforeEach(async () => {
    await signIn()
    await soon(() => expect(useDatabaseStore().DBCreated).toBe(true))
    await useDatabaseStore().putRecord(copies, 1, { id: 1, name: 'چاه' })
    await useDatabaseStore().putRecord('SyncTable', 'r1', { db_key: 'r1' })
  })

  // `codeText` brings both companies to three digits, so 10 and "010" are equal. Compared as they
  // come, they would empty the tables and restart the app.
  it('leaves the device alone when the company is the same in other words', async () => {
    answers['/user'] = { Model: { ...maryam, company: '010' } }
    await reload()
    await useUserStore().initUser()
    await useDatabaseStore().createDatabase()

    expect(await keysOf(copies)).toEqual([1])
    expect(load).not.toHaveBeenCalled()
  })

  it('starts the app anew for another company, with the unsent work, once no form is open', async () => {
    answers['/user'] = { Token: '7|renewed', Model: { ...maryam, company: '011', state: 9 } }
    // With a form open, only the renewed token is taken over. Company 10 stays, and `RefreshedAt`
    // becomes 0 to show that the record is still owed.
    useAppStore().OpenForms = 1
    await useUserStore().initUser()
    expect(await keysOf(copies)).toEqual([1])
    expect(useRequestStore()).toMatchObject({ Token: '7|renewed', User: { company: 10 } })

    // The same answer is now applied in full: tables emptied, one restart, and state 9 kept as
    // "09".
    useAppStore().OpenForms = 0
    await useUserStore().initUser()
    await soon(() => expect(load).toHaveBeenCalledTimes(1))
    await reload()

    expect(await keysOf(copies)).toEqual([])
    expect(await keysOf('SyncTable')).toEqual(['r1'])
    expect(useRequestStore()).toMatchObject({ Token: '7|renewed', User: { company: '011' }, State: '09' })
  })

  it('goes on with the first company of a user, and with tables to be filled anew', async () => {
    // Without a former company the change still empties the copies, but `applyAnswer` goes on to
    // create the database instead of loading the start page.
    useRequestStore().User = { ...maryam, company: null }
    answers['/update'] = { Model: maryam }
    await useUserStore().accountRequest('/update')
    await soon(async () => expect(await keysOf(copies)).toEqual([]))
    await soon(() => expect(useDatabaseStore().DBCreated).toBe(true))

    expect(await keysOf('SyncTable')).toEqual(['r1'])
    expect(load).not.toHaveBeenCalled()
    expect(useRequestStore().User).toMatchObject({ company: 10 })
  })

  it('replaces rights and grants by those that it names', async () => {
    answers['/login'] = {}
    const Tools = [
      { id: 1, type: 'ph' },
      { id: 2, type: 'ec' },
    ]
    answers['/update'] = { Sources: [{ type: 'Rain' }, { type: 'Snow' }], Tools }
    await useUserStore().accountRequest('/update')
    await soon(async () => expect(await keysOf('AppSetting')).toEqual(['Rain', 'Snow', 'Tools']))

    const Model = { ...maryam, access: ['Surface_Snow_C'] }
    // Only an answer on "/user" names all grants, so "Rain" goes here, while "/update" would have
    // left it. The "Tools" row is spared by its key and overwritten, which moves the second tool
    // to position 0.
    answers['/user'] = { Model, Sources: [{ type: 'Snow' }], Tools: Tools.slice(1) }
    await useUserStore().initUser()
    const tools = () => useDatabaseStore().getRecord('AppSetting', 'Tools')
    await soon(async () => expect(await tools()).toEqual({ 0: Tools[1], key: 'Tools' }))
    expect(await keysOf('AppSetting')).toEqual(['Snow', 'Tools'])
    expect(useUserStore().Accesses).toEqual(['Surface_Snow_C'])

    // What the server has refused before is only sent again for something new.
    const { GrantsKept } = useUserStore()
    // An identical answer gives the same JSON text as `latestGrants` and leaves the counter alone.
    // The empty lists that follow differ from it, so the counter rises by exactly one.
    await useUserStore().initUser()
    answers['/user'] = { Model, Sources: [], Tools: [] }
    await useUserStore().initUser()
    await soon(async () => expect(await keysOf('AppSetting')).toEqual(['Tools']))
    await soon(() => expect(useUserStore().GrantsKept).toBe(GrantsKept + 1))
  })

  // A token on "/user" renews the key and is no sign-in. Treated as one, it would empty the
  // stations and begin the notifications anew.
  it('may bring a new key to the session, which goes on', async () => {
    useUserStore().Stations = [{ id: 3, type: 13, name: 'گلمکان' }]
    useNotifyStore().HasNotification = true
    answers['/user'] = { Model: maryam, Token: '7|renewed' }
    await useUserStore().initUser()

    expect(useRequestStore().Token).toBe('7|renewed')
    expect(useUserStore().Stations).toHaveLength(1)
    expect(useNotifyStore().HasNotification).toBe(true)
  })

  it.each(['', 'null', '{}', '[]', '{"Model":[]}'])('changes nothing when the answer is "%s"', async body => {
    answers['/user'] = { status: 200, body }
    await reload()
    await useUserStore().initUser()
    await useDatabaseStore().createDatabase()

    expect(useUserStore()).toMatchObject({ Accesses: ['Surface_Rain_C'], Rules: ['10_a'] })
    expect(useRequestStore().User).toMatchObject({ id: 7 })
    expect(await keysOf(copies)).toEqual([1])
  })

  it('brings no session back that has ended in another tab meanwhile', async () => {
    answers['/user'] = { Model: maryam, Token: '7|renewed' }
    const refreshed = useUserStore().initUser()
    // The request has already noted its token when the session ends here. Its reply then finds no
    // token in the store and is dropped, although it brings a renewed one.
    useRequestStore().$patch({ User: null, Token: null, DeviceSecret: null })
    await refreshed

    expect(useRequestStore()).toMatchObject({ User: null, Token: null })
    expect(useUserStore().Accesses).toEqual([])
  })

  it('is asked for again while another request is under way', async () => {
    const other = useRequestStore().apiRequest('/sources')
    await Promise.all([other, useUserStore().initUser()])

    // The refresh waits for its turn behind "/sources" instead of being given up.
    expect(sent.map(({ path }) => path)).toEqual(['/login', '/sources', '/user'])
  })

  it('waits for a connection, and then for the end of an open form', async () => {
    const [network, app] = [useNetworkStore(), useAppStore()]
    const posted = () => sent.filter(({ path }) => path === '/user').length
    network.connected = false
    await useUserStore().initUser()
    // The form is opened before the connection returns, so the condition that `initUser` watches
    // stays false. It turns true when the form closes, and since the watcher runs once, one
    // request follows.
    app.OpenForms = 1
    network.connected = true
    await nextTick()
    expect(posted()).toBe(0)

    app.OpenForms = 0
    await soon(() => expect(posted()).toBe(1))
  })
})

describe('a sign-out', () => {
  beforeEach(async () => {
    await signIn()
    await soon(() => expect(useDatabaseStore().DBCreated).toBe(true))
    await useDatabaseStore().putRecord(copies, 1, { id: 1 })
    // One row and one draft for each of users 7 and 8, so a test can tell apart what a sign-out
    // must take and what it must leave.
    await useDatabaseStore().saveBulk('SyncTable', [
      { db_key: 'mine', queued_by: 7 },
      { db_key: 'theirs', queued_by: 8 },
    ])
    await writeDraft('7 WellForm', { db_key: 'begun' })
    await writeDraft('8 WellForm', { db_key: 'begun by another' })
  })

  // Statuses 401 and 419 mean that the server no longer knows the session, so the device lets go
  // of it as after a success.
  it.each([
    { because: 'the server agrees', answer: {} },
    { because: 'the server has ended the session already', answer: { status: 401 } },
    { because: 'the session is out of date', answer: { status: 419 } },
  ])('leaves only the unsent work of others, and starts anew, when $because', async ({ answer }) => {
    answers['/logout'] = answer
    // A failing push service must not keep the rest of the clean-up or the restart from happening.
    vi.spyOn(useNotifyStore(), 'unregisterNotifications').mockRejectedValue(new Error('no push service'))
    // `Report` is a record of the user and has to go; the order in `Reports` is an option of a
    // list and stays.
    Object.assign(useModelStore(), { Report: { id: 5, user: maryam }, Reports: { order: 'created_at' } })
    useUserStore().Activation = { username: 'maryam' }
    await useUserStore().accountRequest('/logout')
    await soon(() => expect(load).toHaveBeenCalledTimes(1))
    await reload()

    expect(useRequestStore()).toMatchObject({ Token: null, User: null, DeviceSecret: null })
    expect(useUserStore()).toMatchObject({ Accesses: [], Rules: [], Activation: {} })
    expect(useModelStore()).toMatchObject({ Report: null, Reports: { order: 'created_at' } })
    expect(await keysOf(copies)).toEqual([])
    expect(await keysOf('SyncTable')).toEqual(['theirs'])
    expect(await readDraft('7 WellForm')).toBeUndefined()
    expect(await readDraft('8 WellForm')).toBeDefined()
  })

  it('holds when the device dies before the browser has written it', async () => {
    await signIn(maryam, '21|over')
    useModelStore().Report = { id: 5, user: maryam }
    const bringBack = await savedPage()
    await useUserStore().accountRequest('/logout')
    await soon(() => expect(load).toHaveBeenCalledTimes(1))

    // Puts the session with "21|over" back into storage. `settleSession` knows that token from the
    // note of the sign-out and ends the session again.
    bringBack()
    await start()
    expect(useRequestStore()).toMatchObject({ Token: null, User: null, DeviceSecret: null })
    expect(useUserStore()).toMatchObject({ Accesses: [], LastUserId: null })
    expect(useModelStore().Report).toBeNull()

    // The note applies to the token that was signed out, so a later session of the same user has
    // to survive a start.
    await signIn(maryam, '22|new')
    await start()
    expect(useRequestStore().Token).toBe('22|new')
  })

  it.each([
    { when: 'at the next start', next: start },
    { when: 'before a sign-in in another tab', next: () => loadPage() },
  ])('that a closed page has cut off is finished $when, and takes nothing else', async ({ next }) => {
    await cutOff(() => useUserStore().accountRequest('/logout'))

    await next()
    await signIn(maryam, '23|new')
    await soon(() => expect(useDatabaseStore().DBCreated).toBe(true))
    expect(await keysOf(copies)).toEqual([])
    expect(await keysOf('SyncTable')).toEqual(['theirs'])

    // New work of user 7, the very user whose rows the cut-off sign-out was to take. If the note
    // were still there, the next start would delete this row too.
    await useDatabaseStore().putRecord('SyncTable', 'new', { db_key: 'new', queued_by: 7 })
    await start()
    expect(await keysOf('SyncTable')).toEqual(['new', 'theirs'])
  })

  it('knows what the user has not sent even while the app still starts', async () => {
    loadPage()

    // Two are the queued row "mine" and the draft "begun". The next draft takes the place of
    // "begun" and has the key of the queued row, so both count as one record.
    expect(await useUserStore().countUnsent()).toBe(2)
    await writeDraft('7 WellForm', { db_key: 'mine' }) // the one that waits
    expect(await useUserStore().countUnsent()).toBe(1)
  })

  it('starts anew even when the push service never answers', async () => {
    vi.spyOn(useNotifyStore(), 'unregisterNotifications').mockReturnValue(new Promise(() => {}))
    // Only `setTimeout` is replaced, which is enough to let the 10 seconds of `cleanUpPatience`
    // pass at once. The race then ends without the push service.
    vi.useFakeTimers({ toFake: ['setTimeout'] })
    await useUserStore().accountRequest('/logout')
    await vi.advanceTimersByTimeAsync(10_000)
    vi.useRealTimers()

    expect(load).toHaveBeenCalledTimes(1)
  })

  // Status 500 does not tell whether the session has ended, so the token and the tables stay and
  // the user can try again.
  it('does not happen while the server fails', async () => {
    answers['/logout'] = { status: 500 }
    await useUserStore().accountRequest('/logout')

    expect(useRequestStore().Token).toBe('7|secret')
    expect(await keysOf(copies)).toEqual([1])
  })
})

it('starts with empty lists when what the device kept of them is damaged', () => {
  // The text breaks off in the middle, so it cannot be parsed. Each store has to fall back to its
  // own defaults instead of failing at the start.
  for (const name of ['user', 'model', 'app']) localStorage.setItem(name, '{"Accesses":["Surf')
  loadPage()

  expect(useUserStore().Accesses).toEqual([])
  expect(useModelStore().Reports.order).toBe('rpt_at')
  expect(useAppStore().InstallTemporary).toBeNull()
})

it('keeps the colleagues in step with the server', async () => {
  await signIn()
  await soon(() => expect(useDatabaseStore().DBCreated).toBe(true))
  const colleague = { id: 1, first_name: 'علی', last_name: 'راد', post: 'کارشناس', rule: '10_b' }
  // The third person lacks a last name, a post and a rule, and is left out. The list is not in
  // order of date, so the newest date must be searched for.
  answers['/reference-users'] = [
    { ...colleague, id: 2, updated_at: '2025-02-01' },
    { ...colleague, updated_at: '2025-01-01' },
    { id: 3, first_name: 'بدون سمت', updated_at: '2025-03-01' },
  ]
  const user = useUserStore()
  user.get_references()
  // `\w` matches no hyphen, so a plain date such as "2025-02-01" would not pass here.
  await soon(() => expect(user.RefUpdatedAt).toMatch(/^\w{10}$/))
  expect(user.ReferenceLoading).toBe(false)

  answers['/reference-users'] = { status: 500 }
  user.get_references()
  // The date sent is the newest among the usable colleagues, not the "2025-03-01" of the one left
  // out. After the failure the loading mark must still be taken back.
  await soon(() => expect(sent.at(-1)?.fields).toEqual({ LastUpdated: '2025-02-01' }))
  await soon(() => expect(user.ReferenceLoading).toBe(false))
})
