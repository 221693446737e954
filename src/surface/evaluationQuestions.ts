/*
 * Builds the form on which a visitor rates a station's clerk, mostly from fixed choices, with a
 * typed distance and remarks at the end. The caller passes the condition for the noon question, so
 * one builder serves stations with and without that reading. Some questions depend on the answer
 * to clerk_presence, while clerk_id belongs to the form but is never shown.
 */
import { maxLength } from '@/core/values/validators'
import { remarks } from '@/reports/questions/siteQuestions'
import { choice, formOf, never, when } from '@/ui/forms/questions'

/**
 * The morning, noon and evening questions share these answers, so a change of wording here reaches
 * all three.
 */
const reading = ['به موقع انجام شده', 'به موقع انجام نشده', 'انجام نشده']
const record = ['کامل', 'ناقص', 'انجام نشده']
const manner = ['مناسب', 'نامناسب', 'متصدی حضور نداشت']
/**
 * The text has to equal an option of clerk_presence letter for letter, or the four questions that
 * use this condition would stay hidden: technical condition, manners, sense of duty and skill with
 * smart devices.
 */
const isThere = when('clerk_presence', 'حضور دارد')

/** How a visitor rates the person who reads the station's instruments every day. */
export const evaluation = (hasNoonReading: () => boolean) =>
  formOf({
    clerk_id: { shownWhen: never },
    clerk_presence: choice('حضور متصدی هنگام بازدید', ['حضور دارد', 'حضور ندارد']),
    morning_read: choice('قرائت صبح', reading),
    noon_read: choice('قرائت ظهر', reading, hasNoonReading),
    evening_read: choice('قرائت عصر', reading),
    sheet_record: choice('ثبت آمار در برگه', record),
    notebook_record: choice('ثبت آمار در دفتر', record),
    statistics_accuracy: choice('صحت آمار ثبت شده', [
      'بدون ایراد و مشکل',
      'غیر قابل ارزیابی',
      'دارای ایراد و مشکل',
    ]),
    technical_condition: choice('ارزیابی فنی متصدی', ['قابل قبول', 'نیاز به آموزش', 'غیرقابل قبول'], isThere),
    clerk_health: choice('وضعیت سلامت متصدی', ['سالم', 'بیمار', 'از کار افتاده']),
    clerk_age: choice('وضعیت سنی متصدی', ['جوان', 'میانسال', 'سالمند']),
    clerk_socializing: choice('نحوه برخورد و آداب معاشرت متصدی', manner, isThere),
    clerk_obligation: choice('تعهد و مسئولیت پذیری متصدی', manner, isThere),
    clerk_literacy: choice('وضعیت سواد و تحصیلات متصدی', [
      'بالاتر از لیسانس',
      'لیسانس',
      'فوق دیپلم',
      'دیپلم',
      'سیکل',
      'ابتدایی ( با سواد )',
      'کم سواد',
      'بی سواد',
    ]),
    clerk_update: choice(
      'میزان آشنایی با گوشی و ابزارهای هوشمند',
      ['خوب', 'متوسط', 'ضعیف', 'عدم آشنایی'],
      isThere,
    ),
    station_access: choice('وضعیت و نحوه دسترسی به ایستگاه', [
      'مناسب و ماشین رو',
      'دارای موانع',
      'عبور از رودخانه',
      'عبور از تپه ماهور',
      'سایر',
    ]),
    clerk_commuting: choice('نحوه رفت و آمد به ایستگاه', ['پیاده', 'چهارپا', 'موتورسیکلت', 'خودرو']),
    station_distance: {
      label: 'فاصله ایستگاه تا متصدی ( تقریبی به متر)',
      inputmode: 'numeric',
      rules: { maxLength: maxLength(15) },
    },
    description: { ...remarks, rules: {} },
  })
