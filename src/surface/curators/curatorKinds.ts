import type { FormPlan } from '@/ui/forms/field'
import { gaugeReading } from './gaugeQuestions'
import { panEvening, panMorning, panNoon } from './panQuestions'
import { rainReading } from './rainQuestions'
import { slotTitle, type Slot } from './slots'

/** The answers of a reading, by the names of its fields without their prefix. */
export type Answers = Record<string, string>

/** What is read at one of the fixed times. */
export interface Reading extends Slot {
  /** On its tab. */
  title: string
  /** In the review before sending. */
  name: string
  form: FormPlan<Answers>
  /** Whether it may be corrected after it was sent, and deleted before, on the screen of its station. */
  isRevisable?: boolean
}

const morning = { prefix: 'm_', word: 'صبح' } as const
const noon = { prefix: 'n_', word: 'ظهر' } as const
const evening = { prefix: 'e_', word: 'عصر' } as const

function readingAt<Name extends string>(
  time: string,
  slot: Omit<Slot, 'time'>,
  formFor: (word: string) => FormPlan<Record<Name, string>>,
): Reading {
  const title = slotTitle({ ...slot, time })
  // From here on the fields are only known by their names.
  return { ...slot, time, title, name: title, form: formFor(slot.word) as unknown as FormPlan<Answers> }
}

/** With the name that the review has for a reading of the rain gauge. */
const rainAt = (time: string, slot: Omit<Slot, 'time'>) => {
  const reading = readingAt(time, slot, rainReading)
  return { ...reading, name: `فرم قرائت ${reading.title}` }
}

export interface CuratorKind {
  /** Where its days are posted. */
  url: string
  readings: readonly Reading[]
  /** The field in which a theft is posted. */
  theftKey: 'Theft' | 'TheftData'
  /** Whether a reading can only go while the device knows its time and position. */
  needsPosition: boolean
}

/** What curators read every day, by the route of its screen. */
export const curatorKinds = {
  app_curators_evaporation: {
    url: '/evaporation_curators/store',
    readings: [
      readingAt('06:30', morning, panMorning),
      readingAt('12:30', noon, panNoon),
      readingAt('18:30', evening, panEvening),
    ],
    theftKey: 'Theft',
    needsPosition: true,
  },
  app_curators_hydrometry: {
    url: '/hydrometry_curators/store',
    readings: [
      readingAt('08:00', morning, word => gaugeReading(word, true)),
      readingAt('16:00', evening, word => gaugeReading(word, false)),
    ],
    theftKey: 'TheftData',
    needsPosition: true,
  },
  app_curators_rain: {
    url: '/rain_curators/store',
    readings: [{ ...rainAt('06:30', morning), isRevisable: true }, rainAt('18:30', evening)],
    theftKey: 'Theft',
    needsPosition: false,
  },
} satisfies Record<string, CuratorKind>
