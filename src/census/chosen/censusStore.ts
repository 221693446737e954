import { defineStore } from 'pinia'
import { nextTick, ref, watch, type Ref } from 'vue'
import type { CensusRow } from '@/census/fields/cells'
import { SourceTypeCodes, type CensusSourceType } from '@/census/fields/sourceTypes'
import { deleteDraft, draftKey, hearOfDrafts, readDraft, writeDraft } from '@/core/database/draftsDatabase'
import { useAppStore } from '@/core/page/appStore'
import { Toast } from '@/core/page/toast'
import { takeOpenWork } from '@/core/queue/recordLock'
import { useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import { sleep } from '@/core/values/sleep'
import {
  emptyDraft,
  emptySelection,
  sentUnknown,
  type CensusFormDraft,
  type CensusSourceSelection,
} from './draft'

type DraftName = `${CensusSourceType}Form`
type Values = Record<CensusSourceType, Ref<CensusSourceSelection>> & Record<DraftName, Ref<CensusFormDraft>>

const isSame = (one: CensusRow, other: CensusRow | null) => one.id === other?.id && one.type === other?.type

/** What is chosen and typed for the census records in preparation, by type of source. The device keeps all of it. */
export const useCensusStore = defineStore('census', () => {
  const types = Object.keys(SourceTypeCodes) as CensusSourceType[]
  const values = Object.fromEntries(
    types.flatMap(type => [
      [type, ref(emptySelection())],
      [`${type}Form`, ref(emptyDraft())],
    ]),
  ) as Values
  const keys = Object.keys(values) as (keyof Values)[]

  /** Screens wait for it, or they would write over what the device has kept. */
  const isRestored = ref(false)

  function checkSource({ main, other }: CensusSourceSelection, source: CensusRow) {
    const role = isSame(source, main) ? 'اصلی' : other.some(one => isSame(source, one)) && 'منطبق'
    if (role) Toast.vesk('error', `منبع انتخاب شده قبلا به عنوان منبع ${role} انتخاب شده است`)
    return !role
  }

  function removeSource(selection: CensusSourceSelection, source: CensusRow) {
    if (isSame(source, selection.main)) selection.main = null
    selection.other = selection.other.filter(other => !isSame(source, other))
  }

  const request = useRequestStore()
  const app = useAppStore()
  /** Whose these are. An open form stays its user's, whoever signs in meanwhile. */
  let owner = request.User?.id
  const nextOwner = () => (app.OpenForms ? owner : (request.User?.id ?? owner))

  const saveToDatabase = (key: keyof Values) =>
    attempt('keep a census draft', () => writeDraft(draftKey(key, owner), values[key].value))

  const emptyOf = (key: keyof Values) => (key in SourceTypeCodes ? emptySelection() : emptyDraft())
  function empty(key: keyof Values) {
    values[key].value = emptyOf(key)
  }

  async function readKept(key: keyof Values, userId: typeof owner) {
    let kept: object | undefined
    await attempt('read a census draft', async () => {
      kept = (await readDraft(draftKey(key, userId))) as typeof kept
    })
    const isOfFormerVersion = Object(kept).db_key && !('sent' in Object(kept))
    return { ...kept, ...(isOfFormerVersion && { sent: sentUnknown }) }
  }

  const loadFromDatabase = async (key: keyof Values) =>
    void Object.assign(values[key].value, await readKept(key, owner))

  /** From memory in any case, or the next record would begin with this one. */
  function removeFromDatabase(key: keyof Values) {
    empty(key)
    return attempt('remove a census draft', () => deleteDraft(draftKey(key, owner)))
  }

  /** Ends the preparation of a record: it has left, or its user has given it up. */
  async function endRecord(type: CensusSourceType) {
    await removeFromDatabase(type)
    await removeFromDatabase(`${type}Form`)
  }

  /** Answers that are given while earlier ones are written go together. None of them waits for the disk. */
  function keepSaved(key: keyof Values) {
    let isSaving = false
    let hasChanged = false
    watch(
      values[key],
      async () => {
        if (!isRestored.value) return // it has just been read
        hasChanged = true
        if (isSaving) return
        isSaving = true
        while (hasChanged) {
          await sleep(100)
          hasChanged = false
          await saveToDatabase(key)
        }
        isSaving = false
      },
      { deep: true },
    )
  }

  async function restore(userId: typeof owner) {
    isRestored.value = false
    const kept = await Promise.all(keys.map(key => readKept(key, userId)))
    owner = userId // in one go, or what is just being saved would be written under the other name
    keys.forEach((key, place) => (values[key].value = Object.assign(emptyOf(key), kept[place])))
    await nextTick()
    isRestored.value = true
  }
  let restoring = restore(owner).then(() => keys.forEach(keepSaved))
  watch(nextOwner, userId => (restoring = restore(userId)))

  /** What another tab has changed since this one has read it. */
  const outdated = new Set<string>()
  hearOfDrafts(key => outdated.add(key))

  async function readAnew(type: CensusSourceType) {
    await restoring
    for (const key of [type, `${type}Form`] as const)
      if (outdated.delete(draftKey(key, owner)))
        values[key].value = Object.assign(emptyOf(key), await readKept(key, owner))
  }

  /**
   * Has the record of a type for its form, as it is by now, until what it gives is called: nobody else opens, ends or
   * replaces it, or two records would leave under one key. Gives nothing while another form has it, here or in another
   * tab, and still has it when `patience` is over.
   */
  async function holdForm(type: CensusSourceType, patience?: AbortSignal) {
    const release = await takeOpenWork(`${type}Form`, patience)
    if (release) await readAnew(type)
    return release
  }

  /** Does something to the record of a type, unless a form has it, and gives what that gives. */
  async function changeClosed<Result>(type: CensusSourceType, change: () => Result) {
    const release = await holdForm(type)
    if (!release) return false
    const result = await change()
    release()
    return result
  }

  /** Ends the draft of a record that has left the queue. */
  async function endAfter(db_key: string) {
    const type = types.find(type => db_key.startsWith(`${type}_`))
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

  return {
    ...values,
    isRestored,
    checkSource,
    removeSource,
    saveToDatabase,
    loadFromDatabase,
    removeFromDatabase,
    endRecord,
    holdForm,
    endAfter,
    takeUp,
  }
})
