import { describe, expect, it } from 'vitest'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { sessionRows } from '@/core/account/sessionRows'
import { getValue, InfoKey, labelsFor, UserFormKey, UserKey } from '@/core/account/userFields'
import { userType } from './userRecord'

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

it('lists the fields of the account, of its info, and all', () => {
  expect([UserKey, InfoKey, UserFormKey].map(keys => Object.keys(keys).length)).toEqual([11, 34, 48])
  expect(Object.keys(UserKey).slice(3, 8)).toEqual(['username', 'email', 'phone', 'state', 'company'])
})

describe('a field', () => {
  const info = { date_birth: '1990-03-21', car_tag: '["36","12","ب","345"]', email: 'm@example.ir' }

  it.each([
    { field: 'state', text: 'خراسان رضوی', because: 'its code stands for a province' },
    { field: 'company', text: 'شرکت آب منطقه‌ای خراسان رضوی', because: 'its code stands for a company' },
    { field: 'date_birth', text: '1369/01/01', because: 'dates show in the Jalali calendar' },
    { field: 'car_tag', text: '345 ب 12 - ایران 36', because: 'the parts show as on the plate' },
    { field: 'email', text: 'm@example.ir', because: 'info steps in for an empty field' },
    { field: 'date_issue', text: '', because: 'an empty date is an empty text' },
    { field: 'job_title', text: '', because: 'nothing was entered' },
  ])('$field shows "$text": $because', ({ field, text }) => {
    expect(getValue(field, { ...fakeUser, email: '', info })).toBe(text)
  })

  it('finds a company whose code lost its zero, and none for an unknown code', () => {
    expect(getValue('company', { ...fakeUser, company: 10 })).toBe('شرکت آب منطقه‌ای تهران')
    expect(getValue('company', { ...fakeUser, company: 999 })).toBe('')
    expect(getValue('car_tag', fakeUser)).toBe('---')
  })
})

it.each([
  {
    employment: 'دانشجو',
    education: null,
    labels: { work_place: 'نام دانشگاه', job_title: 'عنوان شغلی' },
  },
  {
    employment: 'کارمند شرکتی',
    education: 'دکتری',
    labels: { work_place: 'نام شرکت', job_title: 'سمت شغلی', thesis_topic: 'موضوع رساله دکتری' },
  },
  { employment: null, education: 'کارشناسی', labels: { thesis_topic: 'موضوع پایان نامه' } },
])('names the work of "$employment" and the studies of "$education"', ({ employment, education, labels }) => {
  expect(labelsFor({ ...fakeUser, education, info: { employment_status: employment } })).toEqual(labels)
})

describe('the sessions of an account', () => {
  const session = { id: 12, created_at: '2024-03-20 20:45:00', updated_at: '2024-03-20T21:00:00.000000Z' }

  it('shows when and where each one was used', () => {
    const [row] = sessionRows([{ ...session, description: { platform: 'android', ip: '10.0.0.1' } }], null)
    expect(row).toMatchObject({
      ip: '10.0.0.1',
      start_session: '00:15:00 - 1403/01/02',
      stop_session: '00:30:00 - 1403/01/02',
      last_online: expect.stringMatching(/^\d+ سال پیش$/),
      last_used: 'استفاده نشده',
      session_id: 12,
      os: 'androidOs',
    })
  })

  it('knows this device by the id in its token', () => {
    const rows = sessionRows([session, { id: '1' }, { id: 123 }], '12|secret')
    expect(rows.map(row => row.is_current)).toEqual([true, false, false])
  })

  it.each([
    { description: { platform: 'ios' }, os: 'ios' },
    { description: { platform: 'web', agent: { browser: 'Chrome' } }, os: 'chrome' },
    { description: null, os: 'internet' },
  ])('$description is "$os"', ({ description, os }) => {
    expect(sessionRows([{ ...session, description }], null)[0]?.os).toBe(os)
  })

  it('is empty for an answer that is no list', () => {
    expect(sessionRows({ message: 'خطا' }, null)).toEqual([])
  })
})
