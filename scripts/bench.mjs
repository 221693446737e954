import { setUp } from './setup.mjs'

setUp({ chromium: true })

// Measured as users have it: without the checks that libraries make for developers.
process.env.NODE_ENV = 'production'
process.env.VITE_CACHE ??= '.cache/bench'
process.env.TEST_KIND = 'bench'

// Only now are the packages there for certain.
const { startVitest } = await import('vitest/node')

const inWords = (number, unit = '') => `${Number(number.toPrecision(3)).toLocaleString('en')} ${unit}`.trim()

/** One line for each figure, as soon as it is known. */
const printer = {
  onTestCaseResult(test) {
    const { figure } = test.meta()
    if (!figure) return console.error(`${test.fullName} failed:`, ...(test.result().errors ?? []))

    const { reached, floor, limit, unit } = figure
    const ratio = reached / floor
    console.log(
      test.fullName.padEnd(50),
      inWords(reached, unit).padStart(10),
      `floor ${inWords(floor, unit)}`.padStart(16),
      `ratio ${ratio.toFixed(2)}`.padStart(12),
      ratio > limit ? `  OVER the limit of ${limit}` : `  (limit ${limit})`,
    )
  },
  onTestRunEnd(files, errors) {
    for (const error of [...files.flatMap(file => file.errors()), ...errors]) console.error(error)
  },
}

// One after the other: two measurements at once would disturb each other.
for (const project of ['logic', 'browser']) {
  const vitest = await startVitest('test', process.argv.slice(2), {
    project,
    watch: false,
    fileParallelism: false,
    passWithNoTests: true,
    reporters: [printer],
  })
  await vitest.close()
}
