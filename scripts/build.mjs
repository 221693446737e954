import { spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'

const inputs = ['src', 'public', 'scripts', 'index.html', 'vite.config.ts', 'package-lock.json']
const stamp = '.cache/built-from'

/** What git ignores inside the inputs is drawn by the build itself. */
const drawn = readFileSync('.gitignore', 'utf8')
  .split('\n')
  .filter(path => inputs.some(input => path.startsWith(`${input}/`)))

function filesBelow(path) {
  if (!statSync(path).isDirectory()) return [path]
  return readdirSync(path).flatMap(name => filesBelow(join(path, name)))
}

/** One text for everything that the built app is made of, settings in the environment included. */
function fingerprint() {
  const hash = createHash('sha256')
  const roots = readdirSync('.').filter(name => inputs.includes(name) || name.startsWith('.env'))
  for (const file of roots.flatMap(filesBelow)) {
    if (/\.test(ing)?\./.test(file) || drawn.some(path => file.startsWith(path))) continue
    hash.update(file).update(readFileSync(file))
  }
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('VITE_'))
  return hash.update(JSON.stringify(settings.sort())).digest('hex')
}

function builtFrom() {
  try {
    return statSync('dist/index.html') && readFileSync(stamp, 'utf8')
  } catch {
    return undefined
  }
}

// Builds the app into dist/, unless it was built from the very same sources.
const sources = fingerprint()
if (builtFrom() !== sources) {
  rmSync(stamp, { force: true }) // a build that is interrupted must not count
  console.log('Building the app.')
  const { status } = spawnSync('node_modules/.bin/vite', ['build', '--logLevel', 'warn'], {
    stdio: 'inherit',
  })
  if (status !== 0) process.exit(1)
  mkdirSync(dirname(stamp), { recursive: true })
  writeFileSync(stamp, sources)
}
