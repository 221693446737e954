/*
 * Checks the arithmetic of the shares and which questions about plants follow from the uses. The
 * first table takes answers through the sum, its tone and the validation of `percent`; the second
 * takes a sum of flags through `plantTypesOf` into the plan.
 */
import { expect, it } from 'vitest'
import { after } from './answered.testing'
import { PlantFields, plantTypesOf, toneOfTotal, totalOfShares, UsageFields } from './usages'

// The last row is 100 for fish less 20 that returns, which makes 80. Only 110 is an error, as it
// exceeds the maximum of `percent`; a sum below 100 merely changes the tone.
it.each([
  { answers: { agriculture: '60', industry: '40' }, total: '100', tone: 'tone-green', wrong: [] },
  { answers: { agriculture: '60' }, total: '60', tone: 'tone-brown', wrong: [] },
  { answers: { agriculture: '70', industry: '40' }, total: '110', tone: 'tone-red', wrong: ['percent'] },
  { answers: { fish: '100', return: '20' }, total: '80', tone: 'tone-brown', wrong: [] },
])('$answers make $total percent', ({ answers, total, tone, wrong }) => {
  // A creek, because the return of water is asked for no other type.
  const fields = UsageFields('Creek')
  expect(totalOfShares({ ...fields.empty, ...answers })).toBe(total)
  expect(toneOfTotal(total)).toBe(tone)
  expect(after(fields, { ...answers, percent: total }).wrong).toEqual(wrong)
})

// 513 is 512 + 1, so the questions for the greenhouse follow those for agriculture, in the order
// of the plan. Flag 2 is industry, which `plantTypesOf` masks out, so nothing is left to ask.
it.each([
  { types: '2', plants: '' },
  { types: '2048', plants: 'gdn_area' },
  { types: '513', plants: 'irrigation agr_area grd_area dominant grh_area grh_type' },
])('asks after the uses $types for "$plants"', ({ types, plants }) => {
  expect(
    after(
      PlantFields(() => plantTypesOf(types)),
      {},
    ).required.join(' '),
  ).toBe(plants)
})
