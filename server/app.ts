/*
 * Puts the server together around one Data object that the caller passes in. Each request finds
 * that object in its context, and handlers read and change it there, so state lasts as long as the
 * object does. Requests below /api also pass through faults and tellOthers before they reach a
 * subject. Hono matches in the order of registration, so the order of the calls here is part of
 * the behaviour.
 */
import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { activation } from './accounts/activation'
import { administration } from './accounts/administration'
import { devices } from './accounts/devices'
import { ownRecord } from './accounts/ownRecord'
import { passwords } from './accounts/passwords'
import { registration } from './accounts/registration'
import { signIn } from './accounts/signIn'
import { census } from './census/census'
import { censusRecords } from './census/records'
import { visits } from './conservation/visits'
import type { Data, ServerEnv } from './data'
import { faults } from './faults'
import { live, tellOthers } from './live/live'
import { notices } from './notices/notices'
import { catalogue } from './places/catalogue'
import { directions } from './places/directions'
import { mapLayers } from './places/layers'
import { tiles } from './places/tiles'
import { refuse } from './refusals'
import { curatorPosts } from './reports/curatorPosts'
import { lists } from './reports/lists'
import { projects } from './reports/projects'
import { reports } from './reports/reports'
import { review } from './reports/review'
import { tasks } from './reports/tasks'
import { storage } from './storage'
import { switches } from './switches'
import { tools } from './tools/tools'
import { weather } from './weather'

interface Options {
  /** Whether /test/… may spoil answers and reset the data. */
  forTests?: boolean
  /**
   * Without one, a function that does nothing takes its place, so handlers can call it without a
   * check.
   */
  tellDeveloper?: ServerEnv['Variables']['tellDeveloper']
}

export function createApp(data: Data, { forTests = false, tellDeveloper = () => {} }: Options = {}) {
  const app = new Hono<ServerEnv>()
  // Registered before any route, so that storage, tiles and the others have the data too, not only
  // /api.
  app.use(async (c, next) => {
    c.set('data', data)
    c.set('tellDeveloper', tellDeveloper)
    await next()
  })
  app.onError((error, c) => {
    // An HTTPException brings its own response, so a refusal reaches the client with its status
    // and isn't logged. Anything else is unexpected: it is logged with method and path and
    // answered with 500 and an empty object.
    if (error instanceof HTTPException) return error.getResponse()
    console.error(`${c.req.method} ${c.req.path} failed:`, error)
    return c.json({}, 500)
  })

  // These two apply to /api only; requests for files, tiles, layers, directions and weather don't
  // pass through them.
  const api = new Hono<ServerEnv>().use(faults).use(tellOthers)
  for (const subject of [
    signIn,
    registration,
    activation,
    passwords,
    ownRecord,
    devices,
    administration,
    catalogue,
    tasks,
    visits,
    reports,
    curatorPosts,
    projects,
    lists,
    review,
    census,
    tools,
    censusRecords,
    notices,
    live,
  ])
    api.route('/', subject)
  // Has to stay after the loop: it matches every path, and registered earlier it would answer 404
  // in place of the subjects.
  api.all('*', () => refuse(404))

  app.route('/api', api)
  app.route('/storage', storage)
  app.route('/tiles', tiles)
  app.route('/layers', mapLayers)
  app.route('/v4', directions)
  app.route('/weather', weather)
  // Mounted on request only; in an ordinary run paths below /test don't exist and get Hono's own
  // 404.
  if (forTests) app.route('/test', switches)
  return app
}
