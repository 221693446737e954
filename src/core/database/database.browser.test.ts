/*
 * Runs the database actions against real workers and the browser's own IndexedDB, from the first
 * start to deletion and failure. A test loads one or more pages, each with its own worker, over
 * the one database they share, as tabs or reloads would. To check what really lies on the device,
 * or to plant what another build left, it goes to IndexedDB directly, past the worker and its key.
 * After each test the workers are ended and the database is deleted, so every test starts from
 * nothing.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { createDatabaseClient } from './databaseClient'
import { createDatabaseActions, startDatabaseWorker } from './databaseStore'
import { openDatabase } from './localDatabase'
import { resultOf } from './resultOf'
import { databaseName, encryptedTables, rowsHoldSince, schema, type TableName } from './schema'

// Two secrets that the server issued to the device "phone-1", with different passwords inside.
const firstSecret = 'AAECAwQFBgcICQoLDA0ODzplMfwRglpRAMIiQWabAz8='
const secondSecret = 'Dw4NDAsKCQgHBgUEAwIBALKZvqg74XI1oIpJKcfrYxU='

/**
 * Written out by hand, so a table gained or lost in the schema fails the exact comparison in the
 * older-build test.
 */
const allTables: TableName[] = [
  'SyncTable',
  'AppSetting',
  'Curators',
  'Users',
  'Surveys',
  'ReferenceUsers',
  'Tools',
  'Sources',
  'Reports',
  'FlowMeters',
  'Notifications',
]

const workers: Worker[] = []

/** What a page has after it was loaded: a new worker and a new door over the database that the device keeps. */
function loadPage({ secret = firstSecret as string | null, mounted = false } = {}) {
  const worker = startDatabaseWorker()
  workers.push(worker)
  // The spy still passes messages on to the worker; it only records them, so that sent() can list
  // their types in order.
  const send = vi.spyOn(worker, 'postMessage')
  const session = { DeviceSecret: secret }
  const app = { Mounted: mounted }
  const device = { DeviceID: { identifier: 'phone-1' }, getDeviceID: async () => {} }
  const sent = () => send.mock.calls.map(([{ type }]) => type)
  return {
    ...createDatabaseActions(createDatabaseClient(worker), { session, app, device }),
    session,
    worker,
    sent,
  }
}

/**
 * Waits for the database, because before that a page that isn't mounted answers its calls
 * neutrally without asking the worker.
 */
async function openPage(secret = firstSecret) {
  const page = loadPage({ secret })
  await page.createDatabase()
  return page
}

/** Makes a database as another build left it. */
async function leaveDatabase(
  version: number,
  rows: Record<string, object[]>,
  indexes: Record<string, string[]> = {},
) {
  // Dexie multiplies its version numbers by ten for IndexedDB: version 2 is stored as 20, and
  // Dexie reads it as 2 again.
  const request = indexedDB.open(databaseName, version * 10)
  request.onupgradeneeded = () =>
    Object.entries(rows).forEach(([name, records]) => {
      const table = request.result.createObjectStore(name, {
        keyPath: name === 'SyncTable' ? 'db_key' : 'id',
      })
      indexes[name]?.forEach(index => table.createIndex(index, index))
      records.forEach(record => table.put(record))
    })
  const database = await resultOf(request)
  // A connection left open here could hold up the next upgrade or deletion of the database.
  database.close()
}

/** The rows as they lie on the device. */
async function storedRows(table: string) {
  // Without a version number the database opens at whichever version it has, so this never
  // triggers an upgrade.
  const database = await resultOf(indexedDB.open(databaseName))
  const rows = await resultOf(database.transaction(table).objectStore(table).getAll())
  database.close()
  return rows
}

beforeEach(() => vi.spyOn(navigator.storage, 'persist').mockResolvedValue(true))

afterEach(async () => {
  vi.restoreAllMocks()
  // The workers go first, since their open connections could block the deletion below. splice(0)
  // also empties the list for the next test.
  workers.splice(0).forEach(worker => worker.terminate())
  await resultOf(indexedDB.deleteDatabase(databaseName))
})

describe('what the device keeps', () => {
  it('is read back after a reload, and lies there encrypted', async () => {
    // 1201 rows make two full batches of 500 and a rest of 201. The progress is rounded: 500 /
    // 1201 gives 42 percent, 1000 / 1201 gives 83.
    const rows = Array.from({ length: 1201 }, (_, id) => ({
      id,
      type: 11,
      name: `ایستگاه ${id}`,
      river: null,
    }))
    const onProgress = vi.fn()
    const page = await openPage()

    expect(await page.saveBulk('Sources', rows, onProgress)).toBe(1201)
    expect(onProgress.mock.calls.map(([{ processed, percentage }]) => [processed, percentage])).toEqual([
      [500, 42],
      [1000, 83],
      [1201, 100],
    ])
    // With the first worker gone, the rows below can come only from the device.
    page.worker.terminate()

    expect(await (await openPage()).getRecords('Sources')).toEqual(rows)
    // getAll() returns rows in key order, so position 7 holds id 7. Only the key and the index
    // field stay readable; name and river are inside the encrypted data. The 12 bytes of the iv
    // make exactly 16 base64 characters, without padding.
    expect((await storedRows('Sources'))[7]).toEqual({
      id: 7,
      type: 11,
      encrypted: { iv: expect.stringMatching(/^.{16}$/), data: expect.stringMatching(/^[\w+/]+=*$/) },
    })
  })

  it('can be read without the key only in two tables', async () => {
    const page = await openPage()
    await Promise.all(allTables.map(table => page.addRecord(table, 'k', { ...keysOf(table), name: 'سارا' })))

    const stored = await Promise.all(allTables.map(async table => ({ table, rows: await storedRows(table) })))
    const readable = stored.filter(({ rows }) => JSON.stringify(rows).includes('سارا'))
    expect(readable.map(({ table }) => table)).toEqual(['SyncTable', 'Surveys'])
  })

  it('holds unsent work with its files, written from a reactive form', async () => {
    const photo = new File(['jpeg'], 'photo.jpg', { type: 'image/jpeg' })
    const report = reactive({ db_key: 'rain_abc', source: { id: 5 }, Files: [photo], errors: null })
    const page = await openPage()

    // The spread copies only the top level: source and Files are still reactive proxies, which
    // postMessage can't clone, so they must be unwrapped on the way. The empty key doesn't matter,
    // as the row is stored under its own db_key.
    await page.putRecord('SyncTable', '', { ...report })

    const [kept] = await (await openPage()).getRecords('SyncTable')
    expect(kept).toEqual({ db_key: 'rain_abc', source: { id: 5 }, Files: [expect.any(File)], errors: null })
    expect(await (kept?.Files as File[])[0]?.text()).toBe('jpeg')
    expect(navigator.storage.persist).toHaveBeenCalledOnce()
  })
})

it('writes unsent work to the disk itself, and the rest when the device has time', async () => {
  const database = await openDatabase()
  // Asks the native transaction beneath Dexie's for the durability that the browser was really
  // given.
  const durability = (table: string) =>
    database.transaction('rw', table, ({ idbtrans }) => idbtrans.durability)

  expect(await durability('SyncTable')).toBe('strict')
  expect(await durability('Sources')).toBe('default')
  database.close()
})

describe('the start', () => {
  it('answers neutrally until the app stands or the database is made', async () => {
    const page = loadPage()

    expect(await page.getRecords('Sources')).toEqual([])
    expect(await page.getRecord('Sources', 1)).toEqual({})
    expect(await page.getRecordsCounts('SyncTable')).toBe(0)
    expect(await page.putRecord('SyncTable', 'a', { db_key: 'a' })).toBeUndefined()
    expect(await page.deleteDatabase()).toBeUndefined()
    // The neutral answers come from the page itself; not one message reached the worker.
    expect(page.sent()).toEqual([])
  })

  it('makes the database once for all who ask, and nothing for a signed-out user', async () => {
    const page = loadPage()
    const [result, same] = await Promise.all([page.createDatabase(), page.createDatabase()])

    expect(result).toEqual({ version: 3, tables: expect.arrayContaining(allTables) })
    // toBe, not toEqual: both callers must get the very same answer, not one each from two
    // creations.
    expect(same).toBe(result)
    expect(page.DBCreated.value).toBe(true)
    expect(await page.createDatabase()).toBeUndefined()
    // The key goes ahead of the creation, so the worker has it when it opens the database and
    // tries it on the stored rows. The third call added no message.
    expect(page.sent()).toEqual(['SET_SECRET_KEY', 'CREATE_DB'])

    const signedOut = loadPage({ secret: null })
    expect(await signedOut.createDatabase()).toBeUndefined()
    expect(signedOut.sent()).toEqual([])
  })

  it('ends with the key of a secret that came meanwhile', async () => {
    const page = loadPage()
    const started = page.createDatabase()
    // The first creation is still under way with the old secret. If the second call merely joined
    // it, the user below would be encrypted with the old key, and a page with the second secret
    // couldn't read it.
    page.session.DeviceSecret = secondSecret
    await Promise.all([started, page.createDatabase()])
    await page.putRecord('Users', 1, { id: 1, first_name: 'سارا' })

    expect(await (await openPage(secondSecret)).getRecord('Users', 1)).toEqual({ id: 1, first_name: 'سارا' })
  })

  it('lets rows wait that come while a new key is tried on the old ones', async () => {
    const page = await openPage()
    const row = (table: keyof typeof schema, name: string) => ({ ...keysOf(table), name })
    await Promise.all(encryptedTables.map(table => page.addRecord(table, 'k', row(table, 'old'))))

    const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ])
    // Deliberately not awaited: the puts are sent while the worker may still be trying the new key
    // on the old rows. A row written too early could be cleared along with them, so exactly the
    // new row must be left in each table.
    page.setSecretKey(key)
    await Promise.all(encryptedTables.map(table => page.putRecord(table, 'k', row(table, 'new'))))

    const kept = await Promise.all(encryptedTables.map(table => page.getRecords(table)))
    expect(kept).toEqual(encryptedTables.map(table => [row(table, 'new')]))
  })

  it('works before the database was asked for, but keeps no secret without a key', async () => {
    const page = loadPage({ secret: null, mounted: true })

    // A mounted app opens the way to the worker without createDatabase(). Unsent work isn't
    // encrypted and needs no key, while a row for Tools is refused rather than stored readable.
    await page.putRecord('SyncTable', 'a', { db_key: 'a' })
    expect(await page.getRecordsCounts('SyncTable')).toBe(1)
    await expect(page.putRecord('Tools', '', { type_id: 'ph_1' })).rejects.toThrow(
      'Encryption key is not initialized for table "Tools".',
    )
  })
})

it('keeps the rows of a table through a new version, unless it or its rows have changed', async () => {
  const times = ['updated_at', 'created_at']
  const rows = [{ id: 1 }]
  // Only Users fits the present schema in full. Sources comes without its type index, Tools is
  // keyed by id instead of type_id, and Missions is no longer a table at all.
  await leaveDatabase(
    2,
    { Users: rows, ReferenceUsers: rows, Sources: rows, Tools: rows, Missions: rows },
    { Users: times, ReferenceUsers: times, Sources: times, Tools: times },
  )
  rowsHoldSince.ReferenceUsers = 3 // they have another form since then; the others lack an index and have another key

  // Opened in this thread and not in a worker, because a worker has its own copy of the module and
  // wouldn't see the change to rowsHoldSince.
  const database = await openDatabase()
  // The object is shared by the whole module; left in place, the entry would also affect later
  // tests that open the database here.
  delete rowsHoldSince.ReferenceUsers

  const counts = database.tables.map(async table => [table.name, await table.count()])
  expect(Object.fromEntries(await Promise.all(counts))).toEqual({
    ...Object.fromEntries(allTables.map(name => [name, 0])),
    Users: 1,
  })
  database.close()
})

describe('unsent work survives', () => {
  // One row of user 7, one of user 8 and one without an owner.
  const queue = [
    { db_key: 'a', queued_by: 7, photo: new Blob(['x']) },
    { db_key: 'b', queued_by: 8 },
    { db_key: 'c' },
  ]
  const keysLeft = async () => (await storedRows('SyncTable')).map(({ db_key }) => db_key)

  it('a database of an older build, which is made anew', async () => {
    await leaveDatabase(1, { SyncTable: queue, Sources: [{ id: 1, old: true }], Missions: [{ id: 1 }] })

    const page = loadPage()
    const result = await page.createDatabase()

    expect(result?.version).toBe(3)
    expect([...(result?.tables ?? [])].sort()).toEqual([...allTables].sort())
    expect(await page.getRecords('Sources')).toEqual([])
    expect(await page.getRecords('SyncTable')).toEqual(queue)
  })

  it.each([
    { when: 'while the page stands', reload: false },
    { when: 'at the next start', reload: true },
  ])('another key, which empties only the copies that it cannot read, $when', async ({ reload }) => {
    let page = await openPage()
    await page.saveBulk('SyncTable', queue)
    await Promise.all(
      encryptedTables.map(table => page.addRecord(table, 'k', { ...keysOf(table), name: 'x' })),
    )

    // Both ways lead to the same check by different paths. With the database open, the worker
    // tries the key as soon as it is set; after a reload it gets the key first and tries it on
    // opening.
    if (reload) page = loadPage()
    page.session.DeviceSecret = secondSecret
    await page.createDatabase()

    expect(await Promise.all(encryptedTables.map(table => page.getRecordsCounts(table)))).toEqual(
      encryptedTables.map(() => 0),
    )
    expect(await page.getRecordsCounts('SyncTable')).toBe(3)
  })

  // For 'others', the string '7' must match the number 7 in queued_by. So a goes with its user, c
  // goes too because it names no owner, and only b stays.
  it.each([
    { keep: { queue: 'all' } as const, left: ['a', 'b', 'c'], because: 'the company changed' },
    { keep: { queue: 'others', userId: '7' } as const, left: ['b'], because: 'user 7 signs out' },
    { keep: undefined, left: [], because: 'everything is to go' },
  ])('a deleted database as far as it should: $because', async ({ keep, left }) => {
    const page = await openPage()
    await page.saveBulk('SyncTable', queue)
    await page.putRecord('Tools', 'ph_1', { type_id: 'ph_1' })

    expect(await page.deleteDatabase(keep)).toBe(true)
    expect(page.DBCreated.value).toBe(false)

    // Made again before counting: an unmounted page without a database would answer 0 by itself,
    // and after a full deletion keysLeft() would find no table to read.
    await page.createDatabase()
    expect(await keysLeft()).toEqual(left)
    expect(await page.getRecordsCounts('Tools')).toBe(0)
  })

  // The different pauses stop the worker at different points of the deletion; at none of them may
  // a row of unsent work be missing.
  it.each([0, 1, 2, 4, 8])('a page that is closed %i ms after the deletion began', async pause => {
    const page = await openPage()
    await page.saveBulk('SyncTable', queue)

    // Not awaited, since a worker that is terminated may never answer.
    page.deleteDatabase({ queue: 'all' })
    await new Promise(resolve => setTimeout(resolve, pause))
    page.worker.terminate()

    expect(await (await openPage()).getRecordsCounts('SyncTable')).toBe(3)
  })
})

/**
 * Gives every unencrypted field of a table, its key included, the value 'k', which makes a row
 * that fits any table. As a const it can be used above only inside tests, which run after this
 * line.
 */
const keysOf = (table: keyof typeof schema) => Object.fromEntries(schema[table].map(field => [field, 'k']))

describe('rows', () => {
  it('are merged, replaced and never moved', async () => {
    const page = await openPage()
    const row = () => page.getRecord('Reports', '11_1')

    // An update of a row that doesn't exist changes 0 rows and creates none, whereas addRecord
    // creates it, or merges into it when it exists.
    expect(await page.updateRecord('Reports', '11_1', { level: 1 })).toBe(0)
    await page.addRecord('Reports', '11_1', { type_id: '11_1', level: 1, note: 'یک' })
    await page.addRecord('Reports', '11_1', { level: 2 })
    expect(await row()).toEqual({ type_id: '11_1', level: 2, note: 'یک' })
    // The key in the changes is overruled: level becomes 3, but the row stays 11_1 and no 11_9
    // appears.
    expect(await page.updateRecord('Reports', '11_1', { type_id: '11_9', level: 3 })).toBe(1)
    expect(await row()).toEqual({ type_id: '11_1', level: 3, note: 'یک' })
    // A put replaces the whole row, so the note is gone afterwards.
    await page.putRecord('Reports', '11_1', { type_id: '11_1', level: 4 })
    expect(await row()).toEqual({ type_id: '11_1', level: 4 })
    await page.deleteRecord('Reports', '11_1')
    expect(await row()).toBeUndefined()
  })

  it.each(['Curators', 'SyncTable'] as const)('of %s take changes from two tabs at once', async table => {
    const [here, there] = [await openPage(), await openPage()]
    const key = schema[table][0]
    const changes = Array.from({ length: 20 }, (_, slot) => ({ [key]: 'day', [`slot${slot}`]: slot }))

    // Even slots go through one worker and odd ones through the other, all to the same row. Only a
    // transaction that spans reading and writing keeps all 20; otherwise one tab would write back
    // a row that lacks the other's slot.
    await Promise.all(
      changes.map((change, slot) => (slot % 2 ? here : there).addRecord(table, 'day', change)),
    )

    expect(await here.getRecord(table, 'day')).toEqual(Object.assign({}, ...changes))
  })

  it('are found by key, prefix, index and order', async () => {
    const page = await openPage()
    const rows = [
      { type_id: '11_1', updated_at: '2024-01-03', rpt_at: '3' },
      { type_id: '11_2', updated_at: '2024-01-03', rpt_at: '1' },
      { type_id: '11_3', rpt_at: '2' },
      { type_id: '21_1', updated_at: '2024-01-09', rpt_at: '0' },
    ].map(row => ({ ...row, note: row.type_id }))
    await page.saveBulk('Reports', rows)
    const keys = async (found: Promise<object[]>) => (await found).map(row => 'type_id' in row && row.type_id)

    expect(await page.lastRecord('Reports')).toEqual(rows[3])
    // 11_1 and 11_2 share the newest date, so the later key wins; 11_3 has no date and would count
    // only if no selected row had one.
    expect(await page.lastRecord('Reports', 'type_id', '11_')).toEqual(rows[1])
    expect(await page.lastRecord('Reports', 'type_id', '99_')).toBeNull()
    expect(await keys(page.getRecords('Reports', 'type_id', '11_'))).toEqual(['11_1', '11_2', '11_3'])
    // A prefix on 'id' is ignored, so all four rows come back.
    expect(await keys(page.getRecords('Reports', 'id', '11_'))).toHaveLength(4)
    expect(await page.getRecordsCounts('Reports', 'type_id', '11_')).toBe(3)
    expect(await keys(page.getOrderRecords('Reports', 'rpt_at'))).toEqual(['21_1', '11_2', '11_3', '11_1'])
    expect(await keys(page.getOrderRecords('Reports', 'rpt_at', 'type_id', '11'))).toEqual([
      '11_2',
      '11_3',
      '11_1',
    ])
    expect(await page.getSortedKeys('Reports', 'rpt_at', true)).toEqual(['11_1', '11_3', '11_2', '21_1'])
    // Rows without the field aren't in its index; their keys follow at the end instead of being
    // lost, here 11_3.
    expect(await page.getSortedKeys('Reports', 'updated_at', false, 'type_id', '11_')).toEqual([
      '11_1',
      '11_2',
      '11_3',
    ])
    // The rows come in the order of the keys asked for, and the unknown 11_7 is left out without a
    // gap.
    expect(await page.getRecordsOf('Reports', ['11_3', '11_7', '11_1'])).toEqual([rows[2], rows[0]])
    expect(await page.getQueryRecords('Reports', 'rpt_at', '2')).toEqual([rows[2]])
    // The values are searched once each and in sorted order: 0 finds 21_1, 2 finds 11_3 a single
    // time although asked for twice, and 7 finds nothing.
    expect(await keys(page.getAnyOfRecords('Reports', 'rpt_at', ['2', '0', '7', '2']))).toEqual([
      '21_1',
      '11_3',
    ])
  })
})

describe('trouble', () => {
  it('of one request leaves the others alone', async () => {
    const page = await openPage()
    // Left unanswered on purpose while the two requests below fail: the first names an unknown
    // table, the second needs an updated_at index that Curators lacks.
    const saved = page.putRecord('Tools', 'ph_1', { type_id: 'ph_1' })

    await expect(page.getRecords('Missions' as 'Tools')).rejects.toThrow('Missions')
    await expect(page.lastRecord('Curators')).rejects.toThrow('updated_at')
    expect(await saved).toBe('Tools')
  })

  it('leaves the database of a newer build as it is, unless it is empty', async () => {
    await leaveDatabase(4, { Sources: [{ id: 1 }], Weather: [] })
    expect(await loadPage().createDatabase()).toEqual({ version: 4, tables: ['Sources', 'Weather'] })

    // The page must count as mounted, or deleteDatabase() would do nothing. With the newer
    // database gone, an empty one of version 4 can take its place, and that one is replaced by
    // version 3.
    await loadPage({ mounted: true }).deleteDatabase()
    await leaveDatabase(4, {})
    expect(await loadPage().createDatabase()).toMatchObject({ version: 3, tables: { length: 11 } })
  })

  it('does not follow when the database is deleted or upgraded, here or in another tab', async () => {
    const here = loadPage({ mounted: true })
    await here.createDatabase()
    const tool = { type_id: 'ph_1', name: 'متر' }
    await here.putRecord('Tools', 'ph_1', tool)

    // The other tab's deletion closes the connection of this page's worker, which has to open a
    // new, empty database for the next request.
    await (await openPage()).deleteDatabase()
    expect(await here.getRecords('Tools')).toEqual([])

    // The put follows without waiting and must land in the database made after the deletion, not
    // in the one being deleted.
    here.deleteDatabase()
    await here.putRecord('Tools', 'ph_1', tool)
    // Upgrades the database from outside and only adds Weather; the tool stays and must be found
    // once the worker has reopened it.
    await leaveDatabase(4, { Weather: [] })
    expect(await here.getRecords('Tools')).toEqual([tool])
  })

  it('in the worker itself rejects the calls', async () => {
    const script = URL.createObjectURL(new Blob(['onmessage = () => { throw new Error("out of memory") }']))
    const failing = createDatabaseClient(new Worker(script))
    await expect(failing('CREATE_DB', {})).rejects.toThrow('out of memory')

    const missing = createDatabaseClient(new Worker('/no-such-script.js', { type: 'module' }))
    await expect(missing('CREATE_DB', {})).rejects.toThrow('did not load')
    // Asked again after the failure is known: a later call must be rejected too, not wait forever
    // for a worker that never started.
    await expect(missing('CREATE_DB', {})).rejects.toThrow('did not load')
  })
})
