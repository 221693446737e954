import { shallowRef } from 'vue'
import { lazyPart } from '@/core/page/lazyPart'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'

const villages = lazyPart(() => import('@/census/fields/villages'))

/** Suggests the villages of a county. Their names are many, and come while the form stands already. */
export function useVillages() {
  const names = shallowRef<CodeTable<readonly string[]>>({})
  villages.awaitPart().then(({ VillageNamesByCounty }) => (names.value = VillageNamesByCounty))
  return (county: string) => lookUp(names.value, county) ?? []
}
