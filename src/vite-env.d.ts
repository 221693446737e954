/// <reference types="vite/client" />
/// <reference types="pinia-plugin-persistedstate" />

interface ImportMetaEnv {
  /**
   * Vite hands client code only variables with the VITE_ prefix by default, and a build writes
   * their values into the bundle, so a changed value needs a new build. The fields are optional
   * because an unset variable reads as undefined.
   */
  readonly VITE_API_BASE?: string
  readonly VITE_STORAGE_BASE?: string
  readonly VITE_STORAGE_PASSPHRASE?: string
  readonly VITE_WEB_HOST?: string
  readonly VITE_DEFAULT_POSITION?: string
  readonly VITE_DEFAULT_PROVINCE?: string
  readonly VITE_TEST_PHONE?: string
  readonly VITE_PUMPING_TEST_PATH?: string
  readonly VITE_SUPPORT_PHONES?: string
  readonly VITE_SUPPORT_ADDRESS?: string
  readonly VITE_SURVEY_PATH?: string
  readonly VITE_WEATHER_LOGGER_MAKERS?: string
  readonly VITE_RIVER_LOGGER_MAKERS?: string
  readonly VITE_TILE_ADDRESS?: string
  readonly VITE_TILE_ADDRESS_2?: string
  readonly VITE_TILE_ADDRESS_SATELLITE?: string
  readonly VITE_TILE_ADDRESS_TERRAIN?: string
  readonly VITE_TILE_ATTRIBUTION?: string
  readonly VITE_TILE_HOSTS?: string
  readonly VITE_LAYER_BASE?: string
  readonly VITE_ROUTING_BASE?: string
  readonly VITE_ROUTING_KEY?: string
  readonly VITE_ROUTE_PLANNER?: string
  readonly VITE_RIDING_EXPERTS?: string
  readonly VITE_SHELL_HOST?: string
  readonly VITE_PUSH_PROJECT?: string
  readonly VITE_PUSH_KEY?: string
  /**
   * Values arrive as text: false or 0 in the environment becomes "false" or "0", which a plain
   * condition takes as true.
   */
  readonly VITE_PHONE_PUSH?: string
  readonly VITE_LIVE_HOST?: string
  readonly VITE_LIVE_KEY?: string
  readonly VITE_LIVE_AUTH?: string
}
