/*
 * Runs `sendWaiting` and `createTurns` without a browser, a database or a server. The surroundings
 * are small functions that log or count their calls, so the order of sends and pauses can be
 * compared. `createTurns` gets a clock that the test moves by hand, so rests of many minutes take
 * no time.
 */
import { expect, it } from 'vitest'
import type { StoredEnd } from './queue'
import { createTurns, sendWaiting } from './sender'

it.each<{ ends: StoredEnd[]; sends: string; because: string }>([
  { ends: ['sent', 'sent', 'sent'], sends: 'abc', because: 'all arrive' },
  { ends: ['failed', 'failed', 'sent'], sends: 'abc', because: 'a bad record holds up no other' },
  { ends: ['refused', 'sent', 'sent'], sends: 'aabc', because: 'what is left of a refused one goes at once' },
  {
    ends: ['refused', 'refused', 'refused', 'refused', 'sent'],
    sends: 'aaaabc',
    because: 'the device could not note the refusal',
  },
  { ends: ['busy', 'busy', 'sent', 'gone', 'sent'], sends: 'aaabc', because: 'somebody uses the line first' },
  { ends: ['held', 'sent', 'sent'], sends: 'abc', because: 'a tab that sleeps has the first one' },
  { ends: ['sent', 'silence'], sends: 'ab', because: 'the server is out of reach' },
])('sends $sends when $because', async ({ ends, sends }) => {
  const log: string[] = []
  await sendWaiting({
    waitingKeys: async () => ['a', 'b', 'c'],
    send: async db_key => {
      log.push(db_key)
      // Counts sends alone, so that pauses don't shift the place in `ends`: the second send takes
      // `ends[1]`. Past the end of the list a record arrives.
      return ends[log.filter(entry => entry !== ' ').length - 1] ?? 'sent'
    },
    isFree: () => true,
    isOthersTurn: async () => false,
    pause: async () => log.push(' '),
  })

  // One pause has to lie between two sends, so `aabc` is logged as `a a b c`. The last pause is
  // trimmed, since a round that ends in silence has none.
  expect(log.join('').trim()).toBe([...sends].join(' '))
})

it('waits while others send, and stops as soon as the page is needed', async () => {
  const sent: string[] = []
  let others = 3
  await sendWaiting({
    waitingKeys: async () => ['a', 'b', 'c'],
    send: async db_key => (sent.push(db_key), 'sent'),
    isFree: () => sent.length < 2,
    isOthersTurn: async () => others > 0,
    pause: async () => others--,
  })

  // Three pauses bring it from 3 to 0 before `a` may leave; those after `a` and `b` bring it to
  // -2.
  expect(others).toBeLessThan(0)
  expect(sent).toEqual(['a', 'b'])
})

it('takes along what was kept on the way', async () => {
  const waiting = ['a']
  const sent: string[] = []
  await sendWaiting({
    waitingKeys: async () => waiting,
    send: async db_key => {
      sent.push(db_key)
      // `a` stays in the list although it was sent, so the round itself has to remember it, and
      // has to find `b` in front of it.
      if (db_key === 'a') waiting.unshift('b')
      return 'sent'
    },
    isFree: () => true,
    isOthersTurn: async () => false,
    pause: async () => {},
  })
  expect(sent).toEqual(['a', 'b'])
})

it('lets a record rest on which the server fails, and puts one without an answer last', () => {
  let minute = 0
  // Starts far from 0, which counts as the last try of an untried record. At 0 `large` would tie
  // with `good` and stay in front of it.
  const turns = createTurns(3 * 60_000, () => (1000 + minute) * 60_000)
  const sentAt: number[] = []
  turns.note('large', 'silence')
  for (; minute < 100; minute += 3) {
    const keys = turns.among(['large', 'bad', 'good'])
    expect(keys.filter(key => key !== 'bad')).toEqual(['good', 'large'])
    if (!keys.includes('bad')) continue
    sentAt.push(minute)
    turns.note('bad', 'failed')
  }
  // The rests between these are 3, 6, 12, 24 and 48 minutes, still below the longest of 240.
  expect(sentAt).toEqual([0, 3, 9, 21, 45, 93])
})
