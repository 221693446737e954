/*
 * Runs setup, then a watched server and Vite side by side until either one exits.
 */
import { spawn } from 'node:child_process'
import { setUp } from './setup.mjs'

setUp()
// The children inherit this, so it is set first; a caller's value wins.
process.env.API_PORT ??= '4190'

const start = (tool, ...parameters) => spawn(`node_modules/.bin/${tool}`, parameters, { stdio: 'inherit' })
const parts = [
  start('tsx', 'watch', '--tsconfig', 'tsconfig.node.json', 'server/development.ts'),
  start('vite'),
]

// One without the other is of no use.
const stop = () => parts.forEach(part => part.kill())
process.on('SIGTERM', stop)
for (const part of parts) part.on('exit', stop)
