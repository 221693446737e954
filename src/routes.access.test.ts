/*
 * Checks on the app's real route table which screens are offered for a set of rights.
 */
import { expect, it } from 'vitest'
import { isRouteOffered } from '@/core/routes/routeAccess'
import { routes } from './routes'

it.each([
  { name: 'app_monitoring', shown: false, because: 'no such route exists' },
  { name: '', shown: false, because: 'no name is no route' },
  { name: 'app_support', shown: true, because: 'a route that asks for nothing is for everybody' },
  { name: 'app_setting', shown: false, because: 'it does not ask for a confirmed post' },
  { name: 'app_forecast', shown: true, because: 'it asks for no right' },
  { name: 'app_surface', rights: ['Surface_Flow_V'], shown: true, because: 'one of its rights is held' },
  { name: 'app_surface', rights: ['Ground_Pump_C'], shown: false, because: 'none of its rights is held' },
  { name: 'app_surface', rights: null, shown: false, because: 'the record names no rights' },
])('offers $name with $rights: $shown, because $because', ({ name, rights = [], shown }) => {
  // The default for `rights` replaces only undefined, so the null of the last case reaches the
  // function as null.
  expect(isRouteOffered(routes, name, rights)).toBe(shown)
})

it('looks for the name alone when nothing is required', () => {
  // The empty fourth argument drops the default requirements, so the route refused above for
  // lacking a confirmed post is offered here.
  expect(isRouteOffered(routes, 'app_setting', [], [])).toBe(true)
})
