/*
 * Checks which measurement questions each type of source is asked, which reasons it is offered and
 * which figures are refused. The asked names are joined in the order of the form, so that order is
 * tested too.
 */
import { expect, it } from 'vitest'
import { after } from './answered.testing'
import { MeasurementFields } from './measurement'

// A motor or pump starts with `has_flow` at yes and isn't asked for it, which is why `measurable`
// comes up without any answer. A barrage starts with it blank and gets no further than pollution.
it.each([
  { type: 'Barrage', answers: {}, asked: 'pollution' },
  { type: 'Well', answers: {}, asked: 'has_flow pollution' },
  { type: 'Well', answers: { has_flow: '0', reason: '7' }, asked: 'has_flow reason pollution flow_photo' },
  {
    type: 'Well',
    answers: { has_flow: '1', measurable: '1', flow: '3' },
    asked: 'has_flow flow_type measurable flow_device flow temp ec ph pollution flow_photo',
  },
  {
    type: 'Fount',
    answers: { has_flow: '1', measurable: '0', flow: '3', reason: '9' },
    asked:
      'season has_flow measurable reason flow flow_mean flow_tool flow_use temp ec ph pollution flow_photo',
  },
  { type: 'Creek', answers: { has_flow: '0' }, asked: 'season has_flow pollution' },
  { type: 'Motor', answers: {}, asked: 'measurable temp ec ph pollution' },
  { type: 'Pump', answers: {}, asked: 'measurable flow_mean temp ec ph pollution' },
] as const)('asks at a $type after $answers for $asked', ({ type, answers, asked }) => {
  expect(after(MeasurementFields(type), answers).asked.join(' ')).toBe(asked)
})

it('offers the reasons that fit: a dry well has others than one that nobody can measure', () => {
  const reasons = (answers: object) => after(MeasurementFields('Well'), answers).fields.reason?.orders?.join()
  expect(reasons({ has_flow: '0' })).toBe('1,2,3,6,7')
  expect(reasons({ has_flow: '1', measurable: '0' })).toBe('4,5,8,9,11')
})

it('uses no more of a spring than it gives, and takes "not measurable" for a figure', () => {
  const wrong = (answers: object) =>
    after(MeasurementFields('Fount'), { has_flow: '1', measurable: '1', ...answers }).wrong
  // The use may equal the flow, here 10, but 10.01 is too much. The negative codes pass although
  // they lie outside the ranges.
  expect(wrong({ flow: '10', flow_use: '10', temp: '-1003', flow_tool: '-1000' })).toEqual([])
  expect(wrong({ flow: '10', flow_use: '10.01' })).toEqual(['flow_use'])
  // Each lies just outside its range, which starts at -10, 1 and 4.
  expect(wrong({ temp: '-10.5', ec: '0', ph: '3' })).toEqual(['temp', 'ec', 'ph'])
})
