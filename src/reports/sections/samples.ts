/*
 * Holds a record back while it needs a quality sample and has none, and posts the samples as JSON
 * text.
 */
import type { Section } from './section'

/** The bottles that were filled at the source. */
export const samplesSection: Section<{ samples: readonly object[]; needsSample: boolean }> = {
  heading: {
    SectionID: 'SamplesSection',
    icons: 'flask',
    title: 'ثبت نمونه کیفی',
    description: 'اطلاعات نمونه های کیفی برداشت شده را وارد نمایید',
  },
  checks: ({ samples, needsSample }) => [
    {
      flag: 'samples',
      isFailing: needsSample && !samples.length,
      error: 'نمونه کیفی ثبت نشده است',
      message: 'نمونه کیفی ثبت نشده است',
    },
  ],
  // An empty list becomes null, so the field isn't sent at all instead of going out as "[]".
  posts: ({ samples }) => ({ Samples: samples.length ? JSON.stringify(samples) : null }),
}
