/*
 * Builds the table of the app's screens, with the path, name, lazily loaded component and needs of
 * each. Rows are grouped by what they ask of a user, and `group` turns them into route records
 * whose `meta` the guard reads. The lists of rights above the table are shared between menus and
 * the screens behind them, so a menu opens for whoever may open something in it. The order of rows
 * doesn't decide a match: vue-router ranks paths by how specific they are, so the catch-all can
 * stand in the first group.
 */
import type { RouteMeta, RouteParamsGeneric, RouteParamsRawGeneric, RouteRecordInfo } from 'vue-router'
import type { RouteNeeds } from '@/core/routes/guard'
import { rightsTo, subjectsOf } from '@/reference/rightCodes'
import type { RightCode } from '@/reference/rights'
import { kept } from './keptScreen'

/**
 * Merges into the types of vue-router for the whole program, so `meta` is checked against the
 * guard's needs wherever a route is written.
 */
declare module 'vue-router' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type -- only an interface can be extended from outside
  interface RouteMeta extends RouteNeeds {}
  /** Whoever leads to a screen can only name one of this table. */
  interface TypesConfig {
    /**
     * Takes its keys from `RouteName`, which is itself read from the table below. A new row is
     * therefore known here without a second entry. Params stay generic, so a missing `type` for a
     * census path is not caught by the compiler.
     */
    RouteNamedMap: {
      [Name in RouteName]: RouteRecordInfo<Name, string, RouteParamsRawGeneric, RouteParamsGeneric>
    }
  }
}

/**
 * A function and not a component, so the import runs only when the route is first visited.
 */
type Screen = () => Promise<unknown>
/**
 * Holding one right of `access` is enough. A row without it asks only for what its group asks.
 */
type Row<Name extends string> = [path: string, name: Name, screen: Screen, access?: RightCode[]]

/**
 * For the screens where missing data is mended. If they asked for complete or verified data, the
 * guard would send users to a screen that it also refuses them.
 */
const signedIn: RouteMeta = { auth: true }
/**
 * From routes with this meta a user without a phone is sent to `app_user_update`, and one whose
 * phone or e-mail is not verified to `app_verify_user`.
 */
const verified: RouteMeta = { auth: true, verified: true, complete: true }
/**
 * An unconfirmed post alone doesn't shut these routes: such a user still opens `app_home` but is
 * sent there from `app_surface`, which lists rights. `app_home` has to stay open to them, as it is
 * the target of that redirect. `isRouteOffered` is stricter by default and doesn't offer a route
 * without `rule_verified`, such as `app_setting`.
 */
const confirmed: RouteMeta = { ...verified, rule_verified: true }

/**
 * Gives codes such as `Surface_Rain_C`, one for each of the eight subjects, and each has its own
 * form under `/surface`. The forms repeat their code in their own row, so a new form needs its
 * subject here as well, or someone holding only that right could open the form but not the menu
 * that leads to it.
 */
const surfaceReports = rightsTo(
  'C',
  subjectsOf('Surface', 'Hydrometry Evaporation Rain Storage Snow Logger Repair Mapping'),
)
/**
 * Each letter is a right of its own: five letters and one subject give five codes, among them
 * `Surface_Flow_V`, which is enough to open `/surface`.
 */
const floods = rightsTo('SAPVD', ['Surface_Flow'])
const excavations = rightsTo('CSAPVD', ['Ground_Excavation'])
const pumpingTests = rightsTo('CSAPVD', ['Ground_Pump'])
/**
 * One subject and twice three make seven codes, matching the seven rows that use `sourceReport`.
 * As with the surface forms, a new row there needs its subject here to open the `/ground` menu.
 */
const groundSamples = rightsTo('C', [
  'Ground_Observation',
  ...subjectsOf('Quantity', 'Well Aqueduct Fount'),
  ...subjectsOf('Quality', 'Well Aqueduct Fount'),
])
/**
 * Guards the census menu and the map of all sources. The subjects are the eight kinds that
 * `sourceType` lists, so a new kind has to be added in both places. The routes for a single kind
 * ask for a confirmed post but for none of these rights.
 */
const census = rightsTo('C', subjectsOf('Amar', 'Well Aqueduct Fount Barrage Creek Motor Dam Pump'))
/**
 * `as const` keeps the four names as literal types; as plain strings they could not be checked
 * against the known subjects.
 */
const toolKeepers = ['Surface_Tool', 'Ground_Tool', 'Quality_Tool', 'Amar_Tool'] as const
/**
 * Four subjects with three letters give twelve codes. The create screens below ask for only `C` or
 * only `A`, both of which are in this list, so whoever may open one of them can also open the
 * tools menu.
 */
const anyTools = rightsTo('CAD', toolKeepers)
const userManagers = rightsTo('A', subjectsOf('User', 'All Amar Surface Ground Quality'))
/**
 * Contains all of `userManagers`, so whoever may change a user's sources or access can also open
 * the user and the list. `User_All_V` adds people who may only look: `/user/source` and
 * `/user/access` stay shut to them.
 */
const userReaders: RightCode[] = [...userManagers, 'User_All_V']

/** A census form exists for these kinds of source only. */
const sourceType = ':type(Well|Aqueduct|Fount|Barrage|Creek|Motor|Pump|Dam)'

const placeholder = () => import('@/home/EmptyForm.vue')

// Screens of several routes, which tell their case from the route's name.
const menu = () => import('@/home/MenuScreen.vue')
const performanceReport = () => import('@/conservation/performance/PerformanceReport.vue')
/**
 * `kept` is called once here and its result is shared by the three meter visit rows. Wrapping the
 * import in each row would make three separate results for one form.
 */
const meterVisit = kept(() => import('@/conservation/visit/WellForm.vue'))
const curatorForm = () => import('@/surface/curators/CuratorForm.vue')
const sourceReport = kept(() => import('@/ground/SourceReport.vue'))

/**
 * `const Name` keeps the names as literals; without it they could widen to string and `RouteName`
 * would accept any text. Rows without rights share the group's own `meta` object, while a row with
 * rights gets a copy, so its `access` doesn't leak to its neighbours. The cast is needed because
 * `Screen` promises an unknown module and the router wants one with a default export. Matching by
 * case is switched on for the census paths alone: `/census/Well` is the form, `/census/well` falls
 * through to `NotFound`, and `/Support` still finds `/support`.
 */
function group<const Name extends string>(meta: RouteMeta, rows: Row<Name>[]) {
  return rows.map(([path, name, screen, access]) => ({
    path,
    name,
    component: screen as () => Promise<{ default: object }>,
    meta: access ? { ...meta, access } : meta,
    // "/census/well" is no census form, whatever the other paths forgive.
    sensitive: path.includes(sourceType),
  }))
}

/** Every screen of the app. Screens and the server name routes; only links from outside carry paths. */
export const routes = [
  ...group({}, [
    ['/', 'app_index', () => import('@/home/LandingScreen.vue')],
    ['/test', 'app_test', () => import('@/testarea/Test.vue')],
    ['/test/register', 'app_test_register', () => import('@/testarea/registration/TestRegister.vue')],
    ['/test/company', 'app_test_company', () => import('@/testarea/company/TestCompany.vue')],
    ['/test/companies', 'app_test_companies', () => import('@/testarea/TestCompanies.vue')],
    ['/test/test1', 'app_test_1', () => import('@/testarea/TestCensusAutoComp.vue')],
    ['/active-code', 'app_active_code', () => import('@/accounts/signIn/ActiveCode.vue')],
    ['/laboratory', 'app_laboratory', placeholder],
    ['/onlineStation', 'app_onlineStation', placeholder],
    ['/support', 'app_support', () => import('@/settings/Support.vue')],
    ['/privacy', 'app_privacy', () => import('@/accounts/registration/Privacy.vue')],
    ['/:pathMatch(.*)*', 'NotFound', () => import('@/home/ErrorScreen.vue')],
  ]),

  ...group({ guest: true }, [
    ['/login', 'app_login', () => import('@/accounts/signIn/Login.vue')],
    ['/register', 'app_register', () => import('@/accounts/registration/Register.vue')],
    ['/demand-password', 'app_demand_password', () => import('@/accounts/passwords/DemandPassword.vue')],
    ['/password-reset', 'app_password_reset', () => import('@/accounts/passwords/PasswordReset.vue')],
  ]),

  // The guard sends users here to mend what is missing, so these ask for no more than a sign-in.
  ...group(signedIn, [['/user-update', 'app_user_update', () => import('@/accounts/record/Update.vue')]]),
  ...group({ ...signedIn, unverified: true }, [
    ['/verify-user', 'app_verify_user', () => import('@/accounts/signIn/VerifyUser.vue')],
  ]),

  ...group(verified, [
    ['/confirm-user', 'app_confirm_user', () => import('@/accounts/passwords/ConfirmPassword.vue')],
    ['/profile', 'app_profile', () => import('@/accounts/profile/UserProfile.vue')],
    ['/cache', 'app_cache', () => import('@/settings/DataCache.vue')],
    ['/device', 'app_device', () => import('@/settings/DeviceInfo.vue')],
    ['/notification', 'app_notification', () => import('@/settings/Notification.vue')],
    ['/change-password', 'app_change_password', () => import('@/accounts/passwords/PasswordChange.vue')],
    ['/theme', 'app_theme', () => import('@/settings/AppTheme.vue')],
    ['/sessions', 'app_sessions', () => import('@/accounts/devices/UserSessions.vue')],
    ['/setting', 'app_setting', () => import('@/settings/SettingApp.vue')],
    ['/chat', 'app_chat', () => import('@/accounts/chats/Chat.vue')],
    ['/chats', 'app_chats', () => import('@/accounts/chats/Chats.vue')],
    ['/messages', 'app_messages', () => import('@/notifications/NotificationInbox.vue')],
  ]),

  ...group(confirmed, [
    ['/home', 'app_home', () => import('@/home/AppHome.vue')],
    ['/studies', 'app_studies', menu],
    ['/conservation', 'app_conservation', menu],
    ['/conservation/performance-report', 'conservation_performance_report', menu],
    [
      '/conservation/performance/select-date',
      'conservation_performance_date',
      () => import('@/conservation/performance/MyCalender.vue'),
    ],
    ['/conservation/performance/meter', 'conservation_performance_meter', performanceReport],
    ['/conservation/performance/quality', 'conservation_performance_quality', performanceReport],
    ['/conservation/performance/underground', 'conservation_performance_underground', performanceReport],
    ['/conservation/performance/surface', 'conservation_performance_surface', performanceReport],
    ['/conservation/performance/office', 'conservation_performance_office', performanceReport],
    ['/conservation/performance/executive', 'conservation_performance_executive', performanceReport],
    ['/conservation/performance/driver', 'conservation_performance_driver', performanceReport],
    ['/conservation/source/menu', 'conservation_source_menu', placeholder],
    ['/conservation/groundwater/create', 'conservation_ground_water_create', meterVisit],
    ['/conservation/electricity/create', 'conservation_water_electricity_create', meterVisit],
    ['/conservation/volumetric/create', 'conservation_volumetric_create', meterVisit],
    ['/curators/evaporation', 'app_curators_evaporation', curatorForm],
    ['/curators/rain', 'app_curators_rain', curatorForm],
    ['/curators/hydrometry', 'app_curators_hydrometry', curatorForm],
    ['/census', 'app_census', () => import('@/census/record/CensusReportView.vue')],
    [`/census/map/${sourceType}`, 'app_census_map', () => import('@/census/map/CensusMapSelect.vue')],
    [
      `/census/search/${sourceType}`,
      'app_census_search',
      () => import('@/census/search/CensusSearchSelect.vue'),
    ],
    [`/census/${sourceType}`, 'app_census_form', () => import('@/census/form/CensusForm.vue')],
    ['/unsent-reports', 'app_unsent_reports', () => import('@/reports/unsent/UnsentReportList.vue')],
    ['/unsent-report', 'app_unsent_report', () => import('@/reports/unsent/UnsentReportView.vue')],
    ['/unsent-census', 'app_unsent_census', () => import('@/census/record/UnsentCensusView.vue')],
    ['/reports', 'app_reports', () => import('./sentReportList')],
    ['/report', 'app_report', () => import('./sentReport')],
    ['/forecast', 'app_forecast', () => import('@/home/Forecast.vue')],
  ]),

  ...group(confirmed, [
    ['/surface', 'app_surface', menu, [...surfaceReports, ...floods]],
    [
      '/surface/hydrometry',
      'app_surface_hydrometry_create',
      kept(() => import('@/surface/hydrometry/HydrometryForm.vue')),
      ['Surface_Hydrometry_C'],
    ],
    [
      '/surface/evaporation',
      'app_surface_evaporation_create',
      kept(() => import('@/surface/evaporation/EvaporationForm.vue')),
      ['Surface_Evaporation_C'],
    ],
    [
      '/surface/rain',
      'app_surface_rain_create',
      kept(() => import('@/surface/rain/RainForm.vue')),
      ['Surface_Rain_C'],
    ],
    [
      '/surface/storage',
      'app_surface_storage_create',
      kept(() => import('@/surface/storage/StorageForm.vue')),
      ['Surface_Storage_C'],
    ],
    [
      '/surface/snow',
      'app_surface_snow_create',
      kept(() => import('@/surface/snow/SnowForm.vue')),
      ['Surface_Snow_C'],
    ],
    [
      '/surface/logger',
      'app_Surface_Logger_create',
      kept(() => import('@/surface/logger/LoggerForm.vue')),
      ['Surface_Logger_C'],
    ],
    [
      '/surface/repair',
      'app_surface_repair_create',
      kept(() => import('@/surface/repair/RepairForm.vue')),
      ['Surface_Repair_C'],
    ],
    [
      '/surface/mapping',
      'app_surface_mapping_create',
      kept(() => import('@/surface/mapping/MappingForm.vue')),
      ['Surface_Mapping_C'],
    ],
    ['/surface/flows', 'app_surface_flows_create', placeholder, floods],
    ['/ground', 'app_ground', menu, [...excavations, ...pumpingTests, ...groundSamples]],
    [
      '/ground/excavations',
      'app_ground_excavations',
      () => import('@/ground/drilling/ExcavationForm.vue'),
      excavations,
    ],
    ['/ground/pumps', 'app_ground_pumps', () => import('@/ground/pumping/PumpForm.vue'), pumpingTests],
    ['/ground/observation', 'app_ground_observation_create', sourceReport, ['Ground_Observation_C']],
    ['/ground/quality/aqueduct', 'app_quality_aqueduct_create', sourceReport, ['Quality_Aqueduct_C']],
    ['/ground/quality/fount', 'app_quality_fount_create', sourceReport, ['Quality_Fount_C']],
    ['/ground/quality/well', 'app_quality_well_create', sourceReport, ['Quality_Well_C']],
    ['/ground/quantity/aqueduct', 'app_quantity_aqueduct_create', sourceReport, ['Quantity_Aqueduct_C']],
    ['/ground/quantity/fount', 'app_quantity_fount_create', sourceReport, ['Quantity_Fount_C']],
    ['/ground/quantity/well', 'app_quantity_well_create', sourceReport, ['Quantity_Well_C']],
    ['/censuses', 'app_censuses', menu, census],
    ['/census/maps', 'app_census_maps', () => import('@/census/map/CensusMap.vue'), census],
    ['/tools/index', 'app_tools_index', menu, anyTools],
    ['/tools', 'app_tools', () => import('@/tools/list/Tools.vue'), anyTools],
    ['/tool', 'app_tool', () => import('@/tools/record/Tool.vue'), anyTools],
    [
      '/tools/create',
      'app_tools_create',
      () => import('@/tools/create/ToolCreate.vue'),
      rightsTo('C', toolKeepers),
    ],
    ['/calibration', 'app_calibration', () => import('@/tools/calibration/Calibration.vue'), anyTools],
    [
      '/calibrations/create',
      'app_calibrations_create',
      () => import('@/tools/calibration/CalibrationCreate.vue'),
      rightsTo('A', toolKeepers),
    ],
    [
      '/tools/source/create',
      'app_tools_source_create',
      () => import('@/tools/place/SourceCreate.vue'),
      rightsTo('A', toolKeepers),
    ],
    ['/user', 'app_user', () => import('@/accounts/administration/User.vue'), userReaders],
    [
      '/user/source',
      'app_user_source',
      () => import('@/accounts/administration/UserSourceAccess.vue'),
      userManagers,
    ],
    [
      '/user/access',
      'app_user_access',
      () => import('@/accounts/administration/UserAccess.vue'),
      userManagers,
    ],
    ['/users', 'app_users', () => import('@/accounts/administration/Users.vue'), userReaders],
  ]),
]

/**
 * The union of all names in the table. Through the declaration at the top it makes a misspelt
 * route name a compile error. Paths are not covered, so a screen that is opened by path gets no
 * such check.
 */
export type RouteName = (typeof routes)[number]['name']
