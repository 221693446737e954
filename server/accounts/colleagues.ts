/*
 * Makes up 80 colleagues with ids from 101 to 180, clear of the low ids of the named accounts.
 * Their draws share one generator, so one more draw, or another order, changes those that follow.
 */
import { postTitle } from '@/reference/posts'
import { createRandom } from '../random'

/** What everybody may know of a colleague. */
export interface Colleague {
  id: number
  first_name: string
  last_name: string
  post: string
  rule: string
  rule_verified_at: string
  created_at: string
  updated_at: string
}

export const firstNames =
  'علی حسین فاطمه رضا زهرا محسن سمیه جواد الهام مجید طاهره ناصر شیرین وحید مینا کاظم'.split(' ')
export const lastNames =
  'احمدی حسینی مرادی قربانی جعفری سلیمانی عزیزی طاهری حیدری رستمی امینی نوری بهرامی زارعی'.split(' ')
const posts = [
  'AEIA_E',
  'AEIA_S',
  'AEIA_C',
  'AEIB_E',
  'AEIB_S',
  'AEIC_E',
  'AEIC_S',
  'AEID_E',
  'AEID_S',
  'AEI_D',
]

/** The staff of the company beside those who are known by name. */
export function createColleagues(): Colleague[] {
  const { pick, whole } = createRandom(110)
  return Array.from({ length: 80 }, (_, index) => {
    const rule = pick(posts)
    // Months past 11 run on into later years: 14 is March 2020. Days stop at 28, so each month has
    // them.
    const joined = new Date(Date.UTC(2019, whole(0, 60), whole(1, 28), 6)).toISOString()
    return {
      id: 101 + index,
      first_name: pick(firstNames),
      last_name: pick(lastNames),
      post: postTitle(rule),
      rule,
      rule_verified_at: joined,
      created_at: joined,
      updated_at: joined,
    }
  })
}
