import { useDatabaseStore } from '@/core/database/databaseStore'
import { deleteDraft, draftKey, draftKeys } from '@/core/database/draftsDatabase'
import type { QueuedRow } from '@/core/database/schema'
import { Toast } from '@/core/page/toast'
import { recordKeyOf } from '@/core/queue/queue'
import { RequestErrorMessages } from '@/core/request/requestStore'
import { GregorianDate } from '@/core/values/dates'
import type { SourceRecord } from '@/reference/sourceRecord'
import { holds } from './day'
import { stationTitle } from './stationTitle'

// How a curator's day goes through the queue.
export { joinDay as joined, refuseParts as onRefused, restOfDay as unsentRest } from './day'

/** A reading that has left the queue stands in the server's copy of its day, whoever has sent it. */
export async function onSent(day: QueuedRow, answer: unknown) {
  const db_key = recordKeyOf(day)
  const copy = answer && typeof answer === 'object' ? answer : {}
  await useDatabaseStore().addRecord('Curators', db_key, { ...copy, db_key, id_date: db_key })
}

/** What lies in the queue is in its form no more, also if the page dies before the answer. */
export async function onKept(day: QueuedRow) {
  const ofDay = draftKey(`${recordKeyOf(day)} `, day.queued_by)
  const keys = await draftKeys(ofDay)
  const isKept = (key: string) => holds(day, key.slice(ofDay.length).split(' ')[0] ?? '')
  await Promise.all(keys.filter(isKept).map(deleteDraft))
}

const daysTold = 30
const told = new Set<string>()

/**
 * The station may be somebody else's by now: its tile is gone, and no list shows its days. So its curator hears of them
 * once at each start.
 */
export function onDenied(day: QueuedRow) {
  const [, date] = recordKeyOf(day).split('_')
  const title = `قرائت ایستگاه «${stationTitle(day.source as SourceRecord)}» ارسال نشده است`
  if (told.has(title) || GregorianDate.difference(date, new Date(), 'days') > daysTold) return
  told.add(title)
  Toast.vesk('ErrMessage', title, RequestErrorMessages[403] ?? '')
}
