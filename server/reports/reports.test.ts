/*
 * Sends an operator's report the way a device does and follows it into the stored data, the lists
 * and the file storage. One complete form serves all tests; each changes only the fields it is
 * about, so a refusal can be traced to that change.
 */
import { expect, it } from 'vitest'
import { createClient } from '../client.testing'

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

  // The attempt number is part of the comparison, so a failure tells which of the two posts went
  // wrong.
  for (const attempt of [1, 2])
    expect([attempt, (await post(report.url, report)).status]).toEqual([attempt, 200])

  expect(data.reports).toEqual([
    expect.objectContaining({
      kind: 'evaporations',
      user_id: 1,
      files: [{ field: 'img', name: 'img.jpg', size: 5 }],
    }),
  ])
  // The task arrives with both posts as well, and the second must not add it again.
  expect(data.tasks.filter(({ body }) => body === 'کلید نزد همسایه است')).toHaveLength(1)
})

it('lists each tab as a report of its own kind, which waits for its first review', async () => {
  const { app, data, signIn, post } = createClient()
  await signIn('operator')
  // One post with three tabs. The samples beside them are no tab: their barcode turns up in the
  // measurement's "brc".
  await post(report.url, {
    ...report,
    Visit: '{"lvl":"15","fence":"سالم","antenna":"5","signal":""}',
    Theft: '{"report":"2","occ_at":"2025-08-01 10:00:00","court":"پاسگاه شاندیز","desc":"فنس بریده شده"}',
    Samples: '[{"brc":"2145800012"}]',
    'Files[]': new File(['minutes'], '1754200000000.pdf', { type: 'application/pdf' }),
  })

  await signIn('controller')
  // Relies on the list ending with the report that was just stored.
  const newest = async (path: string) => (await post(path, { 'types[]': '11' })).answer.at(-1)
  const measured = await newest('/evaporations')
  // Position and pressure were sent as text and come back as numbers, while the presence code
  // stays text and keeps its leading zero. No altitude was sent, hence null.
  expect(measured).toMatchObject({
    user: { last_name: 'رحیمی' },
    source: { id: 1001, name: data.sources[0]?.name },
    ...{ lvl: 2, rnd: '01234', brc: '2145800012', lat: 36.3, prs: 12, alt: null, depth: '3.2' },
  })
  // The coded antenna answer comes back as a list of names, the empty signal as an empty list.
  expect(await newest('/visits')).toMatchObject({
    fence: 'سالم',
    antenna: ['همراه اول', 'ایرانسل'],
    signal: [],
  })
  const theft = await newest('/thefts')
  expect(theft).toMatchObject({
    occurrence_at: '2025-08-01 10:00:00',
    police_station: 'پاسگاه شاندیز',
    desc: 'فنس بریده شده',
  })
  // The posted name is replaced, not kept beside the new one.
  expect(theft).not.toHaveProperty('court')

  // The paths in the reports must lead to the very contents that were posted.
  const read = async (path: string) => (await app.request(`/storage/${path}`)).text()
  expect([await read(measured.img), await read(theft.docs[0])]).toEqual(['photo', 'minutes'])
})

// The rains case fails because the form still names the evaporations path in its "url". In the
// last case the photo is text instead of a file.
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
