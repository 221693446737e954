/*
 * Checks how the fields of an account are listed, labelled and turned into text. The cases lay
 * their own info over fakeUser, then read single fields through getValue or compare the whole
 * result of labelsFor.
 */
import { describe, expect, it } from 'vitest'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { getValue, InfoKey, labelsFor, UserFormKey, UserKey } from './userFields'

it('lists the fields of the account, of its info, and all', () => {
  // The three time fields are in neither of the first two lists: 11 + 34 + 3 = 48.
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
    // The account's email is emptied here, since a filled one would win over the one in info.
    expect(getValue(field, { ...fakeUser, email: '', info })).toBe(text)
  })

  it('finds a company whose code lost its zero, and none for an unknown code', () => {
    // The number 10 becomes the code '010'. 999 has three digits already but no company, so the
    // text is empty and doesn't show the code.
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
  // labelsFor leaves a label out when the field that decides on it is null, so the last case
  // expects no work_place.
  expect(labelsFor({ ...fakeUser, education, info: { employment_status: employment } })).toEqual(labels)
})
