/*
 * Defines the three forms of a storage gauge: filling it, emptying it a year later, and visiting
 * it. In the discharge form the days and the rain are `calculated` from the dates and volumes, and
 * the rain has a minimum of 0, so a total below what was filled in is refused. In the visit, each
 * date is asked for once its operation is marked as done.
 */
import { coverage, remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import { calculated, choice, date, dateWithin, formOf, quantity, unless, when } from '@/ui/forms/questions'

/**
 * Starts as today. Where two dates form a range, the first question takes these settings and names
 * the second in `until`; the second has just a label.
 */
const day = { ...date, ...dateWithin('years', 2), init: 'now' }
/**
 * `digits` counts the places before and after the point, so 12.25 fits and 12.255 does not. `as
 * const` keeps the pair a tuple.
 */
const liquid = { min: 0, max: 50, digits: [2, 2] } as const
const water = { min: 0, max: 999, digits: [3, 2] } as const
/**
 * No decimals: these are whole grams.
 */
const salt = { min: 0, max: 9999, digits: [4, 0] } as const

/** What was filled into the gauge for the year to come. */
export const charge = formOf({
  charging_time: { ...day, label: 'تاریخ عملیات شارژ' },
  ice_volume: quantity('حجم ضد یخ (لیتر)', liquid),
  oil_volume: quantity('حجم روغن (لیتر)', liquid),
  calcium_weight: quantity('کلرو دو کلسیم (گرم)', salt),
  potassium_weight: quantity('کرومات دو پتاسیم (گرم)', salt),
  lime_weight: quantity('آهک (گرم)', salt),
  charge_water: quantity('حجم آب (لیتر)', water),
  description: remarksWithoutMarkup,
})

/** What was in the gauge after a year, and the rain that follows from it. */
export const discharge = formOf({
  charging_time: { ...day, label: 'تاریخ عملیات شارژ (سال گذشته)', until: 'discharging_time' },
  discharging_time: { label: 'تاریخ عملیات دشارژ (سال جاری)' },
  ice_volume: quantity('حجم شارژ ضد یخ (لیتر)', liquid),
  oil_volume: quantity('حجم شارژ روغن (لیتر)', liquid),
  charge_water: quantity('حجم شارژ آب و مواد افزوده شده (لیتر)', water),
  total_volume: quantity('حجم کل دشارژ (لیتر)', water),
  between_time: {
    ...quantity('فاصله زمانی بین شارژ و دشارژ (روز)', { min: 0, max: 9999, digits: [4, 0] }),
    ...calculated,
  },
  water_volume: {
    ...quantity('باران (میلیمتر)', { min: 0, max: 9999, digits: [4, 2] }),
    ...calculated,
  },
  description: remarksWithoutMarkup,
})

/**
 * Stands both in the options and in the conditions of the two dates, which would stay hidden if
 * the texts differed.
 */
const done = 'انجام شده است'
const isDone = [done, 'انجام نشده است']

/** What a visitor checks at a storage gauge. */
export const storageVisit = formOf({
  rain_tank: choice('وضعیت استوانه بارانسنج', ['سالم است', 'معیوب است', 'تخریب شده و غیر قابل استفاده است']),
  liquid_tank_status: choice(
    'وضعیت مایع درون بازان سنج',
    ['سالم و کامل است', 'تخلیه شده و ناقص است'],
    unless('rain_tank', 'تخریب شده و غیر قابل استفاده است'),
  ),
  charging_status: choice('وضعیت شارژ بارانسنج', isDone),
  discharging_status: choice('وضعیت دشارژ بارانسنج', isDone),
  charging_time: { label: 'تاریخ آخرین عملیات شارژ', shownWhen: when('charging_status', done) },
  discharging_time: {
    ...day,
    label: 'تاریخ آخرین عملیات دشارژ',
    until: 'charging_time',
    shownWhen: when('discharging_status', done),
  },
  ...coverage,
  access_path_status: choice('وضعیت راه دسترسی به محل', [
    'دسترسی راحت',
    'صعب العبور و با کمک چهارپا',
    'صعب العبور و دارای پیاده روی',
  ]),
  description: remarksWithoutMarkup,
})
