import { Hono } from 'hono'
import { in_array, required, type Rules } from '@/core/values/validators'
import type { RightCode } from '@/reference/rights'
import { signedIn } from '../accounts/sessions'
import type { ServerEnv } from '../data'
import { readFiles, readForm, type Form } from '../form'
import { readJson } from '../json'
import { refuse } from '../refusals'
import { checkForm } from '../validation'
import type { Report } from './reports'

/** The drilling or the test of a well, as it was saved last. */
export interface Project extends Report {
  /** How often it was saved. */
  saves: number
}

/** Who may save what. */
const rightByKind = {
  Excavations: 'Ground_Excavation_C',
  Pumps: 'Ground_Pump_C',
} satisfies Record<string, RightCode>
const path = `/App/:kind{${Object.keys(rightByKind).join('|')}}` as '/App/:kind'

const rules: Rules<Form> = {
  db_key: { required, in_array: value => /^[A-Za-z]{15}$/.test(String(value)) },
  submit_type: { required, in_array: in_array(['Temporary', 'Final']) },
  total_data: { required, in_array: value => typeof readJson(String(value)) === 'object' },
}

/** All saves of a project are one record: the last one takes the place of those before it. */
export const projects = new Hono<ServerEnv>().post(path, signedIn, async c => {
  const { data, session } = c.var
  const kind = c.req.param('kind') as keyof typeof rightByKind
  const { id, access } = session.account.record
  if (!access?.includes(rightByKind[kind])) refuse(403)

  const fields = await readForm(c)
  checkForm(fields, rules)
  const former = data.projects.find(project => project.fields.db_key === fields.db_key)
  if (former && former.user_id !== id) refuse(403)

  const files = (await readFiles(c)).map(({ field, file: { name, size } }) => ({ field, name, size }))
  const created_at = former?.created_at ?? new Date().toISOString()
  const project = { kind, user_id: id, created_at, fields, files, saves: (former?.saves ?? 0) + 1 }
  data.projects = [...data.projects.filter(other => other !== former), project]
  return c.json({})
})
