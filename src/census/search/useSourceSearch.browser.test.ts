/*
 * Checks the search box without its component, with a mocked client in place of the worker. Each
 * test opens the composable in an effect scope, waits for the state it needs and then types, picks
 * or moves the device. Answers given with a `Once` mock replace the defaults of `beforeEach` for a
 * single call, which is how late and failed answers are staged.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, reactive } from 'vue'
import { client, loadedDataset, openPage } from '@/census/data/testDatasets.testing'
import type { Cell } from '@/census/fields/cells'
import { locationRecord } from '@/field/position/location'
import { useLocationStore } from '@/field/position/locationStore'
import { useSourceSearch, type Ring } from './useSourceSearch'

/**
 * The cells stand in the order of the columns: the first is read as `id`, the second as `owner`.
 */
const well = (id: number, owner: string): Cell[] => [id, owner]

beforeEach(() => {
  openPage()
  client.filter.mockResolvedValue({ count: 1 })
  client.search.mockResolvedValue([well(1, 'علی کریمی'), well(2, 'رضا کریمی')])
})

/**
 * The scope plays the part of a mounted screen and collects the effects of the composable. `run`
 * returns undefined on a stopped scope, hence the check before the box is used.
 */
function openBox(ring: Ring = {}) {
  const screen = effectScope()
  const selected = vi.fn()
  const box = screen.run(() => useSourceSearch('Well', () => ring, selected))
  if (!box) throw new Error('The screen was closed already.')
  return { screen, selected, box }
}
/**
 * A failed load would never become 'ready', so tests of loading and failing use `openBox` and wait
 * for themselves.
 */
async function openLoadedBox(ring?: Ring) {
  const opened = openBox(ring)
  await vi.waitFor(() => expect(opened.box.state.value).toBe('ready'), 5000)
  return opened
}
/**
 * Stores a position and raises `LocationKey`, as for a new fix, then waits a tick so that watchers
 * have run before the test goes on.
 */
async function findDevice() {
  const location = useLocationStore()
  location.Location = locationRecord(
    { latitude: 36.3, longitude: 59.6, accuracy: 8, altitude: null, speed: 0, bearing: null, timestamp: 5 },
    true,
  )
  location.LocationKey++
  await nextTick()
}

it('gives the picked source by column, and shows its name', async () => {
  const { box, selected } = await openLoadedBox()
  await box.searchSources()
  expect(box.found.value).toEqual(['علی کریمی', 'رضا کریمی'])

  box.pickFound(1)
  expect(selected.mock.calls).toEqual([[{ id: 2, owner: 'رضا کریمی' }]])
  expect([box.query.value, box.found.value]).toEqual(['رضا کریمی', []])
})

// The text is changed twice after the pick, but `null` is reported once: the second change finds
// nothing picked any more.
it('takes the pick back as soon as its name is written over', async () => {
  const { box, selected } = await openLoadedBox()
  await box.searchSources()
  box.pickFound(0)
  box.typeQuery('علی کر')
  box.typeQuery('علی')

  expect(selected.mock.calls).toEqual([[{ id: 1, owner: 'علی کریمی' }], [null]])
  expect([box.query.value, box.picked.value]).toEqual(['علی', null])
})

// The executor of a promise runs at once, so `deliver` is set as soon as `acquire` is called.
// Until then it is an empty function, which is why the test waits for that call. Of the blank
// search and the typed one, only the latter reaches the client.
it('searches what was typed while the sources were on their way', async () => {
  let deliver: (dataset: typeof loadedDataset) => void = () => {}
  client.acquire.mockReturnValueOnce(new Promise(resolve => (deliver = resolve)))
  const { box } = openBox()
  await box.searchSources()
  box.typeQuery('کریمی')
  await vi.waitFor(() => expect(client.acquire).toHaveBeenCalledOnce(), 5000)
  expect([box.state.value, client.search.mock.calls]).toEqual(['loading', []])

  deliver(loadedDataset)
  await vi.waitFor(() => expect(box.found.value).toHaveLength(2), 5000)
  expect(client.search).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ query: 'کریمی' }))
})

// The first owner is written with an Arabic kaf and still counts as the same name as the next two.
// The village is enough to tell it apart; the second and third share their village, so the licence
// number is added. The fourth name occurs once and needs nothing.
it('tells apart who reads the same', async () => {
  client.acquire.mockResolvedValueOnce({
    ...loadedDataset,
    keyIndex: { id: 0, owner: 1, village: 2, license: 3 },
  })
  client.search.mockResolvedValue([
    [1, 'علی كريمی', 'کلات', 'A1'],
    [2, 'علی کریمی', 'طوس', 'A2'],
    [3, 'علی کریمی', 'طوس', 'A3'],
    [4, 'رضا کریمی', 'طوس', 'A4'],
  ])
  const { box } = await openLoadedBox()
  await box.searchSources()
  expect(box.distinctions.value).toEqual(['کلات', 'طوس، شماره پروانه: A2', 'طوس، شماره پروانه: A3', ''])
})

// The answer for 'ع' is held back until the one for 'عل' is on the screen, and then arrives late
// with another owner. If the box took answers as they come, 'عباس' would replace the two newer
// names.
it('shows the answer to the newest text only', async () => {
  const { box } = await openLoadedBox()
  let answerFirst: (found: Cell[][]) => void = () => {}
  client.search.mockReturnValueOnce(new Promise(resolve => (answerFirst = resolve)))
  box.typeQuery('ع')
  box.typeQuery('عل')
  await vi.waitFor(() => expect(box.found.value).toHaveLength(2), 5000)
  answerFirst([well(9, 'عباس')])
  await nextTick()

  expect(box.found.value).toEqual(['علی کریمی', 'رضا کریمی'])
})

// The store already holds a position when the box opens, yet the first count goes out without a
// location. Only the fix that arrives afterwards starts a second count, and the text survives it.
it('counts no distance before the device has found itself, and then keeps what was typed', async () => {
  await findDevice()
  await useLocationStore().setLocation(false) // that was on an earlier screen, somewhere else
  const { box } = await openLoadedBox({ DistNum: [0, 5] })
  box.typeQuery('کری')
  await findDevice()

  await vi.waitFor(() => expect(client.filter).toHaveBeenCalledTimes(2), 5000)
  expect(client.filter.mock.calls.map(([{ distNum, location }]) => [distNum, location])).toEqual([
    [[0, 5], undefined],
    [[0, 5], { latitude: 36.3, longitude: 59.6 }],
  ])
  expect(box.query.value).toBe('کری')
})

// The ring is reactive, so changing it in place is noticed through the getter. The single call to
// `selected` is the pick itself; unlike writing over a name, a new ring clears the pick without
// reporting `null`.
it('begins anew when the ring changes, without telling its screen', async () => {
  const ring = reactive<Ring>({ DistNum: [0, 5] })
  const { box, selected } = await openLoadedBox(ring)
  await box.searchSources()
  box.pickFound(0)
  ring.DistNum = [0, 10]
  await nextTick()

  expect([box.query.value, box.picked.value, selected.mock.calls.length]).toEqual(['', null, 1])
  expect(client.filter.mock.lastCall?.[0]).toMatchObject({ distNum: [0, 10] })
})

// One state stands for both failures, and `loadAgain` recovers from either. After the failed
// search it finds the two wells without the text being typed again, so the query is kept and
// searched once more.
it('tells a failed load and a failed search, and can try again', async () => {
  client.acquire.mockRejectedValueOnce(new Error('Census file request failed: 404'))
  const { box } = openBox()
  await vi.waitFor(() => expect(box.state.value).toBe('failed'), 5000)
  await box.loadAgain()
  expect([box.state.value, box.count.value]).toEqual(['ready', 1])

  client.search.mockRejectedValueOnce(new Error('Census dataset is not loaded.'))
  box.typeQuery('کریمی')
  await vi.waitFor(() => expect(box.state.value).toBe('failed'), 5000)
  await box.loadAgain()
  expect([box.state.value, box.found.value.length]).toEqual(['ready', 2])
})
