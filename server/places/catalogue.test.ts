/*
 * Checks that a signed-in client gets all sources without a mark and, with the newest time it has
 * as its mark, only those changed later.
 */
import { expect, it } from 'vitest'
import { createClient } from '../client.testing'
import { changeSource } from './changeSource.testing'

it('gives the whole catalogue first and then only what changed', async () => {
  const client = createClient()
  expect(await client.post('/sources')).toMatchObject({ status: 401 })
  await client.signIn('operator')

  const { answer: sources } = await client.post('/sources')
  expect(sources.length).toBeGreaterThan(3000)
  expect(new Set(sources.map((source: { type: number }) => source.type)).size).toBe(56)

  const newest = sources
    .map((source: { updated_at: string }) => source.updated_at)
    .sort()
    .at(-1)
  // The mark is itself the time of a row; the comparison is strict, so that row does not come
  // again.
  expect((await client.post('/sources', { LastUpdated: newest })).answer).toEqual([])

  const changed = changeSource(client.data.sources, 1008, { name: 'پل تازه' })
  expect((await client.post('/sources', { LastUpdated: newest })).answer).toEqual([changed])
})
