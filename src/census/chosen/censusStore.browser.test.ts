/*
 * Runs the census store against the browser's real draft database, with a fresh page standing in
 * for a reload, another user or another tab. Most tests change the store, wait until the device
 * has the draft, and read it back by its name, which begins with the user's id. Other tabs are
 * played by writing a draft directly and posting its name on the "drafts" channel. Forms are held
 * through a lock that has to be given back before another holder gets it.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { CensusRow } from '@/census/fields/cells'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { deleteAllDrafts, deleteDraft, readDraft, writeDraft } from '@/core/database/draftsDatabase'
import { useAppStore } from '@/core/page/appStore'
import { toasts } from '@/core/page/toast'
import { loadPage } from '@/core/page/loadPage.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { sleep } from '@/core/values/sleep'
import type { UserRecord } from '@/core/values/userRecord'
import { fileOf } from '@/core/values/files'
import { useCensusStore } from './censusStore'
import { emptyDraft, type CensusFormDraft } from './draft'

const well: CensusRow = { id: 7, type: 'Well', owner: 'علی' }
/**
 * The same id under another type: the store compares both, so this is a different source from the
 * well.
 */
const twin: CensusRow = { id: 7, type: 'Samab', owner: 'علي' }

beforeEach(() => {
  localStorage.clear()
  // Returning the promise makes the test wait until the old drafts are gone.
  return deleteAllDrafts()
})

const signIn = (id: number) => (useRequestStore().User = { id } as UserRecord)
/**
 * The sign-in comes before turnTo, because the names of the drafts are made with the user's id at
 * that moment: "7 Well" and "7 WellForm".
 */
async function openApp() {
  loadPage()
  signIn(7)
  const census = useCensusStore()
  await census.turnTo('Well')
  return census
}

it('finds picks and drafts again after the page was killed, files included', async () => {
  const census = await openApp()
  census.Well.main = well
  census.Well.other.push(twin)
  census.WellForm.Files.push(new File(['سند'], 'deed.pdf'))
  // Nobody awaits the writes that the watchers start, so the device is asked until it has them.
  await vi.waitFor(async () => {
    expect(await readDraft('7 Well')).toEqual({ main: well, other: [twin] })
    expect(await readDraft('7 WellForm')).toMatchObject({ Files: [expect.any(File)] })
  }, 5000)

  const restored = await openApp()
  expect(restored.Well).toEqual({ main: well, other: [twin] })
  expect(await Promise.all(restored.WellForm.Files.map(held => fileOf(held).text()))).toEqual(['سند'])
  expect(restored.Aqueduct).toEqual({ main: null, other: [] })
})

it('writes a photo once, however often the answers around it change', async () => {
  const census = await openApp()
  const written = vi.spyOn(IDBObjectStore.prototype, 'put')
  // Files reach the database as values of their own, apart from the draft, which is why they can
  // be counted among the puts.
  const filesWritten = () => written.mock.calls.filter(([value]) => value instanceof File).length
  const photoIn = async () => ((await readDraft('7 WellForm')) as CensusFormDraft | undefined)?.photos.img

  census.WellForm.photos.img = { file: new File(['عکس'], 'board.jpg'), of: 'کد' }
  await vi.waitFor(async () => expect(await photoIn()).toMatchObject({ file: expect.any(File) }), 5000)
  // Waiting for one depth before the next is given makes two separate writes of the draft.
  // Otherwise both could go together and prove less.
  for (const depth of ['1', '12']) {
    census.WellForm.Info = { depth }
    await vi.waitFor(
      async () => expect(await readDraft('7 WellForm')).toMatchObject({ Info: { depth } }),
      5000,
    )
  }
  expect(filesWritten()).toBe(1)

  // A photo that was read back from the device must count as written, too, or a reload would cost
  // another copy.
  const restored = await openApp()
  restored.WellForm.Info = { depth: '120' }
  await vi.waitFor(
    async () => expect(await readDraft('7 WellForm')).toMatchObject({ Info: { depth: '120' } }),
    5000,
  )
  expect(filesWritten()).toBe(1)
  restored.WellForm.photos = {}
  await vi.waitFor(async () => expect(await photoIn()).toBeUndefined(), 5000)
  written.mockRestore()
})

it('lets go of a record that has left, even if the device does not', async () => {
  const census = await openApp()
  census.Pump.main = { id: 1, type: 'Pump' }
  census.PumpForm.db_key = 'Pump_AbcdefghiK'
  const broken = vi.spyOn(indexedDB, 'open').mockImplementation(() => {
    throw new Error('no room')
  })
  // The values in memory are emptied before the device is asked, so a database that fails to open
  // can't bring the old record into the next one.
  await census.endRecord('Pump')
  expect([census.Pump.main, census.PumpForm.db_key]).toEqual([null, ''])
  broken.mockRestore()
})

it('takes a source once, and tells a well of the census from its twin in the register', async () => {
  const census = await openApp()
  census.Well.main = well
  // The copy is refused although it is another object, since id and type decide. The twin passes
  // and shows no toast, so the last toast belongs to the copy.
  expect([census.checkSource(census.Well, { ...well }), census.checkSource(census.Well, twin)]).toEqual([
    false,
    true,
  ])
  expect(toasts.at(-1)?.text).toBe('منبع انتخاب شده قبلا به عنوان منبع اصلی انتخاب شده است')

  census.Well.other = [twin, { ...well, id: 8 }]
  // Both the main source and the twin have id 7. Only the twin goes, as its type differs, and the
  // well with id 8 stays.
  census.removeSource(census.Well, twin)
  expect([census.Well.main?.id, census.Well.other.map(({ id }) => id)]).toEqual([7, [8]])
})

it('empties a choice that is done with', async () => {
  const census = await openApp()
  census.Well.main = well
  await census.removeFromDatabase('Well')
  expect(census.Well.main).toBeNull()
})

const soon = (expectation: () => unknown) => vi.waitFor(expectation, 5000)

it('has for each user what they have begun, but leaves an open form to whoever fills it in', async () => {
  loadPage()
  signIn(7)
  const census = useCensusStore()
  const closeForm = await census.holdForm('Well')
  census.Well.main = well
  signIn(8)
  // The names were fixed when the form was opened, so this answer still goes to user 7, though
  // user 8 is signed in by now.
  census.WellForm.Info = { depth: '120' }
  await closeForm?.()
  expect(await readDraft('7 WellForm')).toMatchObject({ Info: { depth: '120' } })

  // Only turning to the type makes the names anew, now for user 8, who has no drafts yet.
  await census.turnTo('Well')
  expect([census.Well.main, census.WellForm.Info]).toEqual([null, {}])
  signIn(7)
  await census.turnTo('Well')
  expect([census.Well.main, census.WellForm.Info]).toEqual([well, { depth: '120' }])
})

/**
 * The key has to begin with "Well_", from which endAfter tells the type of the record. A new
 * object for each call keeps the tests from changing each other's draft.
 */
const begun = () => ({ db_key: 'Well_abc', Info: { depth: '120' } }) as CensusFormDraft

it('keeps a survey and each correction beside the other', async () => {
  const census = await openApp()
  census.Well.main = well
  census.WellForm = { ...emptyDraft(), ...begun() }
  // A correction has names of its own, "7 Well Well_waiting" and "7 WellForm Well_waiting", so the
  // survey's drafts stay as they are.
  await census.turnTo('Well', 'Well_waiting')
  expect([census.Well.main, census.WellForm.db_key]).toEqual([null, ''])
  census.WellForm.Info = { depth: '12' }
  census.Well.other = [twin]

  // The two changes above have not been waited for. turnTo saves what is unsaved under the old
  // names before it shows other values, or they would be lost.
  await census.turnTo('Well')
  expect([census.Well, census.WellForm]).toMatchObject([{ main: well, other: [] }, begun()])
  await census.turnTo('Well', 'Well_waiting')
  expect([census.Well, census.WellForm]).toMatchObject([
    { main: null, other: [twin] },
    { Info: { depth: '12' } },
  ])
})

it('begins anew once the record of a survey waits in the queue', async () => {
  const census = await openApp()
  const database = useDatabaseStore()
  database.DBCreated = true
  await writeDraft('7 WellForm', begun())
  await writeDraft('7 Well', { main: well, other: [] })
  // Plays a queue that holds just the record whose key the draft has, as if the page had died
  // after queueing it.
  vi.spyOn(database, 'getRecord').mockImplementation(async (_, db_key) =>
    db_key === 'Well_abc' ? { db_key } : {},
  )
  // Opening the form first reads the draft, then finds its key in the queue, and so empties the
  // values and deletes both drafts.
  await census.holdForm('Well')
  expect([census.Well.main, census.WellForm.Info]).toEqual([null, {}])
  expect(toasts.at(-1)?.text).toBe('گزارش به صورت موقت روی دستگاه ذخیره شد')
  expect([await readDraft('7 Well'), await readDraft('7 WellForm')]).toEqual([undefined, undefined])
})

it('ends what was made of a record that has left the queue, but not under an open form', async () => {
  const census = await openApp()
  const names = ['7 WellForm', '7 WellForm Well_abc', '7 WellForm Well_other']
  // The third word of a name is the record that is corrected: "Well_abc" for the second, nothing
  // for the survey. All three drafts have the key "Well_abc".
  for (const name of names) await writeDraft(name, { ...begun(), replaces: name.split(' ')[2] })
  const left = async () => (await Promise.all(names.map(readDraft))).map(Boolean)

  const closeForm = await census.holdForm('Well')
  await census.endAfter({ db_key: 'Well_abc' })
  // The survey stays because its form holds the lock. The third draft stays because nothing has
  // named Well_other yet.
  expect(await left()).toEqual([true, false, true])
  await closeForm?.()
  // The lock is given back without being waited for, so the ending is tried until it gets through.
  await soon(async () => {
    await census.endAfter({ db_key: 'Well_abc' })
    expect(await left()).toEqual([false, false, true])
  })
  await census.endAfter({ db_key: 'Well_abc', replaces: 'Well_other' })
  expect(await left()).toEqual([false, false, false])
})

it('shows what another tab has chosen, and begins a form with what that has left', async () => {
  const census = await openApp()
  await writeDraft('7 Well', { main: well, other: [twin] })
  // A channel doesn't hear its own messages, but another one of the same name does, even in the
  // same page.
  new BroadcastChannel('drafts').postMessage('7 Well')
  await soon(() => expect(census.Well).toEqual({ main: well, other: [twin] }))

  await writeDraft('7 WellForm', begun())
  // Nothing was posted about this draft: opening the form reads the device again, even when the
  // name is unchanged.
  const closeForm = await census.holdForm('Well')
  expect(census.WellForm).toMatchObject(begun())
  census.WellForm.Info = { depth: '12' }
  await closeForm?.()
  expect(await readDraft('7 WellForm')).toMatchObject({ Info: { depth: '12' } })
})

it('lets go of a survey that another tab has ended, whatever form is open here', async () => {
  const census = await openApp()
  await writeDraft('7 WellForm', begun())
  const closeForm = await census.holdForm('Well')
  await closeForm?.()
  // A form that is open elsewhere in the app must not count here. The store goes by the names of
  // its own open forms.
  useAppStore().OpenForms = 1
  for (const name of ['7 Well', '7 WellForm']) {
    await deleteDraft(name)
    new BroadcastChannel('drafts').postMessage(name)
  }
  // There is no event for a draft that is not written back, so the test allows some time in which
  // a wrong write would show.
  await sleep(200)

  await census.holdForm('Well')
  expect(census.WellForm.db_key).toBe('')
  expect(await readDraft('7 WellForm')).toBeUndefined()
})

it('goes on with what the device could not take', async () => {
  const census = await openApp()
  await writeDraft('7 WellForm', begun())
  const closeForm = await census.holdForm('Well')
  const full = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw new Error('no room')
  })
  census.WellForm.Info = { depth: '12' }
  await closeForm?.()
  // The device still has the depth 120. Because the failed write is remembered as unsaved, the
  // older draft is not read over the newer answer.
  const closeAgain = await census.holdForm('Well')
  expect(census.WellForm.Info).toEqual({ depth: '12' })
  await closeAgain?.()
  full.mockRestore()
})

it('begins a visit in the place of another survey only if that may end, and never under its open form', async () => {
  const census = await openApp()
  await writeDraft('7 WellForm', begun()) // in another tab
  // Without leave to end it, the other survey is shown and kept, and the visited well is not put
  // in.
  expect(await census.beginVisit('Well', well, false)).toBe('other')
  expect([census.WellForm.db_key, census.Well.main]).toEqual(['Well_abc', null])

  const closeForm = await census.holdForm('Well')
  // Leave to end the survey doesn't help while its form is open: the lock is refused before
  // anything is changed.
  expect(await census.beginVisit('Well', well, true)).toBe(false)
  expect(census.WellForm.db_key).toBe('Well_abc')

  await closeForm?.()
  // An attempt that comes too early returns false and changes nothing, so it can be repeated until
  // the lock is free.
  await soon(async () => expect(await census.beginVisit('Well', well, true)).toBe('begun'))
  expect([census.WellForm.db_key, census.Well.main]).toEqual(['', well])
})
