import { beforeEach, expect, it, vi } from 'vitest'
import type { CensusRow } from '@/census/fields/cells'
import { deleteAllDrafts, readDraft, writeDraft } from '@/core/database/draftsDatabase'
import { useAppStore } from '@/core/page/appStore'
import { toasts } from '@/core/page/toast'
import { loadPage } from '@/core/page/loadPage.testing'
import { useRequestStore } from '@/core/request/requestStore'
import type { UserRecord } from '@/core/values/userRecord'
import { fileOf } from '@/core/values/files'
import { useCensusStore } from './censusStore'
import type { CensusFormDraft } from './draft'

const well: CensusRow = { id: 7, type: 'Well', owner: 'علی' }
const twin: CensusRow = { id: 7, type: 'Samab', owner: 'علي' }

beforeEach(() => {
  localStorage.clear()
  return deleteAllDrafts()
})

async function openApp() {
  loadPage()
  const census = useCensusStore()
  await vi.waitFor(() => expect(census.isRestored).toBe(true), 5000)
  return census
}

it('finds picks and drafts again after the page was killed, files included', async () => {
  const census = await openApp()
  census.Well.main = well
  census.Well.other.push(twin)
  census.WellForm.Files.push(new File(['سند'], 'deed.pdf'))
  await vi.waitFor(async () => {
    expect(await readDraft('Well')).toEqual({ main: well, other: [twin] })
    expect(await readDraft('WellForm')).toMatchObject({ Files: [expect.any(File)] })
  }, 5000)

  const restored = await openApp()
  expect(restored.Well).toEqual({ main: well, other: [twin] })
  expect(await Promise.all(restored.WellForm.Files.map(held => fileOf(held).text()))).toEqual(['سند'])
  expect(restored.Aqueduct).toEqual({ main: null, other: [] })
})

it('writes a photo once, however often the answers around it change', async () => {
  const census = await openApp()
  const written = vi.spyOn(IDBObjectStore.prototype, 'put')
  const filesWritten = () => written.mock.calls.filter(([value]) => value instanceof File).length
  const photoIn = async () => ((await readDraft('WellForm')) as CensusFormDraft | undefined)?.photos.img

  census.WellForm.photos.img = { file: new File(['عکس'], 'board.jpg'), of: 'کد' }
  await vi.waitFor(async () => expect(await photoIn()).toMatchObject({ file: expect.any(File) }), 5000)
  for (const depth of ['1', '12']) {
    census.WellForm.Info = { depth }
    await vi.waitFor(async () => expect(await readDraft('WellForm')).toMatchObject({ Info: { depth } }), 5000)
  }
  expect(filesWritten()).toBe(1)

  const restored = await openApp()
  restored.WellForm.Info = { depth: '120' }
  await vi.waitFor(
    async () => expect(await readDraft('WellForm')).toMatchObject({ Info: { depth: '120' } }),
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
  await census.endRecord('Pump')
  expect([census.Pump.main, census.PumpForm.db_key]).toEqual([null, ''])
  broken.mockRestore()
})

it('takes a source once, and tells a well of the census from its twin in the register', async () => {
  const census = await openApp()
  census.Well.main = well
  expect([census.checkSource(census.Well, { ...well }), census.checkSource(census.Well, twin)]).toEqual([
    false,
    true,
  ])
  expect(toasts.at(-1)?.text).toBe('منبع انتخاب شده قبلا به عنوان منبع اصلی انتخاب شده است')

  census.Well.other = [twin, { ...well, id: 8 }]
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
const signIn = (id: number) => (useRequestStore().User = { id } as UserRecord)

it('has for each user what they have begun, but leaves an open form to whoever fills it in', async () => {
  loadPage()
  signIn(7)
  const census = useCensusStore()
  await soon(() => expect(census.isRestored).toBe(true))
  useAppStore().OpenForms = 1
  census.Well.main = well
  signIn(8)
  census.WellForm.Info = { depth: '120' }
  await soon(async () => expect(await readDraft('7 WellForm')).toMatchObject({ Info: { depth: '120' } }))
  expect(census.Well.main).toEqual(well)

  useAppStore().OpenForms = 0
  await soon(() => expect(census.Well.main).toBeNull())
  expect(census.WellForm.Info).toEqual({})
  signIn(7)
  await soon(() => expect(census.Well.main).toEqual(well))
  expect(census.WellForm.Info).toEqual({ depth: '120' })
})

const visit = { latitude: 36.3, longitude: 59.6, accuracy: 8, rpt_at: '2025-05-04 10:20:30' }
const waiting = () => ({ db_key: 'Well_abc', Info: { depth: '120' }, visit }) as CensusFormDraft

it('ends the draft of a record that has left the queue, but not under an open form', async () => {
  const census = await openApp()
  Object.assign(census.WellForm, waiting())
  await census.endAfter('Well_other')
  const closeForm = await census.holdForm('Well', AbortSignal.timeout(5000))
  await census.endAfter('Well_abc')
  expect(census.WellForm.Info).toEqual({ depth: '120' })

  closeForm?.()
  await soon(async () => {
    await census.endAfter('Well_abc')
    expect(census.WellForm).toMatchObject({ db_key: '', Info: {} })
  })
})

it('hands a record that waits to its form, unless that holds another one', async () => {
  const census = await openApp()
  const chosen = { main: well, other: [] }
  expect(await census.takeUp('Well', waiting(), chosen)).toBe(true)
  expect([census.WellForm.Info, census.Well]).toEqual([{ depth: '120' }, chosen])

  Object.assign(census.WellForm, { Info: { depth: '12' }, visit: null })
  await soon(async () => expect(await census.takeUp('Well', waiting(), chosen)).toBe(true))
  expect(census.WellForm).toMatchObject({ Info: { depth: '12' }, visit })
  expect(await census.takeUp('Well', { ...waiting(), db_key: 'Well_other' }, chosen)).toBe(false)
  expect(census.WellForm.db_key).toBe('Well_abc')
})

it('shows what another tab has chosen, and begins a form with what that has left', async () => {
  const census = await openApp()
  await writeDraft('Well', { main: well, other: [twin] })
  new BroadcastChannel('drafts').postMessage('Well')
  await soon(() => expect(census.Well).toEqual({ main: well, other: [twin] }))

  await writeDraft('WellForm', waiting())
  const closeForm = await census.holdForm('Well', AbortSignal.timeout(5000))
  expect(census.WellForm).toMatchObject(waiting())
  census.WellForm.Info = { depth: '12' }
  await closeForm?.()
  expect(await readDraft('WellForm')).toMatchObject({ Info: { depth: '12' } })
})

it('goes on with what the device could not take', async () => {
  const census = await openApp()
  await writeDraft('WellForm', waiting())
  const closeForm = await census.holdForm('Well', AbortSignal.timeout(5000))
  const full = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw new Error('no room')
  })
  census.WellForm.Info = { depth: '12' }
  await closeForm?.()
  const closeAgain = await census.holdForm('Well', AbortSignal.timeout(5000))
  expect(census.WellForm.Info).toEqual({ depth: '12' })
  await closeAgain?.()
  full.mockRestore()
})

it('begins a visit in the place of another record only if that may end, and never under its open form', async () => {
  const census = await openApp()
  await writeDraft('WellForm', waiting()) // in another tab
  expect(await census.beginVisit('Well', well, false)).toBe('other')
  expect([census.WellForm.db_key, census.Well.main]).toEqual(['Well_abc', null])

  const closeForm = await census.holdForm('Well', AbortSignal.timeout(5000))
  expect(await census.beginVisit('Well', well, true)).toBe(false)
  expect(census.WellForm.db_key).toBe('Well_abc')

  await closeForm?.()
  await soon(async () => expect(await census.beginVisit('Well', well, true)).toBe('begun'))
  expect([census.WellForm.db_key, census.Well.main]).toEqual(['', well])
})

it('takes a draft of the former version for one of which anything may have been sent', async () => {
  await writeDraft('WellForm', { db_key: 'Well_abc', Info: {} })
  const census = await openApp()
  expect([census.WellForm.sent, census.FountForm.sent]).toEqual(['?', ''])
})
