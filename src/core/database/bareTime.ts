import BareDatabase from './bareDatabase?worker'

const worker = new BareDatabase()
const nextAnswer = () =>
  new Promise<number>(resolve => (worker.onmessage = ({ data }: MessageEvent<number>) => resolve(data)))
const started = nextAnswer()

/** For benchmarks: the milliseconds in which this machine, at best, saves the given rows, or reads them back. */
export async function bareTime(rows?: object[]) {
  await started
  worker.postMessage(rows)
  return nextAnswer()
}
