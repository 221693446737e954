/*
 * Feeds `sessionRows` with sessions as a server might send them and checks the times, the mark of
 * the current device and the name of its system.
 */
import { describe, expect, it } from 'vitest'
import { sessionRows } from './sessionRows'

describe('the sessions of an account', () => {
  // Both notations are read as UTC and shown in Tehran time: 20:45 plus 3:30 is 00:15 on the next
  // day, 1403/01/02.
  const session = { id: 12, created_at: '2024-03-20 20:45:00', updated_at: '2024-03-20T21:00:00.000000Z' }

  it('shows when and where each one was used', () => {
    const [row] = sessionRows([{ ...session, description: { platform: 'android', ip: '10.0.0.1' } }], null)
    // The years in `last_online` grow with the clock, so just their pattern is checked.
    expect(row).toMatchObject({
      ip: '10.0.0.1',
      start_session: '00:15:00 - 1403/01/02',
      stop_session: '00:30:00 - 1403/01/02',
      last_online: expect.stringMatching(/^\d+ سال پیش$/),
      last_used: 'استفاده نشده',
      session_id: 12,
      os: 'androidOs',
    })
  })

  it('knows this device by the id in its token', () => {
    // The part before the bar is compared whole, so 12 matches neither 1 nor 123.
    const rows = sessionRows([session, { id: '1' }, { id: 123 }], '12|secret')
    expect(rows.map(row => row.is_current)).toEqual([true, false, false])
  })

  it.each([
    { description: { platform: 'ios' }, os: 'ios' },
    { description: { platform: 'web', agent: { browser: 'Chrome' } }, os: 'chrome' },
    { description: null, os: 'internet' },
  ])('$description is "$os"', ({ description, os }) => {
    expect(sessionRows([{ ...session, description }], null)[0]?.os).toBe(os)
  })

  it('is empty for an answer that is no list', () => {
    expect(sessionRows({ message: 'خطا' }, null)).toEqual([])
  })
})
