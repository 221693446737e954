import { setUp } from './setup.mjs'

setUp({ chromium: true })

// Measured as users have it: without the checks that libraries make for developers.
process.env.NODE_ENV = 'production'
process.env.TEST_KIND = 'bench'

const { startVitest } = await import('vitest/node')
const vitest = await startVitest('test', process.argv.slice(2), {
  watch: false,
  fileParallelism: false,
  reporters: [{}],
})

const round = number => Number(number.toPrecision(3)).toLocaleString('en')
for (const module of vitest.state.getTestModules()) {
  for (const test of module.children.allTests()) {
    const { figure } = test.meta()
    if (!figure) {
      console.log(test.result().errors)
      continue
    }
    const { reached, floor, limit, unit } = figure
    console.log(test.name, round(reached), round(floor), round(reached / floor), limit, unit)
  }
}
await vitest.close()
