/*
 * Posts inspectors' visits and compares the answers with what lies in the server's memory, since
 * an answer alone would not show a second copy or a half-stored visit.
 */
import { expect, it } from 'vitest'
import { createClient } from '../client.testing'

/**
 * Meets every rule: "v_" with 15 letters, five digits joined by " - ", and a source_id that the
 * catalogue knows.
 */
const visit = {
  source_id: '1143',
  form_type: 'Volumetric',
  status: 'فعال',
  db_key: 'v_AbcdefghiklmnoP',
  rand_str: '3 - 0 - 7 - 7 - 1',
  longitude: '59.600000',
  latitude: '36.300000',
  report_time: '2025-08-03 09:30:00',
  information: '{"volume":"120"}',
  tasks: '[{"type":"violation","title":"تخلفات چاه","body":"افزایش عمق"}]',
  cover_image: new File(['photo'], '1.jpeg'),
}

it('stores a visit once, and answers every repeat with the same record', async () => {
  const { data, signIn, post } = createClient()
  await signIn('operator')
  const { answer } = await post('/reports/create', visit)
  const repeat = await post('/reports/create', visit)

  expect(answer.Model).toMatchObject({ id: 1, status: 'فعال' })
  expect(repeat).toEqual({ status: 200, answer })
  expect(data.visits).toHaveLength(1)
  // The catalogue brings tasks of its own, so the posted one is found by its text. Two would mean
  // that the repeat was carried out again.
  expect(data.tasks.filter(({ body }) => body === 'افزایش عمق')).toHaveLength(1)
})

it.each([
  { change: { db_key: 'v_12' }, field: 'db_key' },
  { change: { status: '' }, field: 'status' },
  { change: { source_id: '7' }, field: 'source_id' },
  { change: { cover_image: '' }, field: 'cover_image' },
])('refuses a visit with $change', async ({ change, field }) => {
  const { data, signIn, post } = createClient()
  await signIn('operator')
  const { status, answer } = await post('/reports/create', { ...visit, ...change })
  // Comparing the whole list of names also shows that no other field was refused.
  expect([status, Object.keys(answer.errors)]).toEqual([422, [field]])
  expect(data.visits).toEqual([])
})
