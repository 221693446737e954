/** A part of the page: the tab of a section, and the section itself. */
export interface PagePlace {
  /** Index of the tab. */
  number: number
  /** The section among those that have tabs. */
  key: string
  /** The section's element. */
  href: string
}

export const clockPlace: PagePlace = { number: 0, key: 'time_valid', href: 'Well_TimeValid' }
export const drawdownPlace: PagePlace = { number: 1, key: 'main', href: 'MainSection' }

/** What the recovery has to know of the drawdown. */
export interface DrawdownHead {
  method: string
  level: string
  start_time: string
  stop_time: string
}

/** What the drawdown has to know of the recovery. */
export type RecoveryHead = Pick<DrawdownHead, 'level' | 'start_time' | 'stop_time'>
