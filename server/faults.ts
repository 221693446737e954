import type { HttpBindings } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import { createMiddleware } from 'hono/factory'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { setTimeout } from 'node:timers/promises'
import type { ServerEnv } from './data'
import { refuse, refuseFields } from './refusals'

/** What can go wrong on the way to a real server and back. */
export interface Fault {
  /** As the app posts to it, such as "/sources". */
  path: string
  /**
   * A status refuses the request. The others carry it out: "slow" answers late, "silence" never does, and
   * "page" answers with a web page in place of data, as the sign-in page of a hotel's network would.
   */
  answer: ContentfulStatusCode | 'slow' | 'silence' | 'page'
  /** What 422 has to say, by field. */
  errors?: Record<string, string>
  /** How many requests it meets; all of them when left out. */
  times?: number
  /** How late "slow" answers. */
  seconds?: number
}

function takeFault(faults: Fault[], path: string) {
  const index = faults.findIndex(fault => fault.path === path)
  const fault = faults[index]
  if (fault?.times && --fault.times === 0) faults.splice(index, 1)
  return fault
}

/** Begins an answer and hangs up. Without the beginning, a browser would quietly post the same again. */
function hangUp({ outgoing }: HttpBindings) {
  outgoing.writeHead(200, { 'Content-Length': 2 })
  outgoing.write('{', () => outgoing.destroy())
  return RESPONSE_ALREADY_SENT
}

export const faults = createMiddleware<ServerEnv>(async (c, next) => {
  const fault = takeFault(c.var.data.faults, c.req.path.replace(/^\/api/, ''))
  if (fault?.answer === 422) return refuseFields(fault.errors ?? { fault: 'سرور این اطلاعات را نپذیرفت' })
  if (typeof fault?.answer === 'number') return refuse(fault.answer)

  await next()
  if (fault?.answer === 'slow') await setTimeout((fault.seconds ?? 5) * 1000)
  if (fault?.answer === 'silence') c.res = hangUp(c.env)
  if (fault?.answer === 'page') c.res = c.html('<!doctype html><title>Sign in to the network</title>')
})
