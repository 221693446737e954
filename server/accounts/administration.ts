/*
 * Lets those who manage users list the accounts and act on one of them, and gives any signed-in
 * user the colleagues with a confirmed post. A request to /single-user names an account and an
 * action; the handler finds both and hands them on as one Request. Actions that change an account
 * run through `step`, which checks the right, makes the change and notes it in the thread, while
 * messages only touch the thread. Changes are made in place on the accounts in the server's data,
 * so the next request sees them.
 */
import { Hono } from 'hono'
import { controlsOf } from '@/accounts/administration/authority'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { codeText } from '@/core/values/numbers'
import { pickKeys } from '@/core/values/records'
import { postTitle } from '@/reference/posts'
import { user_available } from '@/reference/rights'
import { rule_types } from '@/reference/roles'
import type { ServerEnv } from '../data'
import { readForm, type Form } from '../form'
import { readJson } from '../json'
import { changedSince } from '../places/catalogue'
import { refuse, refuseFields } from '../refusals'
import { checkReason, entryOf, messageOf, withoutMessage, type Posted } from '../reports/thread'
import { managesUsers, type Account, type Grant } from './accounts'
import { accountAnswer } from './devices'
import { rightsAfter } from './ownRecord'
import { signedIn } from './sessions'

/**
 * `user` is who acts, `account` the one it is done to. In this file the name hides the Request of
 * the web platform.
 */
interface Request extends Posted {
  account: Account
  form: Form
}

/**
 * Taken from the result of controlsOf, so a control that the app doesn't know fails to compile.
 */
type Control = keyof ReturnType<typeof controlsOf>

/** An action that changes an account, and is noted in its thread. Only who sees its control may take it. */
const step =
  (action: string, control: Control, change: (request: Request) => void) =>
  (request: Request): object => {
    const { data, user, account, description } = request
    // Asked before the change and on the record as it is now. A refusal here or within `change`
    // ends the request, so no entry is written.
    if (!controlsOf(user, account.record)[control]) refuse(403)
    change(request)

    const moment = data.archive.nextMoment()
    account.record.updated_at = new Date(moment).toISOString()
    // With EditPost the description is JSON for record.info, not words for a reader, so the
    // entries under this control carry no message.
    const message = control === 'EditPostBtn' ? '' : description
    // The post is read after the change: an entry for EditPost names the new post, one for
    // DeletePost has none.
    const entry = entryOf(user, moment, action, { subject: account.record.post, message })
    account.robots = [...(account.robots ?? []), entry]
    return { Model: accountAnswer(request.data, request.account) }
  }

/**
 * Each record that loses its post gets this same empty list, so `access` must be replaced and
 * never added to in place.
 */
const withoutPost = { rule: null, post: null, rule_verified_at: null, access: [] }

/**
 * A reason that is given gets checked even where none is needed, and before anything is taken
 * away.
 */
function takePost({ account: { record, holds }, description }: Request, isReasonNeeded: boolean) {
  if (isReasonNeeded || description) checkReason(description)
  Object.assign(record, withoutPost)
  delete holds.Stations
}

/**
 * What the `sources` field of EditPost holds as JSON: the ids of the stations and one term for all
 * of them.
 */
interface Assignment {
  start_time: string
  stop_time: string
  desc: string
  sources: number[]
}

/** A post with what it brings: rights, the stations of a curator, or the car of a driver. */
function givePost({ data, user, account, form }: Request) {
  const { record, holds } = account
  const { rule = '', post = '', access, description, sources } = form
  if (!postTitle(rule) || !post) refuseFields({ rule: 'این نقش وجود ندارد' })
  const role = rule_types(rule)
  // Only somebody who has the Surface domain may hand out a post with this role.
  if (role === 'WRS_Clerk' && !user_available(user).available_types.includes('Surface')) refuse(403)

  const now = new Date().toISOString()
  // Comes before the post is written: it can refuse a right that the giver may not give, and it
  // must still see the old record.
  record.access = rightsAfter(user, record, access)
  Object.assign(record, { rule, post, rule_verified_at: now })
  // Fields that are sent replace those of the same name, the others stay.
  record.info = { ...record.info, ...readJson<Form>(description) }

  const assigned = readJson<Assignment>(sources)
  // Replaces the earlier stations as a whole: without `sources` the list becomes empty. Ids that
  // no source has are passed over.
  holds.Stations = data.sources
    .filter(({ id }) => assigned?.sources.includes(id))
    .map(source => ({
      ...source,
      ...pickKeys(assigned, ['start_time', 'stop_time', 'desc']),
      created_at: now,
      updated_at: now,
    }))
}

/** One text for each domain: its term, and a list under each kind of source. */
function giveSources({ user, account: { holds }, form }: Request) {
  const domains = readJson<Record<string, Record<string, unknown>>>(form.sources) ?? {}
  const { available_types } = user_available(user)
  // One domain out of reach refuses the whole request, before any grant is stored.
  if (Object.keys(domains).some(domain => !available_types.includes(domain))) refuse(403)

  // {"Surface": {"stop_time": t, "Rain": [4, 9], "Evaporation": []}} becomes two grants, Rain with
  // 4 and 9 and Evaporation with no source, both ending at t.
  const given = Object.values(domains).flatMap(({ start_time, stop_time, ...lists }) =>
    Object.entries(lists).map(([type, sources]) => ({ type, sources, start_time, stop_time }) as Grant),
  )
  // A new grant replaces the old one of its type. Types that weren't sent keep theirs, so leaving
  // a type out doesn't remove it.
  const kept = holds.Sources?.filter(({ type }) => !given.some(grant => grant.type === type)) ?? []
  holds.Sources = [...kept, ...given]
}

const actions: CodeTable<(request: Request) => object> = {
  // Changes nothing, so it needs no control and leaves no entry.
  Refreshed: request => ({ Model: accountAnswer(request.data, request.account) }),
  EditPost: step('EditPost', 'EditPostBtn', givePost),
  SourceAccessed: step('SourceAccessed', 'EditPostBtn', giveSources),
  NoApproved: step('NoApproved', 'ApprovedBtn', request => takePost(request, true)),
  DeletePost: step('DeletePost', 'DeletePostBtn', request => takePost(request, false)),
  Enabled: step('Enabled', 'EnabledBtn', ({ account }) => (account.record.deleted_at = null)),
  Disabled: step('Disabled', 'DisabledBtn', ({ data, account, description }) => {
    checkReason(description)
    account.record.deleted_at = new Date().toISOString()
    // Signs the account out on all devices. Sessions are matched by the account object itself, so
    // it must stay the same object.
    data.sessions = data.sessions.filter(session => session.account !== account)
  }),
  // Not a `step`: whoever manages users may write here, and updated_at stays as it was.
  SendMessage({ account, ...posted }) {
    const entry = messageOf(posted)
    account.robots = [...(account.robots ?? []), entry]
    return { message: entry }
  },
  DeleteMessage({ account, ...posted }) {
    account.robots = withoutMessage(account.robots ?? [], posted)
    return { Messages: account.robots }
  },
}

/** What the list of all accounts shows. */
const listed = [
  ...['id', 'first_name', 'last_name', 'code_melli', 'phone', 'post', 'username', 'state', 'company'],
  ...['email_verified_at', 'phone_verified_at', 'rule', 'rule_verified_at', 'profile_photo_url'],
  ...['created_at', 'updated_at', 'deleted_at'],
]

export const administration = new Hono<ServerEnv>()
  .post('/users', signedIn, c => {
    if (!managesUsers(c.var.session.account)) refuse(403)
    // `listed` leaves out `access`, so the list doesn't tell what rights anybody has.
    return c.json(c.var.data.accounts.map(({ record }) => pickKeys({ ...record }, listed as never[])))
  })

  .post('/single-user', signedIn, async c => {
    const { data, session } = c.var
    if (!managesUsers(session.account)) refuse(403)
    const form = await readForm(c)
    // A missing id becomes NaN, which equals no id, and so ends in 404 too.
    const account = data.accounts.find(({ record }) => record.id === Number(form.id)) ?? refuse(404)
    const act = lookUp(actions, form.action) ?? refuseFields({ action: 'این عملیات وجود ندارد' })

    // Text or a missing field counts as no file.
    const file = (await c.req.formData()).get('my_file')
    return c.json(
      act({
        data,
        user: session.account.record,
        account,
        form,
        description: form.description ?? '',
        file: file instanceof File ? file : null,
      }),
    )
  })

  /** The colleagues with a post. */
  .post('/reference-users', signedIn, async c => {
    const { data, session } = c.var
    const company = codeText(session.account.record.company, 3)
    const colleagues = data.accounts.flatMap(({ record }) => {
      // Disabled colleagues stay in the list, marked by deleted_at; those without a confirmed post
      // are left out.
      if (codeText(record.company, 3) !== company || !record.rule_verified_at) return []
      const { id, first_name, last_name, post, rule, rule_verified_at, created_at, deleted_at } = record
      const updated_at = record.updated_at ?? ''
      return { id, first_name, last_name, post, rule, rule_verified_at, created_at, updated_at, deleted_at }
    })
    return c.json(changedSince(colleagues, (await readForm(c)).LastUpdated))
  })
