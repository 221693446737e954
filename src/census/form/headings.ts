import { documentsSection } from '@/reports/sections/documents'
import { presenceSection } from '@/reports/sections/presence'
import type { Section } from '@/reports/sections/section'
import { timeSection } from '@/reports/sections/time'

/** The blocks of a census form, from the top of the screen to its end. */
export const headings = {
  time: timeSection.heading,
  sources: {
    SectionID: 'MapLocationSection',
    icons: 'clipboard-check',
    title: 'انتخاب منابع',
    description: 'منبع اصلی و تطابق آن با سایر منابع را انتخاب کنید',
  },
  info: {
    SectionID: 'InfoSection',
    icons: 'list-details',
    title: 'فرم موقعیت و مشخصات',
    description: 'موقعیت و مشخصات فنی را وارد نمایید',
  },
  more: {
    SectionID: 'MoreSection',
    icons: 'droplet',
    title: 'فرم ثبت اطلاعات تکمیلی',
    description: 'مشخصات و اطلاعات تکمیلی را وارد نمایید',
  },
  description: {
    SectionID: 'DescriptionSection',
    icons: 'file-text',
    title: 'توضیحات',
    description: 'توضیحات و ملاحضات خود را وارد نمایید',
  },
  documents: documentsSection.heading,
  presence: presenceSection.heading,
} satisfies Record<string, Section<unknown>['heading']>

/** The sections that stand in the tabs of a block, in their order. */
export const tabs = {
  info: { Location: 'موقعیت جغرافیایی', Info: 'مشخصات فنی' },
  more: { Measurement: 'اندازهگیری', Drain: 'تخلیه/کارکرد', Usages: 'مصارف', Plant: 'کشت/زرع' },
} as const

export type CardName = keyof typeof tabs

/** Where a line of the check list leads: to a block, and there to a tab. */
export function blockOf(part: string, field: string): { SectionID: string; card?: CardName; tab: number } {
  for (const card of Object.keys(tabs) as CardName[]) {
    const tab = Object.keys(tabs[card]).indexOf(part)
    if (tab >= 0) return { SectionID: headings[card].SectionID, card, tab }
  }
  const blocks: Record<string, string> = {
    Post: 'PostSection',
    Loc: field === 'distance' ? 'PostSection' : headings.time.SectionID,
    DateTime: headings.time.SectionID,
    [headings.description.title]: headings.description.SectionID,
    [headings.documents.title]: headings.documents.SectionID,
    Camera: headings.presence.SectionID,
  }
  return { SectionID: blocks[part] ?? '', tab: 0 }
}
