import { normalizePersian } from '@/core/values/text'
import type { ToolRecord } from './toolRecord'

/** What was posted about a tool. */
export type Posted = Readonly<Record<string, unknown>>

/** Servers write numbers with decimals of their own, and days with a time. */
function plainText(value: unknown) {
  const text = normalizePersian(String(value ?? '')).trim()
  if (/^\d{4}-\d\d-\d\d/.test(text)) return text.slice(0, 10)
  return text && Number.isFinite(Number(text)) ? String(Number(text)) : text
}

const isSame = (posted: Posted, names: readonly string[]) => (entry: object) =>
  names.every(name => plainText((entry as Posted)[name]) === plainText(posted[name]))

/** The entries of a tool that say what was posted about it. */
function entriesOf(tool: ToolRecord, posted: Posted): readonly object[] {
  const { users, calibrations, sources } = tool
  const { action, type, user, user_id, old_id, place } = posted
  if (action === 'CalibrationEdited')
    return (calibrations ?? []).filter(isSame(posted, ['center', 'number', 'calibration_at', 'expired_at']))
  if (action === 'SourceEdited')
    return (sources ?? []).filter(
      isSame(posted, place ? ['place', 'source_id', 'installed_at'] : ['uninstalled_at']),
    )
  if (action !== 'UserEdited') return []

  const handed = (users ?? []).filter(entry => entry.type === type)
  if (!user) return handed.filter(isSame({ ...posted, user_id: old_id }, ['user_id', 'return_at']))
  return handed.filter(
    isSame({ ...posted, name: user }, [user_id ? 'user_id' : 'name', 'delivered_at', 'amount']),
  )
}

const whatItIs = ['name', 'tool_type', 'amount', 'model', 'manufacturer', 'code', 'number', 'pay_date']

/**
 * Whether the server has taken what was posted although its answer got lost: there is an entry with these values that
 * wasn't there before. What is posted without an action is a new tool, among those of its kind.
 */
export function hasArrived(posted: Posted, before: readonly ToolRecord[], now: readonly ToolRecord[]) {
  const isKnown = ({ id }: ToolRecord) => before.some(tool => String(tool.id) === String(id))
  if (!posted.action) return now.filter(isSame(posted, whatItIs)).some(tool => !isKnown(tool))

  const count = (tools: readonly ToolRecord[]) => tools.flatMap(tool => entriesOf(tool, posted)).length
  return count(now) > count(before)
}
