/*
 * Builds the questionnaire for a visit to a well, where earlier answers decide which later
 * questions are shown. The physical status opens or closes nearly everything else, the sensor
 * status decides about the power source, and the power source about the solar cell and the backup
 * battery. The well type, the status itself, the mark point and the shared closing questions don't
 * depend on `exists`.
 */
import { maxLength, not_html_valid } from '@/core/values/validators'
import { coverage, remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import { choice, choices, formOf, unless, when } from '@/ui/forms/questions'

/**
 * Shared by the mark point and the four tubes, so a change here reaches all five questions.
 */
const presence = ['دارد', 'نامشخص', 'ندارد']
/**
 * Shared by the solar cell and the backup battery.
 */
const part = ['سالم و قابل استفاده', 'نیاز به تعمیر و بازسازی', 'معیوب و غیرقابل استفاده']
/**
 * Compares with the text of the last option of `well_status`. If one is reworded without the
 * other, the questions about a missing well would no longer be hidden.
 */
const exists = unless('well_status', 'وجود ندارد')

/** What a visitor checks at a well. */
export const wellVisit = formOf({
  well_type: choice('نوع چاه', ['حفر اولیه', 'کفشکنی', 'حفر جدید (جابجایی)']),
  well_status: choice('وضعیت فیزیکی چاه', [
    'وجود دارد - دارای سطح آب',
    'وجود دارد - خشک',
    'وجود دارد - نامشخص',
    'وجود ندارد',
  ]),
  use_status: choices('نوع استفاده', ['صنعت', 'کشاورزی', 'دامداری', 'پرورش ماهی', 'سایر'], exists),
  power_status: choice('نیروی محرکه', ['برق', 'دیزل', 'سایر'], exists),
  mark_point: choice('نقطه نشان', presence),
  lattice_tube: choice('لوله جدار مشبک', presence, exists),
  simple_tube: choice('لوله جدار ساده', presence, exists),
  conductor_tube: choice('لوله هادی', presence, exists),
  support_tube: choice('لوله پشتیبان', presence, exists),
  well_space_status: choice(
    'وضعیت حریم چاه (تا شعاع 700متر)',
    [
      'دارای حریم',
      'فاقد حریم - وجود چاه بهره برداری',
      'فاقد حریم - وجود رودخانه',
      'فاقد حریم - وجود تغذیه مصنوعی',
      'فاقد حریم - وجود استخر و آب بند',
      'فاقد حریم - سایر',
      'نامشخص',
    ],
    exists,
  ),
  installation_concrete_status: choice(
    'وضعیت بتن و منصوبات',
    ['سالم و قابل استفاده', 'دارای خرابی کم', 'دارای خرابی زیاد', 'غیر قابل استفاده', 'فاقد بتن و منصوبات'],
    exists,
  ),
  box_status: choice(
    'وضعیت جعبه تجهیزات',
    ['سالم و قابل استفاده', 'نیاز به مرمت و بازسازی', 'معیوب و غیرقابل استفاده', 'فاقد جعبه'],
    exists,
  ),
  sensor_logger_status: choice(
    'وضعیت سنسور و دیتالاگر',
    ['سالم و قابل استفاده', 'نیاز به تعمیر', 'غیرقابل استفاده', 'فاقد سنسور دیتالاگر'],
    exists,
  ),
  logger_power_status: {
    ...choice('وضعیت منبع انرژی دیتالاگر', [
      'داخلی - باتری',
      'باتری پشتیبان',
      'سلول خورشیدی',
      'سلول و باتری پشتیبان',
      'فاقد منبع انرژی',
    ]),
    // Both parts are needed: at a missing well the sensor question is hidden, and its answer alone
    // wouldn't hide this one. The answer given here then opens the next two questions, and the one
    // that names both cell and battery opens both.
    shownWhen: answers => exists(answers) && answers.sensor_logger_status !== 'فاقد سنسور دیتالاگر',
  },
  cell_status: choice(
    'وضعیت سلول خورشیدی',
    part,
    when('logger_power_status', 'سلول خورشیدی', 'سلول و باتری پشتیبان'),
  ),
  battery_status: choice(
    'وضعیت باتری پشتیبان',
    part,
    when('logger_power_status', 'باتری پشتیبان', 'سلول و باتری پشتیبان'),
  ),
  ...coverage,
  /** One character is enough: the whole visit must not wait for a second one. */
  description: { ...remarksWithoutMarkup, rules: { not_html_valid, maxLength: maxLength(255) } },
})
