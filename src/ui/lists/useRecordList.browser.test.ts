/*
 * Runs `useRecordList` in a browser with a device database and a fake server. A test fills the
 * database and the store `model` first, since the list reads both while it opens, then opens it
 * and waits for what reaches `shown`. That array gets one entry for each call of `onRecords`, so
 * its length tells how often rows were handed over, and its last entry what the screen has now.
 * Tests that look only at the device pass an empty `ModelsUrl`, which keeps fetches from adding
 * runs.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { useNetworkStore } from '@/core/device/networkStore'
import { useNotifyStore } from '@/core/notices/notifyStore'
import { useModelStore } from '@/core/page/modelStore'
import { startFakeServer, type FakeAnswer, type SentRequest } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { prepareDevice, openTestScreen } from '@/ui/record/testScreen.testing'
import { useRecordList } from './useRecordList'

interface Tool {
  id: number
  type: string
  type_id?: string
  created_at: string
  updated_at: string
}

const tool = (id: number, type: string, month: string): Tool => ({
  id,
  type,
  created_at: `2023-${month}-01T00:00:00Z`,
  updated_at: `2024-${month}-01T00:00:00Z`,
})
/**
 * The key begins with the type, as in `ph_1`, so a list whose `id` is `ph` finds its rows by the
 * start of their keys.
 */
const row = (record: Tool) => ({ ...record, type_id: `${record.type}_${record.id}` })

let database: Awaited<ReturnType<typeof prepareDevice>>
let sent: SentRequest[]
let serve: () => FakeAnswer | Promise<FakeAnswer>
/** The ids that the screen was given, run by run. */
let shown: number[][]

const settings = {
  ModelsUrl: '/tools',
  LocalTableName: 'Tools',
  LocalPrimaryKey: 'type_id',
  ModelsStoreOption: 'Tools',
  SingleModelStore: 'Tool',
  SingleModelUrl: { name: 'app_tool', idField: 'id', query: { type: 'ph' } },
} as const

/**
 * The mapper compares with the `id` that the list had when it asked; a record of another type
 * gives false and isn't saved.
 */
const openList = (options: Parameters<typeof useRecordList<Tool>>[3] = settings, onRestore = () => {}) =>
  openTestScreen(() =>
    useRecordList<Tool>(
      rows => shown.push(rows.map(({ id }) => id)),
      (record, { id }) => record.type === id && row(record),
      onRestore,
      options,
    ),
  )

beforeEach(async () => {
  localStorage.clear()
  shown = []
  serve = () => ({ body: [] })
  // Looks `serve` up at each request, so a test can change the answer while the list is open.
  sent = startFakeServer(() => serve())
  database = await prepareDevice()
})
afterEach(() => database.deleteDatabase())

it('stands again as it was left, shows what the device has, and asks only for what is newer', async () => {
  await database.saveBulk('Tools', [
    row(tool(1, 'ph', '03')),
    row(tool(2, 'ph', '05')),
    row(tool(3, 'ec', '09')),
  ])
  useModelStore().Tools = { TabNum: 2, order: 'created_at', dest: false, id: 'ph' }
  // Tool 4 was created between 1 and 2 and lands there; tool 5 is of another type and is dropped.
  serve = () => ({ body: [tool(4, 'ph', '04'), tool(5, 'ec', '06')] })
  const restored = vi.fn()

  const list = await openList({ ...settings, GetDataParam: { type: 'ph' } }, restored)
  await vi.waitFor(() =>
    expect(shown).toEqual([
      [1, 2],
      [1, 4, 2],
    ]),
  )

  expect(restored).toHaveBeenCalledOnce()
  expect(list.SortingModel.value.TabNum).toBe(2)
  // The newest `ph` row is of May. The `ec` row of September must not count, or changes to `ph`
  // tools in between would never be fetched.
  expect(sent.map(({ path, fields }) => [path, fields])).toEqual([
    ['/tools', { type: 'ph', LastUpdated: '2024-05-01T00:00:00Z' }],
  ])
})

const manyTools = Array.from({ length: 700 }, (_, index) => row(tool(index + 1, 'ph', '03')))

it('shows the first rows before it has read the last, and turns to others in the middle', async () => {
  await database.saveBulk('Tools', [...manyTools, row(tool(1, 'ec', '03'))])
  useModelStore().Tools.id = 'ph'
  const list = await openList({ ...settings, ModelsUrl: '' })
  await vi.waitFor(() => expect(shown.at(-1)).toHaveLength(700))
  // Of the portions of 250, 250 and 200 rows, the first is shown because the list is still empty,
  // the second is not, and the end shows all 700.
  expect(shown).toEqual([shown[1]?.slice(0, 250), shown[1]])

  shown = []
  // Not awaited: this read is still under way when `turnTo` starts a newer one, and must then give
  // up without showing its `ph` rows.
  list.ManageModels()
  await list.turnTo({ id: 'ec' })
  expect(shown).toEqual([[1]])
})

it('asks as soon as there is a connection and no other request is in the way', async () => {
  // Holds the resolver of the latest request: first that of `/user`, and after the reconnection
  // that of `/tools`.
  let answer: (given: FakeAnswer) => void = () => {}
  serve = () => new Promise(resolve => (answer = resolve))
  const other = useRequestStore().apiRequest('/user')
  const listOfDevice = await openList({ ...settings, ModelsUrl: '' })
  const list = await openList()
  await vi.waitFor(() => expect(list.isConnecting.value).toBe(true))
  expect(listOfDevice.isConnecting.value).toBe(false)

  // The list is still waiting for its turn behind `/user`; without a connection it has nothing to
  // wait for and stops saying that it connects.
  useNetworkStore().connected = false
  await vi.waitFor(() => expect(list.isConnecting.value).toBe(false))
  answer({})
  await other
  useNetworkStore().connected = true

  await vi.waitFor(() => expect(sent.map(({ path }) => path)).toEqual(['/user', '/tools']))
  expect(list.isConnecting.value).toBe(true)
  answer({})
  await vi.waitFor(() => expect(list.isConnecting.value).toBe(false))
})

it('shows what another tab of the browser has fetched', async () => {
  useModelStore().Tools.id = 'ph'
  await openList()
  // The opening read is over once the request is sent, so the row saved next can only show through
  // a new read.
  await vi.waitFor(() => expect(sent).toHaveLength(1))

  await database.saveBulk('Tools', [row(tool(1, 'ph', '03'))])
  // The change makes the list fetch. Before asking, it finds a newest row on the device that it
  // doesn't hold, and reads the table again; the server itself answers with nothing.
  useNotifyStore().LastNotification = 'new'
  await vi.waitFor(() => expect(shown.at(-1)).toEqual([1]))
})

it('files an answer under the choice that it was asked for', async () => {
  let answer: (given: FakeAnswer) => void = () => {}
  serve = () => new Promise(resolve => (answer = resolve))
  useModelStore().Tools.id = 'ph'
  const list = await openList()
  await vi.waitFor(() => expect(sent).toHaveLength(1))

  list.FilterChanged('id', 'ec')
  answer({ body: [tool(1, 'ph', '03')] })

  // The tool is saved because the list stood at `ph` when it asked, though it stands at `ec` now
  // and goes on showing nothing.
  await vi.waitFor(async () => expect(await database.getRecords('Tools')).toHaveLength(1))
  await vi.waitFor(() => expect(shown.at(-1)).toEqual([]))
})

it('keeps an answer whole or not at all', async () => {
  const list = await openList({ ...settings, ModelsUrl: '' })
  // Set directly, which starts no read; the mapper needs it to keep these tools.
  list.SortingModel.value.id = 'ph'
  const received = list.ReceiveData(Array.from({ length: 1200 }, (_, id) => tool(id + 1, 'ph', '03')))

  let count = 0
  // Stops at the first count above zero. Were the rows saved in several batches, it could catch a
  // part of the 1200.
  while (!count) count = await database.getRecordsCounts('Tools')
  expect(count).toBe(1200)
  await received
})

it('holds the last answer itself where no table keeps it', async () => {
  serve = () => ({ body: [tool(1, 'ph', '03'), tool(2, 'ec', '05')] })
  const list = await openList({ ModelsUrl: '/users' })
  // Both types show, since the mapper is only asked about rows that go into a table.
  await vi.waitFor(() => expect(shown.at(-1)).toEqual([2, 1]))

  serve = () => ({ body: [tool(3, 'ph', '01')] })
  useNotifyStore().LastNotification = 'new'
  await vi.waitFor(() => expect(shown.at(-1)).toEqual([3]))
  await list.ReceiveData({ message: 'no list' })

  expect(shown.at(-1)).toEqual([3])
  // Without a table there is no newest row to name, so both fetches ask for the whole list, and
  // the second answer replaces the first.
  expect(sent.map(({ fields }) => fields)).toEqual([{}, {}])
})

it('shows the last of several reads, and goes on after a failed one', async () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  const list = await openList({ ...settings, ModelsUrl: '' })
  await vi.waitFor(() => expect(shown).toHaveLength(1))

  await Promise.all([list.ManageModels(), list.ManageModels(true), list.ManageModels()])
  // Three reads add one run: the newer call makes the older ones stop before they hand over rows.
  expect(shown).toHaveLength(2)

  vi.spyOn(database, 'getSortedKeys').mockRejectedValueOnce(new Error('The read fails.'))
  const failing = list.ManageModels(true)
  // Checked before awaiting: the counters behind both values go up as soon as the call is made.
  expect([list.isSearching.value, list.NotFound.value]).toEqual([true, 'در حال پردازش، منتظر بمانید'])
  await failing
  expect([list.isSearching.value, list.NotFound.value]).toEqual([false, 'موردی برای نمایش وجود ندارد'])
  await list.ManageModels()
  expect(shown).toHaveLength(3)
  log.mockRestore()
})

it('remembers each option, and prepares its rows for all but the open tab', async () => {
  const list = await openList({ ...settings, ModelsUrl: '' })
  await vi.waitFor(() => expect(shown).toHaveLength(1))

  await list.FilterChanged('TabNum', 1)
  expect(shown).toHaveLength(1)
  await list.FilterChanged('order', 'created_at')
  // `Search` is no member of the options, so it isn't stored, yet the rows are handed over again
  // to be searched.
  await list.FilterChanged('Search', 'کیان')

  expect(shown).toHaveLength(3)
  // The test never sets `id`; it comes from the options that the list took over from the store on
  // opening.
  expect(useModelStore().Tools).toEqual({ TabNum: 1, order: 'created_at', dest: true, id: 'other' })
})

it('hands a row to its own screen', async () => {
  const list = await openList({ ...settings, ModelsUrl: '' })
  useModelStore().Tool = { id: 1, phone: '0915' }

  await list.getSingle(tool(12, 'ph', '03'))

  // The row takes the place of the old record and isn't merged into it, so `phone` is gone.
  expect(useModelStore().Tool).toEqual(tool(12, 'ph', '03'))
  expect(list.router.currentRoute.value.fullPath).toBe('/record?type=ph&id=12')
})
