/*
 * Checks the forms of the roles without rendering them. `dayAfter` fills in a day, lets the
 * answers settle and reports the settled answers, the fields shown and the names of the fields
 * whose rules fail.
 */
import { expect, it } from 'vitest'
import { failuresOf } from '@/core/values/validators'
import { settledAnswers } from '@/ui/forms/formEngine'
import { isRole, roles, type RoleName } from './roles'

function dayAfter(role: RoleName, given: Record<string, string>) {
  const { empty, fieldsAfter, rules } = roles[role].questions
  const answers = settledAnswers(answers => fieldsAfter(answers), { ...empty, ...given })
  const fields = fieldsAfter(answers)
  return {
    answers,
    asked: Object.keys(fields).filter(name => fields[name]?.shown),
    wrong: failuresOf(answers, rules).map(({ $property }) => $property),
  }
}

// A day of rest leaves only the question about its kind. A working day adds the 19 meter tasks,
// which makes 20; remarks stay hidden while their task has no answer.
it('asks what kind of day it was, and on a working day for the tasks', () => {
  const count = (activity: string) => dayAfter('conservation_performance_meter', { activity }).asked.length
  expect(['', 'مرخصی', 'تعطیل رسمی'].map(count)).toEqual([1, 1, 1])
  expect(['مامویت', 'حضور در امور', 'تعطیل کاری', 'گشت شبانه'].map(count)).toEqual([20, 20, 20, 20])
})

// The day of rest hides `Repair`, and its remarks depend on `Repair` being answered, so both must
// come out empty.
it('forgets the tasks of a day that was a holiday after all', () => {
  const given = { activity: 'مرخصی', Repair: '2', Repair_description: 'فیوز' }
  expect(dayAfter('conservation_performance_meter', given).answers).toMatchObject({
    Repair: '',
    Repair_description: '',
  })
})

it.each([
  { role: 'underground', field: 'Inspection', right: ['0', '100'], wrong: ['12.5', '101'] },
  { role: 'underground', field: 'Workdays', right: ['0.5', '365'], wrong: ['0', '365.5', '1.25'] },
  { role: 'surface', field: 'Visits', right: ['کشف رود'], wrong: ['x'.repeat(61)] },
  {
    role: 'driver',
    field: 'StartKM',
    right: ['نامشخص', '150', '245310'],
    wrong: ['0', '12.345', '10000000'],
  },
  { role: 'driver', field: 'plate', right: ['12 ب 345 - 42', 'نامشخص'], wrong: ['<b>', 'x'.repeat(61)] },
] as const)('takes $right for $field of $role, but not $wrong', ({ role, field, right, wrong }) => {
  // The driver's form keeps the kind of day under `select_option`, the others under `activity`.
  // Without a working day the field under test would be hidden.
  const given = { activity: 'مامویت', select_option: 'مامویت' }
  const refused = [...right, ...wrong].filter(value =>
    dayAfter(`conservation_performance_${role}`, { ...given, [field]: value }).wrong.includes(field),
  )
  expect(refused).toEqual(wrong)
})

// 'constructor' is inherited by every plain object, so a lookup with `in` would let it through.
it('knows its roles from what else an address may name', () => {
  const named = ['conservation_performance_driver', 'app_home', 'constructor', undefined, ['a']]
  expect(named.map(isRole)).toEqual([true, false, false, false, false])
})
