/*
 * Checks how branches add up to the totals of a river, and how floats and estimates bring their
 * share. Plain numbers are joined with flows built from form answers, so the forms' initial values
 * count in the results too. A part that can't be measured has to empty the totals that depend on
 * it and leave the others standing.
 */
import { describe, expect, it } from 'vitest'
import { estimatedFlow, estimateRecord, floatFlow, floatRecord } from './branchFlow'
import { estimateQuestions, floatQuestions } from './branchQuestions'
import { flowTotals, joinFlows } from './riverFlow'

/**
 * Has to equal the text that measured compares with, or the answer would not become NaN.
 */
const notMeasurable = 'غیرقابل اندازه گیری'

const branch = (width: number, flow: number, area: number, perimeter: number) => ({
  width,
  flow,
  area,
  perimeter,
})

it('adds the branches up to the river', () => {
  const river = joinFlows([branch(4, 1.2, 2, 5), branch(6, 0.8, 3, 7)])

  // Area 5 over width 10 gives the depth 0.5, and over perimeter 12 the radius 0.4167. Flow 2 over
  // area 5 gives the speed 0.4.
  expect(flowTotals(river, '0.005', 4)).toEqual({
    water_width: '10',
    water_flow: '2',
    water_aria: '5',
    water_environment: '12',
    water_speed: '0.4',
    water_depth: '0.5',
    water_radius: '0.4167',
    manning_coefficient: '0.0986',
  })
  // Without a slope above 0 the roughness is 0, which textOf shows as no text.
  expect(flowTotals(river, '').manning_coefficient).toBe('')
  expect(flowTotals(river, '0').manning_coefficient).toBe('')
})

describe('a float', () => {
  const answers = {
    ...floatQuestions.empty,
    water_width: '4',
    water_depth: '0.5',
    flow_length: '20',
    time_1: '10',
    time_2: '12',
  }

  it('tells the discharge from the mean of its times', () => {
    // The empty time_3 stays out of the mean: 20 / 11 × 0.85 gives the speed 1.545, and times the
    // area 2 the flow 3.091.
    expect(floatRecord(answers, '0.005')).toMatchObject({
      water_width: '4',
      water_depth: '0.5',
      water_flow: '3.091',
      water_aria: '2',
      water_speed: '1.545',
      water_environment: '5',
      water_radius: '0.4',
      manning_coefficient: '0.0248',
      float_data: '{"flow_length":"20","time_1":"10","time_2":"12","time_3":"","speed_factor":"0.85"}',
    })
    // One time is enough: 20 / 8.5 × 0.85 is 2, times the area 2 is 4.
    expect(floatRecord({ ...answers, time_1: '8.5', time_2: '' }, '').water_flow).toBe('4.000')
  })

  it('tells nothing any more once its last time is cleared', () => {
    const { water_flow, water_aria } = floatRecord({ ...answers, time_1: '', time_2: '' }, '')
    expect([water_flow, water_aria]).toEqual(['', ''])
  })
})

describe('an estimated branch', () => {
  const estimate = { ...estimateQuestions.empty, water_width: '6', water_depth: '0.5', water_flow: '0.8' }

  it('brings its section to the river, or the river would read too fast', () => {
    expect(estimateRecord(estimate)).toMatchObject({
      water_flow: '0.8',
      water_aria: '3',
      water_environment: '7',
      water_speed: '',
    })
    // The flow 2 runs through 2 + 3 = 5, hence 0.4; without the estimate's section it would read 2
    // / 2 = 1.
    const river = joinFlows([branch(4, 1.2, 2, 5), estimatedFlow(estimate)])
    expect(flowTotals(river, '')).toMatchObject({ water_aria: '5', water_speed: '0.4' })
  })

  // NaN runs through each sum it enters. An unknown depth empties area and perimeter, yet the
  // widths still make 4 + 6 = 10.
  it.each([
    { unknown: 'water_flow', told: { water_flow: '', water_speed: '', water_aria: '5', water_width: '10' } },
    {
      unknown: 'water_depth',
      told: { water_flow: '2', water_speed: '', water_aria: '', water_environment: '', water_width: '10' },
    },
    { unknown: 'water_width', told: { water_flow: '2', water_aria: '', water_width: '', water_depth: '' } },
  ])('without $unknown leaves out what the river can’t know, not its own part', ({ unknown, told }) => {
    const river = joinFlows([branch(4, 1.2, 2, 5), estimatedFlow({ ...estimate, [unknown]: notMeasurable })])
    expect(flowTotals(river, '0.005')).toMatchObject(told)
  })
})

it('does not guess the discharge of a float whose way could not be measured', () => {
  const answers = { ...floatQuestions.empty, water_width: '4', water_depth: '0.5', time_1: '10' }
  const river = joinFlows([branch(4, 1.2, 2, 5), floatFlow({ ...answers, flow_length: notMeasurable })])
  // The area needs no way: 2 + 4 × 0.5 = 4.
  expect(flowTotals(river, '')).toMatchObject({ water_flow: '', water_aria: '4' })
})
