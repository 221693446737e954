/*
 * Invents the thread that brings a report to a given level. The road from levelsOf supplies the
 * levels passed: the first becomes the author's registration, the others one entry each, with an
 * optional question and reply in between. One running moment dates all entries, so they stand in
 * order of time.
 */
import type { UserRecord } from '@/core/values/userRecord'
import type { ThreadEntry } from '@/ui/thread/thread'
import type { Random } from '../random'
import { day } from '../times'
import type { Kind } from './kinds'
import { levelAfter, levelsOf } from './levels'
import { entryOf } from './thread'

/** How long a report waits for each step at most, and how long all of them can take. */
const longestWait = 1.5 * day
/**
 * Covers the longest road: six census steps and two messages make 8 waits, at most 12 days, plus
 * up to an hour before registration.
 */
export const longestHistory = 14 * day

const reasons: Record<string, readonly string[]> = {
  Returned: [
    'عدد ثبت شده با عکس همخوانی ندارد، لطفا اصلاح شود.',
    'موقعیت ثبت شده از محل دور است.',
    'عکس تابلو خوانا نیست.',
    'توضیحات کامل نیست.',
  ],
  Deleted: ['گزارش تکراری است.', 'گزارش برای منبع دیگری ثبت شده است.'],
}
const talks = [
  ['شرایط محل هنگام بازدید چگونه بود؟', 'هوا صاف بود و دسترسی مشکلی نداشت.'],
  ['لطفا مقدار را با برگه متصدی مقایسه کنید.', 'مقایسه شد و یکسان است.'],
  ['آیا قفل درب تعویض شده است؟', 'بله، کلید نزد متصدی است.'],
] as const

/** How a report came to its level, with what was said about it on the way. */
export function historyOf(
  kind: Kind,
  level: number,
  author: UserRecord,
  reviewers: UserRecord[],
  made: number,
  random: Random,
): ThreadEntry[] {
  const { labelOf, roadTo, actionOf } = levelsOf(kind)
  const [registered = 0, ...steps] = roadTo(level)
  let moment = made + random.whole(60_000, day / 24)
  // Moves the shared moment on, so call it once per entry, in thread order.
  const later = () => (moment += random.whole(day / 24, longestWait))

  const history = [entryOf(author, moment, 'Registered', { subject: labelOf(registered) })]
  const [reader] = reviewers
  if (reader && random.oneIn(3)) {
    const [question, answer] = random.pick(talks)
    const asked = entryOf(reader, later(), 'SendMessage', { message: question })
    const reply = { message: answer, parent: asked.id, parent_text: question }
    history.push(asked, entryOf(author, later(), 'SendMessage', reply))
  }

  let lvl = registered
  for (const next of steps) {
    const action = actionOf(next)
    const leadsThere = (user: UserRecord) =>
      levelAfter(user, { user_id: author.id, lvl }, kind, action) === next
    // The author is tried first; null if nobody's rights lead to this level.
    const actor = [author, ...reviewers].find(leadsThere) ?? null
    const message = random.pick(reasons[action] ?? [''])
    history.push(entryOf(actor, later(), action, { subject: labelOf(next), message }))
    // levelAfter must judge the next step from here.
    lvl = next
  }
  return history
}
