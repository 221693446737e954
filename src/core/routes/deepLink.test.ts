/*
 * Feeds links to `deepLinkPath` for one web host and expects a path inside the app, or undefined
 * for a link that leads nowhere in it.
 */
import { expect, it } from 'vitest'
import { deepLinkPath } from './deepLink'

// Leading slashes shrink to one, since a path such as `//evil.example` would be read as another
// host.
it.each([
  { link: 'https://app.vesk.example/census/maps', path: '/census/maps' },
  { link: 'vesk://app.vesk.example/tools?type=ph', path: '/tools?type=ph' },
  { link: 'https://app.vesk.example/', path: undefined },
  { link: 'https://app.vesk.example/home?code=123', path: undefined },
  { link: 'https://app.vesk.example.evil.example/home', path: undefined },
  { link: 'https://evil.example/https://app.vesk.example/home', path: undefined },
  { link: 'vesk://evil.example/home', path: undefined },
  { link: 'http://app.vesk.example/home', path: undefined },
  { link: 'https://app.vesk.example//evil.example', path: '/evil.example' },
  { link: 'no link', path: undefined },
])('$link leads to $path', ({ link, path }) => {
  expect(deepLinkPath(link, 'app.vesk.example')).toBe(path)
})
