/*
 * Sets faults through the test end point or directly in the data, then watches how requests fare.
 * The first test needs no network; the second needs a real connection that can break.
 */
import { expect, it } from 'vitest'
import { createClient } from './client.testing'
import { startServer } from './start'

it('spoils the answers of one path until it is told to stop', async () => {
  const client = createClient()
  const spoil = (fault: object) =>
    client.app.request('/test/faults', { method: 'POST', body: JSON.stringify(fault) })
  await client.signIn('operator')

  // The count falls from 1 to 0 with the first request, which removes the fault, so the second is
  // answered normally.
  await spoil({ path: '/user', answer: 503, times: 1 })
  expect(await client.post('/user')).toMatchObject({ status: 503 })
  expect(await client.post('/user')).toMatchObject({ status: 200 })

  // Without times the fault stays until the DELETE below, and touches no other path.
  await spoil({ path: '/user', answer: 422 })
  expect((await client.post('/user')).answer).toHaveProperty('errors')
  expect(await client.post('/user')).toMatchObject({ status: 422 })
  expect(await client.post('/sources')).toMatchObject({ status: 200 })
  await client.app.request('/test/faults', { method: 'DELETE' })
  expect(await client.post('/user')).toMatchObject({ status: 200 })
})

it('can carry out a request and hang up instead of answering', async () => {
  // Port 0 lets the system choose a free one.
  const { address, data, server } = await startServer(0)
  data.faults.push({ path: '/send-password-demand-code', answer: 'silence' })
  const body = new FormData()
  body.append('username', 'operator')

  const answer = fetch(`${address}/api/send-password-demand-code`, { method: 'POST', body })
  // The headers promise two bytes and only one comes, so reading the body fails.
  await expect(answer.then(response => response.text())).rejects.toThrow()

  // The code exists all the same, because the fault strikes after the request was handled.
  expect(data.codes).toHaveLength(1)
  server.close()
})
