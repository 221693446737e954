/*
 * Checks the rules by which a tool counts as active, expired or inactive, what is left of a
 * consumable, and who may manage a tool. The cases vary two records, an approved current meter and
 * a consumable of which 3 of 5 are left.
 */
import { describe, expect, it } from 'vitest'
import type { ToolRecord } from './toolRecord'
import { mayManage, remainingAmount, toolState } from './toolState'

const meter: ToolRecord = { id: 1, type: 'molina', group: 1, apr_at: '2024-01-01 08:00:00' }
/**
 * The amount is text and the consumed part a number, so both forms go through the subtraction.
 */
const supply: ToolRecord = { ...meter, type: 'consumer', amount: '5.000', consumed: 2 }
/**
 * Certificates in the order given, newest first: toolState looks at the first one alone.
 */
const until = (...days: (string | null)[]) => ({ calibrations: days.map(expired_at => ({ expired_at })) })

describe('the state of a tool on 10 May 2024', () => {
  it.each<{ tool: ToolRecord; state: string; because: string }>([
    { tool: meter, state: 'active', because: 'nothing says that it expires' },
    { tool: { ...meter, ...until('2024-05-11') }, state: 'active', because: 'this is its last day but one' },
    { tool: { ...meter, ...until('2024-05-10') }, state: 'expired', because: 'its last day has begun' },
    {
      tool: { ...meter, ...until('2025-05-10', '2023-05-10') },
      state: 'active',
      because: 'the newest holds',
    },
    { tool: { ...meter, ...until(null, '2023-05-10') }, state: 'active', because: 'the newest has no end' },
    {
      tool: { ...meter, ...until('2023-05-10'), apr_at: null },
      state: 'inactive',
      because: 'nobody approved it',
    },
    { tool: { ...meter, warranty_date: '2023-05-10' }, state: 'active', because: 'a warranty is no expiry' },
    { tool: { ...supply, warranty_date: '2023-05-10' }, state: 'expired', because: 'supplies go off' },
    { tool: { ...supply, consumed: '5' }, state: 'inactive', because: 'it is used up' },
    { tool: { ...supply, amount: 'پنج' }, state: 'inactive', because: 'no number is no amount' },
  ])('$state: $because', ({ tool, state }) => {
    // A time without a zone is read as local, so it is 10 May wherever the test runs.
    expect(toolState(tool, new Date('2024-05-10T06:30:00'))).toBe(state)
  })
})

it('leaves exactly what was not handed out', () => {
  // Plain subtraction gives 0.19999999999999998, which toBe would reject; the rounding makes it
  // 0.2.
  expect(remainingAmount({ ...supply, amount: 0.3, consumed: 0.1 })).toBe(0.2)
})

// Both the group's subject and the letter "A" have to match, and a tool without a group has no
// subject to match.
it.each([
  { group: 1, access: ['Surface_Tool_A'], may: true },
  { group: '1', access: ['Surface_Tool_A'], may: true },
  { group: 1, access: ['Ground_Tool_A', 'Surface_Tool_C', 'Surface_Tool_D'], may: false },
  { group: null, access: ['Surface_Tool_A'], may: false },
])('lets $access manage a tool of group $group: $may', ({ group, access, may }) => {
  expect(mayManage({ ...meter, group }, { access })).toBe(may)
  // With 5 of 5 handed out nothing is left, so even the matching right does not help.
  expect(mayManage({ ...supply, group, consumed: 5 }, { access })).toBe(false)
})
