import type { Verdict } from '@/field/position/verdict'
import type { SourceRecord } from '@/reference/sourceRecord'

/** What the user sees before a report goes. */
export interface Review {
  errors: string[]
  warnings: string[]
  /** The names of the tabs that will be sent. */
  tabs: string[]
}

/** What the frame itself knows of a report that is about to go. */
export interface Standing {
  /** What is wrong with the device's time and position; null where the report doesn't ask for them. */
  verdict: Verdict
  source: SourceRecord | null
  needsSample: boolean
  samples: number
  /** The least number of files, and whether they are there. */
  filesNeeded: number
  hasFiles: boolean
  /** Whether a chosen file could not be read: the report must not leave without it unnoticed. */
  hasLostFile: boolean
  hasPhoto: boolean
}

const verdictErrors: Record<string, string> = {
  permission: 'دسترسی به مکان مقدور نیست',
  location: 'موقعیت مکانی در دسترس نیست',
  time: 'زمان واقعی در دسترس نیست',
}

interface Check {
  flag: string
  isFailing: (standing: Standing) => boolean
  /** How the review names it. */
  error: (standing: Standing) => string
}

/** The frame's checks before and after those of the screen in it. */
const checksBefore: Check[] = [
  {
    flag: 'time_valid',
    isFailing: ({ verdict }) => Boolean(verdict),
    error: ({ verdict }) => verdictErrors[verdict ?? ''] ?? '',
  },
  {
    flag: 'source',
    isFailing: ({ source }) => !source?.id,
    error: () => 'ایستگاه یا منبع انتخاب نشده است',
  },
]
const checksAfter: Check[] = [
  {
    flag: 'samples',
    isFailing: ({ needsSample, samples }) => needsSample && !samples,
    error: () => 'نمونه کیفی ثبت نشده است',
  },
  {
    flag: 'files',
    isFailing: ({ hasFiles }) => !hasFiles,
    error: ({ filesNeeded }) => `شما باید حداقل ${filesNeeded} فایل پیوست نمایید`,
  },
  {
    flag: 'files',
    isFailing: ({ hasLostFile }) => hasLostFile,
    error: () => 'مدارک و مستندات پیوستی بارگذاری نشده است',
  },
  {
    flag: 'cover_image',
    isFailing: ({ hasPhoto }) => !hasPhoto,
    error: () => 'عکس اعتبارسنجی پیوست نشده است',
  },
]

/** What the review lists as errors, those of the screen between the frame's own. */
export function reviewErrors(standing: Standing, ofScreen: readonly string[]) {
  const errors = (checks: Check[]) =>
    checks.filter(({ isFailing }) => isFailing(standing)).map(({ error }) => error(standing))
  return [...errors(checksBefore), ...ofScreen, ...errors(checksAfter)]
}

/** The name of the first thing that keeps the report from being sent. */
export function firstObstacle(standing: Standing, ofScreen: Readonly<Record<string, boolean>>) {
  const flags = (checks: Check[]) => checks.map(({ flag, isFailing }) => [flag, isFailing(standing)] as const)
  const all = [...flags(checksBefore), ...Object.entries(ofScreen), ...flags(checksAfter)]
  return all.find(([, isFailing]) => isFailing)?.[0]
}

interface Position {
  /** From the source, in kilometres. */
  Distance: number | null
  DistanceString: string
  /** In metres. */
  accuracy: number
}

/** What the user should know; it keeps nobody from sending. */
export function reviewWarnings({ Distance, DistanceString, accuracy }: Position) {
  const warnings: string[] = []
  if (Distance && Distance > 0.05) warnings.push(`فاصله تا منبع: ${DistanceString}`)
  if (accuracy > 30) warnings.push(`دقت مکانی: ${Math.round(accuracy)}`)
  return warnings
}
