import { JalaliDate } from '@/core/values/dates'
import type { SourceRecord } from '@/reference/sourceRecord'
import { documentsSection } from '@/reports/sections/documents'
import { formSection } from '@/reports/sections/form'
import type { Section, StateOf } from '@/reports/sections/section'
import { placeFields, timeSection } from '@/reports/sections/time'
import { date as day } from '@/ui/forms/questions'
import type { Answers, CuratorKind, Reading } from './curatorKinds'
import { prefixed } from './readingTable'

interface DayForms {
  kind: CuratorKind
  /** Those that can go, each with the time and place at which it was taken if that was before. */
  readings: { reading: Reading; answers: Answers; stamp?: object; mayBeSent?: boolean }[]
  /** Names of readings that are complete, but have to go by themselves. */
  later: string[]
  theft: object | null
  /** The time on the device, "YYYY-MM-DD HH:mm:ss". */
  now: string
  /** For how many seconds the curator has been at the station. */
  presence: number
}

interface DayOfStation {
  station: SourceRecord | null
  /** "YYYY-MM-DD" */
  date: string
  today: string
}

/** The day that is read, at the station of this screen. */
const daySection: Section<DayOfStation> = {
  heading: {
    SectionID: 'ClerkDateSection',
    icons: 'calendar',
    title: 'تاریخ برداشت دادهها',
    description: 'برای تغییر تاریخ برداشت روی کادر پایین ضربه بزنید',
  },
  checks: ({ station, date, today }) => [
    { flag: 'source', isFailing: !station?.id, error: 'ایستگاهی انتخاب نشده است' },
    {
      isFailing: date !== today,
      warning: `این گزارش با تاریخ ${JalaliDate.format(date, day.display)} ثبت می‌شود`,
    },
  ],
  posts: ({ station }) => ({ source_id: station?.id ?? '', source: station }),
}

type Tabs = StateOf<{ form: typeof formSection }>
type Place = Parameters<typeof placeFields>[0]

/** Before a reading is taken that the office may have from another device. */
export const mayBeSentText = 'ممکن است این قرائت پیش از این ارسال شده باشد'

const readingsSection: Section<Tabs & DayForms & { location: Place }> = {
  ...formSection,
  checks: state => [
    ...(formSection.checks?.(state) ?? []),
    ...state.readings
      .filter(({ mayBeSent }) => mayBeSent)
      .map(({ reading }) => ({ isFailing: true, warning: `${reading.name}: ${mayBeSentText}` })),
    ...state.later.map(name => ({ isFailing: true, warning: `${name} پس از این، جداگانه ارسال خواهد شد` })),
  ],
  posts({ kind, readings, theft, location, now, presence }) {
    const { prs: acc, ...place } = placeFields(location)
    const here = { ...place, acc, rpt: now, time: presence }
    return {
      url: kind.url,
      ...Object.assign(
        {},
        ...readings.map(({ reading, answers, stamp }) =>
          prefixed(reading, { ...here, ...stamp, ...answers }),
        ),
      ),
      [kind.theftKey]: theft && JSON.stringify(theft),
    }
  },
}

/** The frame of the curators' readings, from the top of the screen to its end. */
export const curatorSections = {
  time: { heading: timeSection.heading, checks: timeSection.checks },
  day: daySection,
  form: readingsSection,
  documents: {
    ...documentsSection,
    heading: { ...documentsSection.heading, description: 'اسناد و تصاویر مربوط به ایستگاه یا گزارش' },
  },
}

export type CuratorRecord = StateOf<typeof curatorSections>
