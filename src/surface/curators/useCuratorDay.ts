import { computed, shallowRef, watch } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { isOwnWork } from '@/core/database/ownWork'
import { useAppStore } from '@/core/page/appStore'
import { recordKeyOf } from '@/core/queue/queue'
import { useQueueStore } from '@/core/queue/queueStore'
import { useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import { dateCheck } from '@/core/values/validators'
import type { KnownDay } from './readingView'

/**
 * What the device knows of one day of a station, and which of its days hold something that the server has refused, or
 * that still waits of an earlier day. It is read anew whenever the queue changes. Until it was read there is no day.
 */
export function useCuratorDay(station: () => number | undefined, date: () => string, today: () => string) {
  const app = useAppStore()
  const database = useDatabaseStore()
  const queue = useQueueStore()
  const request = useRequestStore()

  const db_key = computed(() => station() && `${station()}_${date()}`)
  const read = shallowRef<KnownDay & { db_key: string }>()
  const unsent = shallowRef<{ date: string; isRefused: boolean }[]>([])

  async function findDay(key: string): Promise<KnownDay> {
    const waiting = await queue.ownRow(key)
    let sent: KnownDay['sent']
    await attempt(
      "the server's copy of a day",
      async () => (sent = await database.getRecord('Curators', key)),
    )
    return { waiting, sent }
  }

  async function readDay(key: string) {
    const found = await findDay(key)
    if (key === db_key.value) read.value = { db_key: key, ...found }
  }

  async function findUnsent() {
    const rows = await database.getRecords('SyncTable', 'db_key', `${station()}_`)
    unsent.value = rows
      .filter(row => isOwnWork(row, request.User?.id))
      .map(row => ({
        date: recordKeyOf(row).slice(`${station()}_`.length),
        isRefused: Boolean(row.refused),
      }))
      .filter(({ date }) => dateCheck(date)) // other reports of the station begin alike
  }

  const isReady = computed(() => app.Mounted || database.DBCreated)
  async function readNow() {
    if (!isReady.value || !db_key.value) return
    await readDay(db_key.value)
    await attempt('unsent readings', findUnsent)
  }
  /** One at a time, so that on a slow phone no older state comes in after a newer one. */
  let reading = Promise.resolve()
  const readAnew = () => (reading = reading.then(() => attempt('day of readings', readNow)))
  watch([isReady, db_key, () => queue.changes], readAnew, { immediate: true })

  return {
    db_key,
    day: computed<KnownDay | undefined>(() => (read.value?.db_key === db_key.value ? read.value : undefined)),
    unsentDates: computed(() =>
      unsent.value.filter(({ date, isRefused }) => isRefused || date < today()).map(({ date }) => date),
    ),
    readAnew,
    findDay,
  }
}
