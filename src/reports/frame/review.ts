import type { Obstacle } from '@/reports/sections/section'

export interface Warning {
  text: string
  leadsTo?: Obstacle
}

/** What the user sees before a record goes. */
export interface Review {
  errors: string[]
  /** They hold nothing up. One that can be shown leads to its place. */
  warnings: Warning[]
  /** The names of the tabs that will be sent. */
  tabs: string[]
}

export function reviewOf(checks: readonly Obstacle[], tabs: string[] = []): Review {
  const failing = checks.filter(({ isFailing }) => isFailing)
  return {
    errors: failing.flatMap(({ error }) => error ?? []),
    warnings: failing.flatMap(check =>
      check.warning ? { text: check.warning, leadsTo: check.show && check } : [],
    ),
    tabs,
  }
}

/** The first thing that keeps the record from going. What a flag of the screen means may be a section's to say. */
export function firstObstacle(checks: readonly Obstacle[]) {
  const first = checks.find(({ flag, isFailing }) => flag && isFailing)
  return first && (checks.find(({ flag, message }) => flag === first.flag && message) ?? first)
}
