import { useDatabaseStore } from '@/core/database/databaseStore'
import type { QueuedRow } from '@/core/database/schema'
import { recordKeyOf } from '@/core/queue/queue'
import { attempt } from '@/core/values/attempt'
import { endTyped } from './useKeptReadings'

// How a curator's day goes through the queue.
export { joinDay as joined, refuseParts as onRefused, restOfDay as unsentRest } from './day'

/** A reading that has left the queue stands in the server's copy of its day, whoever has sent it. */
export async function onSent(day: QueuedRow, answer: unknown) {
  const db_key = recordKeyOf(day)
  const copy = answer && typeof answer === 'object' ? answer : {}
  await useDatabaseStore().addRecord('Curators', db_key, { ...copy, db_key, id_date: db_key })
  attempt('ending what was typed', () => endTyped(day))
}
