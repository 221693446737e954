import { spawn } from 'node:child_process'
import { existsSync, readFileSync, rmSync } from 'node:fs'
import { relative, resolve } from 'node:path'
import { stripVTControlCharacters } from 'node:util'
import { setUp } from './setup.mjs'

const firstLine = (text = '') => stripVTControlCharacters(text).split('\n')[0]

/** The stories that passed at their second try only, each with what stopped the first one. */
const storiesTriedTwice = ({ specs = [], suites = [] }) => [
  ...specs.flatMap(({ file, line, tests }) =>
    tests
      .filter(({ status }) => status === 'flaky')
      .map(({ results: [{ error }] }) => `journeys/${file}:${line} ${firstLine(error?.message)}`),
  ),
  ...suites.flatMap(storiesTriedTwice),
]

/** The same of all other tests. */
const testsTriedTwice = ({ testResults }) =>
  testResults.flatMap(({ name: file, assertionResults }) =>
    assertionResults
      .filter(({ status, failureMessages }) => status === 'passed' && failureMessages.length)
      .map(({ fullName, failureMessages }) => {
        const [error] = failureMessages
        return `${relative('', file)} "${fullName}" ${firstLine(error)}`
      }),
  )

/**
 * How a runner is asked for a report, and what that says. A test that loses a race on an unknown machine must not tell a
 * newcomer that the app is broken: it gets a second try, and is named.
 */
const runners = {
  unit: {
    parameters: file => ['--retry=1', '--reporter=default', '--reporter=json', `--outputFile=${file}`],
    count: ({ numPassedTests, numFailedTests }) => [numPassedTests, numFailedTests],
    triedTwice: testsTriedTwice,
  },
  journeys: {
    parameters: () => ['--retries=1', '--add-reporter=json'],
    count: ({ stats }) => [stats.expected + stats.flaky, stats.unexpected],
    triedTwice: storiesTriedTwice,
  },
}

const total = { passed: 0, failed: 0 }
const triedTwice = []

/** Runs a command of package.json and says how it went; when it fails, with all that it printed. */
function run(name, parameters = [], environment = {}) {
  const start = Date.now()
  const command = spawn('npm', ['run', '--silent', name, '--', ...parameters], {
    env: { ...process.env, NO_COLOR: '1', ...environment },
    stdio: ['ignore', 'pipe', 'pipe'],
  })
  const output = []
  for (const stream of [command.stdout, command.stderr]) stream.on('data', data => output.push(data))

  return new Promise(resolve => {
    command.on('close', status => {
      const isFine = status === 0
      const seconds = Math.round((Date.now() - start) / 1000)
      if (!isFine) process.stdout.write(Buffer.concat(output))
      console.log(`${name} ${isFine ? 'passed' : 'FAILED'} after ${seconds} s`)
      resolve(isFine)
    })
  })
}

/** A check counts as one test. */
async function check(name) {
  const isFine = await run(name)
  total[isFine ? 'passed' : 'failed']++
  return isFine
}

async function test(name) {
  const runner = runners[name]
  const file = resolve('.cache', `${name}.json`)
  rmSync(file, { force: true })
  const isFine = await run(name, runner.parameters(file), { PLAYWRIGHT_JSON_OUTPUT_FILE: file })

  const report = isFine || existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : null
  const [passed, failed] = report ? runner.count(report) : [0, 1]
  total.passed += passed
  total.failed += isFine ? failed : Math.max(failed, 1) // a file that can't be read has no test that could fail
  if (report) triedTwice.push(...runner.triedTwice(report))
}

setUp({ chromium: true })
const [, , isBuilt] = await Promise.all([check('lint'), check('types'), check('build')])
// One after the other: pages that wait for a busy machine fail for no reason.
await test('unit')
if (isBuilt) await test('journeys')
for (const named of triedTwice) console.log(`passed at its second try: ${named}`)
console.log(`\n${total.passed} passed, ${total.failed} failed`)
process.exit(total.failed ? 1 : 0)
