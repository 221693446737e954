/*
 * Runs against the browser's real cache storage to check which build opens offline and which
 * caches survive a cleanup. `keep` creates the caches in the order given, and that order counts as
 * their age, because the code takes the last whole build by its place among the cache names. The
 * storage is emptied before each test, or caches left by another one would join in.
 */
import { beforeEach, expect, it } from 'vitest'
import { deleteOutdatedCaches, findStoredPage, markWholeBuild, pageAddress } from './builds'

interface Build {
  name: string
  isWhole?: boolean
  hasPage?: boolean
}

beforeEach(async () => {
  for (const name of await caches.keys()) await caches.delete(name)
})

async function keep(builds: Build[]) {
  for (const { name, isWhole, hasPage = true } of builds) {
    const cache = await caches.open(`StaticCache-v${name}`)
    if (hasPage) await cache.put(pageAddress, new Response(name))
    if (isWhole) await markWholeBuild(`StaticCache-v${name}`)
  }
}

it.each<{ builds: Build[]; opens?: string; because: string }>([
  {
    builds: [
      { name: 'old', isWhole: true },
      { name: 'new', isWhole: true },
    ],
    opens: 'new',
    because: 'it is whole',
  },
  {
    builds: [{ name: 'old', isWhole: true }, { name: 'new' }],
    opens: 'old',
    because: 'the new one lacks files',
  },
  { builds: [{ name: 'old' }, { name: 'new' }], opens: 'new', because: 'no build is whole' },
  {
    builds: [{ name: 'old' }, { name: 'new', hasPage: false }],
    opens: 'old',
    because: 'the new one has no page',
  },
  { builds: [], opens: undefined, because: 'this is the first visit' },
])('opens $opens of $builds without a connection: $because', async ({ builds, opens }) => {
  await keep(builds)

  // The new build is our own here in each case, even where it has no cache yet. Where it lacks
  // only its page, the search goes on through all caches and finds the old one.
  expect(await (await findStoredPage('StaticCache-vnew'))?.text()).toBe(opens)
})

// An empty `mainScripts` means that no page is open; a missing one means that the builds in use
// are unknown, so each of them stays.
it.each<{ whole: string[]; mainScripts?: string[]; left: string[]; because: string }>([
  {
    whole: ['1', '2'],
    mainScripts: [],
    left: ['2', '3', '4'],
    because: 'the last whole build stands in for ours',
  },
  { whole: ['1', '2', '4'], mainScripts: [], left: ['4'], because: 'ours is whole and no page is open' },
  {
    whole: ['2', '4'],
    mainScripts: ['/1.js', '/4.js'],
    left: ['1', '4'],
    because: 'a form of the first is open',
  },
  { whole: ['4'], left: ['1', '2', '3', '4'], because: 'a page has not told its build' },
])('keeps $left: $because', async ({ whole, mainScripts, left }) => {
  for (const name of ['1', '2', '3', '4']) {
    await keep([{ name, isWhole: whole.includes(name) }])
    // Its main script is what ties an open page to a build: `/1.js` is found only in the first
    // cache, which therefore stays.
    await (await caches.open(`StaticCache-v${name}`)).put(`/${name}.js`, new Response())
  }
  // Neither is a build: the script cache isn't on the list and goes in each case, the map cache is
  // listed and stays.
  await caches.open('ScriptCache-v3')
  await caches.open('MapCache-v1')

  await deleteOutdatedCaches('StaticCache-v4', ['StaticCache-v4', 'MapCache-v1'], mainScripts)

  expect(await caches.keys()).toEqual([...left.map(name => `StaticCache-v${name}`), 'MapCache-v1'])
})
