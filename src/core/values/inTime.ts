import { sleep } from './sleep'

/** Stops waiting for work that takes too long; the work itself goes on. */
export function inTime<Result>(work: Promise<Result>, patience: number) {
  const tooLate = sleep(patience).then((): never => {
    throw new Error(`No end within ${patience / 1000} seconds.`)
  })
  return Promise.race([work, tooLate])
}
