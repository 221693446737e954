// The page of a test, from its top to its end. A part is a tab: its name is that of its answers in the record.

export const timeHeading = {
  SectionID: 'Well_TimeValid',
  icons: 'clock',
  title: 'زمان',
  description: 'تاریخ و ساعت دستگاه شما',
} as const

export const typeHeading = {
  SectionID: 'Well_Type',
  icons: 'help-circle',
  title: 'نوع چاه اندازه گیری',
  description: 'با ضربه به کادر پایین نوع چاه اندازه گیری را تغییر دهید',
} as const

/** What is asked of every well. Its first tab is called after the kind of the well. */
export const main = {
  heading: {
    SectionID: 'MainSection',
    icons: 'droplets',
    title: 'اطلاعات چاه و آزمایش پمپاژ',
    description: 'اطلاعات چاه و جزئیات مراحل رفت و برگشت آزمایش',
  },
  parts: { well_location: '', went: 'رفت', back: 'برگشت', picture: 'عکس' },
} as const

/** What is only asked of a pumping well: its pump, and who takes part. */
export const sectionsOfPumpingWell = {
  action: {
    heading: {
      SectionID: 'Well_Action',
      icons: 'forklift',
      title: 'عملیات پمپاژ',
      description: 'مشخصات دستگاه و کارگاه پمپاژ',
    },
    parts: { motor_pump: 'مشخصات دستگاه', pump_info: 'شناسنامه پمپاژ', work_shop: 'وضعیت کارگاه' },
  },
  project: {
    heading: {
      SectionID: 'Well_Project',
      icons: 'books',
      title: 'اطلاعات پروژه',
      description: 'اطلاعات پروژه آزمایش پمپاژ',
    },
    parts: { consultant: 'مشاور', contractor: 'پیمانکار', association: 'انجمن' },
  },
  persons: {
    heading: {
      SectionID: 'Well_Persons',
      icons: 'helmet',
      title: 'اطلاعات افراد پروژه',
      description: 'اطلاعات فردی پمپاژکار و ناظر پروژه',
    },
    parts: { pumper: 'پمپاژکار', supervisor: 'ناظر' },
  },
} as const

type PartOf<Section> = Section extends { parts: infer Parts } ? keyof Parts : never
/** A part that only a pumping well has. */
export type PumpPart = PartOf<(typeof sectionsOfPumpingWell)[keyof typeof sectionsOfPumpingWell]>
export type Part = PartOf<typeof main> | PumpPart

/** Where a part stands on the page: the tab, the name of its section among the open tabs, and the section's element. */
export function pumpingTab(part: Part) {
  for (const [key, { heading, parts }] of Object.entries({ main, ...sectionsOfPumpingWell })) {
    const number = Object.keys(parts).indexOf(part)
    if (number >= 0) return { number, key, SectionID: heading.SectionID }
  }
  throw new Error(`No section has the part "${part}".`)
}
