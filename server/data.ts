import type { HttpBindings } from '@hono/node-server'
import { createAccounts } from './accounts'
import type { OneTimeCode } from './codes'
import { createColleagues } from './colleagues'
import type { Fault } from './faults'
import type { Report } from './reports'
import type { Session } from './sessions'
import { createArchive } from './sent/archive'
import { createPastReports } from './sent/past'
import { createSources } from './sourceCatalogue'
import { createTasks } from './tasks'

/** Everything that the server knows. It lives in memory and is the same at every start. */
export function createData() {
  const sources = createSources()
  const accounts = createAccounts(sources)
  return {
    sources,
    tasks: createTasks(sources),
    accounts,
    colleagues: createColleagues(),
    sessions: [] as Session[],
    codes: [] as OneTimeCode[],
    reports: [] as Report[],
    archive: createArchive(() =>
      createPastReports(sources, accounts.map(({ record }) => record).slice(0, 5)),
    ),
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
