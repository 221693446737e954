import { existsSync, mkdirSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { DatasetType } from '@/census/fields/sourceTypes'
import { datasetFile } from '../server/census/datasetFile'
import { createDataset } from '../server/census/rows'

/** A dataset file of any size. It is written when it is first asked for; gives its path below the project. */
export function censusFile(type: DatasetType, province: string, count: number, seed = 1404) {
  const path = `.cache/census/${type}-${province}-${count}-${seed}.vesk`
  if (!existsSync(path)) {
    mkdirSync(dirname(path), { recursive: true })
    writeFileSync(path, datasetFile(createDataset(type, province, count, seed)))
  }
  return path
}

// By hand: npx tsx --tsconfig tsconfig.node.json scripts/censusFile.ts Well 11 300000
if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const [type, province = '11', count, seed] = process.argv.slice(2)
  console.log(censusFile(type as DatasetType, province, Number(count) || 4000, Number(seed) || undefined))
}
