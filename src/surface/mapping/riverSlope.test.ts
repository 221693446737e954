/*
 * Checks riverSlope by changing one answer at a time in a set of readings that gives a slope.
 */
import { expect, it } from 'vitest'
import { riverSlope } from './riverSlope'
import { longSection } from './surveyQuestions'

/**
 * Both pairs lie 50 apart, so each staff is 100 × 50 = 5000 away. The middles are 125 and 145, a
 * fall of 20, and in one line that makes 20 / 10000 = 0.002.
 */
const readings = { back_top: '150', back_down: '100', front_top: '170', front_down: '120' }

// At 90 degrees the length is about 7071, and 20 / 7071 rounds to 0.003.
it.each([
  { given: {}, slope: '0.002', because: 'the staffs stand on one line' },
  { given: { rotation_angle: '90' }, slope: '0.003', because: 'the river bends' },
  { given: { study_factor: '50' }, slope: '0.004', because: 'another instrument sees half as far' },
  { given: { study_factor: '' }, slope: '0.002', because: 'most instruments have the factor 100' },
  { given: { study_factor: '-100' }, slope: '', because: 'no distance is negative' },
  { given: { rotation_angle: '360' }, slope: '', because: 'both staffs stand at one place' },
  { given: { rotation_angle: '3600' }, slope: '', because: 'they do after ten turns, too' },
  { given: { rotation_angle: '0' }, slope: '', because: 'the angle is missing' },
  { given: { back_top: '' }, slope: '', because: 'a reading is missing' },
  { given: { front_top: '120' }, slope: '', because: 'the hairs read the same' },
])('finds the slope "$slope" after $given: $because', ({ given, slope }) => {
  expect(riverSlope({ ...longSection.empty, ...readings, ...given })).toBe(slope)
})
