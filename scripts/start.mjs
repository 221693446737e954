import { run, setUp } from './setup.mjs'

setUp()
run('npm', ['run', '--silent', 'build'])

// Only now are the packages there for certain.
const { register } = await import('tsx/esm/api')
register({ tsconfig: 'tsconfig.node.json' })
const { startServer } = await import('../server/start.ts')
const { address } = await startServer(Number(process.env.PORT || 4180), { tell: console.log })

console.log(`
  vesk runs at  ${address}
  Sign in as    operator, with the password Vesk@1404 (README.md names the other accounts)
  Stop it with  Ctrl+C
`)
