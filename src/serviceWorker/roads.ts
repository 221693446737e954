import { settings } from '@/core/values/settings'
import { pageAddress } from './builds'
import { AssetsCache, isTile } from './cacheNames'

/** What the road of a request depends on. */
export type Asked = Pick<Request, 'url' | 'method' | 'mode' | 'cache' | 'destination'>

export type Road = 'nowhere' | 'reload' | 'network' | 'page' | 'tile' | 'data' | 'census' | 'file' | 'media'

/** Part of every address that the phone shell serves from its own package. */
const AppUlr = `//${settings.shellHost}`

const media = /\.(mp4|webm|ogg|mov|m4v|mp3|wav|aac|m4a)$/

/** Files of the build carry a mark of their content in their names, so a stored one is never out of date. */
export const isBuiltFile = (url: string) => new URL(url).pathname.startsWith('/assets/')

/** A request goes by the first road that takes it. Paths are in small letters and without their query. */
const roads: [road: Road, takes: (asked: Asked, path: string) => boolean][] = [
  ['nowhere', ({ url }) => url.includes('extension') || !url.startsWith('http')],
  ['reload', ({ cache, mode }) => cache === 'only-if-cached' && mode !== 'same-origin'],
  ['network', ({ url }) => url.includes(AppUlr) || url.includes('localhost')],
  ['network', ({ method }) => method !== 'GET'],
  ['network', ({ destination }) => destination === 'iframe'], // a page inside the app, not the app
  ['page', ({ mode }, path) => mode === 'navigate' || path === pageAddress],
  ['tile', ({ url }) => isTile(url)],
  ['network', (_, path) => path.includes('/updates/manifest.json')],
  ['data', (_, path) => /\.(json|geojson|geojson\.gz)$/.test(path)],
  // The census worker reloads a dataset that has changed.
  ['census', ({ cache }, path) => path.endsWith('.vesk') && cache !== 'reload'],
  // Workers, icons and data of the build are asked for under other destinations than AssetsCache has.
  ['file', ({ destination, url }) => destination in AssetsCache || isBuiltFile(url)],
  ['media', ({ destination }, path) => ['video', 'audio'].includes(destination) || media.test(path)],
]

export function roadOf(asked: Asked): Road {
  const path = new URL(asked.url).pathname.toLowerCase()
  return roads.find(([, takes]) => takes(asked, path))?.[0] ?? 'network'
}
