/** What a worker can be asked: functions by name, each with one payload or none. */
export type Calls = Record<string, (payload: never) => unknown>

export type AnswerOf<All extends Calls, Name extends keyof All> = Awaited<ReturnType<All[Name]>>

export interface WorkerRequest {
  id: number
  type: string
  payload?: object
}

/** Exactly one for each request, under its id. */
export type WorkerReply = { id: number } & ({ ok: true; result: unknown } | { ok: false; error: string })

/** Arrays of numbers change hands between threads instead of being copied. */
export function buffersIn(message: unknown): ArrayBuffer[] {
  if (ArrayBuffer.isView(message)) return [message.buffer as ArrayBuffer]
  return message && typeof message === 'object' ? Object.values(message).flatMap(buffersIn) : []
}
