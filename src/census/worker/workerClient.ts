/*
 * Turns calls to a worker into promises. `call` files the two ends of each promise under a fresh
 * id and posts the request, and `receive` settles the promise filed under the reply's id, so
 * replies may come in any order. `forget` rejects whatever is still open and drops the worker,
 * which is why a later call starts another.
 */
import { buffersIn, type AnswerOf, type Calls, type WorkerReply } from './messages'

interface OpenCall {
  resolve: (result: never) => void
  reject: (error: unknown) => void
}

/**
 * Calls the functions of a worker, which starts with the first call. When it breaks down, all open calls fail, and
 * the next one starts a new worker.
 */
export function createWorkerClient<All extends Calls>(start: () => Worker) {
  const open = new Map<number, OpenCall>()
  let worker: Worker | undefined
  let lastId = 0

  function receive({ data }: MessageEvent<WorkerReply>) {
    const call = open.get(data.id)
    // Each call is settled once. A reply whose call has already been failed finds no entry here
    // and is passed over.
    open.delete(data.id)
    if (data.ok) call?.resolve(data.result as never)
    else call?.reject(new Error(data.error || 'Worker error'))
  }

  function forget(reason: unknown) {
    worker = undefined
    open.forEach(({ reject }) => reject(reason))
    open.clear()
  }

  function startWorker() {
    const started = start()
    started.onmessage = receive
    started.onerror = ({ error, message }) => forget(error ?? new Error(message || 'The worker failed.'))
    return started
  }

  return {
    call: <Name extends keyof All & string>(type: Name, ...[payload]: Parameters<All[Name]>) =>
      new Promise<AnswerOf<All, Name>>((resolve, reject) => {
        const id = ++lastId
        open.set(id, { resolve, reject })
        worker ??= startWorker()
        worker.postMessage({ id, type, payload }, buffersIn(payload))
      }),
    terminate() {
      worker?.terminate()
      forget(new Error('The worker was ended.'))
    },
  }
}
