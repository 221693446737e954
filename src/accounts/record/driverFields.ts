/*
 * Describes the questions about a driver's car, insurance and licence for a form: empty answers,
 * field definitions and validation rules. driverFields takes the current answers, because the post
 * decides whether the fields are shown and required, and the type of car decides which names are
 * suggested. The rules are constant and don't look at the post. The limits of the dates come
 * separately from datesWithin: datesWithin(1) allows one year back and one ahead.
 */
import { JalaliDate } from '@/core/values/dates'
import {
  maxLength,
  maxValue,
  minLength,
  minValue,
  not_html_valid,
  numeric,
  persian_letter_valid,
  type Rules,
} from '@/core/values/validators'
import type { FieldsOf } from '@/ui/forms/fieldDefinition'
import { isDriver } from './posts'

/** The car of a driver, its insurance and the driving licence. */
export const emptyDriver = {
  car_type: '',
  car_name: '',
  car_model: '',
  car_color: '',
  /** JSON text of the four parts of the plate. */
  car_tag: '',
  car_insurance_company: '',
  car_insurance_number: '',
  car_insurance_start: '',
  car_insurance_stop: '',
  driver_license_number: '',
  driver_license_start: '',
  driver_license_stop: '',
}
/**
 * The rule is no question of this part, but isDriver needs it to tell whether the others apply.
 */
export type Driver = typeof emptyDriver & { rule: string }

/** A pair of dates, so many years before and after today. */
export const datesWithin = (years: number) =>
  ({
    type: 'date',
    format: 'YYYY-MM-DD',
    display: 'dddd jDD jMMMM jYYYY',
    minStr: 'years',
    minNum: years,
    maxStr: 'years',
    maxNum: years,
  }) as const

const saloons = ['سمند', 'پژو پارس', 'پژو 405', 'رانا', 'دنا', 'تندر 90', 'تیبا']
const colours = ['سفید', 'نقره ای', 'نوک مدادی', 'مشکی', 'بژ', 'قرمز']

/**
 * The result holds for these answers only and has to be built again when rule or car_type changes.
 * `shown` is spread first in each field, so that car_type can replace the type 'text' with
 * 'select'.
 */
export function driverFields(data: Driver) {
  const required = isDriver(data)
  const shown = { type: 'text', VIf: required, required } as const
  return {
    car_type: {
      ...shown,
      label: 'نوع ماشین',
      type: 'select',
      options: ['سواری', 'پیکاپ', 'وانت', 'کامیون'],
    },
    car_name: {
      ...shown,
      label: 'نام ماشین',
      options: data.car_type === 'سواری' ? saloons : null,
    },
    car_model: {
      ...shown,
      label: 'مدل ماشین (سال تولید)',
      inputmode: 'numeric',
      maxlength: 4,
      place: '1380',
    },
    car_color: { ...shown, label: 'رنگ ماشین', options: colours },
    car_tag: { ...shown, label: 'پلاک ماشین' },
    car_insurance_company: { ...shown, label: 'شرکت بیمه گذار ماشین' },
    car_insurance_number: { ...shown, label: 'شماره بیمه ماشین', inputmode: 'numeric' },
    driver_license_number: { ...shown, label: 'شماره گواهی نامه', inputmode: 'numeric' },
    // Without a condition of their own, the dates keep their values while the form doesn't show them.
    car_insurance_start: { label: 'تاریخ شروع بیمه', required },
    car_insurance_stop: { label: 'تاریخ خاتمه بیمه', required },
    driver_license_start: { label: 'تاریخ صدور گواهینامه رانندگی', required },
    driver_license_stop: { label: 'تاریخ پایان اعتبار گواهینامه', required },
  } satisfies FieldsOf<Driver>
}

/**
 * For answers of Persian words, such as type and colour. Names of cars are checked as anyText
 * instead, since the suggestions include some with digits, such as پژو 405.
 */
const persianWord = { persian_letter_valid, minLength: minLength(2), maxLength: maxLength(40) }
const anyText = { not_html_valid, minLength: minLength(2), maxLength: maxLength(40) }
/**
 * Only the length is checked: a date as YYYY-MM-DD has 10 characters and fits between 2 and 20.
 */
const date = { minLength: minLength(2), maxLength: maxLength(20) }

export const driverRules: Rules<Driver> = {
  car_type: persianWord,
  car_name: anyText,
  car_model: {
    numeric,
    minValue: minValue(1350),
    // The current Jalali year is read at each check, so a page left open over the new year accepts
    // the new one. Without a readable date, Infinity lifts the upper limit.
    maxValue: year => maxValue(JalaliDate.of(new Date())?.year ?? Infinity)(year),
  },
  car_color: persianWord,
  car_tag: anyText,
  car_insurance_company: anyText,
  car_insurance_number: anyText,
  car_insurance_start: date,
  car_insurance_stop: date,
  driver_license_number: anyText,
  driver_license_start: date,
  driver_license_stop: date,
}
