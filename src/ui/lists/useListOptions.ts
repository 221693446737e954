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
  const options = ref<ListOptions>({ order: 'updated_at', dest: true, TabNum: 0 })
  const search = ref('')

  function setOptions(changed: Partial<ListOptions>) {
    Object.assign(options.value, changed)
    onRestore()
  }
  onBeforeMount(() => {
    const saved = storeKey.value && models[storeKey.value]
    if (!saved) return
    search.value = String(saved.Search ?? '')
    setOptions(saved)
  })

  function keepOptions() {
    if (storeKey.value) models[storeKey.value] = { ...toRaw(options.value) }
  }

  return {
    options,
    search,
    /** Only options that the list has are kept. */
    setOption(key: string, value: unknown) {
      if (!(key in options.value)) return
      options.value[key] = value
      keepOptions()
    },
    changeOptions(changed: Partial<ListOptions>) {
      setOptions(changed)
      keepOptions()
    },
  }
}
