import BareDatabase from './bareDatabase.testing?worker'
import type { TableName } from './schema'

const worker = new BareDatabase()
const nextAnswer = () =>
  new Promise<number>(resolve => (worker.onmessage = ({ data }: MessageEvent<number>) => resolve(data)))
const started = nextAnswer()

/** For benchmarks: the milliseconds in which this machine, at best, saves rows to a table, or reads them back. */
export async function bareTime(table: TableName, rows?: object[]) {
  await started
  worker.postMessage({ table, rows })
  return nextAnswer()
}
