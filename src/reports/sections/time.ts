import type { LocationRecord } from '@/field/position/location'
import type { Verdict } from '@/field/position/verdict'
import { formerDayWarning } from '@/reports/openWork/resumption'
import type { Section } from './section'

interface TimeAndPlace {
  /** What is wrong with the device's time and position; null where the record doesn't ask for them, too. */
  verdict: Verdict
  location: Pick<LocationRecord, 'latitude' | 'longitude' | 'accuracy' | 'altitude'>
  /** From the source, in kilometres. */
  Distance: number | null
  DistanceString: string
  /** When the first answer was given, where the device has kept it. */
  begun_at?: string
}

export const verdictErrors = {
  permission: 'دسترسی به مکان مقدور نیست',
  location: 'موقعیت مکانی در دسترس نیست',
  time: 'زمان واقعی در دسترس نیست',
}

const whole = (metres: number) => String(Math.round(metres))

/** A position as records have it. */
export const placeFields = ({ longitude, latitude, accuracy, altitude }: TimeAndPlace['location']) => ({
  lng: longitude.toFixed(6),
  lat: latitude.toFixed(6),
  prs: whole(accuracy),
  alt: altitude ? whole(altitude) : null,
})

/** When and where the record is made, by the device. */
export const timeSection: Section<TimeAndPlace> = {
  heading: {
    SectionID: 'DateTimeSection',
    icons: 'clock',
    title: 'زمان',
    description: 'تاریخ و ساعت دستگاه شما',
  },
  checks: ({ verdict, location: { accuracy }, Distance, DistanceString, begun_at }) => [
    {
      flag: 'time_valid',
      isFailing: verdict !== null,
      error: verdict ? verdictErrors[verdict] : '',
      message: 'اطلاعات مکانی شما معتبر نیست',
    },
    { isFailing: Number(Distance) > 0.05, warning: `فاصله تا منبع: ${DistanceString}` },
    { isFailing: accuracy > 30, warning: `دقت مکانی: ${whole(accuracy)}` },
    { isFailing: Boolean(formerDayWarning(begun_at)), warning: formerDayWarning(begun_at) },
  ],
  posts: ({ location }) => placeFields(location),
}
