/*
 * Builds the check list of a hydrometry visit as one form, whose answers are texts picked from
 * fixed lists. Four answers open or close others: water_level_status decides on water_relation,
 * station_pipe on the parts of the pipe, telfrik_bridge on the parts of the bridge, and limnograph
 * on its clock, its sync and its paper. These conditions find the deciding answer by field name
 * and compare its whole text, so a reworded option needs the same new wording in its condition.
 */
import { coverage, remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import { choice, formOf, unless } from '@/ui/forms/questions'

/**
 * Shared by wall_erosion and foundation_erosion, so a new wording changes both questions.
 */
const erosion = ['رخ نداده است', 'رخ داده است']
/**
 * Closes pipe_door, pipe_color and pipe_room for this one answer. A corroded or unusable pipe
 * still has them asked.
 */
const hasPipe = unless('station_pipe', 'فاقد لوله لیمینگراف')
/**
 * The text has to equal the last option of telfrik_bridge letter by letter, or bridge_base and
 * bridge_flag would stay open where there is no bridge.
 */
const hasBridge = unless('telfrik_bridge', 'فاقد پل تلفریک')
/**
 * Reads limnograph, not station_pipe, so a pipe without a recorder closes the three recorder
 * questions and leaves those of the pipe open.
 */
const hasRecorder = unless('limnograph', 'فاقد لیمینگراف')

/** What a visitor checks at a hydrometry station. */
export const stationVisit = formOf({
  water_level_status: choice('وضعیت اشل ایستگاه', ['سالم', 'پوسیده یا معیوب', 'فاقد اشل']),
  water_relation: choice(
    'ارتباط آب با اشل',
    ['برقرار است', 'ایستگاه خشک است', 'برقرار نیست'],
    unless('water_level_status', 'فاقد اشل'),
  ),
  station_pipe: choice('وضعیت لوله لیمینگراف', [
    'سالم است',
    'پوسیدگی دارد',
    'معیوب و غیرقابل استفاده',
    'فاقد لوله لیمینگراف',
  ]),
  pipe_door: choice(
    'وضعیت دریچه لوله',
    ['سالم و فاقد رسوب', 'رسوب گرفتگی دارد', 'معیوب است', 'فاقد دریچه'],
    hasPipe,
  ),
  pipe_color: choice(
    'وضعیت رنگ لوله لیمینگراف',
    ['عدم نیاز به رنگ آمیزی', 'دارای خردگی و پوسیدگی جزئی', 'نیاز به رنگ آمیزی'],
    hasPipe,
  ),
  pipe_room: choice(
    'وضعیت اتاقک لیمینگراف',
    ['سالم و ظاهر مناسب', 'نیاز به رنگ آمیزی', 'معیوب و نیاز به تعویض', 'فاقد اتاقک'],
    hasPipe,
  ),
  wall_erosion: choice('آبشستگی پشت دیواره', erosion),
  foundation_erosion: choice('آبشستگی پی', erosion),
  stabilization_belt: choice('کف بند تثبیت کننده (کمربند)', [
    'سالم و عدم نیاز به مرمت',
    'نیاز به مرمت دارد',
    'تخریب شده است',
    'فاقد کمربند',
  ]),
  telfrik_bridge: choice('وضعیت پل تلفریک', [
    'سالم و قابل استفاده',
    'نیاز به رنگ آمیزی',
    'نیاز به بازبینی کابل ها، کرپی ها و کالسکه',
    'معیوب و غیرقابل استفاده',
    'فاقد پل تلفریک',
  ]),
  bridge_base: choice(
    'وضعیت پایه های پل تلفریک',
    ['سالم و قابل استفاده', 'معیوب و نیازمند تعمیر', 'تخریب شده و غیرقابل استفاده'],
    hasBridge,
  ),
  bridge_flag: choice(
    'تابلو اخطار پل تلفریک',
    ['سالم و عدم نیاز به بازبینی', 'معیوب و نیاز به تعمیر و مرمت', 'فاقد تابلو'],
    hasBridge,
  ),
  limnograph: choice('دستگاه ثبات مکانیکی (لیمینگراف)', [
    'سالم و قابل استفاده',
    'معیوب و نیاز به تعمیر',
    'فاقد لیمینگراف',
  ]),
  limnograph_clock: choice('ساعت لیمنوگراف', ['سالم و دقیق', 'انحراف دارد', 'خراب است'], hasRecorder),
  limnograph_sync: choice('لیمنوگراف با اشل', ['همخوانی دارد', 'همخوانی ندارد'], hasRecorder),
  limnograph_graph: choice(
    'گراف یا رول لیمینگراف',
    ['تعویض شد', 'موجود و عدم نیاز به تعویض', 'ناموجود است'],
    hasRecorder,
  ),
  protection_shelter: choice('حفاظ و جان پناه', [
    'سالم و قابل استفاده',
    'نیاز به مرمت و رنگ آمیزی',
    'تخریب شده و غیر قابل استفاده',
    'فاقد جان پناه',
  ]),
  ...coverage,
  sediment_removal: choice('لایروبی و رسوب برداری', [
    'عدم نیاز به رسوب برداری',
    'نیاز به رسوب برداری دستی',
    'نیاز به رسوب برداری با ماشین آلات',
  ]),
  description: remarksWithoutMarkup,
})
