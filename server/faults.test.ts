import { expect, it } from 'vitest'
import { createClient } from './testClient'

it('spoils the answers of one path until it is told to stop', async () => {
  const client = createClient()
  const spoil = (fault: object) =>
    client.app.request('/test/faults', { method: 'POST', body: JSON.stringify(fault) })
  await client.signIn('operator')

  await spoil({ path: '/user', answer: 503, times: 1 })
  expect(await client.post('/user')).toMatchObject({ status: 503 })
  expect(await client.post('/user')).toMatchObject({ status: 200 })

  await spoil({ path: '/user', answer: 422 })
  expect((await client.post('/user')).answer).toHaveProperty('errors')
  expect(await client.post('/user')).toMatchObject({ status: 422 })
  expect(await client.post('/sources')).toMatchObject({ status: 200 })
  await client.app.request('/test/faults', { method: 'DELETE' })
  expect(await client.post('/user')).toMatchObject({ status: 200 })
})

it('can carry out a request and keep the answer to itself', async () => {
  const client = createClient()
  await client.signIn('operator')
  client.data.faults.push({ path: '/logout', answer: 'silence' })

  await expect(client.post('/logout')).rejects.toThrow()

  expect(client.data.sessions).toEqual([])
})
