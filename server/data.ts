import type { HttpBindings } from '@hono/node-server'
import { createAccounts } from './accounts'
import type { OneTimeCode } from './codes'
import { createColleagues } from './colleagues'
import type { Fault } from './faults'
import type { Report } from './reports'
import type { Session } from './sessions'
import { createArchive } from './sent/archive'
import { createPast } from './sent/past'
import { createSources } from './sourceCatalogue'
import { createTasks } from './tasks'

/** Everything that the server knows. It lives in memory and is the same at every start. */
export function createData() {
  const sources = createSources()
  const accounts = createAccounts(sources)
  const colleagues = createColleagues()
  return {
    sources,
    tasks: createTasks(sources),
    accounts,
    colleagues,
    sessions: [] as Session[],
    codes: [] as OneTimeCode[],
    /** As they were posted since the start. */
    reports: [] as Report[],
    /** As they are listed. */
    archive: createArchive(createPast({ sources, accounts, colleagues })),
    /** The posted files, under their paths in the storage. */
    files: new Map<string, File>(),
    faults: [] as Fault[],
  }
}

export type Data = ReturnType<typeof createData>

/** What every end point finds in its context. */
export interface ServerEnv {
  Bindings: HttpBindings
  Variables: {
    data: Data
    /** Prints a line for the developer, such as the code that a real server sends by SMS. */
    tell: (line: string) => void
  }
}

export function resetData(data: Data) {
  Object.assign(data, createData())
}
