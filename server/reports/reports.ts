/*
 * Takes the reports that operators send from their devices. A post passes the right of its author,
 * the search for an earlier copy and the checks of its form before anything is written. Then its
 * tasks are kept, the post itself is recorded, and it is filed together with the contents of its
 * files. The record of the post is what later lets a repeated one be recognised.
 */
import { Hono } from 'hono'
import { NumberValid, datetime_valid, required, type Rules } from '@/core/values/validators'
import type { CodeTable } from '@/core/tables/codeTable'
import type { RightCode } from '@/reference/rights'
import { signedIn } from '../accounts/sessions'
import type { Data, ServerEnv } from '../data'
import { readFiles, readForm, type Form } from '../form'
import { readJson } from '../json'
import { refuse, refuseFields } from '../refusals'
import { checkForm } from '../validation'
import { fileReport } from './filing'
import { keepTasks } from './tasks'

/** An operator's report as it was posted. */
export interface Report {
  /** Such as "evaporations". */
  kind: string
  user_id: number | string | undefined
  /**
   * The server's own time; the time on the device is "rpt_at" among the fields.
   */
  created_at: string
  fields: Form
  /**
   * Names and sizes only, without the contents.
   */
  files: { field: string; name: string; size: number }[]
}

/** Who may report what: one of these rights is enough. */
const rightsByKind = {
  hydrometries: ['Surface_Hydrometry_C'],
  evaporations: ['Surface_Evaporation_C'],
  rains: ['Surface_Rain_C'],
  storages: ['Surface_Storage_C'],
  snows: ['Surface_Snow_C'],
  loggers: ['Surface_Logger_C'],
  repairs: ['Surface_Repair_C'],
  mappings: ['Surface_Mapping_C'],
  observations: ['Ground_Observation_C'],
  qualities: ['Quality_Well_C', 'Quality_Aqueduct_C', 'Quality_Fount_C'],
  quantities: ['Quantity_Well_C', 'Quantity_Aqueduct_C', 'Quantity_Fount_C'],
} satisfies CodeTable<readonly RightCode[]>
/**
 * Built from the table above, so a kind that is missing there doesn't match the route at all.
 */
const path = `/:kind{${Object.keys(rightsByKind).join('|')}}/store` as '/:kind/store'

/**
 * Give it patterns without the "g" flag: "test" would otherwise remember its position between
 * calls.
 */
const written = (pattern: RegExp) => (value: unknown) => pattern.test(String(value))
const degrees = { required, number_valid: NumberValid(true, -180, 180) }

const isList = (value: unknown) => Array.isArray(readJson(String(value)))

/**
 * The key is a number, an underscore and ten letters, such as "11_AbcdefghiK". The presence code
 * must have all five digits, so "1234" fails and "01234" passes.
 */
const rules: Rules<Form> = {
  db_key: { required, in_array: written(/^\d+_[A-Za-z]{10}$/) },
  rpt_at: { required, datetime_valid },
  rnd: { required, in_array: written(/^\d{5}$/) },
  lng: degrees,
  lat: degrees,
  prs: { required, number_valid: NumberValid() },
  offline_tasks: { in_array: isList },
  tasks: { in_array: isList },
}

/** The names of tabs alone begin with a capital, beside the samples. */
const tabsOf = (fields: Form) => Object.keys(fields).filter(name => /^[A-Z]/.test(name) && name !== 'Samples')

/**
 * The checks run from the single fields to the report as a whole, and the first that fails ends
 * the request.
 */
function checkReport(data: Data, path: string, fields: Form, files: Report['files']) {
  checkForm(fields, rules)
  if (fields.url !== path) refuseFields({ url: 'مسیر گزارش صحیح نیست' })
  // The form holds text and the catalogue numbers, so they are compared as text.
  if (!data.sources.some(({ id }) => String(id) === fields.source_id))
    refuseFields({ source_id: 'ایستگاه یا منبع انتخاب نشده است' })
  const tabs = tabsOf(fields)
  // "every" is true for an empty list, so the length has to be asked first. One unreadable tab
  // refuses the whole report.
  if (!tabs.length || !tabs.every(name => readJson(fields[name])))
    refuseFields({ form: 'هیچ کدام از فرمهای اطلاعاتی کامل نیست' })
  // A photo of size 0 counts as none.
  if (!files.some(({ field, size }) => field === 'img' && size))
    refuseFields({ img: 'عکس اعتبارسنجی پیوست نشده است' })
}

/** A device that got no answer sends the same report again: it is stored once, and answered every time. */
export const reports = new Hono<ServerEnv>().post(path, signedIn, async c => {
  const { data, session } = c.var
  const kind = c.req.param('kind') as keyof typeof rightsByKind
  const author = session.account.record
  if (!rightsByKind[kind].some(right => author.access?.includes(right))) refuse(403)

  const fields = await readForm(c)
  // Must stay ahead of "keepTasks", or a repeated post would add its tasks a second time.
  if (data.reports.some(report => report.fields.db_key === fields.db_key)) return c.json({})

  const posted = await readFiles(c)
  const files = posted.map(({ field, file: { name, size } }) => ({ field, name, size }))
  checkReport(data, `/${kind}/store`, fields, files)
  keepTasks(data, fields, fields.rpt_at)
  data.reports.push({ kind, user_id: author.id, created_at: new Date().toISOString(), fields, files })
  // Gets "posted" rather than "files", because only the former still has the contents.
  fileReport(data, author, kind, fields, posted)
  return c.json({})
})
