import type { Section } from '@/reports/sections/section'
import {
  calibrationSection,
  completes,
  papersSection,
  placeSection,
  propellersSection,
  type Filled,
} from '@/tools/forms/toolSections'

interface ToolState {
  spec: Filled | null
  owner: Filled | null
  cover: { photo: File | null; isPreparing: boolean } | null
  openTab: (index: number) => unknown
}

/** What the tool is, whose it is, and how it looks: a tab for each. */
const toolSection = (name: string): Section<ToolState> => ({
  heading: {
    SectionID: 'ToolsFormSection',
    icons: 'tools',
    title: `مشخصات ${name}`,
    description: `مشخصات ${name} را وارد نمایید`,
  },
  checks: ({ spec, owner, cover, openTab }) => [
    completes(spec, () => openTab(0)),
    completes(owner, () => openTab(1)),
    {
      flag: 'cover',
      isFailing: !cover?.photo && !cover?.isPreparing,
      message: `عکسی برای ${name} انتخاب نکردهاید`,
      show: () => openTab(2),
    },
  ],
  isPreparing: ({ cover }) => Boolean(cover?.isPreparing),
  posts: ({ spec, owner, cover }) => ({ ...spec?.FormData, ...owner?.FormData, img: cover?.photo }),
})

/** A certificate that nobody has begun isn't posted. */
const firstCalibration = (name: string): Section<{ calibration: Filled<{ center: string }> | null }> => ({
  ...calibrationSection(name),
  posts: ({ calibration }) => ({
    Calibration: calibration?.FormData.center ? JSON.stringify(calibration.FormData) : null,
  }),
})

/** The screen that enters a tool of the kind with this name. */
export const createSections = (name: string) => ({
  tool: toolSection(name),
  calibration: firstCalibration(name),
  propellers: propellersSection,
  place: placeSection(name),
  documents: papersSection,
})
