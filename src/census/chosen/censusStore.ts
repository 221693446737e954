import { defineStore } from 'pinia'
import { ref, watch, type Ref } from 'vue'
import type { CensusRow } from '@/census/fields/cells'
import { SourceTypeCodes, type CensusSourceType } from '@/census/fields/sourceTypes'
import { useUserStore } from '@/core/account/userStore'
import { deleteDraft, readDraft, writeDraft } from '@/core/database/draftsDatabase'
import { Toast } from '@/core/page/toast'
import { attempt } from '@/core/values/attempt'
import { sleep } from '@/core/values/sleep'

/** The sources of the census record that is being prepared. */
export interface CensusSourceSelection {
  main: CensusRow | null
  /** The same source as other datasets know it. */
  other: CensusRow[]
}

/** A photo, and what it says of the source. It counts for as long as that is true. */
export interface TakenPhoto {
  file: File
  of: string
}

export type PhotoName = 'img' | 'source_img' | 'flow_img'

/** A census record in preparation: what stands in the sections of its form, and all that goes with them. */
export interface CensusFormDraft {
  Post: object
  Location: object
  Info: object
  Measurement: object
  Drain: object
  Usages: object
  Plant: object
  Samples: unknown[]
  Files: File[]
  description: string
  photos: Partial<Record<PhotoName, TakenPhoto>>
  /** The code on the board of the presence photo. */
  rnd: string
  /** Names the record for the server, from the first answer on. Without it there is no draft. */
  db_key: string
}

const emptySelection = (): CensusSourceSelection => ({ main: null, other: [] })
const emptyDraft = (): CensusFormDraft => ({
  Post: {},
  Location: {},
  Info: {},
  Measurement: {},
  Drain: {},
  Usages: {},
  Plant: {},
  Samples: [],
  Files: [],
  description: '',
  photos: {},
  rnd: '',
  db_key: '',
})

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

  const saveToDatabase = (key: keyof Values) =>
    attempt('keep a census draft', () => writeDraft(key, values[key].value))

  const loadFromDatabase = (key: keyof Values) =>
    attempt('read a census draft', async () => void Object.assign(values[key].value, await readDraft(key)))

  function empty(key: keyof Values) {
    values[key].value = key in SourceTypeCodes ? emptySelection() : emptyDraft()
  }

  /** From memory in any case, or the next record would begin with this one. */
  function removeFromDatabase(key: keyof Values) {
    empty(key)
    return attempt('remove a census draft', () => deleteDraft(key))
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

  async function restore() {
    for (const key of keys) await loadFromDatabase(key)
    keys.forEach(keepSaved)
    isRestored.value = true
  }
  restore()

  // Another user begins with nothing; what the device kept of the last one is gone already.
  const user = useUserStore()
  watch(
    () => user.LastUserId,
    () => keys.forEach(empty),
  )

  return {
    ...values,
    isRestored,
    checkSource,
    removeSource,
    saveToDatabase,
    loadFromDatabase,
    removeFromDatabase,
    endRecord,
  }
})
