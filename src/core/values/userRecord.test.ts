/*
 * Checks which status an account gets, by laying one change at a time over a sample user that is
 * complete and confirmed.
 */
import { expect, it } from 'vitest'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { userType } from './userRecord'

// The rows for "Delete" and "NotComplete" carry a second lack as well, which proves the order of
// the checks: an empty username outweighs a missing post.
it.each([
  { change: {}, type: 'Confirm', because: 'nothing is missing' },
  { change: { deleted_at: '2024-02-01', phone: null }, type: 'Delete', because: 'that comes first' },
  { change: { username: '', rule: null }, type: 'NotComplete', because: 'a field is empty' },
  { change: { phone_verified_at: null }, type: 'Defective', because: 'no address is proved' },
  { change: { rule: null }, type: 'noPost', because: 'there is no post' },
  { change: { rule_verified_at: null }, type: 'noConfirm', because: 'nobody confirmed the post' },
])('$change makes an account "$type": $because', ({ change, type }) => {
  expect(userType({ ...fakeUser, ...change })).toBe(type)
})
