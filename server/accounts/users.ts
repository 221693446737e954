/*
 * Creates the accounts the server starts with: the given colleagues first, then 3000 generated
 * users. Each generated user begins as a complete, verified record, and about a quarter then lose
 * something through one of the standings, so that incomplete, deleted and unverified users occur
 * too. All of them share the common password and hold nothing.
 */
import { CompanyNames } from '@/core/tables/companies'
import type { UserRecord } from '@/core/values/userRecord'
import { nationalCodeCheck } from '@/core/values/validators'
import { Rules } from '@/reference/posts'
import { leavesOf } from '@/reference/treeNode'
import { createRandom } from '../random'
import { commonPassword, createRecord, type Account } from './accounts'
import { firstNames, lastNames, type Colleague } from './colleagues'

/** A valid one for each number: the last digit checks the others. */
function nationalCode(number: number) {
  // For 2001 the nine digits are '090002001'; the ten candidates add 0 to 9, and the one whose
  // last digit passes the check is taken.
  const digits = String(90_000_000 + number).padStart(9, '0')
  const codes = Array.from({ length: 10 }, (_, last) => `${digits}${last}`)
  return codes.find(nationalCodeCheck) ?? ''
}

/**
 * given comes last and replaces the computed defaults, even with null, which is how a standing can
 * take code_melli away. Id 2001 otherwise gets the username '802001' and the phone '09153002001'.
 */
const accountOf = (given: UserRecord): Account => ({
  record: createRecord({
    username: String(800_000 + given.id),
    code_melli: nationalCode(given.id),
    phone: `0915${3_000_000 + given.id}`,
    ...given,
  }),
  password: commonPassword,
  holds: {},
})

/** What some of many accounts lack. */
const standings: readonly ((joined: string) => Partial<UserRecord>)[] = [
  () => ({ rule_verified_at: null }),
  joined => ({ deleted_at: joined }),
  () => ({ rule: null, post: null, rule_verified_at: null, access: [] }),
  () => ({ phone_verified_at: null }),
  () => ({ company: null, code_melli: null, rule: null, post: null, rule_verified_at: null }),
]

/** Everybody else who has an account: the rest of the company's staff, and a few thousand users elsewhere. */
export function createUsers(colleagues: readonly Colleague[]): Account[] {
  const { pick, whole, oneIn } = createRandom(112)
  // Takes leaves only, so that everybody gets an actual post and not a group of posts.
  const posts = leavesOf(Rules.filter(({ id }) => ['A', 'C', 'U'].includes(id)))
  const companies = Object.keys(CompanyNames).filter(code => !['011', '110'].includes(code))

  const others = Array.from({ length: 3000 }, (_, index) => {
    // Date.UTC carries months above 11 into later years, so month 14 of 2020 is March 2021. Days
    // end at 28 because every month has that many.
    const joined = new Date(
      Date.UTC(2020, whole(0, 50), whole(1, 28), whole(3, 14), whole(0, 59)),
    ).toISOString()
    const company = pick(companies)
    const { id: rule, label: post } = pick(posts)
    // The state is cut from the company code, so the two agree. The standing is spread last to
    // override the complete values; when oneIn gives false, nothing is spread.
    return accountOf({
      id: 2001 + index,
      first_name: pick(firstNames),
      last_name: pick(lastNames),
      state: company.slice(0, 2),
      company,
      rule,
      post,
      rule_verified_at: joined,
      created_at: joined,
      updated_at: joined,
      ...(oneIn(4) && pick(standings)(joined)),
    })
  })
  // Generated ids run from 2001 to 5000. Colleagues need ids outside that range, as accounts are
  // looked up by id and the first match wins.
  return [...colleagues.map(accountOf), ...others]
}
