/*
 * Takes a posted census record and adds it to the archive. The request passes the kind, the
 * author's access, the search for a repeat, the field rules and the photo, in this order. Files
 * are stored and the record is added only after all of these, so a refusal leaves nothing behind.
 * The later checks count on refuse and refuseFields not returning.
 */
import { Hono } from 'hono'
import { datetime_valid, NumberValid, required, type Rules } from '@/core/values/validators'
import type { UserRecord } from '@/core/values/userRecord'
import { familyOf } from '@/reports/sent/reportTypes'
import { signedIn } from '../accounts/sessions'
import type { Data, ServerEnv } from '../data'
import { readForm, type Form } from '../form'
import { readJson } from '../json'
import { refuse, refuseFields } from '../refusals'
import type { PostedFile } from '../reports/filing'
import { entryOf, signatureOf } from '../reports/thread'
import { levelsOf } from '../reports/levels'
import { allKinds, type Kind } from '../reports/kinds'
import { storeFile } from '../storage'
import { checkForm } from '../validation'

const kinds = allKinds.filter(({ code }) => familyOf(code) === 'census')
/**
 * The route matches only the urls of census kinds, as in {wells|founts}. The cast changes nothing
 * at run time; it gives the types a plain parameter name.
 */
const path = `/:kind{${kinds.map(({ url }) => url).join('|')}}/store` as '/:kind/store'

/**
 * Patterns must bring their own ^ and $, or a part of the value would satisfy them. They must not
 * carry the g flag, with which test would remember its position from one request to the next.
 */
const written = (pattern: RegExp) => (value: unknown) => pattern.test(String(value))
const degrees = { required, number_valid: NumberValid(true, -180, 180) }

/**
 * Only the key depends on the kind: a report_key of "Well" asks for "Well_" and ten letters, so a
 * well's key is refused elsewhere. For matches, "[]" fails because it has no list named other.
 */
const rulesOf = ({ report_key }: Kind): Rules<Form> => ({
  db_key: { required, in_array: written(new RegExp(`^${report_key}_[A-Za-z]{10}$`)) },
  brc: { required, in_array: written(/^\d{17}$/) },
  rpt_at: { required, datetime_valid },
  rnd: { required, in_array: written(/^\d{5}$/) },
  ulg: degrees,
  ult: degrees,
  prs: { required, number_valid: NumberValid() },
  matches: { in_array: value => Array.isArray(readJson<{ other: unknown }>(String(value))?.other) },
})

const registered = 10

/** Lists a posted record, which waits for its first review. */
export function fileCensusRecord(
  data: Data,
  author: UserRecord,
  kind: Kind,
  form: Form,
  files: PostedFile[],
) {
  // Asking for a field also stores its files, so ask once for each. photoOf stores them all too,
  // but keeps only the first path, or null when there is none.
  const store = (name: string) =>
    files.flatMap(({ field, file }) => (field === name ? storeFile(data, file) : []))
  const photoOf = (name: string) => store(name)[0] ?? null
  // One moment in milliseconds serves as id, creation time and time of the first entry, so the
  // three agree.
  const moment = data.archive.nextMoment()
  const created_at = new Date(moment).toISOString()
  // The db_key gets into the archive only through the spread form, and the search for repeats
  // relies on finding it there.
  data.archive.add(kind, {
    ...form, // first, so that no answer can pass for what the server says itself
    id: moment, // which no other record shares
    user_id: author.id,
    user: signatureOf(author),
    lvl: registered,
    created_at,
    updated_at: created_at,
    img: photoOf('img'),
    source_img: photoOf('source_img'),
    flow_img: photoOf('flow_img'),
    documents: store('Files[]').map(url => ({ url })),
    matches: readJson(form.matches),
    robots: [entryOf(author, moment, 'Registered', { subject: levelsOf(kind).labelOf(registered) })],
  })
}

/** A device that got no answer sends the same record again: it is listed once, and answered every time. */
export const censusRecords = new Hono<ServerEnv>().post(path, signedIn, async c => {
  const { data, session } = c.var
  const author = session.account.record
  const kind = kinds.find(({ url }) => url === c.req.param('kind')) ?? refuse(404)
  // An account without an access list is refused like one that lacks this right.
  if (!author.access?.includes(`${kind.access}_C`)) refuse(403)

  const fields = await readForm(c)
  // Comes before the checks, so a repeat is answered even if its other fields would now be
  // refused. Keys are compared within one kind only.
  if (data.archive.reportsOf(kind).some(({ db_key }) => db_key === fields.db_key)) return c.json({})

  checkForm(fields, rulesOf(kind))
  // Going through the entries keeps every file of a repeated field such as "Files[]"; text values
  // drop out.
  const files = [...(await c.req.formData())].flatMap(([field, file]) =>
    file instanceof File ? [{ field, file }] : [],
  )
  // A form can send an empty file where none was chosen, hence the look at the size.
  if (!files.some(({ field, file }) => field === 'img' && file.size))
    refuseFields({ img: 'عکس اعتبارسنجی پیوست نشده است' })
  fileCensusRecord(data, author, kind, fields, files)
  return c.json({})
})
