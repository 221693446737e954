import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import type { CensusRow } from '@/census/fields/cells'
import { useUserStore } from '@/core/account/userStore'
import { deleteAllDrafts, readDraft } from '@/core/database/draftsDatabase'
import { toasts } from '@/core/page/toast'
import { loadPage } from '@/core/request/fakeServer.testing'
import { useCensusStore } from './censusStore'

const well: CensusRow = { id: 7, type: 'Well', owner: 'علی' }
const twin: CensusRow = { id: 7, type: 'Samab', owner: 'علي' }

beforeEach(() => deleteAllDrafts())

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
  expect(await (restored.WellForm.Files[0] as File).text()).toBe('سند')
  expect(restored.Aqueduct).toEqual({ main: null, other: [] })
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

it('begins with nothing for another user, and empties a record that is done with', async () => {
  const census = await openApp()
  census.Well.main = well
  await census.removeFromDatabase('Well')
  expect(census.Well.main).toBeNull()

  census.Fount.main = { id: 1, type: 'Fount' }
  useUserStore().LastUserId = 12
  await nextTick()
  expect(census.Fount.main).toBeNull()
})
