/** The stand-in server reads tables that need a setting, and no build has filled in any for it. */
const env: Partial<ImportMetaEnv> = import.meta.env ?? {}

const [latitude, longitude] = (env.VITE_DEFAULT_POSITION ?? '36.2972,59.6067').split(',').map(Number) as [
  number,
  number,
]

const namesIn = (list: string | undefined, usual: string) => (list ?? usual).split(',').filter(Boolean)

/**
 * The settings of this build, read from `.env`. Each default works with the stand-in server.
 * What users choose for themselves (theme, map caching) is no setting and lives with its store.
 */
export const settings = {
  /** Where requests go; ends in "/api". */
  apiBase: env.VITE_API_BASE ?? '/api',
  /** Where stored files (documents, avatars) lie. */
  storageBase: env.VITE_STORAGE_BASE ?? '/storage',
  /** Encrypts the session at rest: 16 characters. */
  storagePassphrase: env.VITE_STORAGE_PASSPHRASE ?? 'vesk-development',
  /** Links to this host open inside the phone app. */
  webHost: env.VITE_WEB_HOST ?? 'app.vesk.example',
  /** Shown until the device has found itself. */
  defaultPosition: { latitude, longitude },
  /** Two-digit province code of new records. */
  defaultProvince: env.VITE_DEFAULT_PROVINCE ?? '11',
  /** The one user who sees the tile "تست". */
  testPhone: env.VITE_TEST_PHONE ?? '09150000000',
  /** Where pumping tests are posted, below the API base. */
  pumpingTestPath: env.VITE_PUMPING_TEST_PATH ?? '/App/Pumps',
  supportPhones: (env.VITE_SUPPORT_PHONES ?? '05137000000').split(','),
  /** The company's postal address. */
  supportAddress: env.VITE_SUPPORT_ADDRESS ?? 'مشهد، شرکت آب منطقه‌ای خراسان رضوی',
  /** The path of the server that takes the survey of a river. */
  surveyPath: env.VITE_SURVEY_PATH ?? '/mappings/store',
  /** What is offered where a visit names a data logger by its maker: at weather stations and at rivers. */
  weatherLoggerMakers: namesIn(
    env.VITE_WEATHER_LOGGER_MAKERS,
    'هواسنج توس,آرمان پایش,دیده‌بان شرق,بارش‌نگار,سایر',
  ),
  riverLoggerMakers: namesIn(env.VITE_RIVER_LOGGER_MAKERS, 'رودسنج توس,آرمان پایش,تراز آب,دیده‌بان شرق,سایر'),
  /** Of the pictures of each base map, by zoom, column and row. */
  baseMaps: {
    map: env.VITE_TILE_ADDRESS ?? '/tiles/streets/{z}/{x}/{y}.svg',
    map2: env.VITE_TILE_ADDRESS_2 ?? '/tiles/towns/{z}/{x}/{y}.svg',
    sat: env.VITE_TILE_ADDRESS_SATELLITE ?? '/tiles/satellite/{z}/{x}/{y}.svg',
    topo: env.VITE_TILE_ADDRESS_TERRAIN ?? '/tiles/terrain/{z}/{x}/{y}.svg',
  },
  /** Whose map it is, where its licence asks for that. */
  tileAttribution: env.VITE_TILE_ATTRIBUTION ?? '',
  /** The map layers lie in "/layers" below this address; empty for the app's own server. */
  layerBase: env.VITE_LAYER_BASE ?? '',
  /** Map tiles come from addresses that hold one of these texts; users can have them kept. */
  tileHosts: (env.VITE_TILE_HOSTS ?? '/tiles/').split(',').filter(Boolean),
  /** The routing service answers below this address; empty for the app's own server. */
  routingBase: env.VITE_ROUTING_BASE ?? '',
  /** Goes to the routing service and to nobody else. */
  routingKey: env.VITE_ROUTING_KEY ?? 'standin.00000000000000000000000000000000',
  /** A planner outside the app that shows the way to a well. It takes `origin` and `destination` in degrees. */
  routePlanner: env.VITE_ROUTE_PLANNER ?? 'https://www.google.com/maps/dir/',
  /** The experts who may ride with a driver. */
  ridingExperts: namesIn(env.VITE_RIDING_EXPERTS, 'رضا کاظمی,مریم صادقی'),
  /** A weather map, shown inside the app: position and zoom in `p`, the layer in `l`. */
  weatherPage: env.VITE_WEATHER_PAGE ?? `/weather?p=${latitude};${longitude};6&l=rain-3h&lang=fa`,
  /** The host name under which the phone shell serves the app's own files. */
  shellHost: env.VITE_SHELL_HOST ?? 'localhost',
  /** The web app of the push project as its console gives it (JSON), and its public key. */
  pushProject: env.VITE_PUSH_PROJECT ?? '',
  pushKey: env.VITE_PUSH_KEY ?? '',
  /** Whether the phone's package has been registered with the push project. */
  phonePush: env.VITE_PHONE_PUSH === 'on',
  /** Live changes: the address of the service, or nothing for the app's own server, and the key of the app there. */
  liveHost: env.VITE_LIVE_HOST ?? '',
  liveKey: env.VITE_LIVE_KEY ?? 'vesk',
  /** Who asks here may follow a record live. */
  liveAuth: env.VITE_LIVE_AUTH ?? `${env.VITE_API_BASE ?? '/api'}/broadcasting/auth`,
}
