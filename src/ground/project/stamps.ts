import { GregorianDate } from '@/core/values/dates'
import type { LocationRecord } from '@/field/position/location'

/** What notes when and where an entry of a list was added, and changed for the last time. */
export type Stamps<Event extends string = 'create' | 'edit'> = Record<
  `${Event}_${'time' | 'longitude' | 'latitude' | 'accuracy'}`,
  string
>

/** Until the device has found itself, nobody knows where it is. */
const placeOf = ({ valid, longitude, latitude, accuracy }: LocationRecord) =>
  valid ? [longitude.toFixed(6), latitude.toFixed(6), accuracy.toFixed(0)] : ['', '', '']

export function stampOf<Event extends 'create' | 'edit'>(event: Event, location: LocationRecord) {
  const [longitude, latitude, accuracy] = placeOf(location)
  return {
    [`${event}_time`]: GregorianDate.format(new Date()),
    [`${event}_longitude`]: longitude,
    [`${event}_latitude`]: latitude,
    [`${event}_accuracy`]: accuracy,
  } as Stamps<Event>
}

/** Before anything has happened to an entry. */
export const unstamped: Stamps = {
  create_time: '',
  edit_time: '',
  edit_longitude: '',
  edit_latitude: '',
  edit_accuracy: '',
  create_longitude: '',
  create_latitude: '',
  create_accuracy: '',
}

/** How the stamps read below the fields of an entry. */
export const stampLabels = {
  create_time: 'زمان ثبت نتایج',
  edit_time: 'زمان ویرایش نتایج',
  create_place: 'مکان ثبت نتایج',
  edit_place: 'مکان ویرایش نتایج',
}

const joined = (...degrees: (string | undefined)[]) => (degrees.every(Boolean) ? degrees.join(',') : '')

/** An entry with its places as one text each. */
export const withPlaces = <Entry extends Partial<Stamps>>(entry: Entry) => ({
  ...entry,
  create_place: joined(entry.create_longitude, entry.create_latitude),
  edit_place: joined(entry.edit_longitude, entry.edit_latitude),
})
