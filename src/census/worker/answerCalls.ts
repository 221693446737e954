import type { Calls, WorkerReply, WorkerRequest } from './messages'

/** Arrays of numbers change hands instead of being copied. */
const buffersIn = (result: unknown) =>
  Object.values(Object(result))
    .filter(ArrayBuffer.isView)
    .map(({ buffer }) => buffer)

/** Lets the page call these functions. It runs in the worker; a failure is an answer too. */
export function answerCalls(calls: Calls) {
  const reply = (message: WorkerReply, buffers: Transferable[] = []) =>
    postMessage(message, { transfer: buffers })

  async function answer({ type, payload = {} }: WorkerRequest) {
    if (!Object.hasOwn(calls, type)) throw new Error(`Unknown worker command: ${type}`)
    return calls[type]?.(payload as never)
  }

  onmessage = async ({ data }: MessageEvent<WorkerRequest>) => {
    const { id } = data
    try {
      const result = await answer(data)
      reply({ id, ok: true, result }, buffersIn(result))
    } catch (error) {
      reply({ id, ok: false, error: (error instanceof Error && error.message) || String(error) })
    }
  }
}
