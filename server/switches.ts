import { Hono } from 'hono'
import { resetData, type ServerEnv } from './data'
import type { Fault } from './faults'

/** For tests and development: POST a fault as JSON, DELETE them all, read the reports, or begin anew with fresh data. */
export const switches = new Hono<ServerEnv>()
  .post('/faults', async c => {
    c.var.data.faults.push(await c.req.json<Fault>())
    return c.json(c.var.data.faults)
  })
  .delete('/faults', c => {
    c.var.data.faults = []
    return c.json([])
  })
  .get('/reports', c => c.json(c.var.data.reports))
  .post('/reset', c => {
    resetData(c.var.data)
    return c.json({})
  })
