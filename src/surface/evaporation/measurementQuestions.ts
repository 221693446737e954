/*
 * Defines the questions of the daily evaporation measurement, with the range, digits and permitted
 * excuses of each instrument. Conditions on earlier answers decide which are asked, and the caller
 * decides whether the soil temperatures are. The precipitation questions are spread in between,
 * which sets their place in the form.
 */
import { explanation, precipitation, unmeasurable } from '@/surface/precipitation'
import { choice, formOf, quantity, unless, when } from '@/ui/forms/questions'

/**
 * For the wind instruments only: thermometers are replaced, not repaired, and so have their own
 * reasons.
 */
const missing = ['ندارد', 'نیازمند تعمیر']

/**
 * Takes up to two digits before the decimal point and two after it, so -12.5 passes and 1.234
 * doesn't. Without `shownWhen` no condition is set, as for the four air temperatures.
 */
const temperature = (label: string, shownWhen?: () => boolean) =>
  quantity(
    `${label} (درجه سانتیگراد)`,
    { min: -40, max: 99, digits: [2, 2] },
    ['ندارد', 'نیازمند تعویض'],
    shownWhen,
  )

/** The day's readings at an evaporation station. Not every one has thermometers in the soil. */
export const measurement = (hasSoilThermometers: () => boolean) =>
  formOf({
    evaporation_status: choice('وضعیت تبخیر', ['قابل اندازه گیری', unmeasurable, 'یخبندان']),
    water_added: quantity(
      'آب اضافه شده / برداشت شده (سانتیمتر مکعب)',
      { min: -99999, max: 99999, digits: [5, 0] },
      [],
      when('evaporation_status', 'قابل اندازه گیری'),
    ),
    wind_counter: quantity('کنتور باد (کیلومتر)', { min: 1, max: 9999999, digits: [7, 0] }, missing),
    wind_dir: quantity(
      'جهت باد (درجه)',
      { min: 0, max: 360, digits: [3, 2] },
      missing,
      unless('wind_counter', 'ندارد'),
    ),
    ...precipitation,
    temp_min: temperature('دمای کمینه'),
    temp_max: temperature('دمای بیشینه'),
    temp_wet: temperature('دمای تر'),
    temp_dry: temperature('دمای خشک'),
    temp_soil_5: temperature('دمای عمق 5 سانتیمتری خاک', hasSoilThermometers),
    temp_soil_10: temperature('دمای عمق 10 سانتیمتری خاک', hasSoilThermometers),
    temp_soil_20: temperature('دمای عمق 20 سانتیمتری خاک', hasSoilThermometers),
    temp_soil_50: temperature('دمای عمق 50 سانتیمتری خاک', hasSoilThermometers),
    temp_soil_100: temperature('دمای عمق 100 سانتیمتری خاک', hasSoilThermometers),
    description: explanation,
  })
