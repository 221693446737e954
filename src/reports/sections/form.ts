import type { NewTask } from '@/reports/reminders/sourceTasks'
import type { Posted, Section } from './section'

interface LeftBehind {
  /** Its line in the review. */
  warning: string
  /** Leads the user to what keeps it from going. */
  show: () => unknown
}

/** What a report screen answers to the frame around it, which asks before it sends. */
export interface HostForm {
  /** Why the report can't go yet, as the review lists it. `samples` counts the quality samples in the frame. */
  FormError: (samples: number) => string[]
  /** The names of the tabs that will be sent. */
  FormInfo: () => string[]
  /** What somebody has entered, but won't be sent: above all tabs that lack an answer. */
  FormsBegun: () => LeftBehind[]
  /** What blocks sending, in the order in which it is told. The frame itself shows "form": no tab is complete. */
  Validation: (samples: number) => Record<string, boolean>
  /** Leads the user to what one of the screen's own flags means. */
  ValidationShow: (flag: string) => void
  /** What is posted, and to which path of the server. Without a path nothing is sent. */
  FormsData: () => Posted
  FormTasks: () => NewTask[]
}

/** What the screen itself asks, in its tabs. */
export const formSection: Section<{ host: HostForm; samples: readonly object[] }> = {
  heading: {
    SectionID: 'FormSection',
    icons: 'list-details',
    title: 'فرم ثبت اطلاعات',
    description: 'مشخصات و اطلاعات را وارد نمایید',
  },
  checks: ({ host, samples: { length } }) => [
    { flag: 'form', message: 'هیچ کدام از فرمهای اطلاعاتی کامل نیست' },
    ...host.FormError(length).map(error => ({ isFailing: true, error })),
    ...host.FormsBegun().map(left => ({ isFailing: true, ...left })),
    ...Object.entries(host.Validation(length)).map(([flag, isFailing]) => ({
      flag,
      isFailing,
      show: () => host.ValidationShow(flag),
    })),
  ],
  posts: ({ host }) => host.FormsData(),
}
