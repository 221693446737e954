import { buffersIn, type Calls, type WorkerReply, type WorkerRequest } from './messages'

/** Lets the page call these functions. It runs in the worker; a failure is an answer too. */
export function answerCalls(calls: Calls) {
  const reply = (message: WorkerReply) => postMessage(message, { transfer: buffersIn(message) })

  async function answer({ type, payload = {} }: WorkerRequest) {
    if (!Object.hasOwn(calls, type)) throw new Error(`Unknown worker command: ${type}`)
    return calls[type]?.(payload as never)
  }

  onmessage = async ({ data }: MessageEvent<WorkerRequest>) => {
    const { id } = data
    try {
      const result = await answer(data)
      reply({ id, ok: true, result })
    } catch (error) {
      reply({ id, ok: false, error: (error instanceof Error && error.message) || String(error) })
    }
  }
}
