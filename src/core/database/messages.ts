import type { PrimaryKey, Row, TableName } from './schema'

interface Selection {
  table: TableName
  /** The field whose text has to begin with `startKey`; "id" takes the whole table. */
  pKey?: string
  startKey?: string | null
}
interface RecordKey {
  table: TableName
  pKey: PrimaryKey
}
interface RecordData extends RecordKey {
  data: object
}

/** Whose unsent work outlives the database: everybody's, or that of everybody but one user. */
export type KeptQueue = { queue: 'all' } | { queue: 'others'; userId: PrimaryKey }

/** What the worker can be asked: each request with its payload and the fields of its answer. */
export interface DatabaseCalls {
  SET_SECRET_KEY(payload: { key: CryptoKey }): object
  CREATE_DB(payload: object): { result: { version: number; tables: string[] } }
  DELETE_DATABASE(payload: { keep?: KeptQueue }): object
  SAVE_BULK(payload: { table: TableName; data: object[]; batch?: number }): { table: string; total: number }
  CLEAR_TABLE(payload: { table: TableName }): { table: string }
  UPDATE_RECORD(payload: RecordData): { result: 0 | 1 }
  ADD_RECORD(payload: RecordData): { table: string; result: 0 | 1 }
  PUT_RECORD(payload: RecordData): { table: string }
  GET_RECORD(payload: RecordKey): { record?: Row }
  DELETE_RECORD(payload: RecordKey): { pKey: PrimaryKey }
  DELETE_RECORDS(payload: Selection & { startKey: string }): { table: string; counts: number }
  LAST_RECORD(payload: Selection): { table: string; result: Row | null }
  GET_RECORDS(payload: Selection): { table: string; records: Row[] }
  GET_RECORDS_COUNT(payload: Selection): { table: string; counts: number }
  GET_SORTED_KEYS(payload: Selection & { order: string; descending?: boolean }): { keys: PrimaryKey[] }
  GET_RECORDS_OF(payload: { table: TableName; keys: PrimaryKey[] }): { table: string; records: Row[] }
  GET_ORDER_RECORDS(payload: Selection & { order: string }): { table: string; records: Row[] }
  GET_QUERY_RECORDS(payload: { table: TableName; where: string; equals: PrimaryKey }): {
    table: string
    records: Row[]
  }
  GET_ANY_OF_RECORDS(payload: { table: TableName; where: string; anyOf: PrimaryKey[] }): {
    table: string
    records: Row[]
  }
}

export type DatabaseCall = keyof DatabaseCalls
export type PayloadOf<Call extends DatabaseCall> = Parameters<DatabaseCalls[Call]>[0]
export type AnswerOf<Call extends DatabaseCall> = ReturnType<DatabaseCalls[Call]>

/** The type of the one message that answers a request; a failure is answered with "ERROR" instead. */
export const answerTypes = {
  SET_SECRET_KEY: 'SECRET_KEY_READY',
  CREATE_DB: 'DB_READY',
  DELETE_DATABASE: 'DATABASE_DELETED',
  SAVE_BULK: 'BULK_SAVED',
  CLEAR_TABLE: 'TABLE_CLEARED',
  UPDATE_RECORD: 'RECORD_UPDATED',
  ADD_RECORD: 'RECORD_ADDED',
  PUT_RECORD: 'RECORD_PUTTED',
  GET_RECORD: 'RECORD_GET',
  DELETE_RECORD: 'RECORD_DELETED',
  DELETE_RECORDS: 'RECORDS_DELETED',
  LAST_RECORD: 'LAST_UPDATED',
  GET_RECORDS: 'RECORDS',
  GET_RECORDS_COUNT: 'COUNTS',
  GET_SORTED_KEYS: 'KEYS',
  GET_RECORDS_OF: 'RECORDS',
  GET_ORDER_RECORDS: 'RECORDS',
  GET_QUERY_RECORDS: 'RECORDS',
  GET_ANY_OF_RECORDS: 'RECORDS',
} as const satisfies Record<DatabaseCall, string>

/** How far a bulk save has come. */
export interface SaveProgress {
  processed: number
  total: number
  table: string
  percentage: number
}

export interface DatabaseRequest {
  type: DatabaseCall
  payload: object
  requestId: string
}

/** What the worker sends back: any number of progress messages, then the answer or the failure. */
export type DatabaseMessage = { requestId: string } & (
  | ({ type: 'SAVE_MODELS_PROGRESS' } & SaveProgress)
  | { type: 'ERROR'; error: string }
  | { type: (typeof answerTypes)[DatabaseCall] }
)
