import { lookUp } from '@/core/tables/codeTable'
import { groupBy } from '@/core/values/records'
import type { SourceRecord } from '@/reference/sourceRecord'
import { Studies } from '@/reference/studyAreas'
import type { TreeNode } from '@/reference/treeNode'

/** Sources under their study areas. An area may have the number of a source, so its id says what it is. */
export const sourceTree = (sources: readonly SourceRecord[]): TreeNode[] =>
  Object.entries(groupBy(sources, 'study')).map(([area, found]) => ({
    id: `area ${area}`,
    label: lookUp(Studies, area) ?? 'محدوده نامشخص',
    children: found.map(({ id, name }) => ({ id: String(id), label: String(name || id) })),
  }))

/** The study areas of a province, each once. */
export const areaTree = (areas: readonly string[] = []): TreeNode[] =>
  [...new Set(areas)].map(id => ({ id, label: lookUp(Studies, id) ?? id }))
