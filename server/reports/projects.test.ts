/*
 * Posts project saves through a test client and checks both the answers and the stored records.
 */
import { expect, it } from 'vitest'
import { createClient } from '../client.testing'

/**
 * The key has exactly the 15 letters that the rules ask for.
 */
const test = {
  db_key: 'AbcdefghiKlmnop',
  submit_type: 'Temporary',
  total_data: '{"well_location":{}}',
}

it('takes every save of a project for the same record', async () => {
  const { data, signIn, post } = createClient()
  await signIn('operator')
  await post('/App/Pumps', test)
  await post('/App/Excavations', { ...test, db_key: 'ZbcdefghiKlmnop' })
  await post('/App/Pumps', { ...test, submit_type: 'Final' })

  // Pumps comes last although it was posted first, since a new save moves its record to the end.
  expect(data.projects).toMatchObject([
    { kind: 'Excavations', saves: 1 },
    { kind: 'Pumps', saves: 2, fields: { submit_type: 'Final' } },
  ])
})

// Each case spoils one thing: the right, the key or the content.
it.each([
  { by: 'controller', sent: test, status: 403 },
  { by: 'operator', sent: { ...test, db_key: '1' }, status: 422 },
  { by: 'operator', sent: { ...test, total_data: '' }, status: 422 },
] as const)('answers $status to $by for $sent', async ({ by, sent, status }) => {
  const { data, signIn, post } = createClient()
  await signIn(by)

  expect((await post('/App/Pumps', sent)).status).toBe(status)
  expect(data.projects).toEqual([])
})
