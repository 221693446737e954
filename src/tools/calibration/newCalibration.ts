/*
 * Puts together the sections of the screen for a new calibration certificate: the number of
 * propellers, the certificate, the propellers and the papers. Two are made here for the name of
 * the tool, and two are taken as they are.
 */
import type { Section } from '@/reports/sections/section'
import {
  calibrationSection,
  completes,
  papersSection,
  propellersSection,
  type Filled,
} from '@/tools/forms/toolSections'

const countSection = (name: string): Section<{ propellerCount: Filled<{ count: string }> | null }> => ({
  heading: {
    SectionID: 'ToolsFormSection',
    icons: 'tools',
    title: `تعداد پروانه ${name}`,
    description: `تعداد پروانه ${name} را وارد نمایید`,
  },
  checks: ({ propellerCount }) => [completes(propellerCount)],
  // The count is undefined while its form is null.
  posts: ({ propellerCount }) => ({ action: 'CalibrationEdited', count: propellerCount?.FormData.count }),
})

const certificateSection = (name: string): Section<{ calibration: Filled | null }> => ({
  ...calibrationSection(name),
  // Replaces the posts of the shared section, so it has to follow the spread. A null form adds no
  // fields.
  posts: ({ calibration }) => ({ ...calibration?.FormData }),
})

/** The screen that enters a new certificate of the tool with this name. */
export const newCalibrationSections = (name: string) => ({
  count: countSection(name),
  calibration: certificateSection(name),
  propellers: propellersSection,
  documents: papersSection,
})
