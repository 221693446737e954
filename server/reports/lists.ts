import { Hono } from 'hono'
import { grantedRights } from '@/core/tables/actingRole'
import type { UserRecord } from '@/core/values/userRecord'
import { signedIn } from '../accounts/sessions'
import type { ServerEnv } from '../data'
import { changedSince } from '../places/catalogue'
import { refuse } from '../refusals'
import type { Archive } from './archive'
import { allKinds, openKinds, seesAll } from './kinds'

export const listPath = `/:list{${[...new Set(allKinds.map(({ url }) => url))].join('|')}}` as '/:list'

/** The reports on this path that a user may see, each with its kind. */
export function visibleReports(archive: Archive, user: UserRecord, list: string) {
  const rights = grantedRights(user)
  const kinds = openKinds(rights).filter(({ url }) => url === list)
  if (!kinds.length) refuse(403)
  return kinds.flatMap(kind => {
    const all = archive.reportsOf(kind)
    const visible = seesAll(rights, kind) ? all : all.filter(({ user_id }) => user_id === user.id)
    return visible.map(report => ({ kind, report }))
  })
}

/** What changed since the device last asked. Kinds that share a path are told apart by the types of their sources. */
export const lists = new Hono<ServerEnv>().post(listPath, signedIn, async c => {
  const { data, session } = c.var
  const form = await c.req.formData()
  const types = [...form.getAll('types[]'), ...form.getAll('types')].map(Number)
  const reports = visibleReports(data.archive, session.account.record, c.req.param('list'))
    .map(({ report }) => report)
    .filter(({ source }) => !types.length || (source && types.includes(source.type)))
  return c.json(changedSince(reports, form.get('LastUpdated')?.toString()))
})
