import { fixedText, toNumber } from '@/core/values/numbers'
import { GregorianDate } from '@/core/values/dates'
import type { discharge } from './storageQuestions'

/** What a litre in the gauge is in millimetres of rain. */
const millimetresPerLitre = 30.833

/** What a discharge tells of the year; no text where something for it is missing. */
export function collectedRain(answers: typeof discharge.empty) {
  const { charging_time, discharging_time, total_volume, ...others } = answers
  const filledIn = [others.ice_volume, others.oil_volume, others.charge_water]
  const rain = toNumber(total_volume) - filledIn.map(toNumber).reduce((sum, volume) => sum + volume)

  return {
    between_time:
      charging_time && discharging_time
        ? String(GregorianDate.difference(charging_time, discharging_time, 'days'))
        : '',
    water_volume: [total_volume, ...filledIn].every(Boolean) ? fixedText(rain * millimetresPerLitre) : '',
  }
}
