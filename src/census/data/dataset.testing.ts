import type { Cell } from '@/census/fields/cells'
import type { DatasetType } from '@/census/fields/sourceTypes'
import { passwordKey } from '@/core/request/deviceSecret'
import { readDataset } from './readDataset'

/** A text that arrives in portions of so many signs. */
export function arriving(text: string, portion = 1000) {
  const portions = text.match(new RegExp(`[^]{1,${portion}}`, 'g')) ?? []
  return new ReadableStream<string>({
    start(controller) {
      for (const part of portions) controller.enqueue(part)
      controller.close()
    },
  })
}

/** A dataset as the app holds it, from its rows. */
export const datasetOf = (type: DatasetType, columns: string[], rows: Cell[][]) =>
  readDataset(arriving(JSON.stringify({ columns, rows })), type)

/** The file of a dataset, as a server would publish it. */
export async function fileOf(
  columns: string[],
  rows: Cell[][],
  { password = 'رمز', packing = 'gzip' as CompressionFormat } = {},
) {
  const text = new Blob([JSON.stringify({ columns, rows })]).stream()
  const packed = await new Response(text.pipeThrough(new CompressionStream(packing))).arrayBuffer()
  const iv = crypto.getRandomValues(new Uint8Array(12))
  const key = await passwordKey(password, ['encrypt'])
  return new Blob([iv, await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, packed)])
}
