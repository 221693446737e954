/*
 * Lays out the menu screens as data: a table from route names to menus, whose tiles are made by
 * four small builders. Each tile carries two targets that are kept apart, the link it leads to and
 * the route that decides whether it shows. The builders differ in how these two relate: the same
 * route, a shared route told apart by a parameter, or a stop on the way to the form. The table is
 * filled once, when the module loads, so nothing in it depends on who is signed in.
 */
import { routeTo, type RouteName } from '@/core/page/routeTo'
import type { CodeTable } from '@/core/tables/codeTable'
import type { TileLink } from './menuTile'

/**
 * The link and the route may differ, and nothing in the type ties them together. A performance
 * tile links to the date screen but is judged by the form behind it, so an entry written by hand
 * has to state both with care.
 */
interface Entry {
  title: string
  /** Below "/img/", without its ending. */
  picture: string
  /**
   * Either a route location or a plain string: most builders here pass an object with a name and
   * params or query, while the dam tile replaces its link with '#'. It does so after the spread,
   * since an earlier link would be overwritten by the builder's own.
   */
  link: TileLink
  /** The tile shows when the user is offered this route. */
  route: RouteName
}

/**
 * The key in the table names the menu's route, so the title stands here but the name does not.
 * Both optional fields are exceptions: only conservation_performance_report sets a way back, and
 * only app_studies is empty for a role.
 */
interface Menu {
  title: string
  /**
   * A list even where one group is enough, as in most menus. In app_ground the first group has no
   * caption and the two after it have one, so code that reads this must cope with both in the same
   * menu.
   */
  groups: { caption?: string; entries: Entry[] }[]
  /** Where the way back leads, if not home. */
  back?: RouteName
  /** The role that finds this menu empty. */
  emptyFor?: string
}

/**
 * The plain case: one route name gives both the link and the condition, so the tile leads exactly
 * where the user's access is judged. The target may be another menu of this table, as
 * 'app_surface' is for a tile of app_studies.
 */
const screen = (title: string, picture: string, route: RouteName): Entry => ({
  title,
  picture,
  link: routeTo(route),
  route,
})

/**
 * The type goes into the params of one shared route, so 'Well' gives { name: 'app_census_form',
 * params: { type: 'Well' } }. All eight tiles made here therefore show or hide together, and their
 * route can't serve as a key that tells them apart.
 */
const censusForm = (title: string, picture: string, type: string): Entry => ({
  title,
  picture,
  link: { name: 'app_census_form', params: { type } },
  route: 'app_census_form',
})

/**
 * The type does double duty: 'depth' gives the picture 'tools/depth' and the query { type: 'depth'
 * }. A new type thus needs a picture of the same name in that folder.
 */
const toolList = (title: string, type: string): Entry => ({
  title,
  picture: `tools/${type}`,
  link: { name: 'app_tools', query: { type } },
  route: 'app_tools',
})

/**
 * These tiles go to the date screen first, which gets the name of the form as nextForm in the
 * query. The route is the form itself, so each tile is judged by its own form; with the date
 * screen's route, all seven would show or hide as one.
 */
const performance = (title: string, picture: string, nextForm: RouteName): Entry => ({
  title,
  picture,
  link: { name: 'conservation_performance_date', query: { nextForm } },
  route: nextForm,
})

/** The menu screens, by the names of their routes. */
export const menus: CodeTable<Menu> = {
  app_surface: {
    title: 'آبهای سطحی',
    groups: [
      {
        entries: [
          screen('هیدرومتری', 'menus/1', 'app_surface_hydrometry_create'),
          screen('تبخیرسنجی', 'menus/2', 'app_surface_evaporation_create'),
          screen('بارانسنجی', 'menus/3', 'app_surface_rain_create'),
          screen('بارانسنج ذخیره ای', 'menus/5', 'app_surface_storage_create'),
          screen('برف سنجی', 'menus/6', 'app_surface_snow_create'),
          screen('ایستگاه دیتالاگری', 'menus/7', 'app_Surface_Logger_create'),
          screen('تعمیر و مرمت', 'menus/9', 'app_surface_repair_create'),
          screen('مقطع برداری', 'menus/8', 'app_surface_mapping_create'),
          screen('سیلاب', 'menus/10', 'app_surface_flows_create'),
        ],
      },
    ],
  },

  app_ground: {
    title: 'آبهای زیرزمینی',
    groups: [
      {
        entries: [
          screen('عملیات حفاری', 'menus/drilling', 'app_ground_excavations'),
          screen('آزمایش پمپاژ', 'menus/pump', 'app_ground_pumps'),
          screen('چاه مشاهدهای', 'menus/see', 'app_ground_observation_create'),
        ],
      },
      {
        caption: 'انتخابی - کمی',
        entries: [
          screen('کمی - چاه', 'menus/qa_well', 'app_quantity_well_create'),
          screen('کمی - قنات', 'menus/qa_aqueduct', 'app_quantity_aqueduct_create'),
          screen('کمی - چشمه', 'menus/qa_fount', 'app_quantity_fount_create'),
        ],
      },
      {
        caption: 'انتخابی - کیفی',
        entries: [
          screen('کیفی - چاه', 'menus/qu_well', 'app_quality_well_create'),
          screen('کیفی - قنات', 'menus/qu_aqueduct', 'app_quality_aqueduct_create'),
          screen('کیفی - چشمه', 'menus/qu_fount', 'app_quality_fount_create'),
        ],
      },
    ],
  },

  app_censuses: {
    title: 'آماربرداری سراسری',
    groups: [
      {
        entries: [
          screen('نقشه منابع', 'menus/amar', 'app_census_maps'),
          censusForm('چاه', 'menus/qa_well', 'Well'),
          censusForm('قنات', 'menus/qa_aqueduct', 'Aqueduct'),
          censusForm('چشمه', 'menus/qa_fount', 'Fount'),
          censusForm('آب بند', 'menus/barrage', 'Barrage'),
          censusForm('سردهنه و نهر', 'menus/creek', 'Creek'),
          censusForm('موتورپمپ سیار', 'menus/motor', 'Motor'),
          censusForm('ایستگاه پمپاژ', 'menus/pump', 'Pump'),
          { ...censusForm('سد', 'menus/dam', 'Dam'), link: '#' },
        ],
      },
    ],
  },

  app_tools_index: {
    title: 'ابزار و ادوات',
    groups: [
      {
        entries: [
          toolList('دبیسنج', 'molina'),
          toolList('عمقیاب', 'depth'),
          toolList('دیتالاگر', 'logger'),
          toolList('هدایت الکتریکی EC', 'ec'),
          toolList('pH متر', 'ph'),
          toolList('دستگاه GPS', 'gps'),
          toolList('آزمایشگاهی', 'laboratory'),
          toolList('مواد مصرفی', 'consumer'),
          toolList('سایر ادوات', 'other'),
        ],
      },
    ],
  },

  app_conservation: {
    title: 'مدیریت حفاظت و بهرهبردارری',
    groups: [
      {
        entries: [
          screen('چاهها و منابع', 'menus/place', 'conservation_source_menu'),
          screen('بازدید چاه', 'menus/well', 'conservation_ground_water_create'),
          screen('کنتور آبوبرق', 'menus/valve', 'conservation_water_electricity_create'),
          screen('کنتور حجمی', 'menus/volume', 'conservation_volumetric_create'),
          screen('چاههای غیرمجاز', 'menus/forbidden', 'conservation_volumetric_create'),
          screen('انسداد چاهها', 'menus/Obstruction', 'conservation_volumetric_create'),
          screen('ثبت عملکرد', 'menus/stamp', 'conservation_performance_report'),
        ],
      },
    ],
  },

  conservation_performance_report: {
    title: 'ثبت عملکرد',
    back: 'app_conservation',
    groups: [
      {
        entries: [
          performance('کارشناس کنتور', 'menus/7', 'conservation_performance_meter'),
          performance('کارشناس کیفی', 'menus/medical', 'conservation_performance_quality'),
          performance('کارشناس زیرزمینی', 'menus/drilling', 'conservation_performance_underground'),
          performance('کارشناس سطحی', 'menus/creek', 'conservation_performance_surface'),
          performance('کارشناس دفتری', 'menus/folders', 'conservation_performance_office'),
          performance('کارشناس اجرائیات', 'menus/monitor', 'conservation_performance_executive'),
          performance('کمک کارشناس(راننده)', 'menus/checklist', 'conservation_performance_driver'),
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
          screen('آبهای سطحی', 'menus/surface', 'app_surface'),
          screen('آبهای زیرزمینی', 'menus/ground', 'app_ground'),
        ],
      },
    ],
  },
}
