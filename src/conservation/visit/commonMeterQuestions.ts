/*
 * Builds the questions about a meter, the panel around it and its connection to the office, one
 * group per function. Each function takes the conditions of a `MeterStanding` and combines them
 * into rules for when a question is shown or required. Questions refer to each other by key, and
 * some keys belong to another group: `type` is asked with the reading but steers other questions,
 * and `break` comes from the volumetric ones. The groups therefore need one common set of answers.
 */
import type { VisitKind } from '@/core/tables/visits'
import { in_array, mobile_phone_valid, or } from '@/core/values/validators'
import {
  answered,
  choice,
  choiceList,
  date,
  dateAndTime,
  dateWithin,
  longText,
  never,
  quantity,
  shortText,
  unless,
  when,
} from '@/ui/forms/questions'
import { both, either, makersOf, type MeterStanding } from './meterStanding'

/** Days as a panel shows them. */
export const day = { ...date, display: 'jYYYY/jMM/jDD' } as const

/**
 * Limits for a number of at most so many digits. With 8 the range is 0 to 99,999,999; signed with
 * 6 it is -999,999 to 999,999, because 1 - 10 ** 6 mirrors the upper end.
 */
const wholeNumber = (digits: number, isSigned = false) => ({
  min: isSigned ? 1 - 10 ** digits : 0,
  max: 10 ** digits - 1,
  digits: [digits, 0] as const,
})

/**
 * This and its opposite below read the answer to `type`, so what depends on the maker changes as
 * soon as another maker is chosen.
 */
const isMadeBy = (...makers: string[]) => when('type', ...makers)
const isNotMadeBy = (...makers: string[]) => unless('type', ...makers)
/**
 * The answer to a choice list is one text here, and `includes` looks for a part of it, not for a
 * whole entry. A choice whose wording is contained in another would therefore match both. The
 * answer must be a text, even if an empty one, since the method is called on it directly.
 */
const lists =
  <Name extends string>(question: Name, choice: string) =>
  (answers: Record<Name, string>) =>
    answers[question].includes(choice)

/** What is asked about the meter itself, and what it shows. */
export const readingQuestions = (kind: VisitKind, meter: MeterStanding) => {
  // These are conditions, not values. They are passed on uncalled so that the form can ask them
  // again as answers change; calling one here would freeze its result at the moment of building.
  // `kind`, in contrast, is fixed and may be compared at once.
  const { isActive, hasMeter, isMetered, isOn, isReadable, isRah, isForMeter, isGroundWater, isElectric } =
    meter
  // Governs whether `validity` is shown. The end date has a wider condition: it also appears
  // without that answer where `isOn`, `isRah` and `isElectric` hold together.
  const tellsValidity = both(isOn, isMadeBy('پویاک', 'ایفا'), isForMeter)
  // Governs only whether an answer is required. `volume`, `remaining`, `hour` and `flow` are shown
  // whenever `isOn` holds, so for the two makers named here they can still be filled in but may
  // stay empty.
  const tellsAll = both(isReadable, isNotMadeBy('سانا', 'سایر'))

  // Within each question the later entry wins, so `requiredWhen`, `type` and the like have to stay
  // below the spread whose values they replace.
  return {
    counter: {
      ...choice('کنتور هوشمند', ['دارد', 'ندارد'], both(isActive, isGroundWater)),
      keepsValue: isActive,
    },
    type: {
      ...choice('شرکت سازنده کنتور هوشمند', makersOf[kind], kind === 'WaterElectricity' ? never : hasMeter),
      type: 'select',
      // For water and electricity the maker is never asked, yet other questions compare `type`.
      // Its value is therefore kept although the question is hidden, as long as the form is
      // active.
      keepsValue: () => kind === 'WaterElectricity' && isActive(),
    },
    status: choice('وضعیت کنتور', ['روشن', 'معیوب', 'خاموش'], isMetered),
    display: choice('صفحه نمایشگر کنتور', ['سالم', 'معیوب'], isOn),
    error: choiceList(
      'نوع اشکال کنتور',
      ['پورت نوری', 'کارتخوان', 'کلید میانبر', 'نمایشگر', 'سایر'],
      both(isMetered, when('status', 'معیوب'), isForMeter),
    ),
    error_des: shortText('توضیحات اشکال کنتور', 255, lists('error', 'سایر')),
    serial: {
      ...shortText('شماره سریال کنتور', 30, isMetered),
      options: ['فاقد شماره سریال', 'مخدوش'],
    },
    time_valid: {
      ...choice('تاریخ و ساعت کنتور صحیح است؟', ['بلی', 'خیر'], both(isReadable, isNotMadeBy('ایران مدار'))),
      requiredWhen: isNotMadeBy('سانا', 'ایران مدار', 'سایر'),
    },
    counter_time: {
      ...dateAndTime,
      display: 'jYYYY/jMM/jDD ساعت HH:mm',
      label: 'زمان کنتور',
      shownWhen: when('time_valid', 'خیر'),
    },
    time_set: choice(
      'تاریخ و ساعت کنتور تنظیم شد؟',
      ['بلی', 'خیر'],
      both(isReadable, when('time_valid', 'خیر'), isForMeter),
    ),
    volume: { ...quantity('آب مصرفی کل (مترمکعب)', wholeNumber(8), [], isOn), requiredWhen: tellsAll },
    volume_set: {
      ...quantity('حجم آخرین شارژ تخصیص داده شده (مترمکعب)', wholeNumber(8), [], isOn),
      requiredWhen: both(isReadable, isNotMadeBy('رهروان', 'سانا', 'سایر')),
    },
    remaining: {
      ...quantity('میزان حجم باقیمانده (مترمکعب)', wholeNumber(6, true), [], isOn), // a credit can be overdrawn
      requiredWhen: tellsAll,
    },
    hour: { ...quantity('ساعت کارکرد کنتور', wholeNumber(6), [], isOn), requiredWhen: tellsAll },
    flow: {
      ...quantity('', { min: 0, max: 999, digits: [3, 2] }, [], isOn),
      // Replaces the empty label given to `quantity`, since the wording depends on the maker:
      // 'رهروان' gets the one for a flow calculated at the time of reading, and any other answer,
      // even an empty one, gets the plain one.
      label: ({ type }: { type: string }) =>
        type === 'رهروان' ? 'دبی محاسبه کنتور در زمان قرائت (لیتر در ثانیه)' : 'دبی کنتور (لیتر بر ثانیه)',
      requiredWhen: tellsAll,
    },
    calibration: {
      ...choice('کنتور نیاز به کالیبره؟', ['دارد', 'ندارد'], both(isOn, isRah, isElectric)),
      requiredWhen: isReadable,
    },
    validity: {
      ...choice('اعتبار شارژ', ['دارد', 'ندارد', 'منقضی شده'], tellsValidity),
      requiredWhen: isReadable,
    },
    validity_time: {
      ...day,
      ...dateWithin('years', 2, 3),
      label: 'تاریخ پایان اعتبار شارژ',
      shownWhen: either(both(isOn, isRah, isElectric), answered('validity')),
      requiredWhen: isReadable,
    },
  } as const
}

/** What is asked about the panel around it, and how it is used. */
export const panelQuestions = ({ isActive, isMetered, isForMeter, isGroundWater }: MeterStanding) => {
  const hasPanel = both(isMetered, isForMeter)
  // The seal numbers follow `indoor_seal_status`. 'دارای پلمب' asks for the present number, 'تعویض
  // پلمب' for both the old and the new, and the two answers without a seal for the new one only.
  // The status itself is asked for ground water, or where `break` names the panel or the relay.
  return {
    indoor_seal_status: {
      ...choice(
        'وضعیت پلمب درب داخلی تابلو',
        ['دارای پلمب', 'تعویض پلمب', 'فاقد پلمب و تایید', 'فاقد پلمب و نیاز به بررسی'],
        both(isMetered, either(isGroundWater, when('break', 'تابلو قطع', 'رله قطع'))),
      ),
      type: 'select',
    },
    indoor_seal: shortText(
      'شماره پلمب درب داخلی تابلو',
      30,
      when('indoor_seal_status', 'دارای پلمب', 'تعویض پلمب'),
    ),
    new_indoor_seal: shortText(
      'شماره پلمب جدید درب داخلی تابلو',
      20,
      when('indoor_seal_status', 'تعویض پلمب', 'فاقد پلمب و تایید', 'فاقد پلمب و نیاز به بررسی'),
    ),
    fuse: choice('فیوز فرمان', ['وصل', 'قطع'], hasPanel),
    lock: choice('قفل درب تابلو (آب منطقهای)', ['سالم', 'معیوب', 'ندارد', 'قفل شخصی'], hasPanel),
    apm_capacity: quantity(
      'ظرفیت کلید اتومات (آمپر)',
      { min: 0, max: 999, digits: [3, 2] },
      [],
      both(when('break', 'تابلو قطع'), isForMeter),
    ),
    art: choice('سیستم ارت', ['دارد', 'ندارد'], hasPanel),
    art_method: choice('روش اجرا سیستم ارت', ['جدار', 'میله ارت'], when('art', 'دارد')),
    replacement: {
      ...choiceList(
        'قطعات تعویضی تابلو',
        ['رله شنت', 'رله شیشهای', 'پایه رله شیشهای', 'قفل تابلو', 'فیوز', 'سایر'],
        hasPanel,
      ),
      requiredWhen: never,
    },
    replacement_des: shortText('توضیحات قطعات تعویضی', 255, lists('replacement', 'سایر')),
    cable_output: choice('صحت اتصال کابل خروجی از تابلو کنتور به الکتروپمپ', ['درست', 'نادرست'], hasPanel),
    starter: {
      ...choice('نوع سیستم راه انداز', ['مستقیم', 'ستاره مثلث', 'اینورتر', 'سافت استارت', 'سایر'], hasPanel),
      type: 'select',
      requiredWhen: never,
    },
    starter_des: shortText('توضیحات سیستم راه انداز', 60, when('starter', 'سایر')),
    starter_status: choice(
      'وایرینگ موجود متناسب با سیستم راهانداز است؟',
      ['بلی', 'خیر'],
      answered('starter'),
    ),
    other_use: choice('از انشعاب برق چاه استفاده دیگری میشود؟', ['بلی', 'خیر'], hasPanel),
    counter_violation: choice('کنتور دارای تخلف یا دستکاری است؟', ['بلی', 'خیر'], isMetered),
    counter_violation_des: longText('توضیحات تخلف یا دستکاری کنتور', 255, when('counter_violation', 'بلی')),
    counter_description: { ...longText('توضیحات', 255, isActive), requiredWhen: never },
  } as const
}

/** How the meter reports to the office. */
export const networkQuestions = ({ isOn, isRah, isVol, isForMeter, isElectric }: MeterStanding) => {
  // The modem is asked about only where all three hold. `counter_antenna` and `simcard` also open
  // for `isVol`, which needs no answer about a modem.
  const mayHaveModem = both(isOn, isRah, isElectric)
  // Matches 'دارد' alone, so the lamps, the auxiliary antenna and the replaced parts stay hidden
  // after 'تعویض شد'. The serial numbers have conditions of their own: after 'تعویض شد' both the
  // old and the new are asked, after 'ندارد' only the new.
  const hasModem = when('modem', 'دارد')
  // `simcard` takes either a mobile number or one of two fixed words, hence the `or` in its rule.
  // Only the word for a replaced card opens `new_simcard`, which accepts a number and none of the
  // words.
  const isReplaced = when('simcard', 'تعویض شد')
  // Shared by `read`, `gsm` and `gprs`, so a changed state changes all three.
  const light = ['سبز', 'قرمز', 'چشمکزن', 'خاموش']
  return {
    modem: choice('مودم', ['دارد', 'ندارد', 'تعویض شد'], mayHaveModem),
    modem_serial: {
      ...shortText('شماره سریال مودم', 20, when('modem', 'دارد', 'تعویض شد')),
      inputmode: 'decimal',
      options: ['ندارد'],
      requiredWhen: never,
    },
    new_serial: {
      ...shortText('شماره سریال مودم جدید', 20, when('modem', 'ندارد', 'تعویض شد')),
      inputmode: 'decimal',
      requiredWhen: never,
    },
    counter_antenna: {
      ...choice('وضعیت آنتندهی (تعداد سیگنال)', ['0', '1', '2', '3', '4'], either(mayHaveModem, isVol)),
      requiredWhen: never,
    },
    simcard: {
      label: 'شماره سیم کارت',
      inputmode: 'tel',
      options: ['تعویض شد', 'ندارد'],
      shownWhen: both(either(hasModem, isVol), isForMeter),
      requiredWhen: never,
      rules: { or: or(in_array(['تعویض شد', 'ندارد']), mobile_phone_valid) },
    },
    new_simcard: {
      label: 'شماره سیم کارت جدید',
      inputmode: 'tel',
      shownWhen: isReplaced,
      rules: { mobile_phone_valid },
    },
    auxiliary: choice('آنتن کمکی', ['دارد', 'ندارد'], hasModem),
    box: choice('جعبه آنتن کمکی', ['دارد', 'ندارد'], when('auxiliary', 'دارد')),
    modem_break: choice('سیستم قطع مودم', ['سالم', 'معیوب', 'ندارد'], hasModem),
    read: choice('وضعیت چراغ READ', light, hasModem),
    gsm: choice('وضعیت چراغ GSM', light, hasModem),
    gprs: choice('وضعیت چراغ GPRS', light, hasModem),
    modem_replacement: {
      ...choiceList(
        'قطعات تعویضی مودم',
        ['آداپتور', 'کابل آداپتور', 'کابل دیتا', 'آنتن کمکی', 'جعبه آنتن کمکی', 'سایر'],
        hasModem,
      ),
      requiredWhen: never,
    },
    modem_replacement_des: shortText('توضیحات قطعات تعویضی', 255, lists('modem_replacement', 'سایر')),
  } as const
}
