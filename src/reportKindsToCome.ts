import { HydrometryTypes } from '@/core/tables/stations'
import { LevelArray, SoilArray } from '@/reports/questions/measuringCodes'
import { coverage } from '@/reports/questions/siteQuestions'
import type { ReportKinds } from '@/reports/sent/reportTypes'

// Kinds of report whose forms are still to come. Each block moves beside its form: reports/README.md says how.

export const hydrometryReports = {
  SHM: {
    url: 'hydrometries',
    access: 'Surface_Hydrometry',
    report_key: 'HydrometryMeasurement',
    label: 'گزارش اندازهگیری',
    slot: 'گزارشات اندازهگیری هیدرومتری',
    fields: {
      water_level: { label: 'اشل (سانتیمتر)', options: LevelArray },
      flow_status: 'نوع جریان',
      soil_level: { label: 'اشل خاک (سانتیمتر)', options: SoilArray },
      water_width: 'عرض سطح آب (متر)',
      water_aria: 'مساحت جریان (متر مربع)',
      water_flow: 'دبی کل (مترمکعب بر ثانیه)',
      water_speed: 'سرعت متوسط (متر بر ثانیه)',
      water_environment: 'کل محیط خیس شده(متر)',
      water_depth: 'عمق هیدرولیکی (متر)',
      water_radius: 'شعاع هیدرولیکی (متر)',
      manning_coefficient: 'ضریب زبری مانینگ',
      longitudinal_slope: 'شیب طولی',
      branch_number: { label: 'تعداد شاخه جریان', options: { 0: 'عدم اندازهگیری' } },
      start_level: 'اشل شروع اندازهگیری',
      stop_level: 'اشل پایان اندازهگیری',
      start_time: 'زمان شروع اندازهگیری',
      stop_time: 'زمان خاتمه اندازهگیری',
      logger_type: 'نوع دستگاه ثبات اشل',
      logger_status: 'وضعیت دستگاه',
      logger_start_level: 'اشل دستگاه (شروع اندازهگیری)',
      logger_stop_level: 'اشل دستگاه (پایان اندازهگیری)',
      logger_start_time: 'شروع اندازهگیری دستگاه',
      logger_stop_time: 'خاتمه اندازهگیری دستگاه',
      raper_level: 'ارتفاع رپر (متر)',
    },
  },
  SHV: {
    url: 'visits',
    access: 'Surface_Hydrometry',
    report_key: 'HydrometryVisit',
    label: 'چک لیست بازدید',
    slot: 'چک لیست بازدید هیدرومتری',
    types: HydrometryTypes,
    fields: {
      water_level_status: 'وضعیت اشل ایستگاه',
      water_relation: 'ارتباط آب با اشل',
      station_pipe: 'وضعیت لوله لیمینگراف',
      pipe_door: 'وضعیت دریچه لوله',
      pipe_color: 'وضعیت رنگ لوله لیمینگراف',
      pipe_room: 'وضعیت اتاقک لیمینگراف',
      wall_erosion: 'آبشستگی پشت دیواره',
      foundation_erosion: 'آبشستگی پی',
      stabilization_belt: 'کف بند تثبیت کننده (کمربند)',
      telfrik_bridge: 'وضعیت پل تلفریک',
      bridge_base: 'وضعیت پایه های پل تلفریک',
      bridge_flag: 'تابلو اخطار پل تلفریک',
      limnograph: 'دستگاه ثبات مکانیکی (لیمینگراف)',
      limnograph_clock: 'ساعت لیمنوگراف',
      limnograph_sync: 'لیمنوگراف با اشل',
      limnograph_graph: 'گراف یا رول لیمینگراف',
      protection_shelter: 'حفاظ و جان پناه',
      ...coverage,
      sediment_removal: 'لایروبی و رسوب برداری',
    },
  },
} satisfies ReportKinds

export const curatorReports = {
  SCE: {
    url: 'evaporation_curators',
    access: 'Clerk_Evaporation',
    report_key: '',
    label: 'تبخیرسنجی',
    slot: 'اندازهگیری متصدیان تبخیرسنجی',
  },
  SCH: {
    url: 'hydrometry_curators',
    access: 'Clerk_Hydrometry',
    report_key: '',
    label: 'هیدرومتری',
    slot: 'اندازهگیری متصدیان هیدرومتری',
  },
  SCR: {
    url: 'rain_curators',
    access: 'Clerk_Rain',
    report_key: '',
    label: 'بارانسنجی',
    slot: 'اندازهگیری متصدیان بارانسنجی',
  },
} satisfies ReportKinds

export const censusReports = {
  AWM: {
    url: 'wells',
    access: 'Amar_Well',
    report_key: 'Well',
    label: 'چاهها',
    slot: 'آماربرداری چاهها',
  },
  AAM: {
    url: 'aqueducts',
    access: 'Amar_Aqueduct',
    report_key: 'Aqueduct',
    label: 'قناتها',
    slot: 'آماربرداری قناتها',
  },
  AFM: {
    url: 'founts',
    access: 'Amar_Fount',
    report_key: 'Fount',
    label: 'چشمهها',
    slot: 'آماربرداری چشمهها',
  },
  ABM: {
    url: 'barrages',
    access: 'Amar_Barrage',
    report_key: 'Barrage',
    label: 'آب بندها',
    slot: 'آماربرداری آب بندها',
  },
  ACM: {
    url: 'creeks',
    access: 'Amar_Creek',
    report_key: 'Creek',
    label: 'نهر و سردهنهها',
    slot: 'آماربرداری نهر و سردهنهها',
  },
  AMM: {
    url: 'motors',
    access: 'Amar_Motor',
    report_key: 'Motor',
    label: 'موتورپمپهای سیار',
    slot: 'آماربرداری موتورپمپهای سیار',
  },
  ADM: {
    url: 'dams',
    access: 'Amar_Dam',
    report_key: 'Dam',
    label: 'سدها',
    slot: 'آماربرداری سدها',
  },
  APM: {
    url: 'pumps',
    access: 'Amar_Pump',
    report_key: 'Pump',
    label: 'ایستگاههای پمپاژ ثابت',
    slot: 'آماربرداری ایستگاههای پمپاژ ثابت',
  },
} satisfies ReportKinds
