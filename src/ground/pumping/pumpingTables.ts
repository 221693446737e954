import type { CodeTable } from '@/core/tables/codeTable'

/** The steps of a test whose discharge is raised from step to step. */
export const PumpingSteps: CodeTable = {
  1: 'پله اول',
  2: 'پله دوم',
  3: 'پله سوم',
  4: 'پله چهارم',
  5: 'پله پنجم',
  6: 'پله ششم',
  7: 'پله هفتم',
  8: 'پله هشتم',
  9: 'پله نهم',
  10: 'پله دهم',
}

const minute = 60
const hour = 60 * minute

/** How often a well is read: the water moves fast at first, and hardly at all after a day. In seconds. */
const rhythm = [
  { until: 5 * minute, every: 30 },
  { until: 15 * minute, every: minute },
  { until: hour, every: 5 * minute },
  { until: 2 * hour, every: 10 * minute },
  { until: 6 * hour, every: 30 * minute },
  { until: 240 * hour, every: hour },
]

const moments = rhythm.flatMap(({ until, every }, place) => {
  const start = rhythm[place - 1]?.until ?? 0
  return Array.from({ length: (until - start) / every }, (_, index) => start + (index + 1) * every)
})

const partsOf = (seconds: number) => [
  [Math.floor(seconds / hour), 'ساعت'],
  [Math.floor((seconds % hour) / minute), 'دقیقه'],
  [seconds % minute, 'ثانیه'],
]
const nameOf = (seconds: number) =>
  partsOf(seconds)
    .filter(([count]) => count)
    .map(part => part.join(' '))
    .join(' و ')

/** The times at which a well is read, by the seconds since its test or step began. */
export const PumpingTimes: CodeTable = Object.fromEntries(moments.map(seconds => [seconds, nameOf(seconds)]))
