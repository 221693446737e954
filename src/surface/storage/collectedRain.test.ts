/*
 * Checks the rain and the days that `collectedRain` works out from a discharge, and which results
 * the rules of the discharge form then refuse.
 */
import { expect, it } from 'vitest'
import { failuresOf } from '@/core/values/validators'
import { collectedRain } from './collectedRain'
import { discharge } from './storageQuestions'

const year = { charging_time: '2024-10-01', discharging_time: '2025-10-01' }
/**
 * Filled in were 5 + 2 + 10 = 17 litres, so 13 of the 30 are rain, and 13 × 30.833 gives 400.8 mm.
 */
const volumes = { ice_volume: '5', oil_volume: '2', charge_water: '10', total_volume: '30' }

// A difference of nothing is the text 0.0, not a blank. Ten litres in all give -7 × 30.833 =
// -215.8, which is shown as it is and left to the rule to refuse.
it.each([
  { given: volumes, rain: '400.8', because: 'what was filled in is no rain' },
  { given: { ...volumes, total_volume: '' }, rain: '', because: 'nothing is known without the whole' },
  { given: { ...volumes, total_volume: '17' }, rain: '0.0', because: 'a dry year counts' },
  {
    given: { ice_volume: '0.1', oil_volume: '0.2', charge_water: '10.3', total_volume: '10.6' },
    rain: '0.0',
    because: 'computers add tenths not quite exactly',
  },
  { given: { ...volumes, total_volume: '10' }, rain: '-215.8', because: 'more was filled in', isWrong: true },
])('finds "$rain" mm of rain in $given: $because', ({ given, rain, isWrong = false }) => {
  const answers = { ...discharge.empty, ...year, ...given }
  const results = collectedRain(answers)

  expect(results).toEqual({ between_time: '365', water_volume: rain })
  const wrong = failuresOf({ ...answers, ...results }, discharge.rules).map(({ $property }) => $property)
  expect(wrong).toEqual(isWrong ? ['water_volume'] : [])
})

// The same day twice is 0 days, which differs from the blank for a missing date.
it.each([
  { charging_time: '2025-03-20', discharging_time: '2025-03-20', days: '0' },
  { charging_time: '', discharging_time: '2025-03-20', days: '' },
])('counts "$days" days from "$charging_time"', ({ days, ...times }) => {
  expect(collectedRain({ ...discharge.empty, ...times }).between_time).toBe(days)
})
