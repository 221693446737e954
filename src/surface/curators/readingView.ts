import type { QueuedRow } from '@/core/database/schema'
import type { Corrections } from '@/core/request/answer'
import { pickKeys } from '@/core/values/records'
import type { FormDraft } from '@/ui/forms/useForm'
import type { PrintSection } from '@/ui/record/printRows'
import type { Answers, Reading } from './curatorKinds'
import { answersIn, readingIn, readingTable } from './readingTable'

/** The server's copy of a day. */
export interface CuratorDay {
  /** The station and the date, as in the `db_key` of a waiting day. */
  id_date: string
  [field: string]: unknown
}

declare module '@/core/database/schema' {
  interface TableRows {
    Curators: CuratorDay
  }
}

/** What the device knows of a day. */
export interface KnownDay {
  /** What still waits, or was refused. */
  waiting?: QueuedRow
  sent?: Partial<CuratorDay>
}

/** A reading that its form begins with, to be corrected. */
export interface GivenReading {
  answers: Answers
  /** What the server had to say of its fields, if it has refused it. */
  corrections?: Corrections
  /** When and where it was taken. That stays, whenever somebody corrects it. */
  stamp: object
}

/** What the tab of a reading shows. */
export interface ReadingView {
  sent?: Partial<PrintSection>
  waiting?: Partial<PrintSection>
  /** Whether what waits can be sent and deleted here. */
  isDeletable: boolean
  isClosed: boolean
  /** What its form begins with; nothing where there is none to fill in. */
  form: 'empty' | GivenReading | null
}

const stampFields = ['lng', 'lat', 'acc', 'alt', 'rpt', 'time']

/** Every reading begins its review at this level. */
const registered = 2

/** Without their prefix; what is about the whole day has none. */
const withoutPrefix = (corrections: Corrections, { prefix }: Reading): Corrections =>
  Object.fromEntries(
    Object.entries(corrections).map(([field, message]) => [
      field.startsWith(prefix) ? field.slice(prefix.length) : field,
      message,
    ]),
  )

function givenReading(day: object, reading: Reading, refusal?: Corrections): GivenReading {
  const corrections = refusal && withoutPrefix(refusal, reading)
  const isStampWrong = stampFields.some(field => corrections?.[field])
  const stamp = isStampWrong ? {} : pickKeys(readingIn(day, reading), stampFields)
  return { answers: answersIn(day, reading), corrections, stamp }
}

export function viewOf(
  reading: Reading,
  { waiting = { db_key: '' }, sent = {} }: KnownDay,
  isOpen: boolean,
): ReadingView {
  const { prefix, isRevisable = false } = reading
  const isWaiting = Boolean(waiting[`${prefix}rpt`])
  const isSent = Boolean(sent[`${prefix}dvc`])
  const refused = waiting.refused?.[prefix]
  const level = Number(sent[`${prefix}lvl`] || registered)

  function form(): ReadingView['form'] {
    if (refused) return givenReading(refused.fields, reading, refused.corrections)
    if (isWaiting || !isOpen) return null
    if (!isSent) return 'empty'
    return isRevisable && level === registered ? givenReading(sent, reading) : null
  }
  return {
    ...(isSent && { sent: readingTable('قرائت ارسال شده', sent, reading) }),
    ...(isWaiting &&
      (!isSent || isRevisable) && { waiting: readingTable('قرائت ارسال نشده', waiting, reading) }),
    isDeletable: isWaiting && isRevisable,
    isClosed: !isOpen && !isSent && !isWaiting && !refused,
    form: form(),
  }
}

/**
 * Whether the answers may go. A reading that was sent must not go again unchanged, nor one in which the server has named
 * something wrong.
 */
export function isNews(answers: Answers, given: GivenReading | undefined) {
  if (!given) return true
  return isDoubtful(given) || Object.keys(answers).some(name => answers[name] !== given.answers[name])
}

/** Whether a reading was refused, but none of its answers. */
export const isDoubtful = ({ answers, corrections }: GivenReading) =>
  Boolean(corrections) && !Object.keys(answers).some(name => corrections?.[name])

/** What was typed of a reading, for another day. The hours of rain stay behind: they would be sent with the wrong one. */
export function forOtherDay({ form }: Reading, typed: FormDraft<Answers>): FormDraft<Answers> {
  const fields = form.fieldsAfter(typed as Answers)
  const times = Object.keys(form.empty).filter(name => fields[name]?.type === 'datetime')
  const past = { answered: typed.past?.answered ?? [], hidden: [] }
  return Object.assign({}, typed, Object.fromEntries(times.map(name => [name, ''])), { past })
}
