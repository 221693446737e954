/*
 * Holds a record back until a source with an id is picked, and posts that id beside the whole
 * source.
 */
import type { SourceRecord } from '@/reference/sourceRecord'
import type { Section } from './section'

/** The station or water source that the record is about. */
export const sourceSection: Section<{ source: SourceRecord | null }> = {
  heading: {
    SectionID: 'SearchSourceSection',
    icons: 'clipboard-check',
    title: 'انتخاب ایستگاه یا منبع آبی',
    description: 'ایستگاه یا منبع آبی مورد نظر خود را انتخاب نمایید',
  },
  // No source and a source without an id fail alike, and so would an id of 0.
  checks: ({ source }) => [
    {
      flag: 'source',
      isFailing: !source?.id,
      error: 'ایستگاه یا منبع انتخاب نشده است',
      message: 'منبعی انتخاب نشده است',
    },
  ],
  posts: ({ source }) => ({ source_id: source?.id, source }),
}
