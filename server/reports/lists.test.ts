/*
 * Checks the generated archive and the lists served from it. The first test reads the archive
 * directly; the others sign in through a client and post to the list paths. Expected lists are
 * taken from the client's own data, so no reports are written out by hand.
 */
import { expect, it } from 'vitest'
import { ReportLabelSets } from '@/reports/sent/reportLabels'
import { familyOf } from '@/reports/sent/reportTypes'
import type { AccountName } from '../accounts/accounts'
import { createClient } from '../client.testing'
import { createData } from '../data'
import type { ArchivedReport } from './archive'
import { allKinds } from './kinds'

const levelsIn = (reports: ArchivedReport[]) => new Set(reports.map(({ lvl }) => lvl))

it('has reports of every kind at every level, with all the fields that they can have', () => {
  const { archive } = createData()
  expect(allKinds).toHaveLength(44)

  const filled: Record<string, Set<string>> = {}
  for (const kind of allKinds) {
    const reports = archive.reportsOf(kind)
    const family = familyOf(kind.code)
    // Reports of curators carry their level in m_lvl instead of lvl.
    const levels = family === 'curators' ? new Set(reports.map(({ m_lvl }) => m_lvl)) : levelsIn(reports)
    expect(levels.size, kind.code).toBe(family === 'census' ? 37 : 17)
    // No two reports of a kind may share a time of change.
    expect(new Set(reports.map(({ updated_at }) => updated_at)).size, kind.code).toBe(reports.length)

    // Gathered by report_key, since kinds can share a label set and fill it together. Only truthy
    // values count as filled.
    const fields = (filled[kind.report_key] ??= new Set())
    for (const report of reports) Object.keys(report).forEach(field => report[field] && fields.add(field))
  }
  // Compares the unfilled names with an empty list, so a failure shows which fields are missing.
  for (const [name, labels] of Object.entries(ReportLabelSets))
    expect(
      Object.keys(labels).filter(field => !filled[name]?.has(field)),
      name,
    ).toEqual([])
})

it.each<{ name: AccountName; path: string; sees: 'all' | 'own' | 'none' }>([
  { name: 'operator', path: '/evaporations', sees: 'own' },
  { name: 'operator', path: '/thefts', sees: 'own' },
  { name: 'operator', path: '/wells', sees: 'own' },
  { name: 'operator', path: '/rain_curators', sees: 'none' },
  { name: 'controller', path: '/evaporations', sees: 'all' },
  { name: 'expert', path: '/evaporations', sees: 'all' },
  { name: 'expert', path: '/observations', sees: 'own' },
  { name: 'supervisor', path: '/rain_curators', sees: 'all' },
  { name: 'deputy', path: '/wells', sees: 'all' },
  { name: 'deputy', path: '/evaporations', sees: 'none' },
  { name: 'curator', path: '/rain_curators', sees: 'none' },
  { name: 'unconfirmed', path: '/observations', sees: 'none' },
])('shows $name of $path: $sees', async ({ name, path, sees }) => {
  const { data, signIn, post } = createClient()
  const { answer } = await signIn(name)
  // Several kinds can share a path. The order of allKinds matters here, because toEqual also
  // compares the order of the reports.
  const all = allKinds.filter(({ url }) => `/${url}` === path).flatMap(data.archive.reportsOf)
  const own = all.filter(({ user_id }) => user_id === answer.Model.id)

  const list = await post(path)
  // A user with no kind on the path is refused, not given an empty list.
  expect(list.status).toBe(sees === 'none' ? 403 : 200)
  if (sees !== 'none') expect(list.answer).toEqual(sees === 'all' ? all : own)
})

it('tells kinds on one path apart by their sources', async () => {
  const { signIn, post } = createClient()
  await signIn('operator')
  const { answer: reports } = await post('/visits', { 'types[]': '11' })

  // Narrowing by source type must still leave all 17 levels.
  expect(levelsIn(reports).size).toBe(17)
  expect(new Set(reports.map(({ source }: ArchivedReport) => source?.type))).toEqual(new Set([11]))
})
