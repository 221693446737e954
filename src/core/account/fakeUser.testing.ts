import type { UserRecord } from '@/core/values/userRecord'

/** For tests and the gallery: an expert whose account lacks nothing but rights. */
export const fakeUser: UserRecord = {
  id: 3,
  first_name: 'مریم',
  last_name: 'کاظمی',
  state: 11,
  company: 110,
  code_melli: '0921860544',
  phone: '09151000003',
  phone_verified_at: '2021-04-10T05:30:00.000Z',
  username: 'expert',
  post: 'کارشناس مطالعات آب‌های سطحی',
  rule: 'AEIA_E',
  rule_verified_at: '2021-04-10T05:30:00.000Z',
  access: [],
}
