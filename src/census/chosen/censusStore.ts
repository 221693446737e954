import { defineStore } from 'pinia'
import { ref, watch, type Ref } from 'vue'
import type { CensusRow } from '@/census/fields/cells'
import { SourceTypeCodes, type CensusSourceType } from '@/census/fields/sourceTypes'
import { useUserStore } from '@/core/account/userStore'
import { plainCopy } from '@/core/database/databaseClient'
import { deleteDraft, readDraft, writeDraft } from '@/core/database/draftsDatabase'
import { Toast } from '@/core/page/toast'
import { attempt } from '@/core/values/attempt'

/** The sources of the census record that is being prepared. */
export interface CensusSourceSelection {
  main: CensusRow | null
  /** The same source as other datasets know it. */
  other: CensusRow[]
}

/** What stands in the sections of a census form. */
export interface CensusFormDraft {
  Post: object
  Location: object
  Info: object
  Measurement: object
  Drain: object
  Usages: object
  Plant: object
  Samples: unknown[]
  Files: unknown[]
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
    attempt('keep a census draft', () => writeDraft(key, plainCopy(values[key].value)))

  const loadFromDatabase = (key: keyof Values) =>
    attempt('read a census draft', async () => void Object.assign(values[key].value, await readDraft(key)))

  function empty(key: keyof Values) {
    values[key].value = key in SourceTypeCodes ? emptySelection() : emptyDraft()
  }

  const removeFromDatabase = (key: keyof Values) =>
    attempt('remove a census draft', async () => {
      await deleteDraft(key)
      empty(key)
    })

  /** Changes that come while an earlier one is written go together: a draft can hold photos. */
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
  }
})
