import type { AnswerOf, DatabaseCall, DatabaseMessage, PayloadOf, SaveProgress } from './messages'

interface OpenCall {
  onProgress: (progress: SaveProgress) => void
  resolve: (answer: never) => void
  reject: (error: Error) => void
}

/**
 * Reactive records can't cross to another thread, but their plain copies can. Files stay as they are, unless `standIn`
 * gives something else for them, or for any other part.
 */
export function plainCopy(value: unknown, standIn: (part: unknown) => unknown = () => undefined): unknown {
  const other = standIn(value)
  if (other !== undefined) return other
  if (Array.isArray(value)) return value.map(part => plainCopy(part, standIn))
  if (Object.prototype.toString.call(value) !== '[object Object]') return value
  return Object.fromEntries(
    Object.entries(value as object).map(([name, part]) => [name, plainCopy(part, standIn)]),
  )
}

let requests = 0

/** Sends requests to a database worker. Each settles with the answer that carries its own id. */
export function createDatabaseClient(worker: Worker) {
  const openCalls = new Map<string, OpenCall>()
  /** Set when there is no worker, so that nobody waits for its answer. */
  let absent: Error | undefined

  worker.onmessage = ({ data }: MessageEvent<DatabaseMessage>) => {
    const call = openCalls.get(data.requestId)
    if (data.type === 'SAVE_MODELS_PROGRESS') return call?.onProgress(data)
    openCalls.delete(data.requestId)
    if (data.type === 'ERROR') call?.reject(new Error(data.error))
    else call?.resolve(data as never)
  }
  worker.onerror = ({ message }) => {
    const error = new Error(`The database worker failed: ${message ?? 'its script did not load.'}`)
    if (!message) absent = error
    openCalls.forEach(({ reject }) => reject(error))
    openCalls.clear()
  }

  return <Call extends DatabaseCall>(
    type: Call,
    payload: PayloadOf<Call>,
    onProgress: OpenCall['onProgress'] = () => {},
  ) =>
    new Promise<AnswerOf<Call>>((resolve, reject) => {
      if (absent) throw absent
      const requestId = `${Date.now()}-${++requests}`
      openCalls.set(requestId, { onProgress, resolve, reject })
      try {
        worker.postMessage({ type, payload, requestId })
      } catch {
        worker.postMessage({ type, payload: plainCopy(payload), requestId })
      }
    })
}

export type DatabaseClient = ReturnType<typeof createDatabaseClient>
