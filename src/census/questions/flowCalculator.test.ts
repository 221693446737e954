/*
 * Feeds readings to flowOf and compares the text that it returns, then checks which fields
 * flowReadings asks for. An empty flow stands for readings that give no result, such as a gap
 * wider than the pipe or a time left out.
 */
import { expect, it } from 'vitest'
import { after } from './answered.testing'
import { flowOf, flowReadings, pictureOf } from './flowCalculator'

/**
 * The same device codes as in the calculator, which doesn't export them by name.
 */
const [jet, pipe, float, vessel] = ['6', '7', '1', '8'] as const

it.each([
  { method: jet, readings: { type: 'قائم', d: '4', l: '25' }, flow: '17.82' },
  { method: jet, readings: { type: 'افقی پر', d: '4', l: '30' }, flow: '9.46' },
  { method: jet, readings: { type: 'افقی نیمهپر', d: '4', l: '30', x: '2.54' }, flow: '7.09' },
  { method: jet, readings: { type: 'افقی نیمهپر', d: '4', l: '30', x: '12' }, flow: '' }, // no water in the pipe
  { method: pipe, readings: { type: 'لوله افقی', d: '4', l: '12' }, flow: '2.57' },
  { method: pipe, readings: { type: 'لوله افقی', d: '4', l: '20' }, flow: '10.30' },
  { method: pipe, readings: { type: 'لوله افقی', d: '4', l: '40' }, flow: '19.02' },
  { method: pipe, readings: { type: 'لوله افقی', d: '4', l: '20', x: '5.08' }, flow: '5.15' },
  { method: pipe, readings: { type: 'لوله قائم', d: '4', l: '20' }, flow: '5.30' },
  { method: pipe, readings: { type: 'لوله افقی', d: '4', l: '9' }, flow: '' }, // too near for the tables
  { method: pipe, readings: { type: 'شیبدار رو به پایین', d: '4', l: '20', t: '50' }, flow: '' },
  { method: float, readings: { type: 'مستطیلی', b: '1', h: '0.2', len: '10', time: '20' }, flow: '85.00' },
  {
    method: float,
    readings: { type: 'ذوزنقهای', b: '1', b1: '2', h: '0.2', len: '10', time: '20' },
    flow: '127.50',
  },
  { method: float, readings: { type: 'نامنظم', area: '0.2', len: '10', time: '' }, flow: '' },
  { method: vessel, readings: { volume: '20', time: '4' }, flow: '5.00' },
  { method: vessel, readings: { volume: '0.01', time: '2' }, flow: '' },
  { method: '4', readings: {}, flow: '' },
])('device $method reads "$flow" l/s from $readings', ({ method, readings, flow }) => {
  // The empty form comes first, so fields that a case leaves out still have their initial value.
  // The float cases need this for zrb: 1 × 0.2 × 10 × 0.85 m³ in 20 s are 85 litres a second. The
  // level pipe reaches of 12, 20 and 40 cm each fall into another range of flowOfPipe.
  expect(flowOf(method, { ...flowReadings(method).empty, ...readings })).toBe(flow)
})

it('asks for what the device and the pipe show', () => {
  const asked = (method: string, type = '') => after(flowReadings(method), { type }).asked
  // Until the outlet is chosen, no ruler reading is asked for.
  expect(asked(jet)).toEqual(['type'])
  expect(asked(jet, 'قائم')).toEqual(['type', 'd', 'l'])
  expect(asked(pipe, 'شیبدار رو به بالا')).toEqual(['type', 'd', 'x', 't', 'l'])
  expect(asked(float, 'مستطیلی')).toEqual(['type', 'b', 'h', 'len', 'time', 'zrb'])
  // A vessel has no outlets to choose from, so not even the type is asked.
  expect(asked(vessel)).toEqual(['volume', 'time'])
  expect([pictureOf(jet, 'قائم'), pictureOf(float, 'مستطیلی')]).toEqual(['/flow/jet-vrt.png', ''])
})
