/*
 * Describes the drilling page as data: headings, and for the main sections the tabs under them, in
 * display order. The tabs for layers and casings come straight from `LayerTypes` and `PipeTypes`,
 * so a type added there becomes a tab here. The `Part` type is derived from the same object, and
 * `drillingTab` searches it to turn a part's name into its section and tab position.
 */
import { LayerTypes } from './layers'
import { PipeTypes } from './pipes'

// The page of a drilling, from its top to its end. A part is a tab: its name is that of its answers in the record.

export const timeHeading = {
  SectionID: 'Well_TimeValid',
  icons: 'clock',
  title: 'زمان',
  description: 'تاریخ و ساعت دستگاه شما',
} as const

/**
 * Like the time heading, it stands outside `drillingSections`, so `drillingTab` never leads to it.
 */
export const typeHeading = {
  SectionID: 'Well_Depth',
  icons: 'ruler-measure',
  title: 'نوع عملیات حفاری',
  description: 'با ضربه به کادر پایین نوع عملیات حفاری را تغییر دهید',
} as const

/**
 * The order of the keys in `parts` decides the tab numbers. The labels of the three persons are
 * also handed to their forms in `useDrilling`.
 */
export const drillingSections = {
  info: {
    heading: {
      SectionID: 'Well_Info',
      icons: 'map-pin',
      title: 'مشخصات محل حفاری',
      description: 'موقعیت، مشخصات و عکس محل حفاری',
    },
    parts: { well_location: 'مشخصات و موقعیت', picture: 'تصویر' },
  },
  project: {
    heading: {
      SectionID: 'Well_Project',
      icons: 'books',
      title: 'اطلاعات پروژه',
      description: 'اطلاعات پروژه حفاری',
    },
    parts: { consultant: 'مشاور', contractor: 'پیمانکار', association: 'انجمن' },
  },
  action: {
    heading: {
      SectionID: 'Well_Action',
      icons: 'forklift',
      title: 'عملیات حفاری',
      description: 'مشخصات دستگاه و کارگاه حفاری',
    },
    parts: { excavating: 'مشخصات دستگاه', operation: 'جزئیات عملیات', work_shop: 'وضعیت کارگاه' },
  },
  persons: {
    heading: {
      SectionID: 'Well_Persons',
      icons: 'helmet',
      title: 'اطلاعات افراد پروژه',
      description: 'اطلاعات فردی حفار، سرحفار و ناظر پروژه',
    },
    parts: { digger: 'حفار', head_diggers: 'سرحفار', supervisor: 'ناظر' },
  },
  status: {
    heading: {
      SectionID: 'Well_Status',
      icons: 'stack-2',
      title: 'اطلاعات و وضعیت حفاری',
      description: 'ثبت جزئیات و اطلاعات حفاری',
    },
    parts: LayerTypes,
  },
  pipes: {
    heading: {
      SectionID: 'Well_Pipes',
      icons: 'cylinder',
      title: 'عملیات لوله گذاری',
      description: 'عملیات لوله گذاری هادی، پشتیبان و جدار',
    },
    parts: PipeTypes,
  },
  completed: {
    heading: {
      SectionID: 'Well_Completed',
      icons: 'shovel',
      title: 'توسعه و تکمیل چاه',
      description: 'صافی شنی(گراول پک)، توسعه و شستشو، مهار و تجهیز چاه',
    },
    parts: {
      strainer: 'گراول پک',
      wash: 'توسعه و شستشو',
      cement: 'سیمان کاری',
      inhibition: 'مهار و تجهیز',
    },
  },
} as const

type Sections = typeof drillingSections
/**
 * The conditional type is applied to each section of the union separately. A plain `keyof` on the
 * union of all `parts` would leave just the keys they have in common.
 */
type PartOf<Section> = Section extends { parts: infer Parts } ? keyof Parts : never
export type Part = PartOf<Sections[keyof Sections]>

/** Where a part stands on the page. */
export function drillingTab(part: Part) {
  for (const [key, { heading, parts }] of Object.entries(drillingSections)) {
    // Tabs count from 0: "contractor" gives key "project", tab 1 and "Well_Project".
    const tab = Object.keys(parts).indexOf(part)
    if (tab >= 0) return { key, tab, SectionID: heading.SectionID }
  }
  // `Part` rules this out at compile time; it catches names that come in through a cast.
  throw new Error(`No section has the part "${part}".`)
}
