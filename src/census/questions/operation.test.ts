/*
 * Checks the yearly figures worked out from days, hours and flows, the limits on the days with
 * water, and the wording of the discharge label. `operationFigures` and `remarksOnDays` are called
 * directly, while rules and labels go through `after`, with the context handed over as a function.
 */
import { expect, it } from 'vitest'
import { after } from './answered.testing'
import { DrainFields, operationFigures, remarksOnDays, type OperationContext } from './operation'

/**
 * Serves every type below, as `DrainFields` has the same field names whatever the type.
 */
const { empty } = DrainFields('Well')
const spring = (days: string, hours: string) => ({ sp_day: days, sp_mdm: hours })

// For the first well, 93 × 10 = 930 hours, and 930 × 3.6 × 2 = 6696 cubic metres. The aqueduct's
// volume takes its 100 hours at work and `flow_use`, giving 180, but its discharge takes 10 whole
// days and `flow`, giving 864. The last spring would discharge 8760 × 3.6 × 320 = 10,091,520,
// above the limit of 9,999,999, so that figure is blank.
it.each<{
  type: Parameters<typeof operationFigures>[0]
  answers: Partial<typeof empty>
  context?: OperationContext
  figures: object
}>([
  {
    type: 'Well',
    answers: spring('93', '10'),
    context: { flow: '2' },
    figures: { sp_all: '930', su_all: '0', total: '930', volume: '', discharge: '6696' },
  },
  { type: 'Well', answers: spring('31', '7.25'), figures: { sp_all: '224.75' } },
  { type: 'Well', answers: spring('94', '10'), figures: { sp_all: '0', total: '' } }, // no spring has so many days
  { type: 'Well', answers: spring('-1010', '10'), figures: { sp_all: '0', total: '' } },
  {
    type: 'Aqueduct',
    answers: { ...spring('10', '10'), days: '10' },
    context: { flow: '1', flow_use: '0.5' },
    figures: { volume: '180', discharge: '864' },
  },
  {
    type: 'Pump',
    answers: spring('10', '10'),
    context: { flow: '9', flow_mean: '-1003' },
    figures: { total: '100', volume: '', discharge: '' },
  },
  {
    type: 'Fount', // more than the server takes: what it comes from tells it still
    answers: { ...spring('93', '24'), days: '365' },
    context: { flow: '320', flow_use: '1' },
    figures: { total: '2232', volume: '8035.2', discharge: '' },
  },
  {
    type: 'Barrage',
    answers: { bar_area: '1000', bar_depth: '1.5', count: '3' },
    figures: { useful: '1500', volume: '4500' },
  },
  {
    type: 'Barrage',
    answers: { bar_area: '1000', bar_depth: '1.5' },
    figures: { useful: '1500', volume: '' },
  },
])('of a $type with $answers works out $figures', ({ type, answers, context = {}, figures }) => {
  // Compares only the figures that a row names.
  expect(operationFigures(type, { ...empty, ...answers }, context)).toMatchObject(figures)
})

it.each<{ continuity: string; days: string; isWrong: boolean; note?: string }>([
  { continuity: '1', days: '364', isWrong: true, note: 'دائمی' },
  { continuity: '1', days: '365', isWrong: false },
  { continuity: '1', days: '366', isWrong: false },
  { continuity: '2', days: '365', isWrong: true, note: 'فصلی' },
  { continuity: '2', days: '300', isWrong: false },
  { continuity: '', days: '59', isWrong: true }, // it was at work on more days
  { continuity: '', days: '60', isWrong: false },
])('a spring of continuity "$continuity" with water on $days days', ({ continuity, days, isWrong, note }) => {
  // Sixty days at work in spring are the least that `days` may be, unless the source is permanent,
  // which needs 365 or 366.
  const answers = { ...spring('60', '10'), days }
  const { wrong, fields } = after(
    DrainFields('Fount', () => ({ continuity })),
    answers,
  )
  expect(wrong).toEqual(isWrong ? ['days'] : [])
  // Without a warning the chain ends in `undefined`, not `false`, so this also proves that no note
  // appears.
  expect(fields.days?.warning?.text.includes(`نمیتواند ${note} باشد`)).toBe(note ? true : undefined)
})

it('doubts days that do not fit the rest', () => {
  const remarks = (sp_day: string, days: string) =>
    remarksOnDays({ ...empty, ...spring(sp_day, '1'), days }, { has_flow: '1' }).length
  // Blank days draw no remark, and 60 days of water just cover 60 at work. In the last case the
  // unknown spring counts as 0 days, so only the remark about a flowing source with 0 days is
  // left.
  expect([remarks('60', ''), remarks('60', '60'), remarks('60', '59'), remarks('-1010', '0')]).toEqual([
    0, 0, 1, 1,
  ])
})

// The first two rows differ only in `flow_type`: "0" decides the wording before `measurable` is
// looked at.
it.each([
  { context: { flow_type: '0', measurable: '1' }, basis: 'آرتزین' },
  { context: { flow_type: '1', measurable: '1' }, basis: 'محاسباتی' },
  { context: { measurable: '0' }, basis: 'برآوردی' },
])('calls a discharge "$basis" after $context', ({ context, basis }) => {
  const { discharge } = after(
    DrainFields('Well', () => context),
    {},
  ).fields
  expect(discharge?.label).toBe(`  تخلیه سالانه - ${basis}(متر مکعب)`)
})
