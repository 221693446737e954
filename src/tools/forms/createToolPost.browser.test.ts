/*
 * Drives createToolPost against a fake server and a real device database, and checks its result
 * together with the requests that went out. Each test sets `answer` before it posts and may
 * replace it halfway, which turns a lost answer into a later successful look. The posts of one
 * createToolPost share a key and its memory of unanswered tries.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { toasts } from '@/core/page/toast'
import { askServer } from '@/core/request/askServer'
import { startFakeServer, type FakeAnswer, type SentRequest } from '@/core/request/fakeServer.testing'
import type { ToolRecord } from '@/tools/toolRecord'
import { prepareDevice } from '@/ui/record/testScreen.testing'
import { createToolPost } from './createToolPost'

const meter: ToolRecord = { id: 12, type: 'depth', name: 'عمق‌یاب', sources: [] }
const move = { action: 'SourceEdited', place: 'انبار', installed_at: '2025-08-03' }

let database: Awaited<ReturnType<typeof prepareDevice>>
let sent: SentRequest[]
/**
 * Read anew at each request; undefined stands for an answer that got lost.
 */
let answer: (request: SentRequest) => FakeAnswer | undefined
beforeEach(async () => {
  localStorage.clear()
  toasts.length = 0
  sent = startFakeServer(request => answer(request))
  database = await prepareDevice()
})
afterEach(() => database.deleteDatabase())

/**
 * Looks go to '/tools' or carry the action 'Refreshed'. Leaving them out makes `keys` count the
 * real posts, including those to '/tools/store'.
 */
const isReading = ({ path, fields }: SentRequest) => path.endsWith('/tools') || fields.action === 'Refreshed'
const keys = () => sent.filter(request => !isReading(request)).map(({ fields }) => fields.db_key)

it('finds what has arrived although its answer got lost', async () => {
  const moved = { ...meter, sources: [{ place: 'انبار', installed_at: '2025-08-03' }] }
  answer = request => (isReading(request) ? { body: { Model: moved } } : undefined)
  expect(await createToolPost(meter)(move)).toBe(true)
  expect([keys().length, toasts]).toEqual([1, []])
})

it('keeps a form that was changed after what has arrived', async () => {
  answer = () => undefined
  const post = createToolPost(meter)
  await post(move)

  const moved = { ...meter, sources: [{ place: 'انبار', installed_at: '2025-08-03' }] }
  answer = () => ({ body: { Model: moved } })
  // Drops what the first try reported, so that the one toast counted below comes from the changed
  // form.
  toasts.length = 0
  expect(await post({ ...move, place: 'کارگاه' })).toBe(false)
  expect([keys().length, toasts.length]).toEqual([1, 1])
  // The first values again: they are found on the server, so this succeeds without a second post.
  expect(await post(move)).toBe(true)
})

it('finds a new tool among those of its kind', async () => {
  const { id, sources, ...posted } = meter
  // The kind's tools are looked up by 'depth_', so number 12 is known beforehand and 13 is the new
  // one.
  await database.saveBulk('Tools', [{ ...meter, type_id: 'depth_12' }])
  answer = request => (isReading(request) ? { body: [meter, { ...meter, id: 13 }] } : undefined)
  expect(await createToolPost('depth')(posted)).toBe(true)
})

it('posts nothing again before it could look, and then under the same key', async () => {
  answer = () => undefined
  const post = createToolPost(meter)
  // The second call stops at its failed look, before posting, hence one key.
  expect([await post(move), await post(move)]).toEqual([false, false])
  expect(keys()).toHaveLength(1)

  // The look now works and shows a meter without sources, so the move counts as missing and is
  // posted again.
  answer = () => ({ body: { Model: meter } })
  expect(await post({ ...move, place: 'کارگاه' })).toBe(true)
  expect(keys()).toEqual([keys()[0], keys()[0]])
})

it('waits while another request runs, unless its form has closed', async () => {
  answer = () => ({ body: {} })
  const isOpen = vi.fn(() => true)
  // Not awaited, so that it is still running when the tool is posted.
  const other = askServer('/notices')
  expect(await createToolPost(meter, isOpen)(move)).toBe(true)

  await other
  isOpen.mockReturnValue(false)
  expect(await createToolPost(meter, isOpen)(move)).toBe(false)
  // A look would also go to '/tools/12', so two paths prove that the closed form neither posted
  // nor looked.
  expect(sent.map(({ path }) => path)).toEqual(['/notices', '/tools/12'])
})
