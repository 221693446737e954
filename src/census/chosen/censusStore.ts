import { defineStore } from 'pinia'
import { nextTick } from 'vue'
import type { CensusRow } from '@/census/fields/cells'
import type { CensusSourceType } from '@/census/fields/sourceTypes'
import { Toast } from '@/core/page/toast'
import { takeOpenWork } from '@/core/queue/recordLock'
import type { CensusFormDraft, CensusSourceSelection } from './draft'
import { sourceTypes, useKeptDrafts } from './useKeptDrafts'

const isSame = (one: CensusRow, other: CensusRow | null) => one.id === other?.id && one.type === other?.type

/** What is chosen and typed for the census records in preparation, by type of source. The device keeps all of it. */
export const useCensusStore = defineStore('census', () => {
  const { values, isRestored, nameOf, readAnew, saveRest, ...device } = useKeptDrafts()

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

  /**
   * Has the record of a type for its form, as it is by now, until what it gives is called: nobody else opens, ends or
   * replaces it, or two records would leave under one key. Gives nothing while another form has it, here or in another
   * tab, and still has it when `patience` is over.
   */
  async function holdForm(type: CensusSourceType, patience?: AbortSignal) {
    const release = await takeOpenWork(await nameOf(`${type}Form`), patience)
    if (!release) return null
    await readAnew(`${type}Form`)
    return async () => {
      await nextTick() // the last answer counts, too
      await saveRest(`${type}Form`)
      release()
    }
  }

  /** Does something to the record of a type, unless a form has it, and gives what that gives. */
  async function changeClosed<Result>(type: CensusSourceType, change: () => Result) {
    const release = await holdForm(type)
    if (!release) return false
    const result = await change()
    await release()
    return result
  }

  /** Ends the draft of a record that has left the queue. */
  async function endAfter(db_key: string) {
    const type = sourceTypes.find(type => db_key.startsWith(`${type}_`))
    if (type) await changeClosed(type, () => values[`${type}Form`].value.db_key === db_key && endRecord(type))
  }

  /** Hands a record that waits to the form of its type. Tells whether the form has it: not while it holds another. */
  const takeUp = (type: CensusSourceType, draft: CensusFormDraft, selection: CensusSourceSelection) =>
    changeClosed(type, () => {
      const held = values[`${type}Form`].value
      const { main, other } = values[type].value
      if ([held.db_key, held.replaces].includes(draft.db_key)) {
        held.visit = draft.visit // what was corrected since stays
        return true
      }
      if (held.db_key || main || other.length) return false
      values[`${type}Form`].value = draft
      values[type].value = selection
      return true
    })

  /** Begins a record with the source that is visited, in the place of another one only if that `mayEnd`. */
  const beginVisit = (type: CensusSourceType, source: CensusRow, mayEnd: boolean) =>
    changeClosed(type, async () => {
      if (values[`${type}Form`].value.db_key && !mayEnd) return 'other'
      await endRecord(type)
      values[type].value.main = { ...source }
      return 'begun'
    })

  return {
    ...values,
    ...device,
    isRestored,
    checkSource,
    removeSource,
    endRecord,
    holdForm,
    endAfter,
    takeUp,
    beginVisit,
  }
})
