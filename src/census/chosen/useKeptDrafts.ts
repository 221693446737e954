import { ref, watch, type Ref } from 'vue'
import { SourceTypeCodes, type CensusSourceType } from '@/census/fields/sourceTypes'
import { deleteDraft, draftKey, hearOfDrafts, readDraft, writeDraft } from '@/core/database/draftsDatabase'
import { useAppStore } from '@/core/page/appStore'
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
type Key = CensusSourceType | DraftName
type Values = Record<CensusSourceType, Ref<CensusSourceSelection>> & Record<DraftName, Ref<CensusFormDraft>>

export const sourceTypes = Object.keys(SourceTypeCodes) as CensusSourceType[]
const keys = sourceTypes.flatMap((type): Key[] => [type, `${type}Form`])
const emptyOf = (key: Key) => (key in SourceTypeCodes ? emptySelection() : emptyDraft())

/** The sources and the draft of each type, as the device keeps them for their user. */
export function useKeptDrafts() {
  const values = Object.fromEntries(keys.map(key => [key, ref(emptyOf(key))])) as Values

  /** Screens wait for it, or they would write over what the device has kept. */
  const isRestored = ref(false)

  const request = useRequestStore()
  const app = useAppStore()
  /** Whose these are. An open form stays its user's, whoever signs in meanwhile. */
  let owner = request.User?.id
  const nextOwner = () => (app.OpenForms ? owner : (request.User?.id ?? owner))

  /** What the device lacks: it has changed, or its last write was tried and has not succeeded. */
  const unsaved = new Map<Key, 'changed' | 'tried'>()

  async function onDevice(key: Key, what: string, change: (name: string) => Promise<unknown>) {
    unsaved.set(key, 'tried')
    await attempt(what, async () => {
      await change(draftKey(key, owner))
      if (unsaved.get(key) === 'tried') unsaved.delete(key)
    })
  }
  const saveToDatabase = (key: Key) =>
    onDevice(key, 'keep a census draft', name => writeDraft(name, values[key].value))
  const saveRest = async (key: Key) => unsaved.has(key) && saveToDatabase(key)

  /** What the device has already, so that it need not be written. */
  const justRead = new WeakSet<object>()
  function show(key: Key, kept?: object) {
    values[key].value = Object.assign(emptyOf(key), kept)
    justRead.add(values[key].value)
  }

  async function readKept(key: Key, userId: typeof owner) {
    const kept = (await readDraft(draftKey(key, userId))) as object | undefined
    const isOfFormerVersion = Object(kept).db_key && !('sent' in Object(kept))
    return { ...kept, ...(isOfFormerVersion && { sent: sentUnknown }) }
  }
  const loadFromDatabase = (key: Key) =>
    attempt('read a census draft', async () => Object.assign(values[key].value, await readKept(key, owner)))

  /** From memory in any case, or the next record would begin with this one. */
  function removeFromDatabase(key: Key) {
    show(key)
    return onDevice(key, 'remove a census draft', deleteDraft)
  }

  /** Answers that are given while earlier ones are written go together. None of them waits for the disk. */
  function keepSaved(key: Key) {
    let isSaving = false
    watch(
      values[key],
      async value => {
        if (justRead.delete(value)) return
        unsaved.set(key, 'changed')
        if (isSaving) return
        isSaving = true
        while (unsaved.get(key) === 'changed') {
          await saveToDatabase(key)
          await sleep(100)
        }
        isSaving = false
      },
      { deep: true },
    )
  }
  keys.forEach(keepSaved)

  async function restore(userId: typeof owner) {
    isRestored.value = false
    await Promise.all(keys.map(saveRest))
    const kept = new Map<Key, object>()
    const read = async (key: Key) => kept.set(key, await readKept(key, userId))
    await Promise.all(keys.map(key => attempt('read a census draft', () => read(key))))
    owner = userId // in one go, or what is just being saved would be written under the other name
    unsaved.clear()
    for (const key of keys) show(key, kept.get(key))
    isRestored.value = true
  }
  let restoring = restore(owner)
  watch(nextOwner, userId => (restoring = restore(userId)))

  /** The name of a value on the device, once it is clear whose that is. */
  async function nameOf(key: Key) {
    await restoring
    return draftKey(key, owner)
  }

  /** Takes over what another tab has done, unless there is something newer here. */
  async function readAnew(key: Key) {
    await restoring
    const reader = owner
    await attempt('read a census draft', async () => {
      const kept = await readKept(key, reader)
      if (owner === reader && !unsaved.has(key)) show(key, kept)
    })
  }

  // The sources may be chosen in one tab for the form in another.
  hearOfDrafts(name => {
    const type = sourceTypes.find(type => draftKey(type, owner) === name)
    if (type) readAnew(type)
  })

  return {
    values,
    isRestored,
    nameOf,
    readAnew,
    saveRest,
    saveToDatabase,
    loadFromDatabase,
    removeFromDatabase,
  }
}
