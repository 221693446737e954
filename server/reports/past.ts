import type { UserRecord } from '@/core/values/userRecord'
import type { ReportCode } from '@/reportKinds'
import { familyOf } from '@/reports/sent/reportTypes'
import type { Account } from '../accounts/accounts'
import type { Colleague } from '../accounts/colleagues'
import type { Source } from '../places/sourceCatalogue'
import { createRandom } from '../random'
import type { ArchivedReport } from './archive'
import { curatorDays } from './curatorDays'
import { allKinds, seesAll, type Kind } from './kinds'
import { levelsOf } from './levels'
import { pastReport } from './pastReport'

const censusTypes: Partial<Record<ReportCode, number[]>> = {
  AWM: [42],
  AAM: [61],
  AFM: [51],
  ABM: [100],
  ADM: [100],
}

/** The types of source that a kind is about, also where it has its path for itself. */
function sourceTypesOf({ code, access, types }: Kind) {
  const site = access.replace('Clerk', 'Surface')
  const neighbour = allKinds.find(({ types, access }) => types && access === site)
  return types ?? neighbour?.types ?? censusTypes[code] ?? [21]
}

/** Those who hold an account of this name or a post of this sort. */
function peopleOf(accounts: Account[], name: string, colleagues: Colleague[], posts: RegExp): UserRecord[] {
  const named = accounts.flatMap(({ record }) => (record.username === name ? record : []))
  const others = colleagues.filter(({ rule }) => posts.test(rule))
  const portrait = (id: number) => `/storage/profile-photos/${id}.svg`
  return [...named, ...others.map(user => ({ ...user, profile_photo_url: portrait(user.id) }))]
}

interface Office {
  sources: Source[]
  accounts: Account[]
  colleagues: Colleague[]
}

/** What was sent before the server started: a few reports at every level of a kind, the first by "operator". */
export function createPast({ sources, accounts, colleagues }: Office) {
  const operators = peopleOf(accounts, 'operator', colleagues, /_[ES]$/)
  const curators = peopleOf(accounts, 'curator', colleagues, /_C$/)
  const staff = accounts.flatMap(({ record }) =>
    record.phone_verified_at && record.rule_verified_at ? record : [],
  )
  const near = sources.filter(({ company }) => company === '110')

  return function pastOf(kind: Kind): ArchivedReport[] {
    const firstId = 10_000 * (1 + allKinds.findIndex(({ code }) => code === kind.code))
    const random = createRandom(firstId)
    const types = sourceTypesOf(kind)
    const sites = near.filter(({ type }) => types.includes(type))
    const family = familyOf(kind.code)
    if (family === 'curators') return curatorDays(kind.code, firstId, sites, curators, random)

    // Those who only look at reports stand first among the accounts.
    const reviewers = staff.filter(({ access }) => seesAll(access ?? [], kind)).reverse()
    const perLevel = family === 'census' ? 2 : 5
    return levelsOf(kind).all.flatMap((lvl, place) =>
      operators.slice(0, perLevel).map((operator, number) => {
        const id = firstId + place * perLevel + number
        const author = number ? random.pick(operators) : operator
        return pastReport(kind, { id, lvl, author, reviewers, source: random.pick(sites) }, random)
      }),
    )
  }
}
