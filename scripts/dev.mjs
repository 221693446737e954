import { spawn } from 'node:child_process'
import { setUp } from './setup.mjs'

setUp()
process.env.API_PORT ??= '4190'

const parts = [
  spawn('npx', ['tsx', 'watch', '--tsconfig', 'tsconfig.node.json', 'server/development.ts'], {
    stdio: 'inherit',
  }),
  spawn('npx', ['vite'], { stdio: 'inherit' }),
]
// One without the other is of no use.
for (const part of parts) part.on('exit', () => parts.forEach(other => other.kill()))
