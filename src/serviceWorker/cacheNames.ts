import { VeskCache } from '@/core/page/siteSetting'
import { settings } from '@/core/values/settings'
import './scope'

/** The app's scripts and styles, and its page under "/". Each build has its own. */
export const StaticCache = `StaticCache-v${globalThis.SW_VERSION}`
export const MediaCache = 'MediaCache-v1'
export const MapCache = 'MapCache-v1'
export const JsonCache = 'JsonCache-v2'
/** Holds no file, but what the worker has to remember: what pages have set, and which page waits for its files. */
export const SettingCache = 'SettingCache-v1'

/** By what a page wants to do with the file. */
export const AssetsCache: Partial<Record<RequestDestination, string>> = {
  image: 'ImageCache-v1',
  font: 'FontCache-v1',
  style: `StyleCache-v${globalThis.SW_VERSION}`,
  script: `ScriptCache-v${globalThis.SW_VERSION}`,
}

/** Every cache of this build. Those without its version outlive it. */
export const cacheList = [
  StaticCache,
  MapCache,
  VeskCache,
  MediaCache,
  JsonCache,
  SettingCache,
  ...Object.values(AssetsCache),
]

const cacheByEnding = new Map(
  Object.entries({
    'ImageCache-v1': ['png', 'jpg', 'jpeg', 'gif', 'svg', 'webp', 'ico'],
    'FontCache-v1': ['woff', 'woff2', 'ttf', 'otf', 'eot'],
    [JsonCache]: ['json', 'geojson', 'gz'],
    [VeskCache]: ['vesk'],
  }).flatMap(([name, endings]) => endings.map(ending => [ending, name])),
)

export const isTile = (url: string) => settings.tileHosts.some(host => url.includes(host))

/** Where a file belongs that nobody named a cache for. */
export function getCacheName(url: string) {
  if (isTile(url)) return MapCache
  const { pathname } = new URL(url, 'https://app')
  return cacheByEnding.get(pathname.toLowerCase().split('.').at(-1) ?? '') ?? StaticCache
}
