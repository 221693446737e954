import { databaseCalls } from './databaseCalls'
import {
  answerTypes,
  type DatabaseCall,
  type DatabaseMessage,
  type DatabaseRequest,
  type SaveProgress,
} from './messages'
import { databaseName } from './schema'

/** These have the database to themselves, in all tabs; other requests wait until they are done. */
const exclusiveCalls: DatabaseCall[] = ['SET_SECRET_KEY', 'CREATE_DB', 'DELETE_DATABASE']

const postToPage = (message: DatabaseMessage) => postMessage(message)

function carryOut({ type, payload, requestId }: DatabaseRequest) {
  if (!Object.hasOwn(databaseCalls, type)) throw new Error(`Unknown worker message type: ${type}`)
  // The page's client has checked that the payload is the one of this call.
  const call = databaseCalls[type] as (payload: object, report: (progress: SaveProgress) => void) => object
  const report = (progress: SaveProgress) =>
    postToPage({ type: 'SAVE_MODELS_PROGRESS', requestId, ...progress })

  const mode = exclusiveCalls.includes(type) ? 'exclusive' : 'shared'
  return navigator.locks.request(databaseName, { mode }, () => call(payload, report))
}

onmessage = async ({ data: request }: MessageEvent<DatabaseRequest>) => {
  const { type, requestId } = request
  try {
    postToPage({ ...(await carryOut(request)), type: answerTypes[type], requestId })
  } catch (error) {
    console.error(`[database] ${type} failed:`, error)
    postToPage({ type: 'ERROR', requestId, error: error instanceof Error ? error.message : String(error) })
  }
}
