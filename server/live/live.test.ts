/*
 * Walks through one channel with a report from the archive: a user who may not see it is refused,
 * its author is let in, and two guests placed straight into the hub then record the events that
 * reach them.
 */
import { expect, it } from 'vitest'
import { createClient } from '../client.testing'
import { allKinds } from '../reports/kinds'

it('lets only those follow a record who may see it, and tells them what others do', async () => {
  const { data, app, post, signIn } = createClient()
  const report = allKinds
    .filter(({ url }) => url === 'evaporations')
    .flatMap(data.archive.reportsOf)
    .find(({ user_id, lvl }) => user_id === 1 && lvl === 2)
  const channel_name = `presence-evaporations.${report?.id}`
  const enter = () => post('/broadcasting/auth', { socket_id: '1.1', channel_name })

  await signIn('deputy')
  expect((await enter()).status).toBe(403)
  await signIn('operator')
  const { answer } = await enter()
  expect(answer).toEqual({
    auth: expect.stringMatching(/^vesk:/),
    channel_data: expect.stringContaining('"id":1'),
  })

  const heard: Record<string, unknown[]> = { author: [], other: [] }
  const guest = (name: string, userId: number) => ({
    userId,
    socketId: name,
    send: (message: object) => heard[name]?.push((message as { event: string }).event),
  })
  data.hub.join(channel_name, guest('author', 1))
  // Joins second, so the author hears of this arrival while this guest hears only of its own
  // success.
  data.hub.join(channel_name, guest('other', 11))

  const { answer: session } = await signIn('controller')
  const body = new FormData()
  body.append('action', 'Approved')
  // The request names the second guest's socket as its sender, so the update goes to the author
  // alone.
  await app.request(`/api/evaporations/${report?.id}`, {
    method: 'POST',
    body,
    headers: { Authorization: `Bearer ${session.Token}`, 'X-Socket-Id': 'other' },
  })
  const entered = 'pusher_internal:subscription_succeeded'
  expect(heard).toEqual({
    author: [entered, 'pusher_internal:member_added', 'App\\Events\\Updated'],
    other: [entered],
  })
})
