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

  expect(await (await findStoredPage('StaticCache-vnew'))?.text()).toBe(opens)
})

it('deletes what no page can need any more', async () => {
  await keep([{ name: '1', isWhole: true }, { name: '2', isWhole: true }, { name: '3' }, { name: '4' }])
  await caches.open('ScriptCache-v3')
  await caches.open('MapCache-v1')

  await deleteOutdatedCaches(['StaticCache-v4', 'ScriptCache-v4', 'MapCache-v1'])

  expect(await caches.keys()).toEqual(['StaticCache-v2', 'StaticCache-v3', 'StaticCache-v4', 'MapCache-v1'])
})
