import { useDatabaseStore } from '@/core/database/databaseStore'
import type { QueuedRow } from '@/core/database/schema'

// How a curator's day goes through the queue.
export { joinDay as joined, refuseParts as onRefused, restOfDay as unsentRest } from './day'

/** A reading that has left the queue stands in the server's copy of its day, whoever has sent it. */
export function onSent({ db_key }: QueuedRow, answer: unknown) {
  const copy = answer && typeof answer === 'object' ? answer : {}
  return useDatabaseStore().addRecord('Curators', db_key, { ...copy, db_key, id_date: db_key })
}
