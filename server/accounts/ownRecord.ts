/*
 * Saves a user's record and avatar, and lets administrators edit somebody else's record through
 * the same route. An update finds the account, checks the permission, the fields and the taken
 * names, and only then changes the record in place, so a refusal leaves it as it was. The avatar
 * routes work on the signed-in user's record only and keep docs and profile_photo_url in step.
 */
import { Hono } from 'hono'
import { controlsOf, grantableRights } from '@/accounts/administration/authority'
import { InfoKey } from '@/accounts/record/userFields'
import { isSame, pickKeys, readJsonList } from '@/core/values/records'
import { UserCompleteKey, type UserRecord } from '@/core/values/userRecord'
import {
  code_melli_valid,
  mobile_phone_valid,
  not_html_valid,
  number_valid,
  persian_letter_valid,
  required,
  user_name_valid,
  type Rules,
} from '@/core/values/validators'
import type { ServerEnv } from '../data'
import { readForm, type Form } from '../form'
import { refuse, refuseFields } from '../refusals'
import { storeFile } from '../storage'
import { checkForm } from '../validation'
import { findAccount, managesUsers, type Account } from './accounts'
import { accountAnswer } from './devices'
import { signedIn } from './sessions'

const rules: Rules<Form> = {
  first_name: { required, persian_letter_valid },
  last_name: { required, persian_letter_valid },
  code_melli: { code_melli_valid },
  phone: { mobile_phone_valid },
  state: { required, number_valid: number_valid(false, 1, 31, 2, 0) },
  company: { required, number_valid: number_valid(false, 10, 310, 3, 0) },
  rule: { required, not_html_valid },
  post: { required, not_html_valid },
  username: { required, user_name_valid },
}

/**
 * These are the form fields copied straight onto the record. A field such as access is missing
 * here on purpose, because it has to pass rightsAfter first.
 */
const ownFields = [...Object.keys(rules), 'email', 'education', 'gender']

/** Rights that were not held before are only taken from somebody who can give them. */
export function rightsAfter(editor: UserRecord, record: UserRecord, posted: string | undefined) {
  const rights = readJsonList(posted).map(String)
  // Rights on a record whose rule isn't verified are only a wish and don't count as held, so the
  // editor must be able to grant each of them. With 'a' held and 'b' grantable, a posted list of
  // both passes, while one with 'c' ends in 403.
  const held = record.rule_verified_at ? (record.access ?? []) : []
  const grantable = grantableRights(editor)
  return rights.every(right => held.includes(right) || grantable.has(right)) ? rights : refuse(403)
}

/** Two accounts can't have the same name to sign in with. */
function refuseTaken(accounts: Account[], account: Account, form: Form) {
  const { username, phone } = form
  // A name is free if it leads to no account or to the one being edited; otherwise saving an
  // unchanged username would be refused. An empty name isn't looked up at all.
  const isTaken = (name?: string) => name && ![account, undefined].includes(findAccount(accounts, name))
  if (isTaken(username)) refuseFields({ username: 'این نام کاربری پیش از این ثبت شده است' })
  if (isTaken(phone)) refuseFields({ phone: 'این شماره تلفن پیش از این ثبت شده است' })
}

export const ownRecord = new Hono<ServerEnv>()
  /** One's own record, or with `user_id` that of somebody else. */
  .post('/update', signedIn, async c => {
    const { data, session } = c.var
    const form = await readForm(c)
    const editor = session.account.record
    // A missing or empty user_id means one's own record, and so does one's own id. This choice
    // also decides below whether access can change and whether the rule loses its verification.
    const isOwn = !form.user_id || Number(form.user_id) === editor.id
    const account = isOwn
      ? session.account
      : (data.accounts.find(({ record }) => record.id === Number(form.user_id)) ?? refuse(404))
    const { record } = account
    if (!isOwn && !(managesUsers(session.account) && controlsOf(editor, record).EditUserBtn)) refuse(403)
    checkForm(form, rules)
    refuseTaken(data.accounts, account, form)

    // Must be compared before Object.assign copies the form's rule into the record, since the two
    // would be equal afterwards.
    const isOtherPost = form.rule !== record.rule
    // The form brings back what it doesn't show: the same list, be it only a wish, gives nobody anything.
    const isGrant = !isOwn && !isSame(readJsonList(form.access), record.access ?? [])
    // One's own update never touches access, because isGrant needs !isOwn. This runs before the
    // other changes, so that a 403 from rightsAfter leaves nothing half saved.
    if (isGrant) record.access = rightsAfter(editor, record, form.access)
    // A user may choose another rule, but it then has to be verified again; from that moment
    // rightsAfter no longer counts the listed rights as held.
    if (isOwn && isOtherPost) record.rule_verified_at = null
    // info is merged, not replaced, so entries outside InfoKey survive an update.
    Object.assign(record, pickKeys(form, ownFields), {
      info: { ...record.info, ...pickKeys(form, Object.keys(InfoKey)) },
      updated_at: new Date().toISOString(),
    })
    // Read after the changes, so this very request can complete the record. Null and empty text
    // count as missing, and the app is sent home only after an update of one's own record.
    const isComplete = UserCompleteKey.every(field => record[field])
    return c.json({
      Model: isOwn ? record : accountAnswer(data, account),
      toast: ['success', 'اطلاعات کاربری ذخیره شد'],
      ...(isOwn && isComplete && { goto: 'app_home' }),
    })
  })

  .post('/user/update-avatar', signedIn, async c => {
    const { record } = c.var.session.account
    const photo = (await c.req.formData()).get('photo')
    // A missing field gives null and a text field gives a string, so instanceof has to come before
    // type is read.
    if (!(photo instanceof File) || !/^image\/(png|jpeg)$/.test(photo.type))
      return refuseFields({ photo: 'تصویر باید از نوع png یا jpeg باشد' })

    const path = storeFile(c.var.data, photo)
    // The time in milliseconds gives each photo a key of its own, so earlier photos stay in docs
    // and delete-avatar has something to fall back to.
    record.docs = { ...record.docs, [`avatar_${Date.now()}`]: path }
    record.profile_photo_url = `/storage/${path}`
    return c.json({ Model: record, toast: ['success', 'تصویر ذخیره شد'] })
  })

  .post('/user/delete-avatar', signedIn, async c => {
    const { record } = c.var.session.account
    const { avatar = '' } = await readForm(c)
    // Separates the named entry without changing docs: for 'avatar_2' in { avatar_1: x, avatar_2:
    // y }, path is y and others is { avatar_1: x }.
    const { [avatar]: path, ...others } = record.docs ?? {}
    // Only keys that begin with avatar can be deleted here; any other document gets the same 404
    // as an unknown key.
    if (!path || !avatar.startsWith('avatar')) refuse(404)

    record.docs = others
    const left = Object.values(others).at(-1)
    record.profile_photo_url = left ? `/storage/${left}` : null
    return c.json({ Model: record, toast: ['success', 'تصویر حذف شد'] })
  })
