/*
 * Checks the tool routes through a test client: who may list tools, who may change them, and what
 * an operator receives at sign-in. Each test creates its own client, and the second one also
 * reaches into client.data to prepare a tool.
 */
import { expect, it } from 'vitest'
import { ToolNames } from '@/tools/toolKinds'
import type { ToolRecord } from '@/tools/toolRecord'
import { toolState } from '@/tools/toolState'
import { createClient } from '../client.testing'

it('has tools of every kind in every state, for those who may see them', async () => {
  const client = createClient()
  await client.signIn('curator')
  expect((await client.post('/tools', { type: 'ph' })).status).toBe(403)

  await client.signIn('expert')
  for (const type of Object.keys(ToolNames)) {
    const { answer } = await client.post('/tools', { type, LastUpdated: '' })
    const states = new Set(answer.map((tool: ToolRecord) => toolState(tool)))
    // Relies on the cycle of states in the stock, which gives each kind all three.
    expect([...states].sort(), type).toEqual(['active', 'expired', 'inactive'])
  }
})

it('lets only the managers of its group change a tool, and lists the change', async () => {
  const client = createClient()
  // The tool must be approved at first, or the null expected after disabling would prove nothing.
  const tool = client.data.tools.find(({ group, apr_at }) => group === 2 && apr_at)
  const disable = () => client.post(`/tools/${tool?.id}`, { action: 'Disabled', description: 'گم شده است' })
  await client.signIn('supervisor')
  expect((await disable()).status).toBe(403)

  // Only the group changes, and the same user now succeeds, so the refusal above was due to the
  // group.
  Object.assign(tool ?? {}, { group: 1 })
  // Taken before the change; the other tools were last updated weeks ago, so the list holds this
  // one alone.
  const since = new Date().toISOString()
  expect((await disable()).answer.Model).toMatchObject({ id: tool?.id, apr_at: null })
  const { answer } = await client.post('/tools', { type: tool?.type ?? '', LastUpdated: since })
  expect(answer.map(({ id }: { id: number }) => id)).toEqual([tool?.id])
})

it('hands the approved tools to their operator, with the ratings of the newest certificate', async () => {
  const client = createClient()
  const { answer } = await client.signIn('operator')
  // A fixed tool of the stock, whose newest certificate rates two propellers and ends in a year.
  const meter = answer.Tools.find(({ number }: { number: string }) => number === 'CM-2207')
  expect(meter.formula.map(({ fan_num }: { fan_num: string }) => fan_num)).toEqual(['1', '2'])
  expect(Date.parse(meter.expired_at)).toBeGreaterThan(Date.now())
})
