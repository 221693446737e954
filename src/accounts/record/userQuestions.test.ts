/*
 * Builds the form once for users themselves and once for an administrator, then checks its order,
 * its duties, the questions that follow from answers and the rules. It works on the plain result
 * of userQuestions, without a screen.
 */
import { expect, it } from 'vitest'
import { registration } from '@/accounts/registration/registrationQuestions'
import { failuresOf } from '@/core/values/validators'
import { userOrder, userQuestions } from './userQuestions'

const own = userQuestions(true, true)
const others = userQuestions(false, false)

it('asks for all that an account holds, and shows each of it once', () => {
  expect(Object.keys(own.empty)).toHaveLength(47)
  // Both sides are sorted, since the screen and the form list the same names in different orders.
  expect([...userOrder].sort()).toEqual(Object.keys(own.empty).sort())
})

it.each([own, others, registration])('leads to the company before the post, which needs it', ({ empty }) => {
  const names = Object.keys(empty)
  expect(names.indexOf('company')).toBeLessThan(names.indexOf('rule'))
})

it('lets an administrator leave open what users must tell of themselves', () => {
  // A question counts if it is both required and shown while the form is still empty.
  const required = ({ empty, fieldsAfter }: typeof own) =>
    Object.entries(fieldsAfter(empty)).flatMap(([name, { required, shown }]) =>
      required && shown ? name : [],
    )
  const always = ['first_name', 'last_name', 'state', 'company', 'rule', 'username']
  // Compared unsorted, so this also holds username to its place after the others.
  expect(required(others)).toEqual(always)
  expect(required(own).sort()).toEqual(
    [...always, 'code_melli', 'date_birth', 'education', 'gender', 'phone'].sort(),
  )
})

it.each([
  { answers: { education: 'دیپلم' }, shows: ['field_study', 'date_graduation'] },
  { answers: { education: 'کارشناسی' }, shows: ['university', 'field_study', 'date_graduation'] },
  { answers: { gender: 'زن', marital_status: 'متاهل' }, shows: ['number_child'] },
  { answers: { gender: 'مرد', marital_status: 'مجرد' }, shows: ['military_service_status'] },
  { answers: { employment_status: 'دانشجو' }, shows: ['work_place'] },
  {
    answers: { employment_status: 'شغل آزاد' },
    shows: ['work_place', 'job_title', 'work_address', 'work_phone'],
  },
])('asks after $answers for $shows', ({ answers, shows }) => {
  const isShown = (given: object) => {
    const fields = own.fieldsAfter({ ...own.empty, ...given })
    return Object.keys(fields).filter(name => fields[name as keyof typeof fields].shown)
  }
  // Questions that show without any answer are taken off, so shows names just what the answers
  // add.
  const always = isShown({})
  expect(isShown(answers).filter(name => !always.includes(name))).toEqual(shows)
})

it.each([
  { field: 'work_phone', value: '05137001234' },
  { field: 'work_phone', value: '09151234567' },
  { field: 'work_phone', value: '1234', fails: 'or' },
  { field: 'thesis_topic', value: 'آب', fails: 'minLength' },
  { field: 'number_child', value: '21', fails: 'maxValue' },
  { field: 'email', value: 'آب@rud', fails: 'email' },
  { field: 'car_tag', value: '[]', fails: 'plate_valid' },
  { field: 'date_birth', value: '1365/مرداد', fails: 'app_time_valid' },
])('judges $field "$value": $fails', ({ field, value, fails }) => {
  // The other fields stay empty, and their failures are passed over. thesis_topic fails here
  // although no education makes it show: hiding a question doesn't switch off its rules by itself.
  const failures = failuresOf({ ...own.empty, [field]: value }, own.rules)
  expect(failures.find(({ $property }) => $property === field)?.$validator).toBe(fails)
})
