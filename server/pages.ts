import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { etag } from 'hono/etag'
import type { ServerEnv } from './data'

const serveRelease = (fileAt: (path: string) => string) =>
  serveStatic<ServerEnv>({
    root: '.',
    rewriteRequestPath: (path, c) => `${c.var.data.release}${fileAt(path)}`,
  })

/**
 * The built app. Names under /assets/ change with their content, so those files are kept for good; of all
 * others (the page, the manifest, the service worker) the browser asks each time whether they changed.
 */
export const createPages = () =>
  new Hono<ServerEnv>()
    .use(etag())
    .use(async (c, next) => {
      await next()
      const isLasting = c.res.ok && c.req.path.startsWith('/assets/')
      c.header('Cache-Control', isLasting ? 'max-age=31536000, immutable' : 'no-cache')
    })
    .use(serveRelease(path => path))
    // The app's own addresses have no file; a name with an ending is a file that is missing.
    .get(
      '/:address{[^.]*}',
      serveRelease(() => '/index.html'),
    )
