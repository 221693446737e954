/*
 * Stores inspectors' visits in memory and turns their tasks into tasks of the server. A known
 * db_key is answered at once with the earlier visit. A new one must pass the field rules, name a
 * source of the catalogue and bring a photo before anything is kept, so a refused visit leaves
 * neither tasks nor a record.
 */
import { Hono } from 'hono'
import { datetime_valid, NumberValid, required, type Rules } from '@/core/values/validators'
import { VisitTitles } from '@/core/tables/visits'
import { signedIn } from '../accounts/sessions'
import type { ServerEnv } from '../data'
import { readForm, type Form } from '../form'
import { readJson } from '../json'
import { refuseFields } from '../refusals'
import { keepTasks } from '../reports/tasks'
import { checkForm } from '../validation'

/** An inspector's visit as it was posted. */
export interface Visit {
  id: number
  user_id: number | string | undefined
  fields: Form
  /** The names of the fields that came with a photo or a document. */
  files: string[]
}

const written = (pattern: RegExp) => (value: unknown) => pattern.test(String(value))
const degrees = { required, number_valid: NumberValid(true, -180, 180) }

/**
 * Object.hasOwn keeps inherited names such as "toString" from passing as a form_type. A rand_str
 * looks like "3 - 0 - 7 - 7 - 1".
 */
const rules: Rules<Form> = {
  db_key: { required, in_array: written(/^[gwv]_[A-Za-z]{15}$/) },
  report_time: { required, datetime_valid },
  form_type: { required, in_array: value => Object.hasOwn(VisitTitles, value) },
  rand_str: { required, in_array: written(/^\d( - \d){4}$/) },
  status: { required },
  longitude: degrees,
  latitude: degrees,
  information: { in_array: value => Boolean(readJson(value)) },
}

/** A device that got no answer sends the same visit again: it is stored once, and answered every time. */
export const visits = new Hono<ServerEnv>().post('/reports/create', signedIn, async c => {
  const { data, session } = c.var
  const fields = await readForm(c)
  // The answer repeats the posted fields except information. First post and repeat both go through
  // here, which keeps their answers equal.
  const modelOf = ({ id, fields: { information: _, ...listed } }: Visit) => ({ id, ...listed })
  const earlier = data.visits.find(visit => visit.fields.db_key === fields.db_key)
  if (earlier) return c.json({ Model: modelOf(earlier) })

  checkForm(fields, rules)
  // Form values are text, so the ids of the catalogue are compared as text.
  if (!data.sources.some(({ id }) => String(id) === fields.source_id))
    refuseFields({ source_id: 'منبعی انتخاب نشده است' })
  // Only the field names are kept, not the contents. An empty file counts as not sent.
  const files = [...(await c.req.formData())].flatMap(([field, file]) =>
    file instanceof File && file.size ? [field] : [],
  )
  if (!files.includes('cover_image')) refuseFields({ cover_image: 'عکس اعتبارسنجی بارگذاری نشده است' })

  keepTasks(data, fields, fields.report_time)
  // Counting gives the first visit id 1. Ids stay unique only as long as no visit is removed from
  // the list.
  const visit: Visit = { id: data.visits.length + 1, user_id: session.account.record.id, fields, files }
  data.visits.push(visit)
  return c.json({ Model: modelOf(visit) })
})
