/*
 * Declares the questions about a driver's car, insurance and licence as data for the form engine.
 * What depends on other answers is given as a function: isDriver decides whether a question is
 * shown, and the type of car which names are suggested. The dates share term(), which ties their
 * rules to isDriver as well, because they keep their values while hidden.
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
} from '@/core/values/validators'
import { date, dateWithin, rulesWhile } from '@/ui/forms/questions'
import { plate_valid } from './plate'
import { isDriver } from './posts'

const saloons = ['سمند', 'پژو پارس', 'پژو 405', 'رانا', 'دنا', 'تندر 90', 'تیبا', 'شاهین']
const colours = ['سفید', 'نقره ای', 'نوک مدادی', 'مشکی', 'بژ', 'قرمز']

const length = { minLength: minLength(2), maxLength: maxLength(40) }
const word = { shownWhen: isDriver, rules: { persian_letter_valid, ...length } }
/**
 * The plate adds plate_valid to these rules, since length alone can't refuse a plate that is
 * incomplete: its '[]' has two characters and passes the minimum of 2. A whole plate as JSON text
 * stays well below 40.
 */
const text = { shownWhen: isDriver, rules: { not_html_valid, ...length } }

/** The begin or end of a document that runs for years. It outlives a look at the posts of others. */
const term = (years: number) => ({
  ...date,
  ...dateWithin('years', years, years),
  init: 'now',
  shownWhen: isDriver,
  keepsValue: true,
  rules: rulesWhile(isDriver, { minLength: minLength(2), maxLength: maxLength(20) }),
})

/** The car of a driver, its insurance and the driving licence. */
export const driver = {
  car_type: {
    ...word,
    label: 'نوع ماشین',
    type: 'select',
    options: ['سواری', 'پیکاپ', 'وانت', 'کامیون'],
  },
  car_name: {
    ...text,
    label: 'نام ماشین',
    // Only for سواری are there suggestions; any other type gives null and leaves a plain text
    // field.
    options: ({ car_type }: { car_type: string }) => (car_type === 'سواری' ? saloons : null),
  },
  car_model: {
    label: 'مدل ماشین (سال تولید)',
    inputmode: 'numeric',
    maxlength: 4,
    place: '1380',
    shownWhen: isDriver,
    rules: {
      numeric,
      minValue: minValue(1350),
      // Wrapped in a function so that the year is read at each check and not once at import.
      maxValue: (year: string) => maxValue(JalaliDate.of(new Date())?.year ?? Infinity)(year),
    },
  },
  car_color: { ...word, label: 'رنگ ماشین', options: colours },
  /** JSON text of the four parts of the plate. */
  car_tag: { ...text, label: 'پلاک ماشین', rules: { plate_valid, ...text.rules } },
  car_insurance_company: { ...text, label: 'شرکت بیمه گذار ماشین' },
  car_insurance_number: { ...text, label: 'شماره بیمه ماشین', inputmode: 'numeric' },
  car_insurance_start: { ...term(1), label: 'تاریخ شروع بیمه', until: 'car_insurance_stop' },
  car_insurance_stop: { ...term(1), label: 'تاریخ خاتمه بیمه' },
  driver_license_number: { ...text, label: 'شماره گواهی نامه', inputmode: 'numeric' },
  driver_license_start: {
    ...term(10),
    label: 'تاریخ صدور گواهینامه رانندگی',
    until: 'driver_license_stop',
  },
  driver_license_stop: { ...term(10), label: 'تاریخ پایان اعتبار گواهینامه' },
} as const
