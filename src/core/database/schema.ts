import type { UserRecord } from '@/core/values/userRecord'

export const databaseName = 'APP_DATABASE'
/** To be raised with every change of the tables. Those that stay the same keep their rows. */
export const schemaVersion = 3

/**
 * The primary key of each table, followed by its indexes.
 *
 * What people have entered exists nowhere but on their phones, in the queue and in the drafts. So its names and shapes
 * there, down to the parts of open work, are a promise: each release reads what any earlier one has written. It never
 * moves or renames what the last one still reads, either: an update that isn't whole lets that one open once more.
 */
export const schema = {
  SyncTable: ['db_key'],
  AppSetting: ['key'],
  Curators: ['id_date'],
  Users: ['id', 'updated_at', 'created_at'],
  Surveys: ['id', 'updated_at', 'created_at'],
  ReferenceUsers: ['id', 'updated_at', 'created_at'],
  Tools: ['type_id', 'updated_at', 'created_at'],
  Sources: ['id', 'type', 'updated_at', 'created_at'],
  Reports: ['type_id', 'updated_at', 'created_at', 'rpt_at'],
  FlowMeters: ['id', 'updated_at', 'created_at'],
  Notifications: ['id', 'created_at', 'updated_at'],
} as const satisfies Record<string, readonly [key: string, ...indexes: string[]]>

export type TableName = keyof typeof schema

/** The queue of unsent work: the one table whose rows exist nowhere else. */
export const queueTable = 'SyncTable' satisfies TableName

/** By table, the version since which its rows have their present form. Older ones are dropped, to be downloaded again. */
export const rowsHoldSince: Partial<Record<TableName, number>> = {}

/** Copies of what the server holds. Only their key and index fields can be read without the session's key. */
export const encryptedTables = [
  'Reports',
  'Sources',
  'Curators',
  'AppSetting',
  'Users',
  'ReferenceUsers',
  'Tools',
  'FlowMeters',
  'Notifications',
] as const satisfies readonly TableName[]

export type Row = Record<string, unknown>
export type PrimaryKey = string | number

/** A part of a record with the server's messages on it, by the names of its fields. */
export interface RefusedPart {
  fields: Row
  corrections: Record<string, string>
}

/** One record that waits to be sent, with its files. The screens that queue it add their own fields. */
export interface QueuedRow {
  db_key: string
  /** Where it is posted, below the API base. */
  url?: string
  /** Nothing while it waits; else who sends it, or why the server refused it. */
  errors?: Record<string, unknown> | null
  /** The id of the user who started its send; never posted. */
  queued_by?: PrimaryKey | null
  /** What the server has refused of a record that goes in parts. It is not posted again. */
  refused?: Record<string, RefusedPart>
  /** The key under which it is posted, where the row with that key is another user's. */
  record_key?: string
  /** The key of the row that this one only completes, as a file of open work. */
  part_of?: string
  /** The key of the row whose place this one takes, once it has arrived or waits. It is not posted. */
  replaces?: string
  [field: string]: unknown
}

/**
 * The rows of each table. The room that owns a record names it here, from beside the record's own type:
 * `declare module './schema' { interface TableRows { Sources: SourceRecord } }`
 */
export interface TableRows {
  SyncTable: QueuedRow
  Users: UserRecord
  ReferenceUsers: UserRecord
}

export type RowOf<Table extends TableName> = Table extends keyof TableRows ? TableRows[Table] : Row

/** What is written to a table: rows of an unnamed type may be any record. */
export type NewRowOf<Table extends TableName> = Table extends keyof TableRows ? TableRows[Table] : object
