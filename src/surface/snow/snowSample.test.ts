/*
 * Checks what `waterOfSnow` makes of the weights and length of a core, and that its results pass
 * the rules of the form they are written into.
 */
import { expect, it } from 'vitest'
import { failuresOf } from '@/core/values/validators'
import { snowSample, waterOfSnow } from './snowSample'

/**
 * Written out instead of imported, so a change to the stored text makes these tests fail. It holds
 * a zero-width non-joiner, not a space.
 */
const none = 'عدم اندازه‌گیری'
/**
 * The weights differ by 700 - 250 = 450, the water in centimetres, and 450 / 150 gives the density
 * 3.0.
 */
const core = { ground_height: '120', pipe_height: '150', empty_weight: '250', full_weight: '700' }
const rest = { ice_diameter: none }

// An unmeasured weight takes both results with it, an unmeasured length just the density. With 260
// the water is 10, and 10 / 150 rounds up to 0.1.
it.each([
  { given: {}, water_level: '450.0', density: '3.0', because: 'the balance reads in centimetres' },
  { given: { full_weight: '260' }, water_level: '10.0', density: '0.1', because: 'there was little snow' },
  {
    given: { ground_height: '0', ice_diameter: '0' },
    water_level: '450.0',
    density: '3.0',
    because: 'no fresh snow has fallen, and no ice lies beneath',
  },
  { given: { empty_weight: none }, water_level: none, density: none, because: 'the tube was never weighed' },
  { given: { full_weight: none }, water_level: none, density: none, because: 'the balance broke' },
  { given: { pipe_height: none }, water_level: '450.0', density: none, because: 'the core fell apart' },
])('keeps a core with $water_level cm of water: $because', ({ given, water_level, density }) => {
  const sample = { ...snowSample.empty, ...core, ...rest, ...given }
  const results = waterOfSnow(sample)

  expect(results).toEqual({ water_level, density })
  expect(failuresOf({ ...sample, ...results }, snowSample.rules)).toEqual([])
})

// Equal weights leave no water, so both results stay blank. A core of 250 with 10 of water gives
// 0.04, which is rounded to 0.0.
it.each([
  { given: { full_weight: '' }, results: ['', ''] },
  { given: { full_weight: '250' }, results: ['', ''] },
  { given: { pipe_height: '' }, results: ['450.0', ''] },
  { given: { pipe_height: '250', full_weight: '260' }, results: ['10.0', '0.0'] },
])('finds no density after $given', ({ given, results }) => {
  const { water_level, density } = waterOfSnow({ ...snowSample.empty, ...core, ...given })
  expect([water_level, density]).toEqual(results)
  // The smallest density allowed is 0.01, so a result rounded to 0.0 can't be sent as a reading.
  expect(snowSample.rules.density.NumberValid?.('0.0', snowSample.empty)).toBe(false)
})
