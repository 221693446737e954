/*
 * Checks which fields a list takes from a form, under which names and labels, and in what order.
 */
import { expect, it } from 'vitest'
import { choice, formOf, never, when } from '@/ui/forms/questions'
import { listedFields, type ListedForm } from './reportLabels'

/**
 * `tool_id` has no label and `description` is among the common labels, so neither is listed.
 * `level` is, although the empty answers don't meet its condition.
 */
const form = formOf({
  tool_id: { shownWhen: never },
  start: { label: 'زمان شروع' },
  level: { label: 'سطح آب (متر)', shownWhen: when('state', 'تر') },
  state: choice('وضعیت', ['تر', 'خشک']),
  description: { label: 'توضیحات را وارد نمایید.' },
})

// `order` refills just the slots of the fields it names: with state and start, the slots of start,
// level, state become state, level, start. It goes by the names of the form, since renaming comes
// afterwards.
it.each<{ kind: ListedForm; listed: string; because: string }>([
  {
    kind: { form },
    listed: 'start: زمان شروع, level: سطح آب (متر), state: وضعیت',
    because: 'remarks stand under every report, and what nobody reads has no label',
  },
  {
    kind: { form, fields: { level: 'سطح آب', state: '', slope: 'شیب' } },
    listed: 'start: زمان شروع, level: سطح آب, slope: شیب',
    because: 'the list says labels shorter, leaves fields out, and has some of its own',
  },
  {
    kind: { form, order: ['state', 'start'] },
    listed: 'state: وضعیت, level: سطح آب (متر), start: زمان شروع',
    because: 'two fields change places, and the others stay',
  },
  {
    kind: { form, names: { start: 'start_time' }, order: ['level', 'start'] },
    listed: 'level: سطح آب (متر), start_time: زمان شروع, state: وضعیت',
    because: 'a field is listed under another name',
  },
])('lists $listed: $because', ({ kind, listed }) => {
  // Joined into one text because comparing objects would not notice a changed order.
  const fields = Object.entries(listedFields(kind)).map(([name, { label }]) => `${name}: ${label}`)
  expect(fields.join(', ')).toBe(listed)
})
