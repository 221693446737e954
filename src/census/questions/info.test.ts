/*
 * Puts sets of info questions through `after` with a few answers, and checks which are asked,
 * required or wrong and which choices they offer. The expected lists are compared in order, so
 * moving a question within its form can break a case here.
 */
import { expect, it } from 'vitest'
import type { CensusRow } from '@/census/fields/cells'
import { choicesOf } from '@/ui/forms/choices'
import { after } from './answered.testing'
import { BarrageInfoFields, CreekInfoFields, PumpStationInfoFields } from './surfaceInfo'
import { WellInfoFields } from './wellInfo'

/**
 * The two rows keep the licence and the owner under different keys, `license` or `license1` and
 * `l_owner` or `owner`. The second has a blank `license` besides, which must not show up as a
 * choice.
 */
const known: CensusRow[] = [
  { type: 'Well', id: 1, license: '4455', l_owner: 'علی' },
  { type: 'Samab', id: 2, license: '', license1: '7788', owner: 'رضا' },
]

it('asks for the papers of a well that the register knows, and offers what stands there', () => {
  const stranger = after(WellInfoFields(1405), {})
  const well = after(
    WellInfoFields(1405, () => known),
    {},
  )

  expect(stranger.required).toContain('status')
  expect(well.asked).not.toContain('status')
  const papers = ['digging', 'd_year', 'license']
  expect([stranger, well].map(({ required }) => required.filter(name => papers.includes(name)))).toEqual([
    [],
    papers,
  ])
  expect(choicesOf(well.fields.license?.options).map(({ value }) => value)).toEqual(['4455', '7788', '0'])
  expect(
    choicesOf(
      after(
        WellInfoFields(1405, () => known),
        { license: '4455' },
      ).fields.l_owner?.options,
    ).length,
  ).toBe(2)
})

it('asks for the details of a licence only where there is one', () => {
  // The prefix keeps `license` itself out, as it starts with "li".
  const details = (answers: object) =>
    after(WellInfoFields(1405), answers)
      .asked.filter(name => name.startsWith('l_'))
      .join(' ')
  expect(details({ license: '0' })).toBe('')
  // "123" has three characters, the fewest that `permitted` counts as a permit.
  expect(details({ license: '0', digging: '123' })).toBe('l_owner')
  expect(details({ license: '4455' })).toBe('l_owner l_uses l_flow l_date')
  // "12" is shorter than three characters. "1" is refused here although it is among the default
  // codes of `permit`, while "0" stays valid.
  for (const license of ['12', '1'])
    expect(after(CreekInfoFields, { license }).wrong, license).toEqual(['license'])
  expect(after(CreekInfoFields, { license: '0' }).wrong).toEqual([])
})

// Both answers differ between the rows, so these cases don't tell which of them decides the
// meters.
it.each([
  { power: '1', counter: '2', counters: '1,2,3', meters: '3,4,9' },
  { power: '2', counter: '1', counters: '1,3', meters: '1,2,3,5,9' },
])('offers meters for power $power', ({ power, counter, counters, meters }) => {
  const { fields } = after(WellInfoFields(1405), { power, counter })
  expect([fields.counter?.orders?.join(), fields.c_type?.orders?.join()]).toEqual([counters, meters])
})

it('knows the years that can be', () => {
  const well = (d_year: string) => after(WellInfoFields(1405), { d_year }).wrong
  // 1405, the year handed to the form, is still accepted and the next one is not. -1010 stands
  // outside the range and passes as "unknown".
  expect([well('1405'), well('-1010'), well('1406'), well('1249')]).toEqual([[], [], ['d_year'], ['d_year']])

  const station = (o_date: string) =>
    after(PumpStationInfoFields(1405), { date: '1390', operation: '1', o_date })
  expect(station('1395').wrong).toEqual([])
  expect(station('1385').wrong).toEqual(['o_date'])
  expect(station('1385').fields.o_date?.warning?.text).toBe('سال شروع بهرهبرداری قبل از سال احداث است')
})

it('asks a barrage for the names of what feeds it, and takes long lists of villages', () => {
  // 33 is 32 + 1, so two flags are set and two of the five names follow. The villages come to 250
  // × 2 = 500 characters.
  const { asked, wrong } = after(BarrageInfoFields(1405), { sources: '33', villages: 'ک\n'.repeat(250) })
  expect(asked.filter(name => ['river', 'creek', 'aqueduct', 'well', 'fount'].includes(name))).toEqual([
    'river',
    'well',
  ])
  expect(wrong).toEqual([])
})
