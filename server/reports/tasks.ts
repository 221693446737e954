/*
 * Keeps the notes and issues that belong to sources. A first set is made up from a fixed seed;
 * later ones arrive with reports, which may also acknowledge tasks seen offline. Both that way and
 * the route for a single task end in the same function, so the same rules for notes hold. All of
 * them work on the one list in the shared data.
 */
import { Hono } from 'hono'
import { signedIn } from '../accounts/sessions'
import type { Data, ServerEnv } from '../data'
import { readForm, type Form } from '../form'
import { readJson } from '../json'
import type { Source } from '../places/sourceCatalogue'
import { createRandom } from '../random'
import { refuse, refuseFields } from '../refusals'
import { day, timeText } from '../times'

/** A note for the next visitors of a source, or an issue that an inspector has raised there. */
export interface Task {
  id: number
  source_id: number
  type: string
  title: string
  body: string
  report_time: string
  /**
   * Null as long as nobody has seen the task; this alone decides whether it is open.
   */
  visit_at: string | null
  visit_msg: string | null
}

const wellIssues = [
  ['violation', 'تخلف چاه', 'افزایش عمق چاه نسبت به پروانه بهره‌برداری گزارش شده است'],
  ['counter_violation', 'تخلف کنتور', 'کنتور از مدار خارج و لوله فرعی نصب شده است'],
  ['indoor_seal_status', 'پلمب داخلی درب تابلو', 'شماره پلمب با صورتجلسه نصب یکسان نیست'],
  ['unauthorized_consumption', 'مصرف غیرمجاز', 'برداشت بیش از سهمیه سالانه'],
] as const
const reminders = [
  ['task', 'یادداشت و یادآوری', 'کلید قفل درب ایستگاه نزد متصدی است'],
  ['task', 'یادداشت و یادآوری', 'اشل دوم پس از سیلاب کج شده و نیاز به تراز دارد'],
  ['task', 'یادداشت و یادآوری', 'جاده پس از بارندگی بسته می‌شود، از مسیر روستا بروید'],
] as const

const isWell = ({ type }: Source) => type >= 41 && type <= 43

/** Every other source has up to three. */
export function createTasks(sources: Source[]) {
  const { whole, pick } = createRandom(1390)
  const tasks: Task[] = []
  for (const source of sources) {
    // One time for all tasks of a source, drawn even if it gets none.
    const raised = Date.UTC(2025, whole(0, 11), whole(1, 28), whole(4, 13), whole(0, 59))
    // Of the six values from -2 to 3, three give no task and the others give one, two or three.
    for (let count = Math.max(0, whole(-2, 3)); count > 0; count--) {
      const [type, title, body] = pick(isWell(source) ? [...wellIssues, ...reminders] : reminders)
      // Only a 0 out of 0 to 3 counts as seen, so about one task in four was visited, five days
      // after it was raised.
      const visit_at = whole(0, 3) ? null : timeText(raised + 5 * day)
      // Read before the push, so the ids run 501, 502 and on without gaps.
      const id = 501 + tasks.length
      const report_time = timeText(raised)
      tasks.push({ id, source_id: source.id, type, title, body, report_time, visit_at, visit_msg: null })
    }
  }
  return tasks
}

/** The device shows a required note as such; these are issues that nobody may wave through. */
const needNote = ['violation', 'counter_violation', 'indoor_seal_status']

function checkNote({ type }: Task, note: string) {
  // A note that is given must have 2 to 150 characters for any type; an empty one is refused only
  // where the type needs it.
  if (note ? note.length < 2 || note.length > 150 : needNote.includes(type))
    refuseFields({ visit_msg: 'توضیحات بررسی کامل نیست' })
}

/** Marks a task as seen; one that was seen before keeps its first note. */
export function acknowledge(data: Data, id: string, visit_msg = '') {
  // Ids are compared as text, so one that is no number simply finds nothing and gives 404.
  const task = data.tasks.find(task => String(task.id) === id) ?? refuse(404)
  checkNote(task, visit_msg)
  // Both the note and the time of the first visit stay; the task is then returned unchanged.
  return task.visit_at ? task : Object.assign(task, { visit_msg, visit_at: timeText(Date.now()) })
}

/** What the user noted at the source while there was no connection. */
export function keepTasks(data: Data, { offline_tasks, tasks, source_id }: Form, report_time = '') {
  // A missing list counts as an empty one.
  for (const { id, visit_msg } of readJson<{ id: number; visit_msg: string }[]>(offline_tasks) ?? [])
    acknowledge(data, String(id), visit_msg)
  for (const task of readJson<{ type: string; title: string; body: string }[]>(tasks) ?? []) {
    // The 0 makes the first id 1 when there are no tasks yet; the maximum of nothing would be
    // -Infinity.
    const id = 1 + Math.max(0, ...data.tasks.map(({ id }) => id))
    const state = { report_time, visit_at: null, visit_msg: null }
    // The posted task is spread first, so an id, state or source that it brings along is
    // overwritten.
    data.tasks.push({ ...task, ...state, id, source_id: Number(source_id) })
  }
}

export const tasks = new Hono<ServerEnv>()
  .post('/sources/:id/tasks', signedIn, c => {
    // An unknown source gets an empty list, not an error.
    const Tasks = c.var.data.tasks.filter(({ source_id }) => String(source_id) === c.req.param('id'))
    return c.json({ Tasks })
  })
  .post('/tasks/:id/update', signedIn, async c => {
    const { visit_msg } = await readForm(c)
    return c.json({ Task: acknowledge(c.var.data, c.req.param('id'), visit_msg) })
  })
