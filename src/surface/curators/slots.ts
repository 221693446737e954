import { GregorianDate } from '@/core/values/dates'

/** One of the fixed times at which a curator reads the instruments of a station. */
export interface Slot {
  /** What the names of its fields begin with, as in `m_rs`. */
  readonly prefix: 'm_' | 'n_' | 'e_'
  /** The time of day as its labels name it. */
  readonly word: string
  /** By the clock, "06:30". */
  readonly time: string
}

export const slotTitle = ({ word, time }: Slot) => `${word} ${time}`

/** The time of a reading on its day, "YYYY-MM-DD HH:mm:ss". */
export const timeOfReading = ({ time }: Slot, date: string) => `${date} ${time}:00`

const minutesEarly = 30
const daysOpen = 30

/** From when on a reading of that date can be taken, in the form of `timeOfReading`. */
export const openingOf = (slot: Slot, date: string) =>
  GregorianDate.add(timeOfReading(slot, date), { minutes: -minutesEarly })

/** Whether a reading of that date can be taken now, by the device's clock. Both ends are excluded. */
export function isOpen(slot: Slot, date: string, now: string) {
  const opening = openingOf(slot, date)
  return opening < now && now < GregorianDate.add(opening, { days: daysOpen })
}

export interface OpenSlots {
  date: string
  slots: readonly Slot[]
}

/** The slots of a date that are open. One that was open once stays so, or it would close under the user's hands. */
export function openSlots(all: readonly Slot[], date: string, now: string, former?: OpenSlots): OpenSlots {
  const before = former?.date === date ? former : undefined
  const slots = all.filter(slot => before?.slots.includes(slot) || isOpen(slot, date, now))
  return before?.slots.length === slots.length ? before : { date, slots }
}
