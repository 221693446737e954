/*
 * Calls useUserRecord twice on one store, which shows that a change of labels in one result stays
 * out of the other.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { useRequestStore } from '@/core/request/requestStore'
import { useUserRecord } from './useUserRecord'

it('gives every screen labels of its own and knows the session that is held', () => {
  setActivePinia(createPinia())
  // The 12 before the bar is what the session with id 12 is recognised by.
  useRequestStore().Token = '12|secret'
  const [profile, other] = [useUserRecord(), useUserRecord()]

  profile.initUser({ id: 1, info: { employment_status: 'دانشجو' } })
  profile.initUser({ id: 2 }) // without the field that decides, a label stays

  expect(profile.InfoKey.work_place).toBe('نام دانشگاه')
  expect(other.InfoKey.work_place).toBe('نام محل کار')
  expect(profile.SessionManage([{ id: 12 }])[0]?.is_current).toBe(true)
})
