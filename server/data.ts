import type { HttpBindings } from '@hono/node-server'
import { createAccounts } from './accounts/accounts'
import type { OneTimeCode } from './accounts/codes'
import { createColleagues } from './accounts/colleagues'
import type { Session } from './accounts/sessions'
import { createUsers } from './accounts/users'
import type { CensusFile } from './census/census'
import type { Visit } from './conservation/visits'
import type { Fault } from './faults'
import { createHub } from './live/hub'
import { createInboxes, type Push } from './notices/inboxes'
import { createSources } from './places/sourceCatalogue'
import { createArchive } from './reports/archive'
import { createPast } from './reports/past'
import type { Project } from './reports/projects'
import type { Report } from './reports/reports'
import { createTasks } from './reports/tasks'
import { createTools } from './tools/stock'

/** Everything that the server knows. It lives in memory and is the same at every start. */
export function createData() {
  const sources = createSources()
  const accounts = createAccounts(sources)
  const colleagues = createColleagues()
  return {
    sources,
    tasks: createTasks(sources),
    tools: createTools({ sources, people: colleagues }, accounts),
    /** The keys of what was done with them: a repeat changes nothing. */
    toolKeys: new Set<string>(),
    accounts: [...accounts, ...createUsers(colleagues)],
    sessions: [] as Session[],
    codes: [] as OneTimeCode[],
    /** As they were posted since the start. */
    reports: [] as Report[],
    /** Of wells and their meters. */
    visits: [] as Visit[],
    /** The drillings and pumping tests, as they were saved last. */
    projects: [] as Project[],
    /** As they are listed. */
    archive: createArchive(createPast({ sources, accounts, colleagues })),
    hub: createHub(),
    inboxes: createInboxes(accounts.map(({ record }) => record)),
    /** What would have gone out to the devices, since the start. */
    pushes: [] as Push[],
    /** The posted files, under their paths in the storage. */
    files: new Map<string, File>(),
    /** Dataset files that took the place of the first ones, by code and province. */
    census: new Map<string, CensusFile>(),
    faults: [] as Fault[],
    /** Where the built app lies. The next release is another folder. */
    release: 'dist',
  }
}

export type Data = ReturnType<typeof createData>

/** What every end point finds in its context. */
export interface ServerEnv {
  Bindings: HttpBindings
  Variables: {
    data: Data
    /** Prints a line for the developer, such as the code that a real server sends by SMS. */
    tellDeveloper: (line: string) => void
  }
}

export function resetData(data: Data) {
  Object.assign(data, createData())
}
