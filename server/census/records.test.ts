/*
 * Posts census records as a device does, then reads them back through the list and the storage.
 * The refusals all start from one valid record and spoil a single thing in each case, so that the
 * status can be traced to it.
 */
import { expect, it } from 'vitest'
import { createClient } from '../client.testing'

/**
 * Satisfies every rule for a well: ten letters after "Well_", 17 digits in brc and five in rnd.
 */
const record = {
  url: '/wells/store',
  db_key: 'Well_AbcdefghiK',
  brc: '42073344020301401',
  rnd: '01234',
  ulg: '59.600000',
  ult: '36.300000',
  prs: '8',
  rpt_at: '2025-08-03 09:30:00',
  depth: '120.5',
  matches: '{"main":null,"other":[{"id":7,"type":"Samab"}]}',
  img: new File(['photo'], 'img.jpg'),
  'Files[]': new File(['deed'], 'deed.pdf', { type: 'application/pdf' }),
}

it('lists a census record once, with all its fields', async () => {
  const { app, signIn, post } = createClient()
  await signIn('admin')
  for (const attempt of [1, 2])
    expect([attempt, (await post(record.url, record)).status]).toEqual([attempt, 200])

  const { answer } = await post('/wells')
  // Listed records without a db_key are left out; exactly one must remain after the two posts.
  const own = answer.filter(({ db_key }: { db_key?: string }) => db_key)
  expect(own).toEqual([
    expect.objectContaining({
      lvl: 10,
      depth: '120.5',
      matches: JSON.parse(record.matches),
      source_img: null,
    }),
  ])
  // Follows the listed path to the stored file, which proves that "Files[]" was kept and not
  // merely named.
  const [{ url }] = own[0].documents
  expect(await (await app.request(`/storage/${url}`)).text()).toBe('deed')
})

it.each([
  { who: 'curator', path: record.url, change: {}, status: 403 },
  { who: 'admin', path: '/founts/store', change: {}, status: 422 }, // its key is that of a well
  { who: 'admin', path: record.url, change: { brc: '4207' }, status: 422 },
  { who: 'admin', path: record.url, change: { matches: '[]' }, status: 422 },
  { who: 'admin', path: record.url, change: { img: '' }, status: 422 },
] as const)('answers $status to $who at $path with $change', async ({ who, path, change, status }) => {
  const { signIn, post } = createClient()
  await signIn(who)
  // The change is spread last to replace the valid value. An empty img travels as text, so it does
  // not count as a file.
  expect((await post(path, { ...record, ...change })).status).toBe(status)
})
