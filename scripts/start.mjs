/*
 * Prepares the packages, builds the app and starts its server in this same process. A build that
 * fails or is killed ends the start with exit code 1.
 */
import { spawnSync } from 'node:child_process'
import { setUp } from './setup.mjs'

setUp()
const { status } = spawnSync('npm', ['run', '--silent', 'build'], { stdio: 'inherit' })
if (status !== 0) process.exit(1)

// Only now are the packages there for certain.
const { register } = await import('tsx/esm/api')
// Must come before the import of start.ts, which Node loads through tsx.
register({ tsconfig: 'tsconfig.node.json' })
const { startServer } = await import('../server/start.ts')
const { address } = await startServer(Number(process.env.PORT || 4180), { tellDeveloper: console.log })

console.log(`
  vesk runs at  ${address}
  Sign in as    operator, with the password Vesk@1404 (README.md names the other accounts)
  Stop it with  Ctrl+C
`)
