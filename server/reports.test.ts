/*
 * Checks the posting of reports through a test client: a report that arrives twice is kept once,
 * and a refused one leaves nothing behind. Both tests start from the same valid report, and the
 * refusals change the sender, the path or a single field of it.
 */
import { expect, it } from 'vitest'
import { createClient } from './testClient'

const report = {
  url: '/evaporations/store',
  Measurement: '{"depth":"3.2"}',
  offline_tasks: '[]',
  tasks: '[{"type":"task","title":"یادداشت و یادآوری","body":"کلید نزد همسایه است"}]',
  source_id: '1001',
  rnd: '01234',
  db_key: '11_AbcdefghiK',
  lng: '59.600000',
  lat: '36.300000',
  prs: '12',
  rpt_at: '2025-08-03 09:30:00',
  img: new File(['photo'], 'img.jpg'),
}

it('stores a report once, however often it arrives', async () => {
  const { data, signIn, post } = createClient()
  await signIn('operator')

  // The attempt stands in the expectation so that a failure tells which of the two it was.
  for (const attempt of [1, 2])
    expect([attempt, (await post(report.url, report)).status]).toEqual([attempt, 200])

  // Comparing the whole list makes a second row fail the test. The size 5 is the length of
  // `photo`.
  expect(data.reports).toEqual([
    expect.objectContaining({
      kind: 'evaporations',
      user_id: 1,
      files: [{ field: 'img', name: 'img.jpg', size: 5 }],
    }),
  ])
  expect(data.tasks.filter(({ body }) => body === 'کلید نزد همسایه است')).toHaveLength(1)
})

// The cases without a change fail because of who sends or where to; the others are sent by an
// operator who may post.
it.each([
  { who: 'nobody', path: report.url, change: {}, status: 401 },
  { who: 'curator', path: report.url, change: {}, status: 403 },
  { who: 'operator', path: '/users/store', change: {}, status: 404 },
  { who: 'operator', path: '/rains/store', change: {}, status: 422 },
  { who: 'operator', path: report.url, change: { rpt_at: '' }, status: 422 },
  { who: 'operator', path: report.url, change: { source_id: '7' }, status: 422 },
  { who: 'operator', path: report.url, change: { Measurement: '' }, status: 422 },
  { who: 'operator', path: report.url, change: { img: 'data:image/jpeg;base64,' }, status: 422 },
] as const)('answers $status to $who at $path with $change', async ({ who, path, change, status }) => {
  const { data, signIn, post } = createClient()
  if (who !== 'nobody') await signIn(who)

  expect((await post(path, { ...report, ...change })).status).toBe(status)
  expect(data.reports).toEqual([])
})
