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
import { useTypedForms } from './useTypedForms'

/**
 * What the device knows of one day of a station: what was typed, what waits and what was sent. It is read anew whenever
 * the queue changes. Until it was read there is no day.
 */
export function useCuratorDay(station: number | undefined, date: () => string) {
  const app = useAppStore()
  const database = useDatabaseStore()
  const queue = useQueueStore()
  const request = useRequestStore()

  const keyOf = (date: string) => `${station}_${date}`
  const dateOf = (db_key: string) => db_key.slice(keyOf('').length)

  const db_key = computed(() => keyOf(date()))
  const typed = useTypedForms(station, db_key)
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
    const rows = await database.getRecords('SyncTable', 'db_key', keyOf(''))
    unsent.value = rows
      .filter(row => isOwnWork(row, request.User?.id))
      .map(row => ({ date: dateOf(recordKeyOf(row)), isRefused: Boolean(row.refused) }))
      .filter(({ date }) => dateCheck(date)) // other reports of the station begin alike
  }

  const isReady = computed(() => app.Mounted || database.DBCreated)
  async function readNow() {
    if (!isReady.value || !station) return
    await typed.isRead
    await readDay(db_key.value)
    await attempt('unsent readings', findUnsent)
  }
  /** One at a time, so that on a slow phone no older state comes in after a newer one. */
  let reading = Promise.resolve()
  const readAnew = () => (reading = reading.then(() => attempt('day of readings', readNow)))
  watch([isReady, db_key, () => queue.changes, typed.round], readAnew, { immediate: true })

  return {
    db_key,
    day: computed<KnownDay | undefined>(() => (read.value?.db_key === db_key.value ? read.value : undefined)),
    /** Other days on which something typed or unsent lies, and every one of which something was refused. */
    unsentDates: computed(() => {
      const waiting = unsent.value.filter(({ date: day, isRefused }) => isRefused || day !== date())
      const begun = typed.days.value.map(dateOf).filter(day => day !== date())
      return [...new Set([...waiting.map(({ date }) => date), ...begun])].sort()
    }),
    typed,
    readAnew,
    findDay: (date: string) => findDay(keyOf(date)),
    keyOf,
  }
}
