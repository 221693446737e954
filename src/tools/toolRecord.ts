import type { StoredCode } from '@/core/tables/codeTable'
import type { Changed } from '@/ui/lists/changedAt'
import type { ThreadEntry } from '@/ui/thread/thread'

/** Somebody to whom a tool was handed. */
export interface HandOverEntry {
  /** "receiver" answers for the tool, "operator" uses it. */
  type: string
  user_id?: StoredCode
  /** With the post, as a field names a colleague. */
  name?: string | null
  phone?: string | null
  profile_photo_url?: string | null
  /** How much of a consumable an operator was given. */
  amount?: StoredCode
  delivered_at?: string | null
  /** Absent as long as the tool is with them. */
  return_at?: string | null
  desc?: string | null
  created_at?: string | null
  updated_at?: string | null
}

/** Where a tool is or was in use. */
export interface ToolPlaceEntry {
  id?: number | string
  /** One of `Places`, or free text. */
  place?: string | null
  /** The station or water source there, with its type, study area, code and picture. */
  source_id?: StoredCode
  type?: StoredCode
  study?: StoredCode
  code?: StoredCode
  img?: string | null
  installed_at?: string | null
  /** Absent as long as the tool is there. */
  uninstalled_at?: string | null
  desc?: string | null
  created_at?: string | null
  updated_at?: string | null
}

/** A certificate of calibration. */
export interface CalibrationRecord {
  id?: number | string
  center?: string | null
  number?: string | null
  phone?: string | null
  calibration_at?: string | null
  expired_at?: string | null
  desc?: string | null
  docs?: string[] | null
  /** The `PropellerRating`s of a current meter: a list, or the JSON text of one. */
  formula?: unknown
  created_at?: string | null
  updated_at?: string | null
  deleted_at?: string | null
}

/** A measuring tool or a consumable, as the server lists it. Days read "YYYY-MM-DD". */
export interface ToolRecord extends Changed {
  /** The local key, `keyOfTool`. */
  type_id?: string
  id: number | string
  /** One of `ToolNames`. */
  type: string
  /** One of `GroupNames`. */
  group?: StoredCode
  name?: string | null
  /** The sort of a logger or current meter, the unit of a consumable. */
  tool_type?: string | null
  /** Of a consumable: how much there was, and how much of it was handed out. */
  amount?: StoredCode
  consumed?: StoredCode
  model?: string | null
  manufacturer?: string | null
  code?: string | null
  number?: string | null
  unique?: string | null
  length?: StoredCode
  /** Propellers of a current meter, sensors of others. */
  count?: StoredCode
  telemetry?: StoredCode
  phone?: string | null
  tech_person?: string | null
  tech_phone?: string | null
  owner?: string | null
  finance?: string | null
  pay_date?: string | null
  warranty_date?: string | null
  receiver?: string | null
  operator?: string | null
  place?: string | null
  company?: StoredCode
  project?: string | null
  desc?: string | null
  img?: string | null
  docs?: string[] | null
  /** Without it the tool is not approved, or no longer. */
  apr_at?: string | null
  users?: HandOverEntry[] | null
  /** The one that holds comes first. */
  calibrations?: CalibrationRecord[] | null
  sources?: ToolPlaceEntry[] | null
  robots?: ThreadEntry[] | null
  created_at?: string | null
  deleted_at?: string | null
}

/** The key of its row on the device. */
export const keyOfTool = ({ type, id }: Pick<ToolRecord, 'type' | 'id'>) => `${type}_${id}`

/** The row to keep of a tool that the server sent; none of one that lacks what the list lives by. */
export function toolRow(tool: ToolRecord): ToolRecord | null {
  const { id, type, created_at, updated_at } = tool
  return id && type && created_at && updated_at ? { ...tool, type_id: keyOfTool(tool) } : null
}

/** A text up to its first dash: the name of a colleague without the post. */
export const nameAlone = (name: string | null | undefined) => (name ?? '').split('-', 1).join().trim()
