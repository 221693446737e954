import { homeProvince } from '@/conservation/register/codeTables'
import type { Well, WellField } from '@/conservation/register/well'
import { pickKeys } from '@/core/values/records'
import { documentsSection } from '@/reports/sections/documents'
import { mapSection } from '@/reports/sections/map'
import { presenceSection } from '@/reports/sections/presence'
import { remindersSection } from '@/reports/sections/reminders'
import { postedBy, type Posted, type Section, type StateOf } from '@/reports/sections/section'
import { sourceSection } from '@/reports/sections/source'
import { timeSection } from '@/reports/sections/time'
import { visitFormSection } from './visitSheet'

/** What goes along of the well, so that the office can tell it apart without its register. */
const postedFields: readonly WellField[] = [
  'class',
  'samab',
  'wrs',
  'codab',
  'study_code',
  'affair_name',
  'utm_x',
  'utm_y',
  'zone',
  'longitude',
  'latitude',
  'altitude',
  'elec_sub',
  'owner',
  'phone',
  'state',
  'city',
  'pipe_diameter',
  'hp_power',
  'kw_power',
  'usage_code',
  'counter_type',
]

/** The screen of a visit, from its top to its end. */
export const visitSections = {
  time: {
    ...timeSection,
    posts(state) {
      const { lng, lat, prs, alt } = postedBy({ timeSection }, state)
      return { longitude: lng, latitude: lat, accuracy: prs, altitude: alt }
    },
  } satisfies typeof timeSection,
  source: {
    heading: {
      ...sourceSection.heading,
      title: 'انتخاب منبع',
      description: 'چاه مورد نظر خود را انتخاب نمایید',
    },
    checks: sourceSection.checks,
    posts: ({ source }) => ({
      source_id: source?.id,
      state: source?.state ?? homeProvince,
      city: source?.city ?? '',
      class: source?.class ?? '',
      source: pickKeys(source, postedFields),
    }),
  } satisfies Section<{ source: Well | null }>,
  form: visitFormSection,
  reminders: remindersSection,
  documents: documentsSection,
  map: mapSection,
  presence: {
    ...presenceSection,
    heading: {
      ...presenceSection.heading,
      description:
        'محتوای کادر پایین را بصورت خوانا روی تابلو نوشته و با کلیک بر روی کادر، از تابلو در محل چاه عکس بگیرید',
    },
    posts(state) {
      const { rnd, img } = postedBy({ presenceSection }, state)
      return { rand_str: rnd, cover_image: img }
    },
  } satisfies typeof presenceSection,
}

export type Visit = StateOf<typeof visitSections>

/** By these the server tells that it has a visit already. */
interface VisitMark {
  db_key: string
  /** The time on the device, "YYYY-MM-DD HH:mm:ss". */
  report_time: string
}

/** A visit as it is posted, or waits on the device. */
export const visitRecord = (visit: Visit, mark: VisitMark): Posted & VisitMark => ({
  ...postedBy(visitSections, visit),
  url: '/reports/create',
  errors: null,
  ...mark,
})
