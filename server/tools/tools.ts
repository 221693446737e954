/*
 * Serves the tools: a list by kind, the registration of a new tool, and one route for every action
 * on an existing one. That route looks the action up in a table, whose functions take the whole
 * request and return the answer. Most are wrapped by managed, which checks rights, works out the
 * new fields and adds a line to the thread; change then writes them to the stored tool. Invalid
 * input is refused before the tool is written, and the key of a request is noted only at the end,
 * so a refused one can be sent again.
 */
import { Hono } from 'hono'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { toNumber } from '@/core/values/numbers'
import { readPropellers } from '@/core/values/propellerRating'
import { calibrationQuestions } from '@/tools/calibration/calibrationQuestions'
import { isClosed } from '@/tools/calibration/ratingRanges'
import { placeQuestions } from '@/tools/place/placeQuestions'
import { handOverQuestions, isHandedOut, type HolderType } from '@/tools/record/handOverQuestions'
import { GroupNames, mayKeepTools, readKind, type ToolKind } from '@/tools/toolKinds'
import { editQuestions, holderQuestions, specForm } from '@/tools/toolQuestions'
import type { HandOverEntry, ToolPlaceEntry } from '@/tools/toolRecord'
import { currentHolder, currentPlace, remainingAmount } from '@/tools/toolState'
import { signedIn } from '../accounts/sessions'
import type { Data, ServerEnv } from '../data'
import { readForm, type Form } from '../form'
import { readJson } from '../json'
import { changedSince } from '../places/catalogue'
import { refuse, refuseFields } from '../refusals'
import { checkReason, entryOf, messageOf, withoutMessage, type Posted } from '../reports/thread'
import { storeFile } from '../storage'
import { deviceTimeText } from '../times'
import { checkAnswers } from '../validation'
import { personOf, placeAt, type StoredTool } from './stock'

interface Request extends Posted {
  tool: StoredTool
  form: Form
  /** Their paths in the storage. */
  documents: string[]
}

/** Every device gets the change with its next sync. */
function change(tool: StoredTool, data: Data, fields: Partial<StoredTool>) {
  const updated_at = new Date(data.archive.nextMoment()).toISOString()
  // The stored tool itself is changed, so nothing has to be put back into the list. The new
  // updated_at comes last and wins over one among the fields.
  return { Model: Object.assign(tool, fields, { updated_at }) }
}

/** An action of those who manage the tool, with its line in the thread. */
const managed =
  (action: string, subject: string, fieldsAfter: (request: Request) => Partial<StoredTool>) =>
  (request: Request) => {
    const { tool, user, data, description } = request
    // Judged by the group that the tool has now, so an edit that moves it to another group needs
    // rights in the old one.
    if (!mayKeepTools('A', tool.group, user.access ?? [])) refuse(403)
    // May refuse; nothing has been written by then, as this only computes the fields.
    const fields = fieldsAfter(request)
    const step = entryOf(user, data.archive.nextMoment(), action, { subject, message: description })
    return change(tool, data, { ...fields, robots: [...tool.robots, step] })
  }

/**
 * The moment serves as the id too, so an entry's id and its times always agree.
 */
const stampOf = (data: Data) => {
  const moment = data.archive.nextMoment()
  const time = new Date(moment).toISOString()
  return { id: moment, created_at: time, updated_at: time }
}

/** The certificate that was posted; none where nobody has begun one. */
function certificateOf(data: Data, type: ToolKind, form: Form, fans: string | undefined, docs: string[]) {
  const answers = checkAnswers(calibrationQuestions(type, false), form)
  // The centre decides whether there is a certificate at all; without it, ratings that were posted
  // are ignored.
  if (!answers.center) return []
  const posted = readJson<unknown[]>(fans) ?? []
  const formula = readPropellers(posted)
  const numbers = new Set(formula.map(({ fan_num }) => fan_num))
  // Fewer propellers read than posted, or ranges that isClosed rejects, make the ratings
  // incomplete. An empty list passes here, as kinds other than molina may have no ratings.
  const isRated = formula.length === posted.length && formula.every(({ formula }) => isClosed(formula))
  // Two ratings with the same fan_num leave the set smaller than the list. A molina also needs as
  // many ratings as its count says: count 2 with one rating is refused.
  if (
    !isRated ||
    numbers.size < formula.length ||
    (type === 'molina' && String(formula.length) !== form.count)
  )
    refuseFields({ Fans: 'اطلاعات کالیبراسیون ناقص است' })
  // A list of one or none, so that callers can spread it in front of the older certificates.
  return [{ ...stampOf(data), ...answers, formula, docs }]
}

/** Somebody to whom a tool is handed: a colleague by the id, others by the name alone. */
function holderFrom(
  data: Data,
  type: string,
  name: string,
  user_id: string,
  delivered_at: string,
): HandOverEntry {
  const person = data.accounts.find(({ record }) => String(record.id) === user_id)?.record
  // For a colleague, the name and id of the account replace what was posted; anyone else keeps the
  // posted ones.
  return { ...stampOf(data), type, name, user_id, ...(person && personOf(person)), delivered_at }
}

/** Who gives the tool back, and who has it next. */
function handOver({ tool, form, data }: Request): Partial<StoredTool> {
  // Anything other than receiver counts as operator.
  const type: HolderType = form.type === 'receiver' ? 'receiver' : 'operator'
  const users = tool.users.filter(user => user.type === type)
  // Where isHandedOut holds, there is no holder to take the tool from, so no entry is closed
  // below.
  const holder = isHandedOut(type, tool) ? undefined : currentHolder(users)
  const answers = checkAnswers(handOverQuestions(type, tool, holder), form)
  const { user, user_id, delivered_at, return_at, amount, desc } = answers
  if (toNumber(amount) > remainingAmount(tool))
    refuseFields({ amount: 'مقدار وارد شده بیشتر از مقدار باقی مانده است' })

  // The new holder goes in front, to keep the newest first; without a name the tool is only
  // returned. An amount adds to what is consumed, 250 and 100 making 350, and leaves the operator
  // and receiver of the tool as they were.
  const next = { ...holderFrom(data, type, user, user_id, delivered_at), amount, desc }
  // Compared by identity, so the holder must be an entry of this very list. It is copied with its
  // return date, which leaves the stored history untouched until change runs.
  const returned = tool.users.map(entry => (entry === holder ? { ...entry, return_at } : entry))
  return {
    users: user ? [next, ...returned] : returned,
    ...(amount ? { consumed: toNumber(tool.consumed) + toNumber(amount) } : { [type]: user }),
  }
}

/** From where the tool goes, and where it is next. */
function move({ tool, form, data }: Request): Partial<StoredTool> {
  const now = currentPlace(tool.sources)
  const Label = now?.place ?? ''
  const answers = checkAnswers(placeQuestions(tool, { Label, OldDate: null }), form)
  const { place, installed_at, uninstalled_at, desc } = answers
  const source = data.sources.find(({ id }) => String(id) === form.source_id)
  // A null uninstalled_at marks the tool as still there. The details of a source are added only
  // where the posted id matches one.
  const next: ToolPlaceEntry = {
    ...stampOf(data),
    place,
    ...(source && placeAt(source)),
    installed_at,
    uninstalled_at: null,
    desc,
  }
  const left = tool.sources.map(entry => (entry === now ? { ...entry, uninstalled_at } : entry))
  // Without a new place the tool is just taken down: the old entry is closed and none is added.
  return { place, sources: place ? [next, ...left] : left }
}

/**
 * The keys are the action names that devices post. Those not wrapped in managed are open to anyone
 * who may see tools.
 */
const actions: CodeTable<(request: Request) => object> = {
  Refreshed: ({ tool }) => ({ Model: tool }),
  Activated: managed('Activated', 'فعالسازی', () => ({ apr_at: deviceTimeText(Date.now()) })),
  Disabled: managed('Disabled', 'غیرفعالسازی', ({ description }) => {
    // Of the managed actions, only this one demands a reason, of 2 to 150 characters.
    checkReason(description)
    return { apr_at: null }
  }),
  Edited: managed('Edited', 'ویرایش اطلاعات', ({ tool, form }) => {
    // Type and consumption are taken from the stored tool, so a form cannot pass others to the
    // check.
    const consumed = String(tool.consumed ?? '')
    const answers = checkAnswers(editQuestions({ groups: GroupNames }), {
      ...form,
      type: tool.type,
      consumed,
    })
    // The type is set again after the answers, and a group that is missing or not a number leaves
    // the old one in place.
    return { ...answers, type: tool.type, group: Number(answers.group) || tool.group }
  }),
  UserEdited: managed('UserEdited', 'تحویل و تحول', handOver),
  CalibrationEdited: managed('CalibrationEdited', 'کالیبراسیون جدید', ({ data, tool, form, documents }) => ({
    count: form.count ?? tool.count,
    calibrations: [...certificateOf(data, tool.type, form, form.Fans, documents), ...tool.calibrations],
  })),
  SourceEdited: managed('SourceEdited', 'محل جدید', move),
  SendMessage({ tool, ...posted }) {
    // Refuses an empty message before the thread is changed.
    const message = messageOf(posted)
    change(tool, posted.data, { robots: [...tool.robots, message] })
    return { message }
  },
  DeleteMessage({ tool, ...posted }) {
    // Refuses with 403 unless the entry is a message by this user, so the steps of managed actions
    // stay in the thread.
    const robots = withoutMessage(tool.robots, posted)
    change(tool, posted.data, { robots })
    return { Messages: robots }
  },
}

/**
 * One right that ends in _Tool_ and C, A or D is enough; a user without any rights sees nothing.
 */
export const seesTools = (access: readonly string[] = []) => access.some(right => /_Tool_[CAD]$/.test(right))

/** Files under this name, as paths in the storage. */
const storeAll = (data: Data, files: FormDataEntryValue[]) =>
  files.flatMap(file => (file instanceof File ? storeFile(data, file) : []))

/** Whoever has heard no answer posts the same again, under the same key. What was refused has left none. */
const isRepeat = ({ toolKeys }: Data, { db_key = '' }: Form) => toolKeys.has(db_key)
/**
 * A missing or empty key is not kept. Once in the set, an empty one would make isRepeat take every
 * later form without a key for a repeat.
 */
const noteDone = ({ toolKeys }: Data, { db_key }: Form) => db_key && toolKeys.add(db_key)

export const tools = new Hono<ServerEnv>()
  .post('/tools', signedIn, async c => {
    const { data, session } = c.var
    if (!seesTools(session.account.record.access ?? [])) refuse(403)
    const { type, LastUpdated } = await readForm(c)
    const ofKind = data.tools.filter(tool => tool.type === type)
    return c.json(changedSince(ofKind, LastUpdated))
  })

  .post('/tools/store', signedIn, async c => {
    const { data, session } = c.var
    const user = session.account.record
    const form = await readForm(c)
    const type = readKind(form.type)
    if (!mayKeepTools('C', form.group, user.access ?? [])) refuse(403)
    // Comes before any file is stored, so a repeated post adds neither a second tool nor second
    // copies of its files.
    if (isRepeat(data, form)) return c.json({})

    const files = await c.req.formData()
    const [img] = storeAll(data, files.getAll('img'))
    const docs = storeAll(data, files.getAll('Files[]'))
    if (!img || !docs.length) refuseFields({ Files: 'مدارک و مستندات پیوستی بارگذاری نشده است' })
    const spec = checkAnswers(specForm, form)
    // The ids and start dates are taken out for the histories below; what remains in owner goes
    // onto the tool itself.
    const { receiver_id, operator_id, receiver_start, operator_start, installed_at, ...owner } = checkAnswers(
      holderQuestions({ groups: GroupNames }),
      form,
    )
    // The certificate arrives as a form of its own in JSON. The count of the outer form overrides
    // one inside it, since certificateOf compares the ratings with it.
    const certificate = { ...readJson<Form>(form.Calibration), count: form.count ?? '' }
    const source = data.sources.find(({ id }) => String(id) === form.source_id)
    const stamp = stampOf(data)
    // The new tool waits for approval with apr_at null. Its certificate is checked while this
    // object is built, so a refusal there adds no tool. The stamp gives the tool and its first
    // thread entry the same id.
    data.tools.push({
      ...spec,
      ...owner,
      ...stamp,
      type,
      company: user.company,
      img,
      docs,
      apr_at: null,
      users: [
        ...(owner.operator
          ? [holderFrom(data, 'operator', owner.operator, operator_id, operator_start)]
          : []),
        holderFrom(data, 'receiver', owner.receiver, receiver_id, receiver_start),
      ],
      calibrations: certificateOf(data, type, certificate, form.Fans, docs),
      sources: owner.place
        ? [{ ...stampOf(data), place: owner.place, ...(source && placeAt(source)), installed_at }]
        : [],
      robots: [entryOf(user, stamp.id, 'Registered', { subject: 'ثبت اولیه' })],
    })
    noteDone(data, form)
    return c.json({})
  })

  .post('/tools/:id{\\d+}', signedIn, async c => {
    const { data, session } = c.var
    const user = session.account.record
    // An unknown id gets the same 403 as a missing right.
    const tool = data.tools.find(({ id }) => String(id) === c.req.param('id')) ?? refuse(403)
    if (!seesTools(user.access ?? [])) refuse(403)

    const form = await readForm(c)
    // The first attempt has already had its effect, so the tool is returned as it now stands.
    if (isRepeat(data, form)) return c.json({ Model: tool })
    // Refused before the files are stored, so an unknown action leaves none behind.
    const act = lookUp(actions, form.action) ?? refuseFields({ action: 'این عملیات وجود ندارد' })
    const files = await c.req.formData()
    const documents = storeAll(data, files.getAll('Files[]'))
    const file = files.get('my_file')
    const { description = '' } = form
    const answer = act({
      ...{ data, user, tool, form, documents, description },
      file: file instanceof File ? file : null,
    })
    // Reached only when the action went through; noting the key earlier would turn a corrected
    // second attempt into a repeat.
    noteDone(data, form)
    return c.json(answer)
  })
