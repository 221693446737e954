import { shallowRef, watch } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { attempt } from '@/core/values/attempt'
import { groupBy } from '@/core/values/records'
import type { SourceRecord } from '@/reference/sourceRecord'
import { useSourceStore } from '@/reference/sourceStore'
import type { TreeNode } from '@/reference/treeNode'
import { sourceTree } from './sourceTrees'

/**
 * A tree of the sources on this device for each field, which names the types that it covers. There are none on a new
 * device until the catalogue has come.
 */
export function useSourceTrees<Field extends string>(fields: Readonly<Record<Field, readonly number[]>>) {
  const database = useDatabaseStore()
  const catalogue = useSourceStore()
  const trees = shallowRef<Record<Field, TreeNode[]>>()

  async function readSources() {
    await database.createDatabase() // after a reload it would still answer that there is nothing
    // The server writes a type as a number or as a text, and the database tells them apart.
    const types = Object.values<readonly number[]>(fields)
      .flat()
      .flatMap(type => [type, String(type)])
    return database.getAnyOfRecords('Sources', 'type', types)
  }
  async function makeTrees() {
    let sources: SourceRecord[] = []
    await attempt('trees of sources', async () => (sources = await readSources()))
    if (!sources.length && !catalogue.SourceUpdatedAt) return
    const byType = groupBy(sources, 'type')
    const made = Object.entries<readonly number[]>(fields).map(([field, types]) => [
      field,
      sourceTree(types.flatMap(type => byType[type] ?? [])),
    ])
    trees.value = Object.fromEntries(made)
  }
  makeTrees()
  watch(() => catalogue.SourceUpdatedAt, makeTrees)
  catalogue.get_sources()

  return trees
}

export type SourceTrees = ReturnType<typeof useSourceTrees>
