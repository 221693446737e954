import type { QueuedRow } from '@/core/database/schema'
import type { Corrections } from '@/core/request/answer'
import { pickKeys } from '@/core/values/records'

type Fields = Record<string, unknown>
/** What goes, waits or is refused as a whole: each reading under its prefix, and "theft" with the files. */
type Parts = Record<string, Fields>

const inTheft = /^(Theft|TheftData|Files)\b/

/** The part to which a field belongs, or one of the fields that the server names. */
export const partOf = (field: string) =>
  /^[mne]_/.exec(field)?.[0] ?? (inTheft.test(field) ? 'theft' : undefined)

const isEmpty = (value: unknown) =>
  value === null || value === undefined || (Array.isArray(value) && !value.length)

/** Whether a record holds something of which the fields begin like this. */
export const holds = (day: QueuedRow, beginning: string) =>
  Object.entries(day).some(([field, value]) => field.startsWith(beginning) && !isEmpty(value))

/** Takes a day apart. A theft without anything in it is none. */
function partsOf(day: QueuedRow) {
  const parts: Parts = {}
  const others: Fields = {}
  for (const [field, value] of Object.entries(day)) {
    const part = partOf(field)
    if (!part) others[field] = value
    else if (part !== 'theft' || !isEmpty(value)) Object.assign((parts[part] ??= {}), { [field]: value })
  }
  return { parts, others }
}

/** The names of what waits of a day, and wasn't refused. */
export const waitingParts = (day?: QueuedRow) => (day ? Object.keys(partsOf(day).parts) : [])

const without = <Value>(parts: Record<string, Value> = {}, names: readonly string[]) =>
  Object.fromEntries(Object.entries(parts).filter(([name]) => !names.includes(name)))

/** Nobody sends a day of which the server has refused everything that is left. */
function dayOf(others: Fields, parts: Parts, refused: QueuedRow['refused'] = {}): QueuedRow | null {
  const { db_key, errors, refused: _, ...identity } = others
  const isLeft = Object.keys(parts).length > 0
  const reasons = Object.assign({}, ...Object.values(refused).map(({ corrections }) => corrections))
  if (!isLeft && !Object.keys(refused).length) return null
  return {
    ...identity,
    db_key: String(db_key),
    ...Object.assign({}, ...Object.values(parts)),
    errors: isLeft ? errors : reasons,
    ...(Object.keys(refused).length && { refused }),
  }
}

const filesIn = ({ Files }: Fields = {}) => (Array.isArray(Files) ? (Files as File[]) : [])
const isSameFile = (one: File) => (other: File) => one.name === other.name && one.size === other.size
/** The files of the first list that the second one lacks. */
export const filesBeyond = (files: readonly File[], others: readonly File[]) =>
  files.filter(file => !others.some(isSameFile(file)))

/**
 * Lays what a curator sends over what already waits of that day. A reading takes the place of the former one as a
 * whole. Files add up, and a theft stays until another one is reported.
 */
export function joinDay(waiting: QueuedRow, record: QueuedRow): QueuedRow {
  const former = partsOf(waiting)
  const news = partsOf(record)
  const parts = { ...former.parts, ...news.parts }
  if (former.parts.theft && news.parts.theft) {
    const Files = [
      ...filesIn(former.parts.theft),
      ...filesBeyond(filesIn(news.parts.theft), filesIn(former.parts.theft)),
    ]
    parts.theft = { ...former.parts.theft, ...news.parts.theft, ...(Files.length && { Files }) }
  }
  const refused = without(waiting.refused, Object.keys(news.parts))
  return dayOf({ ...former.others, ...news.others }, parts, refused) ?? record
}

const textOf = (value: unknown) =>
  JSON.stringify(value, (_, part) => (part instanceof File ? [part.name, part.size] : part))

/** What has come into a day, or was corrected, since this of it was sent. */
function partsBeyond(stored: Parts, sent: Parts): Parts {
  const news = Object.entries(stored).flatMap(([name, fields]) => {
    const former = sent[name]
    if (textOf(fields) === textOf(former)) return []
    if (name !== 'theft') return [[name, fields]]

    const Files = filesBeyond(filesIn(fields), filesIn(former))
    const changed = Object.entries(fields).filter(
      ([field, value]) => field !== 'Files' && textOf(value) !== textOf(former?.[field]),
    )
    const theft = { ...Object.fromEntries(changed), ...(Files.length && { Files }) }
    return Object.keys(theft).length ? [[name, theft]] : []
  })
  return Object.fromEntries(news)
}

/** What still waits of a day once this of it has arrived; null when that was all. */
export function restOfDay(stored: QueuedRow, sent: QueuedRow): QueuedRow | null {
  const { parts, others } = partsOf(stored)
  return dayOf({ ...others, errors: null }, partsBeyond(parts, partsOf(sent).parts), stored.refused)
}

/**
 * What stays of a day after a refusal. The parts that the server names are put aside with its messages, or all that
 * were sent if it names none. The others go without them.
 */
export function refuseParts(
  stored: QueuedRow,
  { sent, corrections }: { sent: QueuedRow; corrections: Corrections },
): QueuedRow | null {
  const posted = partsOf(sent).parts
  const named = Object.keys(posted).filter(name =>
    Object.keys(corrections).some(field => partOf(field) === name),
  )
  const refusedNow = named.length ? named : Object.keys(posted)

  const { parts, others } = partsOf(stored)
  const corrected = partsBeyond(parts, posted) // while the former ones were on their way
  const refused = refusedNow.flatMap(name => {
    if (corrected[name]) return []
    const own = Object.entries(corrections).filter(([field]) => !named.length || partOf(field) === name)
    return [[name, { fields: posted[name], corrections: Object.fromEntries(own) }]]
  })
  const waiting = { ...without(parts, refusedNow), ...pickKeys(parts, Object.keys(corrected)) }
  return dayOf({ ...others, errors: null }, waiting, { ...stored.refused, ...Object.fromEntries(refused) })
}

/** A day without one of its parts, as after its user has deleted what waits or was refused of that. */
export function dropPart(stored: QueuedRow, part: string): QueuedRow | null {
  const { parts, others } = partsOf(stored)
  return dayOf(others, without(parts, [part]), without(stored.refused, [part]))
}

/**
 * Which of the parts that are complete go now. One that was refused for no answer of its own may be refused again with
 * all that goes along: it waits until nothing else is left, and then goes alone, the one that was tried last at the end.
 */
export function partsToSend(
  complete: readonly string[],
  doubtful: readonly string[],
  refused: QueuedRow['refused'] = {},
) {
  const others = complete.filter(part => !doubtful.includes(part))
  if (others.length) return others
  return Object.keys(refused)
    .filter(part => complete.includes(part))
    .slice(0, 1)
}
