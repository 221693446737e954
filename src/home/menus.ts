import { routeTo, type RouteName } from '@/core/page/routeTo'
import type { CodeTable } from '@/core/tables/codeTable'
import type { TileLink } from './menuTile'

interface Entry {
  title: string
  /** Below "/img/", without its ending. */
  picture: string
  link: TileLink
  /** The tile shows when the user is offered this route. */
  route: RouteName
}

interface Menu {
  title: string
  groups: { caption?: string; entries: Entry[] }[]
  /** The role that finds this menu empty. */
  emptyFor?: string
}

const opens = (title: string, picture: string, route: RouteName): Entry => ({
  title,
  picture,
  link: routeTo(route),
  route,
})

const surveys = (title: string, picture: string, type: string): Entry => ({
  title,
  picture,
  link: { name: 'app_census_form', params: { type } },
  route: 'app_census_form',
})

const lists = (title: string, type: string): Entry => ({
  title,
  picture: `tools/${type}`,
  link: { name: 'app_tools', query: { type } },
  route: 'app_tools',
})

/** The menu screens, by the names of their routes. */
export const menus: CodeTable<Menu> = {
  app_surface: {
    title: 'آبهای سطحی',
    groups: [
      {
        entries: [
          opens('هیدرومتری', 'menus/1', 'app_surface_hydrometry_create'),
          opens('تبخیرسنجی', 'menus/2', 'app_surface_evaporation_create'),
          opens('بارانسنجی', 'menus/3', 'app_surface_rain_create'),
          opens('بارانسنج ذخیره ای', 'menus/5', 'app_surface_storage_create'),
          opens('برف سنجی', 'menus/6', 'app_surface_snow_create'),
          opens('ایستگاه دیتالاگری', 'menus/7', 'app_Surface_Logger_create'),
          opens('تعمیر و مرمت', 'menus/9', 'app_surface_repair_create'),
          opens('مقطع برداری', 'menus/8', 'app_surface_mapping_create'),
          opens('سیلاب', 'menus/10', 'app_surface_flows_create'),
        ],
      },
    ],
  },

  app_ground: {
    title: 'آبهای زیرزمینی',
    groups: [
      {
        entries: [
          opens('عملیات حفاری', 'menus/drilling', 'app_ground_excavations'),
          opens('آزمایش پمپاژ', 'menus/pump', 'app_ground_pumps'),
          opens('چاه مشاهدهای', 'menus/see', 'app_ground_observation_create'),
        ],
      },
      {
        caption: 'انتخابی - کمی',
        entries: [
          opens('کمی - چاه', 'menus/qa_well', 'app_quantity_well_create'),
          opens('کمی - قنات', 'menus/qa_aqueduct', 'app_quantity_aqueduct_create'),
          opens('کمی - چشمه', 'menus/qa_fount', 'app_quantity_fount_create'),
        ],
      },
      {
        caption: 'انتخابی - کیفی',
        entries: [
          opens('کیفی - چاه', 'menus/qu_well', 'app_quality_well_create'),
          opens('کیفی - قنات', 'menus/qu_aqueduct', 'app_quality_aqueduct_create'),
          opens('کیفی - چشمه', 'menus/qu_fount', 'app_quality_fount_create'),
        ],
      },
    ],
  },

  app_censuses: {
    title: 'آماربرداری سراسری',
    groups: [
      {
        entries: [
          opens('نقشه منابع', 'menus/amar', 'app_census_maps'),
          surveys('چاه', 'menus/qa_well', 'Well'),
          surveys('قنات', 'menus/qa_aqueduct', 'Aqueduct'),
          surveys('چشمه', 'menus/qa_fount', 'Fount'),
          surveys('آب بند', 'menus/barrage', 'Barrage'),
          surveys('سردهنه و نهر', 'menus/creek', 'Creek'),
          surveys('موتورپمپ سیار', 'menus/motor', 'Motor'),
          surveys('ایستگاه پمپاژ', 'menus/pump', 'Pump'),
          { ...surveys('سد', 'menus/dam', 'Dam'), link: '#' },
        ],
      },
    ],
  },

  app_tools_index: {
    title: 'ابزار و ادوات',
    groups: [
      {
        entries: [
          lists('دبیسنج', 'molina'),
          lists('عمقیاب', 'depth'),
          lists('دیتالاگر', 'logger'),
          lists('هدایت الکتریکی EC', 'ec'),
          lists('pH متر', 'ph'),
          lists('دستگاه GPS', 'gps'),
          lists('آزمایشگاهی', 'laboratory'),
          lists('مواد مصرفی', 'consumer'),
          lists('سایر ادوات', 'other'),
        ],
      },
    ],
  },

  app_studies: {
    title: 'مدیریت مطالعات منابع آب',
    emptyFor: 'WRS_Clerk',
    groups: [
      {
        entries: [
          opens('آبهای سطحی', 'menus/surface', 'app_surface'),
          opens('آبهای زیرزمینی', 'menus/ground', 'app_ground'),
        ],
      },
    ],
  },
}
