import type { AxiosResponse } from 'axios'

/** What to correct, by field. */
export type Corrections = Record<string, string>

/** Fields that any answer may carry beside its own. */
export interface Answer {
  toast?: [kind: string, message: string]
  /** The screen that the app opens next. */
  goto?: string
  errors?: Corrections
}

/** Stands for what only a web page can have sent: our server answers in JSON or not at all. */
export const notOurs = Symbol('no answer of our server')

export function parseAnswer(body: unknown): unknown {
  if (typeof body !== 'string' || !body.trim()) return body
  try {
    return JSON.parse(body)
  } catch {
    return notOurs
  }
}

export function answerOf(response?: AxiosResponse): Answer {
  return response?.data && typeof response.data === 'object' ? response.data : {}
}

/** Nothing when the server has refused for another reason than what was entered, or not at all. */
export const correctionsOf = (response?: AxiosResponse) =>
  response?.status === 422 ? answerOf(response).errors : undefined
