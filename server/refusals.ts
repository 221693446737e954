import { HTTPException } from 'hono/http-exception'
import type { ContentfulStatusCode } from 'hono/utils/http-status'

/** Ends the request with this status; the client has a message of its own for each. */
export function refuse(status: ContentfulStatusCode, answer: object = {}): never {
  throw new HTTPException(status, { res: Response.json(answer, { status }) })
}

/** Tells the user what to correct, one message a field. */
export function refuseFields(errors: Record<string, string>): never {
  refuse(422, { errors })
}
