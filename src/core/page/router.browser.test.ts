/*
 * Checks the app's routes as the router resolves them, and how it restores a scroll position. The
 * first test only resolves paths; the second navigates for real, with a tall element standing in
 * for a list whose rows arrive late.
 */
import { expect, it, vi } from 'vitest'
import { router } from '@/appRouter.testing'

it.each([
  { path: '/census/Well', name: 'app_census_form', because: 'wells have a census form' },
  {
    path: '/census/maps',
    name: 'app_census_maps',
    because: 'a path of its own wins over the kind of source',
  },
  { path: '/census/well', name: 'NotFound', because: 'kinds of source are written one way only' },
  {
    path: '/census/map/Samab',
    name: 'NotFound',
    because: 'nobody surveys the wells of the national register',
  },
  { path: '/no/such/place', name: 'NotFound', because: 'nothing else matches' },
])('$path opens $name: $because', ({ path, name }) => {
  expect(router.resolve(path).name).toBe(name)
})

it('goes back to where a list was left, once its rows are drawn again', async () => {
  const rows = document.createElement('div')
  rows.style.height = '5000px'
  document.body.append(rows)
  await router.push('/support')
  // Gives the scroll to the top that follows a push a frame to happen, so that it does not undo
  // the 3000 below.
  await new Promise(requestAnimationFrame)
  window.scrollTo(0, 3000)

  await router.push('/privacy')
  await vi.waitFor(() => expect(window.scrollY).toBe(0))
  // Too short now for 3000, so going back has to wait until the rows have grown again.
  rows.style.height = '0'
  router.back()
  await vi.waitFor(() => expect(router.currentRoute.value.path).toBe('/support'))
  rows.style.height = '5000px'

  await vi.waitFor(() => expect(window.scrollY).toBe(3000))
  rows.remove()
})
