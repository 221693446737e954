import { Hono } from 'hono'
import { signedIn } from '../accounts/sessions'
import type { ServerEnv } from '../data'
import { readForm } from '../form'

/** The rows that changed after the newest one that the device has; all of them for a device without any. */
export function changedSince<Row extends { updated_at: string }>(rows: Row[], mark: string | undefined) {
  const time = Date.parse(mark ?? '')
  return Number.isNaN(time) ? rows : rows.filter(row => Date.parse(row.updated_at) > time)
}

export const catalogue = new Hono<ServerEnv>().post('/sources', signedIn, async c => {
  const { LastUpdated } = await readForm(c)
  return c.json(changedSince(c.var.data.sources, LastUpdated))
})
