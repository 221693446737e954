import { fetchFile } from '@/core/values/fetchFile'
import { isAcceptable } from './checkAnswer'

/** Before the second and the third attempt; there is no fourth. */
const restsBetween = [1_000, 2_000]

export interface Line {
  fetch: (request: Request, options: RequestInit) => Promise<Response>
  sleep: (milliseconds: number) => Promise<void>
  /** Gives an answer as it may be kept. Throws when it isn't the file that was asked for. */
  check: (request: Request, response: Response) => Promise<Response>
}

async function fetchOnce(request: Request, { fetch, check }: Line) {
  const response = await fetchFile(request, {}, fetch)
  if (!isAcceptable(response)) throw new Error(`${response.status} for ${request.url}`)
  return check(request, response)
}

/** Fetches a file in at most three attempts. */
export async function fetchRetry(request: Request, line: Line) {
  for (const rest of restsBetween) {
    try {
      return await fetchOnce(request, line)
    } catch {
      await line.sleep(rest)
    }
  }
  return fetchOnce(request, line)
}
