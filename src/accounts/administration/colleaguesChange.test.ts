/*
 * Runs a table of account states through the comparison that decides whether a form's rights were
 * changed elsewhere. A row names just the answers that differ, since `latest` is laid over `began`
 * before the call.
 */
import { expect, it } from 'vitest'
import { isChangedByColleague } from './colleaguesChange'

const began = { rule: 'AEIA_E', access: '["A","B"]', Rain: '[5]', Snow: 'null', start_time: '' }

it.each([
  { because: 'nothing has changed', latest: {}, isChanged: false },
  {
    because: 'a list has another order, or texts',
    latest: { access: '["B","A"]', Rain: '["5"]' },
    isChanged: false,
  },
  { because: 'an own save got no answer', latest: { access: '["A","B","C"]' }, isChanged: false },
  { because: 'something else has changed', latest: { phone: '09151234567' }, isChanged: false },
  { because: 'a right was withdrawn', latest: { access: '["A"]' }, isChanged: true },
  { because: 'all was withdrawn', latest: { rule: '', access: '[]' }, isChanged: true },
  { because: 'a list was emptied, which allows all', latest: { Rain: '[]' }, isChanged: true },
  { because: 'a list that allowed nothing allows all', latest: { Snow: '[]' }, isChanged: true },
  { because: 'the term was limited', latest: { start_time: '2027-01-01' }, isChanged: true },
])('tells what a colleague has changed: $because', ({ latest, isChanged }) => {
  // What the form has posted counts as known beside what it began with, so a latest access of A,
  // B, C matches here and is no change.
  const posted = { ...began, access: '["A","B","C"]' }
  // The names come from `began`, so the phone number in one row is not compared at all.
  expect(isChangedByColleague(Object.keys(began), [began, posted], { ...began, ...latest })).toBe(isChanged)
})
