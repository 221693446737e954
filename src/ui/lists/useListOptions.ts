import { onBeforeMount, ref, toRaw, type Ref } from 'vue'
import { useModelStore, type ListOptions } from '@/core/page/modelStore'

/** Where the store `model` keeps how a list was left. */
export type OptionsKey = 'Users' | 'Tools' | 'Reports' | 'UnsentReports' | ''

/**
 * How the user wants a list, kept for the next visit. `onRestore` runs when the options of the last one stand, and
 * when the list has turned to other records.
 */
export function useListOptions(storeKey: Ref<OptionsKey>, onRestore: () => unknown) {
  const models = useModelStore()

  /** Screens add members; `id` narrows the local rows to keys that begin with it. */
  const SortingModel = ref<ListOptions>({ order: 'updated_at', dest: true, TabNum: 0 })
  const Search = ref('')

  function setOptions(options: Partial<ListOptions>) {
    Object.assign(SortingModel.value, options)
    onRestore()
  }
  onBeforeMount(() => {
    const saved = storeKey.value && models[storeKey.value]
    if (!saved) return
    Search.value = String(saved.Search ?? '')
    setOptions(saved)
  })

  function keepOptions() {
    if (storeKey.value) models[storeKey.value] = { ...toRaw(SortingModel.value) }
  }

  return {
    SortingModel,
    Search,
    /** Only options that the list has are kept. */
    setOption(key: string, value: unknown) {
      if (!(key in SortingModel.value)) return
      SortingModel.value[key] = value
      keepOptions()
    },
    changeOptions(options: Partial<ListOptions>) {
      setOptions(options)
      keepOptions()
    },
  }
}
