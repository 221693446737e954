import { defineStore } from 'pinia'
import type { CensusRow } from '@/census/fields/cells'
import type { CensusSourceType } from '@/census/fields/sourceTypes'
import { deleteDraft, readDraft } from '@/core/database/draftsDatabase'
import type { QueuedRow } from '@/core/database/schema'
import { Toast } from '@/core/page/toast'
import { useQueueStore } from '@/core/queue/queueStore'
import { takeOpenWork } from '@/core/queue/recordLock'
import { attempt } from '@/core/values/attempt'
import { sleep } from '@/core/values/sleep'
import type { CensusFormDraft, CensusSourceSelection } from './draft'
import { sourceTypes, useKeptDrafts } from './useKeptDrafts'

/** The form opens all the same where the local database doesn't. */
const longestRead = 4000

const isSame = (one: CensusRow, other: CensusRow | null) => one.id === other?.id && one.type === other?.type

/** What is chosen and typed for the census records in preparation, by type of source. The device keeps all of it. */
export const useCensusStore = defineStore('census', () => {
  const { values, nameOf, openForms, turnTo, saveRest, ...device } = useKeptDrafts()
  const queue = useQueueStore()

  function checkSource({ main, other }: CensusSourceSelection, source: CensusRow) {
    const role = isSame(source, main) ? 'اصلی' : other.some(one => isSame(source, one)) && 'منطبق'
    if (role) Toast.vesk('error', `منبع انتخاب شده قبلا به عنوان منبع ${role} انتخاب شده است`)
    return !role
  }

  function removeSource(selection: CensusSourceSelection, source: CensusRow) {
    if (isSame(source, selection.main)) selection.main = null
    selection.other = selection.other.filter(other => !isSame(source, other))
  }

  /** Ends the preparation of a record: it has left, or its user has given it up. */
  async function endRecord(type: CensusSourceType) {
    await Promise.all([device.removeFromDatabase(type), device.removeFromDatabase(`${type}Form`)])
  }

  /** The page died while the record was on its way: that lies in the queue now, and is no draft any more. */
  async function endWaiting(type: CensusSourceType) {
    const { db_key, replaces } = values[`${type}Form`].value
    if (!db_key || !(await Promise.race([queue.ownRow(db_key), sleep(longestRead)]))) return
    await endRecord(type)
    if (replaces) await queue.discard(replaces)
    Toast.vesk('info', 'گزارش به صورت موقت روی دستگاه ذخیره شد')
  }

  /**
   * Has the survey of a type for its form, or the correction of a record that waits, until what it gives is called:
   * nobody else opens, ends or replaces it, or two records would leave under one key. Gives nothing while another form
   * has it, here or in another tab, and still has it when `patience` is over.
   */
  async function holdForm(type: CensusSourceType, record = '', patience?: AbortSignal) {
    const name = nameOf(`${type}Form`, record)
    const release = await takeOpenWork(name, patience)
    if (!release) return null
    openForms.add(name)
    await turnTo(type, record)
    await attempt('record that waits', () => endWaiting(type))
    return async () => {
      await saveRest(type)
      openForms.delete(name)
      release()
    }
  }

  /**
   * Ends what was made of a record that has left the queue, or the next survey would begin with it. One that was a
   * correction may have left its draft under the record that it has replaced.
   */
  async function endAfter({ db_key, replaces = '' }: Pick<QueuedRow, 'db_key' | 'replaces'>) {
    const type = sourceTypes.find(type => db_key.startsWith(`${type}_`))
    if (!type) return
    for (const record of new Set(['', db_key, replaces])) {
      const names = [nameOf(`${type}Form`, record), nameOf(type, record)] as const
      const release = await takeOpenWork(names[0])
      if (!release) continue
      await attempt('ending a census draft', async () => {
        const draft = (await readDraft(names[0])) as CensusFormDraft | undefined
        if ([draft?.db_key, draft?.replaces].includes(db_key)) await Promise.all(names.map(deleteDraft))
      })
      release()
    }
  }

  /** Whether a record that waits is being corrected. */
  const isCorrected = async (type: CensusSourceType, record: string) =>
    Boolean(await readDraft(nameOf(`${type}Form`, record)))

  /** Begins a survey of the source that is visited, in the place of another one only if that `mayEnd`. */
  async function beginVisit(type: CensusSourceType, source: CensusRow, mayEnd: boolean) {
    const release = await holdForm(type)
    if (!release) return false
    const isOther = values[`${type}Form`].value.db_key && !mayEnd
    if (!isOther) {
      await endRecord(type)
      values[type].value.main = { ...source }
    }
    await release()
    return isOther ? 'other' : 'begun'
  }

  return {
    ...values,
    ...device,
    turnTo,
    checkSource,
    removeSource,
    endRecord,
    holdForm,
    endAfter,
    isCorrected,
    beginVisit,
  }
})
