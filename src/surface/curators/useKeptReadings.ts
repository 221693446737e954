import { ref, shallowReactive, watch, type Ref } from 'vue'
import { deleteDraft, draftKey, readDraft, writeDraft } from '@/core/database/draftsDatabase'
import type { QueuedRow } from '@/core/database/schema'
import { recordKeyOf } from '@/core/queue/queue'
import { useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import { sleep } from '@/core/values/sleep'
import type { FormDraft } from '@/ui/forms/useForm'
import type { Answers } from './curatorKinds'

/** What was typed of new readings, each under its prefix, and the day to which it belongs. */
export interface TypedReadings {
  db_key: string
  date: string
  answers: Record<string, FormDraft<Answers>>
}

/** The forms open all the same where the drafts don't. */
const longestRead = 4000

const keyOf = (station: unknown, userId: QueuedRow['queued_by']) => draftKey(`readings ${station}`, userId)
const readTyped = (key: string) => readDraft(key) as Promise<TypedReadings | undefined>

/**
 * Keeps on the device what is typed of new readings: the phone may close the page, and a gauge that was emptied can't be
 * read again. `drafts` has it by prefix. Nothing is written before `restore` has taken up what a dead page has left.
 */
export function useKeptReadings(
  station: number | undefined,
  { db_key, date }: { db_key: Readonly<Ref<unknown>>; date: Readonly<Ref<string>> },
) {
  const key = keyOf(station, useRequestStore().User?.id)
  const drafts = shallowReactive(new Map<string, FormDraft<Answers>>())
  const isRestored = ref(false)

  const typed = (): TypedReadings | null =>
    drafts.size
      ? { db_key: String(db_key.value), date: date.value, answers: Object.fromEntries(drafts) }
      : null
  let steps: Promise<unknown> = Promise.resolve()
  watch(
    () => isRestored.value && JSON.stringify(typed()),
    () => {
      const now = typed()
      steps = steps.then(() =>
        attempt('keeping readings', () => (now ? writeDraft(key, now) : deleteDraft(key))),
      )
    },
  )

  async function restore(takeUp: (kept: TypedReadings) => unknown) {
    const reading = attempt('readings that a dead page has left', async () => {
      const kept = await readTyped(key)
      if (kept && !isRestored.value) await takeUp(kept)
    })
    await Promise.race([reading, sleep(longestRead)])
    isRestored.value = true
  }
  return { drafts, isRestored, restore }
}

/** Ends what was typed of a day once all of it has arrived: its page may have died on the way. */
export async function endTyped(day: QueuedRow) {
  const key = keyOf(day.source_id, day.queued_by)
  const kept = await readTyped(key)
  const hasArrived = Object.keys(kept?.answers ?? {}).every(prefix => day[`${prefix}rpt`])
  if (kept?.db_key === recordKeyOf(day) && hasArrived) await deleteDraft(key)
}
