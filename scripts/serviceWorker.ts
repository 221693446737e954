import { createHash } from 'node:crypto'
import { readdirSync, readFileSync } from 'node:fs'
import { join, relative } from 'node:path'
import { build, type Plugin, type ResolvedConfig } from 'vite'
import { randomId } from '../src/core/values/ids.ts'

const scripts = ['service-worker', 'AppCaches', 'AppPushNotification', 'AppMessage']

/** What the app needs to run without a connection. Sounds belong to messages, which need one. */
function listFiles(folder: string) {
  const page = readFileSync(join(folder, 'index.html'), 'utf8')
  const isCode = (url: string) => /\.(js|css|wasm)$/.test(url)
  /** On a weak line the first screen comes first, then all other screens, then their pictures. */
  const rank = (url: string) => (page.includes(url) ? 0 : isCode(url) ? 1 : 2)

  return readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter(entry => entry.isFile() && entry.parentPath !== folder)
    .map(entry => join(entry.parentPath, entry.name))
    .map(path => ({
      revision: createHash('sha256').update(readFileSync(path)).digest('hex').slice(0, 32),
      url: `/${relative(folder, path)}`,
    }))
    .filter(({ url }) => !url.startsWith('/sound/'))
    .sort((one, other) => rank(one.url) - rank(other.url))
}

/** Adds the service worker to the built app, with the list of its files and a stamp of its own. */
export function serviceWorker(): Plugin {
  let config: ResolvedConfig
  return {
    name: 'service-worker',
    apply: 'build',
    configResolved: resolved => void (config = resolved),
    async writeBundle({ dir = config.build.outDir }) {
      const define = {
        BUILD_STAMP: JSON.stringify(randomId(10)),
        BUILD_FILES: JSON.stringify(listFiles(dir)),
      }
      for (const name of scripts)
        await build({
          configFile: false,
          publicDir: false,
          logLevel: 'warn',
          mode: config.mode,
          resolve: { alias: config.resolve.alias },
          define,
          build: {
            target: config.build.target,
            outDir: dir,
            emptyOutDir: false,
            lib: {
              entry: `src/serviceWorker/${name}.ts`,
              name: name.replace('-', ''),
              formats: ['iife'],
              fileName: () => `${name}.js`,
            },
          },
        })
    },
  }
}
