import { expect, it } from 'vitest'

const runs = 5

declare module 'vitest/browser' {
  interface BrowserCommands {
    censusFile: (type: string, province: string, count: number) => Promise<string>
  }
}
declare module 'vitest' {
  interface TaskMeta {
    /** What `npm run bench` prints. */
    figure?: { reached: number; floor: number; limit: number; unit: string }
  }
}

interface Figure {
  /** Gives one measurement of what the app does, in `unit`. */
  reached: () => Promise<number> | number
  /** The best that this machine can do, measured in the same run; or a fixed number. */
  floor: (() => Promise<number> | number) | number
  /** How many times the floor is still good. */
  limit: number
  unit?: string
}

export const median = (numbers: number[]) => numbers.sort((a, b) => a - b)[numbers.length >> 1] ?? NaN

/** Adds a figure to `npm run bench`: the medians of five runs, reached and floor in turn. */
export function figure(name: string, { reached, floor, limit, unit = 'ms' }: Figure) {
  it(name, { timeout: 600_000 }, async ({ task }) => {
    const results = { reached: [] as number[], floor: [] as number[] }
    for (let run = 0; run < runs; run++) {
      results.floor.push(typeof floor === 'number' ? floor : await floor())
      results.reached.push(await reached())
    }
    const figure = { reached: median(results.reached), floor: median(results.floor), limit, unit }
    task.meta.figure = figure
    expect(figure.reached / figure.floor).toBeLessThanOrEqual(limit)
  })
}

/** How long a step takes, in milliseconds. */
export async function elapsed(step: () => unknown) {
  const start = performance.now()
  await step()
  return performance.now() - start
}

/** Until the browser has painted what changed, and is free again. */
export const painted = () => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve)))

/** The longest time, in milliseconds, for which the page could do nothing else while a step ran. */
export async function longestBlock(step: () => Promise<unknown>) {
  let longest = 0
  let last = performance.now()
  function look() {
    const now = performance.now()
    longest = Math.max(longest, now - last)
    last = now
  }
  const watch = setInterval(look)
  await step()
  look()
  clearInterval(watch)
  return longest
}

interface Inspector {
  send: (command: string, options?: object) => Promise<{ metrics: { name: string; value: number }[] }>
}

async function inspector() {
  const { cdp } = await import('vitest/browser') // there is none for the measurements that run in Node
  return cdp() as unknown as Inspector
}

/** Takes a step on a page that is slowed four times, to stand for a phone. */
export async function onSlowPhone<Result>(step: () => Promise<Result>) {
  const page = await inspector()
  await page.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  try {
    return await step()
  } finally {
    await page.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  }
}

/** How long the page itself works at a step, in milliseconds, whatever else the machine has to do. */
export async function processorTime(step: () => unknown) {
  const page = await inspector()
  await page.send('Performance.enable', { timeDomain: 'threadTicks' })
  async function spent() {
    const { metrics } = await page.send('Performance.getMetrics')
    return metrics.find(({ name }) => name === 'TaskDuration')?.value ?? NaN
  }
  const before = await spent()
  await step()
  return ((await spent()) - before) * 1000
}

/** The time that all but the slowest twentieth of the steps stay under. */
export const percentile95 = (times: number[]) =>
  times.sort((a, b) => a - b)[Math.floor(times.length * 0.95)] ?? NaN
