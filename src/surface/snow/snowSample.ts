import { fixedText, toNumber } from '@/core/values/numbers'
import { calculated, formOf, quantity } from '@/ui/forms/questions'

/** Stands in the place of a value that was not measured, and of what would follow from it. */
export const noSnowReading = 'عدم اندازه‌گیری'
const reasons = [noSnowReading]

/** One core of snow, taken with a tube that is weighed empty and full. */
export const snowSample = formOf({
  ground_height: quantity(
    'ارتفاع برف تازه روی زمین (سانتیمتر)',
    { min: 0, max: 999, digits: [3, 2] },
    reasons,
  ),
  pipe_height: quantity(
    'طول نمونه برف داخل لوله (سانتیمتر)',
    { min: 0.01, max: 299.99, digits: [3, 2] },
    reasons,
  ),
  empty_weight: quantity('وزن لوله خالی (گرم)', { min: 1, max: 29_999, digits: [5, 0] }, reasons),
  full_weight: quantity(
    'وزن لوله پر (شامل لوله و برف - گرم)',
    { min: 1, max: 59_999, digits: [5, 0] },
    reasons,
  ),
  water_level: {
    ...quantity('ارتفاع آب معادل برف (سانتیمتر)', { min: 0.1, max: 9999.9, digits: [4, 1] }, reasons),
    ...calculated,
  },
  density: {
    ...quantity('چگالی برف (درصد)', { min: 0.01, max: 99.99, digits: [2, 2] }, reasons),
    ...calculated,
  },
  ice_diameter: quantity('قطر یخ زیر برف (سانتیمتر)', { min: 0, max: 599.99, digits: [3, 2] }, reasons),
})

export type SnowSample = typeof snowSample.empty

export const snowSampleLabels = {
  ground_height: 'ارتفاع برف روی زمین (cm)',
  pipe_height: 'طول برف داخل لوله (cm)',
  empty_weight: 'وزن لوله خالی (گرم)',
  full_weight: 'وزن لوله پر (گرم)',
  water_level: 'ارتفاع آب معادل برف (cm)',
  density: 'چگالی برف (درصد)',
  ice_diameter: 'قطر یخ زیر برف (cm)',
}

/**
 * The water in a core and how dense its snow is. The balances of snow tubes are graduated so that the difference of
 * the weights reads as centimetres of water.
 */
export function waterOfSnow({ pipe_height, empty_weight, full_weight }: SnowSample) {
  const weights = [empty_weight, full_weight]
  if (!weights.every(Boolean)) return { water_level: '', density: '' }
  if (weights.includes(noSnowReading)) return { water_level: noSnowReading, density: noSnowReading }

  const water = toNumber(full_weight) - toNumber(empty_weight)
  if (water <= 0) return { water_level: '', density: '' }
  const length = toNumber(pipe_height)
  const density = length > 0 ? fixedText(water / length) : ''
  return { water_level: fixedText(water), density: pipe_height === noSnowReading ? noSnowReading : density }
}
