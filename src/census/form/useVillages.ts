import { shallowRef } from 'vue'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { attempt } from '@/core/values/attempt'

/** Suggests the villages of a county. Their names are many, and come while the form stands already. */
export function useVillages() {
  const names = shallowRef<CodeTable<readonly string[]>>({})
  attempt('village names', async () => {
    names.value = (await import('@/census/fields/villages')).VillageNamesByCounty
  })
  return (county: string) => lookUp(names.value, county) ?? []
}
