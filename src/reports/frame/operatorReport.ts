import { documentsSection } from '@/reports/sections/documents'
import { formSection } from '@/reports/sections/form'
import { mapSection } from '@/reports/sections/map'
import { presenceSection } from '@/reports/sections/presence'
import { remindersSection } from '@/reports/sections/reminders'
import { samplesSection } from '@/reports/sections/samples'
import { postedBy, type Posted, type StateOf } from '@/reports/sections/section'
import { sourceSection } from '@/reports/sections/source'
import { timeSection } from '@/reports/sections/time'

/** The frame of every operator's report, from the top of the screen to its end. */
export const operatorSections = {
  time: timeSection,
  source: sourceSection,
  reminders: remindersSection,
  form: formSection,
  samples: samplesSection,
  documents: documentsSection,
  map: mapSection,
  presence: presenceSection,
}

export type OperatorReport = StateOf<typeof operatorSections>

/** By these the server tells that it has a report already. */
interface ReportMark {
  db_key: string
  /** The time on the device, "YYYY-MM-DD HH:mm:ss". */
  rpt_at: string
}

/** A report as it is posted, or waits on the device. */
export const fieldReport = (report: OperatorReport, mark: ReportMark): Posted & ReportMark => ({
  ...postedBy(operatorSections, report),
  ...mark,
  errors: null,
})
