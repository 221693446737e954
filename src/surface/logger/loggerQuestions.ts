/*
 * Puts together the forms for visits to a weather logger and to a river logger from shared parts:
 * logger, ownPower, access and connection. Each part is spread into both forms, so its field
 * names, option texts and conditions have to fit both. Conditions look up an answer by field name,
 * which is why one hasModem serves two forms. The river form is made once, as the module loads,
 * while weatherLoggerVisit makes a form for each call and takes a function that tells whether the
 * station is a rain gauge. The makers come from settings at load time.
 */
import { settings } from '@/core/values/settings'
import { maxLength, mobile_phone_valid, not_html_valid } from '@/core/values/validators'
import { coverage, remarks, remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import { choice, formOf, unless, when } from '@/ui/forms/questions'

/**
 * Used for the logger, the modem and the rain or shaft sensor. Only for the logger does the last
 * answer close other questions.
 */
const works = ['سالم و در حال کار', 'معیوب و نیاز به تعمیر', 'معیوب و خارج از سرویس']
/**
 * Has to equal the last text of works, since canBeRead compares the answer with it.
 */
const outOfService = 'معیوب و خارج از سرویس'
/**
 * Both the last option of modem_status and the text that hasModem tests, so the two cannot drift
 * apart.
 */
const withoutModem = 'فاقد مودم'
/**
 * Describes the wiring at the logger as well as that of the sensors, in both forms.
 */
const duct = ['لوله خرطومی یا داکت مناسب', 'لوله خرطومی یا داکت نامناسب', 'بدون لوله خرطومی یا داکت']
const cable = ['سالم و ایمن', 'سالم ولی ناایمن', 'معیوب و ناایمن']
const sealing = ['حفاظت مناسب و آب بندی شده', 'حفاظت نامناسب و قابل نفوذ', 'بدون محافظت در برابر نفوذ']
const lock = ['قفل سالم و مناسب', 'قفل نامناسب و معیوب', 'بدون قفل و ناایمن']
/**
 * For the base of the sensor and for the tower. The panel has a list of its own, as it may hang on
 * a wall without any base.
 */
const stand = ['تثبیت شده و مناسب', 'تثبیت نشده و نامناسب', 'معیوب و تخریب شده']

// What is asked at every logger.

const logger = (makers: readonly string[]) => ({
  logger_status: choice('وضعیت دیتالاگر', works),
  logger_name: {
    label: 'نام (یا نام شرکت سازنده) دیتالاگر',
    options: makers,
    rules: { maxLength: maxLength(60) },
  },
  logger_power: choice('وضعیت برق در ایستگاه', [
    'دارای انشعاب برق و متصل',
    'دارای انشعاب برق بدون اتصال',
    'بدون انشعاب برق',
  ]),
})
/**
 * Asked whatever logger_power says, since a logger without a power branch may still run on its
 * panel and battery.
 */
const ownPower = {
  logger_solar: choice('وضعیت پنل خورشیدی', ['سالم و در حال کار', 'معیوب و نیاز به سرویس', 'بدون پنل']),
  logger_battery: choice('وضعیت باتری دیتالاگر', [
    'سالم و در حال کار',
    'معیوب و نیاز به تعویض',
    'بدون باتری',
  ]),
}
const access = choice('نحوه دسترسی به دیتالاگر', ['دسترسی آسان و بدون مشکل', 'دسترسی مشکل و ناایمن'])

/**
 * Also holds while modem_status is unanswered, so type and number count as required from the start
 * and drop out only with the answer that there is no modem.
 */
const hasModem = unless('modem_status', withoutModem)
/**
 * A logger in need of repair is still asked for its data and settings; only one that is out of
 * service is not.
 */
const canBeRead = unless('logger_status', outOfService)
/**
 * The as const keeps 'tel' a literal type, which would widen to string otherwise. The modem's
 * number has no options and so names its condition in shownWhen, where choice takes it as the last
 * argument.
 */
const connection = {
  ...coverage,
  modem_status: choice('وضعیت مودم', [...works, withoutModem]),
  modem_type: choice('نوع مودم یا شبکه ارتباطی', ['2G 3G 4G LTE', '2G 3G', '2G (GSM)'], hasModem),
  modem_number: {
    label: 'شماره تلفن مودم',
    inputmode: 'tel',
    shownWhen: hasModem,
    rules: { mobile_phone_valid },
  },
  data_read: choice(
    'تخلیه اطلاعات ذخیره شده',
    [
      'تخیله اطلاعات انجام شد',
      'اطلاعاتی ذخیره نشده',
      'اطلاعات معیوب و ناقص',
      'عدم برقراری ارتباط با دیتالاگر',
    ],
    canBeRead,
  ),
  logger_setting: choice(
    'تنظیمات دیتالاگر',
    ['تاریخ و ساعت  صحیح', 'تنظیم مجدد تاریخ و ساعت', 'عدم امکان اعمال تنظیمات'],
    canBeRead,
  ),
} as const

/**
 * The one answer to logger_type that opens the tower and the other sensors. They depend on this
 * exact text, so the constant serves both as option and as condition.
 */
export const weatherLoggerType = 'دیتالاگر تبخیرسنجی'
/**
 * At a rain gauge this type is kept though its question is hidden. That is what keepsValue on
 * logger_type is for, as hiding a question empties it otherwise.
 */
export const rainLoggerType = 'دیتالاگر بارانسنجی'

/**
 * Used by the weather form alone; the river form asks for logger_duct and logger_cable in any
 * case.
 */
const hasPower = unless('logger_power', 'بدون انشعاب برق')
/**
 * Unlike unless, this fails while logger_type is unanswered, so the sensors appear only once the
 * evaporation type is chosen.
 */
const measuresWeather = when('logger_type', weatherLoggerType)
/**
 * Puts the word for sensor before the label and ties the question to measuresWeather, so a new
 * sensor needs only its own name.
 */
const sensor = (label: string) => choice(`سنسور ${label}`, ['سالم', 'معیوب', 'ندارد'], measuresWeather)
/**
 * Held in a constant because the form spreads it and then widens its logger_name. The repeated key
 * replaces the value but keeps its first place, so the order of questions stays, and spreading the
 * old rules keeps the limit of 60 characters.
 */
const weatherLogger = logger(settings.weatherLoggerMakers)

/** What a visitor checks at the logger of an evaporation station, or of a rain gauge, which has but one type. */
export const weatherLoggerVisit = (isRainGauge: () => boolean) =>
  formOf({
    logger_type: {
      ...choice('نوع دیتالاگر', [weatherLoggerType, rainLoggerType], () => !isRainGauge()),
      keepsValue: true,
    },
    panel_body: choice('بدنه تابلو برق (جعبه دیتالاگر)', [
      'سالم و بدون پوسیدگی',
      'دارای پوسیدگی جزئی',
      'دارای پوسیدگی زیاد',
    ]),
    panel_sealing: choice('حفاظت تابلو در برابر آب و گردوغبار', sealing),
    panel_base: choice('وضعیت پایه تابلو برق', [
      'تثبیت شده و مناسب',
      'تثبیت نشده و نامناسب',
      'بدون پایه (به دیوار نصب شده)',
    ]),
    panel_safe: choice('وضعیت قفل تابلو برق', lock),
    ...weatherLogger,
    logger_name: {
      ...weatherLogger.logger_name,
      rules: { ...weatherLogger.logger_name.rules, not_html_valid },
    },
    logger_duct: choice('وضعیت سیم کشی برق ورودی دیتالاگر', duct, hasPower),
    logger_cable: choice('وضعیت کابل برق ورودی دیتالاگر', cable, hasPower),
    ...ownPower,
    logger_location: choice('جایگاه یا محل نصب دیتالاگر', [
      'مناسب و عدم نیاز به جابجایی',
      'نامناسب و نیاز به جابجایی',
    ]),
    logger_access: access,
    sensor_status: choice('وضعیت سنسور بارانسنج', works),
    sensor_base: choice('وضعیت پایه سنسور بارانسنج', stand),
    tower_status: choice('وضعیت پایه یا دکل سایر سنسورها', stand, measuresWeather),
    wind_speed: sensor('سرعت باد'),
    wind_dir: sensor('جهت باد'),
    air_temp: sensor('دمای هوا'),
    air_wet: sensor('رطوبت هوا'),
    radiation: sensor('تشعشع'),
    evaporation: sensor('تشت تبخیر'),
    soil_temp: sensor('دمای خاک'),
    soil_moisture: sensor('رطوبت خاک'),
    sensor_duct: choice('وضعیت سیم کشی در ایستگاه', duct),
    sensor_cable: choice('وضعیت کابل ها', cable),
    ...connection,
    description: remarksWithoutMarkup,
  })

/** What a visitor checks at the logger of a river, which reads the water in a pipe beside it. */
export const riverLoggerVisit = formOf({
  pipe_body: choice('وضعیت لوله لیمینگراف', [
    'سالم و عدم نیاز به رنگ آمیزی',
    'پوسیدگی جزئی و نیاز به رنگ آمیزی',
    'پوسیدگی زیاد و نیاز به تعمیرات',
  ]),
  pipe_sediment: choice('وضعیت رسوب داخل لوله', [
    'بدون رسوب',
    'دارای رسوب اندک',
    'رسوب زیاد و نیاز به رسوب برداری',
  ]),
  floater_status: choice('وضعیت شناور یا فلوتر داخل لوله', [
    'شناور سالم و آزاد',
    'شناور در رسوب گیر کرده',
    'شناور معیوب و نیاز به تعویض',
  ]),
  floater_level: choice('وضعیت ارتباط شناور با جریان آب', ['برقرار است', 'ایستگاه خشک است', 'برقرار نیست']),
  panel_body: choice('بدنه اتاقک (جعبه دیتالاگر)', [
    'سالم و عدم نیاز به رنگ آمیزی',
    'پوسیدگی جزئی و نیاز به رنگ آمیزی',
    'پوسیدگی زیاد و نیاز به تعمیر',
  ]),
  panel_sealing: choice('حفاظت اتاقک در برابر آب و گردوغبار', sealing),
  panel_safe: choice('وضعیت ایمنی و قفل اتاقک', lock),
  ...logger(settings.riverLoggerMakers),
  logger_duct: choice('وضعیت مونتاژ و سیم کشی تابلو', duct),
  logger_cable: choice('وضعیت کابل تغذیه ورودی دیتالاگر', cable),
  ...ownPower,
  logger_access: access,
  sensor_status: choice('وضعیت سنسور یا شفت انکدر', works),
  sensor_base: choice('وضعیت پایه نگهدارنده سنسور', stand),
  sensor_duct: choice('وضعیت سیم کشی سنسور تا دیتالاگر', duct),
  sensor_cable: choice('وضعیت کابل سنسور تا دیتالاگر', cable),
  sensor_calibre: choice(
    'وضعیت کالیبره سنسور با اشل واقعی',
    ['سنسور کالیبره است', 'کالیبره مجدد انجام شد', 'عدم امکان کالیبراسیون'],
    when('floater_level', 'برقرار است'),
  ),
  ...connection,
  description: remarks,
})
