/*
 * Checks where the guard sends users who may not open a screen, using the real route table. Each
 * case changes a few fields of one complete user and names the routes that open and, by target,
 * those that redirect. It covers the steps from guest to missing data, verification, confirmed
 * post and rights.
 */
import { expect, it } from 'vitest'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { redirectFor } from '@/core/routes/guard'
import type { UserRecord } from '@/core/values/userRecord'
import { routes } from './routes'

const rain = ['Surface_Rain_C']

interface Case {
  because: string
  user: Partial<UserRecord> | null
  rights?: unknown
  opens?: string[]
  /**
   * Keyed by the route that the user lands on; the list holds the routes that were asked for.
   */
  sends: Record<string, string[]>
}

it.each<Case>([
  {
    because: 'a guest may open what asks for nobody or for guests',
    user: null,
    opens: ['app_index', 'app_login', 'app_support', 'NotFound'],
    sends: { app_login: ['app_home', 'app_user_update', 'app_surface'] },
  },
  {
    because: 'a verified e-mail does not make up for a missing phone',
    user: { phone: '', email: 'm@vesk.example', email_verified_at: '2021-04-10' },
    opens: ['app_user_update', 'app_verify_user'],
    sends: { app_user_update: ['app_home', 'app_surface'], app_home: ['app_login'] },
  },
  {
    because: 'a province of 0 is none',
    user: { state: 0 },
    sends: { app_user_update: ['app_home'] },
  },
  {
    because: 'a phone or an e-mail must be verified',
    user: { phone_verified_at: null, email_verified_at: '2021-04-10' },
    opens: ['app_verify_user'],
    sends: { app_verify_user: ['app_home', 'app_profile', 'app_surface'] },
  },
  {
    because: 'rights do not count before the post is confirmed',
    user: { rule_verified_at: null },
    opens: ['app_home', 'app_reports'],
    sends: { app_home: ['app_surface', 'app_register'] },
  },
  {
    because: 'one right of the list is enough, whoever it comes from',
    user: { access: [] },
    opens: ['app_surface', 'app_surface_rain_create'],
    sends: { app_home: ['app_surface_snow_create', 'app_users'] },
  },
  {
    because: 'rights that are no list are no rights',
    user: {},
    rights: '["Surface_Rain_C"]',
    sends: { app_home: ['app_surface'] },
  },
])('$because', ({ user, rights = rain, opens = [], sends }) => {
  // A null user stays null beside a token, so the guest case also shows that a token alone is no
  // sign-in. The cast lets a case pass rights that are not a list.
  const session = {
    Token: '1|secret',
    User: user && { ...fakeUser, ...user },
    Accesses: rights as string[],
  }
  // A name that is not in the table gets an empty meta, which asks for nothing and so counts as
  // open.
  const redirect = (name: string) =>
    redirectFor(session, routes.find(route => route.name === name)?.meta ?? {})

  expect(opens.map(redirect)).toEqual(opens.map(() => undefined))
  for (const [target, names] of Object.entries(sends))
    expect(names.map(redirect), target).toEqual(names.map(() => target))
})

it('counts a user record without a token as signed out', () => {
  const session = { Token: null, User: fakeUser, Accesses: rain }
  expect(redirectFor(session, { auth: true })).toBe('app_login')
})
