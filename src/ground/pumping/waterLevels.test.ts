/*
 * Pins down the reading moments in `PumpingTimes` with their Persian names, and the texts and
 * tones that the functions of `waterLevels` derive from two depths. Levels go in and come out as
 * strings, so exact text is compared, and an empty string means that there is nothing to tell.
 */
import { expect, it } from 'vitest'
import { PumpingTimes } from './pumpingTables'
import { changeFinding, fallBetween, levelChange, residualFinding } from './waterLevels'

it('reads a well often at first, and hourly for ten days', () => {
  const moments = Object.keys(PumpingTimes).map(Number)
  // Relies on integer-like keys being listed in ascending order, so the first larger moment is
  // also the next reading.
  const after = (seconds: number) => moments.find(moment => moment > seconds)
  // Most moments stand on both sides of a change of pace: 270 leads to 300 after 30 seconds, but
  // 300 leads to 360 after 60.
  const next = [0, 30, 270, 300, 840, 900, 3300, 3600, 6600, 7200, 19_800, 21_600, 860_400].map(after)

  expect(next).toEqual([30, 60, 300, 360, 900, 1200, 3600, 4200, 7200, 9000, 21_600, 25_200, 864_000])
  expect(after(864_000)).toBeUndefined()
})

it.each([
  [30, '30 ثانیه'],
  [90, '1 دقیقه و 30 ثانیه'],
  [3600, '1 ساعت'],
  [9000, '2 ساعت و 30 دقیقه'],
  [864_000, '240 ساعت'],
])('calls %i seconds "%s"', (seconds, name) => {
  expect(PumpingTimes[seconds]).toBe(name)
})

it.each([
  { before: '12.5', now: '15.25', drop: '2.75', up: '', tone: 'green' },
  { before: '12.5', now: '12.5', drop: '0', up: '', tone: 'brown' },
  { before: '12.5', now: '10', drop: '', up: '2.5', tone: 'red' },
  { before: '64.1', now: '104.7', drop: '40.6', up: '', tone: 'green' },
  { before: '0', now: '10', drop: '', up: '', tone: undefined },
  { before: '12.5', now: '', drop: '', up: '', tone: undefined },
])('finds a drawdown of "$drop" from $before to $now', ({ before, now, drop, up, tone }) => {
  expect(levelChange(before, now, 'drop')).toEqual({ drop, up })
  // Without a usable pair of levels the finding is null, which `?.` turns into the undefined tone
  // of the last two rows.
  expect(changeFinding(before, now, 'drop')?.tone).toBe(tone)
})

it.each([
  { now: '18.25', up: '1.75', drop: '', tone: 'green', residual: '5.75', residualTone: 'green' },
  { now: '20', up: '0', drop: '', tone: 'brown', residual: '7.5', residualTone: 'green' },
  { now: '22', up: '', drop: '2', tone: 'red', residual: '9.5', residualTone: 'green' },
  { now: '12.5', up: '7.5', drop: '', tone: 'green', residual: '0', residualTone: 'brown' },
  { now: '12', up: '8', drop: '', tone: 'green', residual: '-0.5', residualTone: 'red' },
])('finds a recovery of "$up" from 20 to $now', ({ now, up, drop, tone, residual, residualTone }) => {
  expect(levelChange('20', now, 'up')).toEqual({ drop, up })
  expect(changeFinding('20', now, 'up')?.tone).toBe(tone)
  // The residual counts from 12.5, the level before pumping, and not from 20: at 18.25 the water
  // has risen 1.75 but still lies 5.75 too low.
  expect(fallBetween('12.5', now)).toBe(residual)
  expect(residualFinding(residual)?.tone).toBe(residualTone)
})
