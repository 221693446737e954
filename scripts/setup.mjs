import { spawnSync } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { findChromium } from './chromium.mjs'

/** Runs a command that installs something. Only a failure shows what it printed, and it ends the process. */
function install(command, parameters, advice) {
  const { status, stdout, stderr } = spawnSync(command, parameters, {
    stdio: ['inherit', 'pipe', 'pipe'],
    encoding: 'utf8',
    maxBuffer: Infinity,
  })
  if (status === 0) return
  console.error(`${stdout ?? ''}${stderr ?? ''}\n"${[command, ...parameters].join(' ')}" failed. ${advice}`)
  process.exit(1)
}

function lockedPackages(file) {
  try {
    return JSON.parse(readFileSync(file, 'utf8')).packages
  } catch {
    return {}
  }
}

/** npm notes what it installed inside node_modules; packages for other platforms are missing there for good. */
function packagesAreInstalled() {
  const installed = lockedPackages('node_modules/.package-lock.json')
  return Object.entries(lockedPackages('package-lock.json')).every(
    ([path, { version, optional }]) =>
      path === '' || (installed[path]?.version ?? (optional && version)) === version,
  )
}

function installPackages() {
  console.log('Installing packages. This takes a minute, the first time only.')
  const advice = 'The network is needed this once; afterwards everything works offline.'
  install('npm', ['ci', '--include=dev'], advice)
}

function installChromium() {
  console.log('Installing Chromium for the tests. This takes a minute, the first time only.')
  const root = process.getuid() === 0 ? [] : process.stdin.isTTY ? ['sudo'] : ['sudo', '--non-interactive']
  const advice = 'Install Chromium yourself (on Debian: apt-get install chromium), or name one in CHROMIUM.'
  for (const step of [['update'], ['install', '--yes', 'chromium']]) {
    const [command, ...parameters] = [...root, 'env', 'DEBIAN_FRONTEND=noninteractive', 'apt-get', ...step]
    install(command, parameters, advice)
  }
}

/** Brings a fresh machine to where the project runs, from its own folder. What is there already stays. */
export function setUp({ chromium = false } = {}) {
  process.chdir(fileURLToPath(new URL('..', import.meta.url)))
  if (!packagesAreInstalled()) installPackages()
  if (chromium && !findChromium()) installChromium()
}
