import { lookUp } from '@/core/tables/codeTable'
import type { PropellerRating } from '@/core/values/propellerRating'
import type { SourceRecord } from '@/reference/sourceRecord'
import { documentsSection } from '@/reports/sections/documents'
import type { Check, Section } from '@/reports/sections/section'
import { Places } from '@/tools/toolKinds'

// What the forms about a tool have in common. Each names the tool, or its kind.

/** A form once it stands, which leads its user to what it lacks. */
export interface Filled<Data = object> {
  readonly FormData: Data
  readonly v$: { $invalid: boolean }
  beforeSubmit: () => boolean
}

/** Holds a record up until a form is complete. Its tab is opened first, if it has one. */
export const completes = (form: Filled | null, openTab = () => {}): Check => ({
  flag: 'form',
  isFailing: form?.v$.$invalid,
  show() {
    openTab()
    form?.beforeSubmit()
  },
})

/** The certificate of the tool itself; absent for what is never calibrated. */
export const calibrationSection = (name: string): Section<{ calibration: Filled | null }> => ({
  heading: {
    SectionID: 'CalibrationSection',
    icons: 'scale',
    title: `کالیبراسیون ${name}`,
    description: `مشخصات کالیبراسیون ${name} را وارد نمایید`,
  },
  checks: ({ calibration }) => [completes(calibration)],
})

interface Ratings {
  propellers: { ratings: PropellerRating[]; isComplete: boolean; showIncomplete: () => void } | null
}

/** The ratings of a current meter; other tools have none. */
export const propellersSection: Section<Ratings> = {
  heading: {
    SectionID: 'FansSection',
    icons: 'ripple',
    title: 'فرمول کالیبراسیون پروانه',
    description: 'ضرایب کالیبراسیون پروانه را وارد نمایید',
  },
  checks: ({ propellers }) => [
    { flag: 'propellers', isFailing: propellers?.isComplete === false, show: propellers?.showIncomplete },
  ],
  posts: ({ propellers }) => ({ Fans: JSON.stringify(propellers?.ratings ?? []) }),
}

export const placeSection = (
  name: string,
): Section<{ place: string; picker: { source: SourceRecord | null } | null }> => ({
  heading: {
    SectionID: 'SearchSourceSection',
    icons: 'map-pin-search',
    title: `انتخاب محل ${name}`,
    description: `ایستگاه یا منبعی آبی محل ${name} نظر خود را انتخاب نمایید`,
  },
  checks: ({ place, picker }) => [
    {
      flag: 'source',
      isFailing: Boolean(lookUp(Places, place)) && !picker?.source,
      message: `${place} انتخاب نشده است`,
    },
  ],
  posts: ({ picker }) => ({ source_id: picker?.source?.id }),
})

export const papersSection: typeof documentsSection = {
  ...documentsSection,
  heading: {
    ...documentsSection.heading,
    description:
      'اسناد و تصاویر اعم از گواهی کالیبراسیون، تصاویر دبیسنج و پروانهها، صورتجلسه تحویل یا عودت کالا',
  },
}
