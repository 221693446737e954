/*
 * Checks which road a request takes and which cache an address belongs to. Both tests are plain
 * tables without network or caches: `roadOf` gets an object with the five fields it reads, and
 * `getCacheName` gets only an address. As the first fitting road wins, several cases fit more than
 * one entry and so pin the order of the list.
 */
import { expect, it } from 'vitest'
import { getCacheName, StaticCache } from './cacheNames'
import { roadOf, type Asked, type Road } from './roads'

/**
 * What a case leaves out comes from `plain`, so it names only what matters to its road.
 */
interface Case extends Partial<Asked> {
  url: string
  road: Road
  because: string
}

/**
 * A script's own `fetch` has an empty destination too, so cases without one must be recognised by
 * their path or mode.
 */
const plain = { method: 'GET', mode: 'no-cors', cache: 'default', destination: '' } as const

// The framed page is also a navigation, and stays off the 'page' road only because the iframe
// entry stands before it. Likewise the tile is asked for as an image, but the tile entry comes
// before 'file'.
it.each<Case>([
  { url: '/surface/rain', mode: 'navigate', road: 'page', because: 'a page load, whatever its path' },
  {
    url: '/weather',
    mode: 'navigate',
    destination: 'iframe',
    road: 'network',
    because: 'a page in a frame of the app',
  },
  { url: '/', road: 'page', because: 'a page that asks whether there is a newer one' },
  { url: '/assets/AppHome-1.js', destination: 'script', road: 'file', because: 'a script' },
  {
    url: '/assets/worker-1.js',
    destination: 'worker',
    road: 'file',
    because: 'the database needs its worker',
  },
  { url: '/assets/reader-1.wasm', road: 'file', because: 'a script fetches a file of the build' },
  { url: '/img/48/1.png?v=2', destination: 'image', road: 'file', because: 'a picture' },
  { url: '/tiles/7/83/50.png', destination: 'image', road: 'tile', because: 'no picture, but a map tile' },
  { url: '/layers/11.GEOJSON?v=2', road: 'data', because: 'a map layer in any spelling and version' },
  { url: '/layers/11.geojson.gz', road: 'data', because: 'a packed map layer' },
  { url: '/updates/manifest.json', road: 'network', because: 'an update must be seen at once' },
  { url: '/api/census/Well_11.vesk', road: 'census', because: 'a census dataset' },
  { url: '/sound/m1.wav', road: 'media', because: 'a sound' },
  { url: '/api/sources', road: 'network', because: 'neither a file nor a page' },
  { url: '/img/1.png', method: 'POST', destination: 'image', road: 'network', because: 'something is sent' },
  { url: 'http://localhost/img/1.png', destination: 'image', road: 'network', because: 'the phone shell' },
  { url: '/extensions/a.js', destination: 'script', road: 'nowhere', because: 'not of the app' },
  { url: 'data:text/css,a{}', destination: 'style', road: 'nowhere', because: 'nothing to fetch' },
  {
    url: '/img/1.png',
    cache: 'only-if-cached',
    mode: 'cors',
    road: 'reload',
    because: 'the browser refuses it',
  },
])('$url takes the road "$road": $because', ({ url, road, because: _, ...asked }) => {
  const request: Asked = { url: new URL(url, 'https://vesk.example').href, ...plain, ...asked }

  expect(roadOf(request)).toBe(road)
})

// Bare paths and full addresses are both accepted, and neither a query nor capitals in the ending
// change the cache.
it.each([
  ['/img/48/1.PNG?v=2', 'ImageCache-v1'],
  ['https://vesk.example/fonts/a.woff2', 'FontCache-v1'],
  ['/layers/11.geojson.gz', 'JsonCache-v2'],
  ['/census/Well_11.vesk', 'VeskCache-v1'],
  ['/tiles/7/83/50.png', 'MapCache-v1'],
  ['/assets/AppHome-1.js', StaticCache],
  ['/', StaticCache],
])('keeps %s in %s', (url, name) => {
  expect(getCacheName(url)).toBe(name)
})
