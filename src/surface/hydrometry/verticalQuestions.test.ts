/*
 * Checks which questions a vertical asks at its place, how they are labelled and limited, and
 * whether a changed vertical may stay where it is. Index and previous vertical are fixed when the
 * questions are built, while the answers come in later through fieldsAfter. The order of verticals
 * is judged apart from the form, on plain lists.
 */
import { expect, it } from 'vitest'
import { failuresOf } from '@/core/values/validators'
import { orderError, verticalQuestions, type VerticalRecord } from './verticalQuestions'

const [onePoint, twoPoints, surface, estimated] = ['یک نقطه ای', 'دو نقطه ای', 'سطحی', 'تخمینی'] as const
/**
 * Serves for all indexes, since the fields and their initial values don't depend on the place.
 */
const { empty } = verticalQuestions(0)
const vertical = (method: string, last_section = 'خیر') => ({ ...empty, method, last_section })

// The names in asked follow the order of the form, so moving a question fails here too. At index 2
// last_section shows only after a measured vertical; from 3 on it always does.
it.each<{ index: number; previous?: string; given?: Partial<VerticalRecord>; asked: string }>([
  { index: 0, asked: 'depth' },
  { index: 1, given: { method: onePoint }, asked: 'method time distance depth n06' },
  { index: 1, given: { method: estimated }, asked: 'method distance depth start_factor' },
  {
    index: 2,
    previous: estimated,
    given: { method: twoPoints },
    asked: 'method time distance depth n02 n08',
  },
  {
    index: 2,
    previous: surface,
    given: { method: surface },
    asked: 'last_section method time distance depth factor n00',
  },
  {
    index: 3,
    previous: onePoint,
    given: { method: estimated, last_section: 'بلی' },
    asked: 'last_section method distance last_distance depth last_depth end_factor',
  },
])('asks at vertical $index for $asked', ({ index, previous, given, asked }) => {
  const { fieldsAfter } = verticalQuestions(index, previous ? { method: previous } : undefined)
  const fields = Object.entries(fieldsAfter({ ...empty, last_section: 'خیر', ...given }))
  expect(fields.flatMap(([name, { shown }]) => (shown ? name : [])).join(' ')).toBe(asked)
})

it('says where to hold the propeller once the depth is known', () => {
  const labels = (depth: string) => {
    const fields = verticalQuestions(1).fieldsAfter({ ...empty, method: twoPoints, depth })
    return [fields.n02.label, fields.n08.label]
  }
  // 1.5 × 0.8 = 1.20 and 1.5 × 0.2 = 0.30 above the bed.
  expect(labels('1.5')).toEqual([
    'تعداد دور در عمق 0.2 (1.20 متر از کف)',
    'تعداد دور در عمق 0.8 (0.30 متر از کف)',
  ])
  // An empty depth makes the height 0, and the brackets fall away.
  expect(labels('')).toEqual(['تعداد دور در عمق 0.2', 'تعداد دور در عمق 0.8'])
})

it.each<{ field: keyof VerticalRecord; good: string[]; bad: string[] }>([
  { field: 'time', good: ['1', '999'], bad: ['0', '1000', '40.5'] },
  { field: 'distance', good: ['0.001', '100'], bad: ['0', '100.5'] },
  { field: 'depth', good: ['0', '1.125'], bad: ['-1', '1.1255'] },
  { field: 'factor', good: ['0.85', '1'], bad: ['0', '1.1'] },
  { field: 'n06', good: ['0', '9999'], bad: ['12.5', '10000'] },
])('judges $field', ({ field, good, bad }) => {
  // The other fields stay as in empty, so a good value passes only if those raise no failure
  // themselves.
  const isBad = (value: string) =>
    failuresOf({ ...empty, [field]: value }, verticalQuestions(1).rules).length > 0
  expect(good.filter(isBad)).toEqual([])
  // Compared with the whole list, so that a bad value which slips through is named.
  expect(bad.filter(isBad)).toEqual(bad)
})

it('keeps a changed vertical from ending the river in its middle, and two estimates from leaning on each other', () => {
  const river = [vertical(''), vertical(onePoint), vertical(estimated, 'بلی')]
  const longer = [vertical(''), vertical(onePoint), vertical(onePoint), vertical(onePoint)]
  const notLast = 'ثبت این مقطع بعنوان مقطع آخر میسر نیست'

  expect(orderError(vertical(onePoint, 'بلی'), 2, longer)).toBe(notLast)
  // Above index 1 an estimate ends the river even where last_section says no.
  expect(orderError(vertical(estimated), 2, longer)).toBe(notLast)
  expect(orderError(vertical(estimated, 'بلی'), 3, longer)).toBe('')
  // At index 1 an estimate may stand, as verticals[2] is measured here; in river that one is an
  // estimate, and the same change is refused.
  expect(orderError(vertical(estimated), 1, longer)).toBe('')
  expect(orderError(vertical(surface), 1, river)).toBe('')
  expect(orderError(vertical(estimated), 1, river)).toContain('مقطع دوم تخمینی است')
})
