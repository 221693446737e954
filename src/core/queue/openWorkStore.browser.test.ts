/*
 * Checks the store of open work against the device's database, with a fake server and user 7
 * signed in. The tests begin works, write their answers and files as rows of SyncTable, and read
 * them back through the store or straight from the table. The database is deleted after each test,
 * so that no row of one is counted in the next.
 */
import { afterEach, beforeEach, expect, it } from 'vitest'
import { useUserStore } from '@/core/account/userStore'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useAppStore } from '@/core/page/appStore'
import { startFakeServer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { useOpenWorkStore } from './openWorkStore'
import { useQueueStore } from './queueStore'

const kind = '/App/Excavations'
/**
 * The text of the file is its name, by which a test can tell which file lies under a number.
 */
const pdf = (name: string, number: number, isReady = true) => ({
  ...{ id: name, number, isReady },
  file: new File([name], name, { type: 'application/pdf' }),
})

let openWork: ReturnType<typeof useOpenWorkStore>
const device = () => useDatabaseStore().getRecords('SyncTable')

beforeEach(() => {
  startFakeServer(() => ({}))
  useRequestStore().$patch({ User: { id: 7 }, Token: '1|secret' })
  useAppStore().Mounted = true
  openWork = useOpenWorkStore()
})
afterEach(() => useDatabaseStore().deleteDatabase())

it('keeps each work with its files apart from the others, and away from every sender', async () => {
  const [first, second] = [openWork.begin(kind), openWork.begin(kind)]
  await openWork.keep(first, { layers: '[1]' })
  await openWork.keep(second, { layers: '[]' })
  await openWork.keepFile(first, 'Files', pdf('plan', 1))
  await openWork.keepFile(first, 'Files', pdf('large log', 2, false))
  await openWork.keepFile(first, 'photo', pdf('site', 10, false))
  await openWork.dropFile(first, pdf('plan', 1))
  // Number 2 again gives the same row key, ending in 000002, so "log" takes the place of "large
  // log".
  await openWork.keepFile(first, 'Files', pdf('log', 2))
  await openWork.keep(first, { layers: '[1,2]' })

  const works = await openWork.list(kind)
  const found = works.find(({ db_key }) => db_key === first.db_key)
  expect(works).toHaveLength(2)
  expect(found?.answers).toEqual({ layers: '[1,2]' })
  expect(await found?.files.Files?.[0]?.file.text()).toBe('log')
  expect(found?.files.Files).toMatchObject([{ number: 2, isReady: true }])
  expect(found?.files.photo).toMatchObject([{ number: 10, isReady: false }])

  const queue = useQueueStore()
  // The rows carry the mark "open", and isWaiting refuses any row with errors.
  expect([await queue.waitingKeys(), await queue.countListed()]).toEqual([[], 0])
  // The two works lie in four rows by now, two of answers and two of files, but count as two.
  expect(await useUserStore().countUnsent()).toBe(2)
})

it("is only its user's", async () => {
  await openWork.keep(openWork.begin(kind), {})
  useRequestStore().User = { id: 8 }
  expect(await openWork.list(kind)).toEqual([])
})

it('leaves with all of its files, and no late change brings it back', async () => {
  const work = openWork.begin(kind)
  await openWork.keep(work, {})
  await openWork.keepFile(work, 'Files', pdf('plan', 1))
  await openWork.end(work.db_key)
  // The key was noted when the work ended, so this write returns before it reaches the table.
  await openWork.keep(work, { layers: '[1]' })
  expect(await device()).toEqual([])
})

it('tells which work waits in the queue as a record, so that nobody counts it twice', async () => {
  const [open, sent, saved] = [openWork.begin(kind), openWork.begin(kind), openWork.begin(kind)]
  await openWork.keep(open, { mark: '{"letters":"aaa"}' })
  await openWork.keep(sent, { mark: '{"letters":"bbb"}' })
  await openWork.keep(saved, {})
  const record = { url: '/evaporations/store', queued_by: 7 }
  // "11_bbb" ends in the letters of the second work's mark, and the other key is the third work's
  // own. No record matches "aaa", so two of the three wait.
  for (const db_key of ['11_bbb', saved.db_key])
    await useDatabaseStore().putRecord('SyncTable', db_key, { ...record, db_key })

  expect(await openWork.countWaiting()).toBe(2)
  useRequestStore().User = { id: 8 }
  expect(await openWork.countWaiting()).toBe(0)
})
