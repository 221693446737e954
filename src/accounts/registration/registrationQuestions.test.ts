/*
 * Judges single answers by the rules of the registration form and checks which companies it offers
 * for a province.
 */
import { expect, it } from 'vitest'
import { JalaliDate } from '@/core/values/dates'
import { failuresOf } from '@/core/values/validators'
import { registration } from './registrationQuestions'

/**
 * The latest car model allowed is the present Jalali year, so the limit has to be worked out on
 * the day of the run.
 */
const thisYear = JalaliDate.of(new Date())?.year ?? 0

it.each([
  { field: 'car_model', value: '1349', fails: 'minValue' },
  { field: 'car_model', value: '1380' },
  { field: 'car_model', value: String(thisYear) },
  { field: 'car_model', value: String(thisYear + 1), fails: 'maxValue' },
  { field: 'username', value: '0903574187' },
  { field: 'username', value: 'پروین', fails: 'user_name_valid' },
  { field: 'password', value: 'rood@1404', fails: 'upper_character_valid' },
  { field: 'password', value: 'Rood@14', fails: 'minLength' },
  { field: 'password_confirmation', value: 'Rood@1404', fails: 'sameAsPassword' },
  { field: 'company', value: '011' },
])('judges $field "$value": $fails', ({ field, value, fails }) => {
  const failures = failuresOf({ ...registration.empty, [field]: value }, registration.rules)
  expect(failures.find(({ $property }) => $property === field)?.$validator).toBe(fails)
})

it('offers the companies of the chosen province, and names one that is kept from another', () => {
  const companyIn = (state: string, company = '') =>
    registration.fieldsAfter({ ...registration.empty, state, company }).company

  expect(Object.keys(companyIn('').options ?? {})).toEqual([])
  // Codes with a leading zero keep the order in which they were put in, while keys such as '110'
  // would come first, sorted by number.
  expect(Object.keys(companyIn('01').options ?? {})).toEqual(['011', '010'])
  expect(companyIn('11', '110').warning).toBeNull()
  // Company '110' stays chosen under province '12', so the warning names it.
  expect(companyIn('12', '110').warning?.text).toContain('خراسان رضوی')
})
