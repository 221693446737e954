/*
 * Takes what curators post of a day at their stations and merges it into one listed day per
 * station and date. The handler finds the station among those of the account, then the kind and
 * the readings, and lets `checkPost` end the request before anything is written. After that it
 * finds or begins the day, files a new theft, merges the readings and stores new files. The
 * archive holds the day that reviewers see, while `data.reports` keeps each accepted post as it
 * came.
 */
import { Hono } from 'hono'
import { isSame, pickKeys } from '@/core/values/records'
import type { UserRecord } from '@/core/values/userRecord'
import { ValidationMessages } from '@/core/values/validationMessages'
import {
  NumberValid,
  dateCheck,
  datetime_valid,
  failuresOf,
  required,
  type Rules,
} from '@/core/values/validators'
import { curatorKinds, type CuratorKind, type Reading } from '@/surface/curators/curatorKinds'
import { answersIn, prefixed, readingIn } from '@/surface/curators/readingTable'
import { addRequiredRules } from '@/ui/forms/formEngine'
import { signedIn } from '../accounts/sessions'
import type { Data, ServerEnv } from '../data'
import { readForm, type Form } from '../form'
import { readJson } from '../json'
import type { Source } from '../places/sourceCatalogue'
import { refuse, refuseFields } from '../refusals'
import { storeFile } from '../storage'
import { deviceTimeText } from '../times'
import { sourceFields, type ArchivedReport } from './archive'
import { fileReport, type PostedFile } from './filing'
import { kindAt, type Kind } from './kinds'
import { signatureOf } from './thread'

const kinds: CuratorKind[] = Object.values(curatorKinds)
/**
 * The list is the first part of the address, so `/rain_curators/store` gives `rain_curators`. The
 * route matches these names alone.
 */
const lists = kinds.map(({ url }) => url.split('/')[1])
const path = `/:list{${lists.join('|')}}/store` as '/:list/store'

const degrees = { required, number_valid: NumberValid(true, -180, 180) }

/** When and where a reading was taken, by the device. */
const stampRules: Rules<Form> = {
  rpt: { required, datetime_valid },
  time: { required, number_valid: NumberValid() },
  lng: degrees,
  lat: degrees,
  acc: { required, number_valid: NumberValid() },
}

/** What is wrong with a reading, by the names of the posted fields. The form's own rules decide. */
function errorsIn(form: Form, reading: Reading): Form {
  // A field is required only if the form both demands and shows it under the given answers. Two
  // sets of rules run, the form's and the stamp's; where a field fails more than once, the last
  // message stays. The names get their prefix back at the end, so `rl` is reported as `m_rl`.
  const answers = answersIn(form, reading)
  const fields = reading.form.fieldsAfter(answers)
  const isAsked = (name: string) => fields[name]?.required && fields[name].shown
  const failures = [
    ...failuresOf(answers, addRequiredRules(answers, reading.form.rules, isAsked)),
    ...failuresOf(readingIn(form, reading) as Form, stampRules),
  ]
  const messages = failures.map(({ $property, $validator }) => [
    $property,
    [fields[$property]?.label, ValidationMessages[$validator]].filter(Boolean).join(': '),
  ])
  return prefixed(reading, Object.fromEntries(messages)) as Form
}

/** What a curator has posted of a day. */
interface DayPost {
  form: Form
  /** The readings that are in it. */
  readings: Reading[]
  theft?: string
  files: PostedFile[]
}

/**
 * The time of a reading tells a correction, which keeps it, from a second reading of somebody who doesn't know of the
 * first. That must not take its place.
 */
const isTaken = (form: Form, reading: Reading, day: object = {}) => {
  const { lvl, rpt } = readingIn(day, reading)
  // A missing level becomes NaN, which is not above 0, so a day without this reading is open, just
  // like one with level 0.
  return Number(lvl) > 0 && rpt !== readingIn(form, reading).rpt
}

/**
 * Gathers the errors of all fields before refusing, so the curator sees them together. It returns
 * only if there are none.
 */
function checkPost({ form, readings, theft, files }: DayPost, url: string, day?: object) {
  const errors: Form = Object.assign({}, ...readings.map(reading => errorsIn(form, reading)))
  for (const reading of readings)
    if (isTaken(form, reading, day))
      errors[`${reading.prefix}rpt`] = `قرائت ${reading.word} این روز پیش از این ثبت شده است`
  // `1001_2025-08-03` splits into the station, which must equal `source_id`, and the date of the
  // day.
  const [station, date = ''] = (form.db_key ?? '').split('_')
  if (form.url !== url) errors.url = 'مسیر گزارش صحیح نیست'
  if (station !== form.source_id || !dateCheck(date)) errors.db_key = 'تاریخ برداشت صحیح نیست'
  if (theft && !readJson(theft)) errors.Theft = 'گزارش تخریب یا سرقت صحیح نیست'
  if (theft && !files.length) errors.Files = 'مدارک و مستندات پیوستی بارگذاری نشده است'
  if (!readings.length && !files.length) errors.form = 'هیچ کدام از فرمهای اطلاعاتی کامل نیست'
  if (Object.keys(errors).length) refuseFields(errors)
}

const knownDay = ({ archive }: Data, kind: Kind, id_date: string) =>
  archive.reportsOf(kind).find(day => day.id_date === id_date)

/** Begins the day, as its reviewers have it listed, with its first post. */
function beginDay({ archive }: Data, kind: Kind, author: UserRecord, station: Source, id_date: string) {
  // Serves as id and as time of creation. Moments always rise, so two days begun in the same
  // millisecond still get different ids.
  const moment = archive.nextMoment()
  const created_at = new Date(moment).toISOString()
  const day: ArchivedReport = {
    id: moment,
    id_date,
    date: id_date.split('_')[1],
    user_id: author.id,
    user: signatureOf(author),
    source: sourceFields(station),
    created_at,
    updated_at: created_at,
    robots: [],
  }
  archive.add(kind, day)
  return day
}

/** A reading as it is listed. What reviewers said of it holds as long as its answers stay. */
function listedReading({ form }: DayPost, day: ArchivedReport, reading: Reading, dvc: string) {
  // The order of the spreads matters: these values replace any level or approval that was posted,
  // and what reviewers said replaces these if the answers are the same. A reading at level 7 stays
  // at 7 when it is sent again, and falls back to 2 with its approvals emptied when an answer
  // differs.
  const review = { lvl: 2, o_a: null, e_a: null, m_a: null }
  const isUnchanged = isSame(answersIn(form, reading), answersIn(day, reading))
  const said = isUnchanged ? pickKeys(readingIn(day, reading), Object.keys(review)) : {}
  return prefixed(reading, { ...readingIn(form, reading), dvc, ...review, ...said })
}

/** The days of the curators' own stations. A day grows with its posts, and what arrives again changes nothing. */
export const curatorPosts = new Hono<ServerEnv>().post(path, signedIn, async c => {
  const { data, session } = c.var
  const { record: author, holds } = session.account
  const list = c.req.param('list')
  const form = await readForm(c)
  const { source_id = '', db_key = '' } = form
  // An account without stations finds none here and is refused with 403 below.
  const station = holds.Stations?.find(({ id }) => String(id) === source_id)
  const kind = station && kindAt(list, station.type)
  const { readings } = kinds.find(kind => kind.url === `/${list}/store`) ?? refuse(404)
  if (!station || !kind) return refuse(403)

  // A reading counts as posted once its `rpt` field is there, even if empty, so that an empty time
  // is reported and not passed over.
  const post: DayPost = {
    form,
    readings: readings.filter(({ prefix }) => `${prefix}rpt` in form),
    theft: form.Theft ?? form.TheftData,
    files: [...(await c.req.formData())].flatMap(([field, file]) =>
      file instanceof File ? [{ field, file }] : [],
    ),
  }
  // Looked up before the check but not begun yet: a refused post must not leave an empty day in
  // the lists.
  const known = knownDay(data, kind, db_key)
  checkPost(post, `/${list}/store`, known)

  const files = post.files.map(({ field, file: { name, size } }) => ({ field, name, size }))
  // A file has arrived before if an earlier post of the same `db_key` had one of that name. This
  // has to be read before the post itself is added to `data.reports`, or its own files would count
  // as old.
  const earlier = data.reports.flatMap(({ fields, files }) => (fields.db_key === db_key ? files : []))
  const newFiles = post.files.filter(({ file }) => !earlier.some(({ name }) => name === file.name))
  const day = known ?? beginDay(data, kind, author, station, db_key)
  const moment = data.archive.nextMoment()
  // Compares with the theft the day already has, so it must run before the day takes over the new
  // one. A repeated post files nothing.
  if (post.theft && post.theft !== day.Theft)
    fileReport(data, author, list, { source_id, Theft: post.theft, rpt_at: deviceTimeText(moment) }, newFiles)
  // Changes the object that the archive holds, so the lists show it without another `add`. The
  // readings are worked out before the assignment begins and so still compare with the day's
  // former answers.
  Object.assign(day, ...post.readings.map(reading => listedReading(post, day, reading, session.device.id)), {
    Theft: post.theft ?? day.Theft,
    docs: [day.docs ?? [], newFiles.map(({ file }) => storeFile(data, file))].flat(),
    updated_at: new Date(moment).toISOString(),
  })
  // Repeated posts are kept here too, with names and sizes in place of the files' contents.
  data.reports.push({ kind: list, user_id: author.id, created_at: day.updated_at, fields: form, files })
  return c.json(day)
})
