import { nextTick, ref, watch, type Ref } from 'vue'
import { SourceTypeCodes, type CensusSourceType } from '@/census/fields/sourceTypes'
import { deleteDraft, draftKey, hearOfDrafts, readDraft, writeDraft } from '@/core/database/draftsDatabase'
import { useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import { sleep } from '@/core/values/sleep'
import { emptyDraft, emptySelection, type CensusFormDraft, type CensusSourceSelection } from './draft'

type DraftName = `${CensusSourceType}Form`
type Key = CensusSourceType | DraftName
type Values = Record<CensusSourceType, Ref<CensusSourceSelection>> & Record<DraftName, Ref<CensusFormDraft>>

export const sourceTypes = Object.keys(SourceTypeCodes) as CensusSourceType[]
const keysOf = (type: CensusSourceType): Key[] => [type, `${type}Form`]
const keys = sourceTypes.flatMap(keysOf)
const emptyOf = (key: Key) => (key in SourceTypeCodes ? emptySelection() : emptyDraft())

/** The sources and the draft of each type, as the device keeps them: those of the survey or correction that was opened. */
export function useKeptDrafts() {
  const values = Object.fromEntries(keys.map(key => [key, ref(emptyOf(key))])) as Values
  const request = useRequestStore()

  /** The name of a value on the device: a survey has that of its type, the correction of a record one of its own. */
  const nameOf = (key: Key, record: string) => draftKey(record ? `${key} ${record}` : key, request.User?.id)
  /** Those of the present values. An open form stays its user's, whoever signs in meanwhile. */
  const names = new Map(keys.map(key => [key, nameOf(key, '')]))

  /** The names of the drafts whose forms are open here. */
  const openForms = new Set<string>()

  /** What the device lacks: it has changed, or its last write was tried and has not succeeded. */
  const unsaved = new Map<Key, 'changed' | 'tried'>()

  async function onDevice(key: Key, what: string, change: (name: string) => Promise<unknown>) {
    unsaved.set(key, 'tried')
    await attempt(what, async () => {
      await change(names.get(key) ?? key)
      if (unsaved.get(key) === 'tried') unsaved.delete(key)
    })
  }
  const saveToDatabase = (key: Key) =>
    onDevice(key, 'keep a census draft', name => writeDraft(name, values[key].value))
  async function saveRest(type: CensusSourceType) {
    await nextTick() // the last answer counts, too
    await Promise.all(keysOf(type).map(key => unsaved.has(key) && saveToDatabase(key)))
  }

  /** What the device has already, so that it need not be written. */
  const justRead = new WeakSet<object>()
  function show(key: Key, kept?: object) {
    values[key].value = Object.assign(emptyOf(key), kept)
    justRead.add(values[key].value)
  }

  const readKept = (key: Key) => readDraft(names.get(key) ?? key) as Promise<object | undefined>
  const loadFromDatabase = (key: Key) =>
    attempt('read a census draft', async () => Object.assign(values[key].value, await readKept(key)))

  /** From memory in any case, or the next record would begin with this one. */
  function removeFromDatabase(key: Key) {
    show(key)
    return onDevice(key, 'remove a census draft', deleteDraft)
  }

  /** Answers that are given while earlier ones are written go together. None of them waits for the disk. */
  function keepSaved(type: CensusSourceType) {
    const changed = () => keysOf(type).filter(key => unsaved.get(key) === 'changed')
    let isSaving = false
    async function saveChanged() {
      if (isSaving) return
      isSaving = true
      while (changed().length) {
        await Promise.all(changed().map(saveToDatabase))
        await sleep(100)
      }
      isSaving = false
    }
    function noteChange(key: Key, value: object) {
      if (justRead.delete(value)) return
      unsaved.set(key, 'changed')
      saveChanged()
    }
    for (const key of keysOf(type)) watch(values[key], value => noteChange(key, value), { deep: true })
  }
  sourceTypes.forEach(keepSaved)

  /** Takes over what another tab has done, unless there is something newer here. */
  const readAnew = (key: Key) =>
    attempt('read a census draft', async () => {
      const name = names.get(key)
      const kept = await readKept(key)
      if (name === names.get(key) && !unsaved.has(key)) show(key, kept)
    })

  /** Turns to the survey of a type, or to the correction of a record, as it was left. */
  async function turnTo(type: CensusSourceType, record = '') {
    await saveRest(type)
    for (const key of keysOf(type)) {
      const name = nameOf(key, record)
      if (name !== names.get(key)) {
        names.set(key, name)
        unsaved.delete(key)
        show(key)
      }
      await readAnew(key)
    }
  }

  // The sources may be chosen in one tab for the form in another. Only a sign-out deletes them under an open form: that
  // stays its user's, and with the next answer the device has all of it again.
  hearOfDrafts(name =>
    attempt('hear of a census draft', async () => {
      const type = sourceTypes.find(type => names.get(type) === name)
      if (!type) return
      const isOpen = openForms.has(names.get(`${type}Form`) ?? '')
      if (!isOpen || (await readKept(type))) return readAnew(type)
      for (const key of keysOf(type)) unsaved.set(key, 'changed')
    }),
  )

  return { values, nameOf, openForms, turnTo, saveRest, saveToDatabase, loadFromDatabase, removeFromDatabase }
}
