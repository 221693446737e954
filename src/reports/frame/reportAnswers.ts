import type { HostForm } from '@/reports/sections/form'

/** The form of a tab, as a form of the kit exposes itself. */
export interface TabForm {
  readonly isTabValid: boolean
  /** Whether the user has answered anything. What the form fills in by itself doesn't count. */
  readonly isBegun: boolean
  readonly FormData: object
  beforeSubmit: () => boolean
}

export interface ReportTab {
  /** On the tab strip. */
  title: string
  /** In the review before sending, where it isn't the title. */
  name?: string
  /** The field under which the tab's data is posted while the tab is complete. */
  key: string
  /** A form that the screen has made, or a reference to the component that exposes its own for as long as it stands. */
  form: TabForm | { readonly value: TabForm | null | undefined }
  /** Quality samples are worth nothing without this tab. */
  isNeededBySamples?: boolean
  /** Whether the screen holds something else that is worth nothing without this tab. */
  isNeeded?: () => boolean
  /** A report with this tab needs an attached file. */
  needsFile?: boolean
}

/** What else a screen asks for. */
export interface ReportCheck {
  flag: string
  isFailing: (samples: number) => boolean
  /** In the review before sending. */
  error?: string
  /** Leads the user to what is missing. */
  show: () => unknown
}

export interface Report {
  /** Where the report is posted, such as "/evaporations/store". */
  url: string
  tabs: readonly ReportTab[]
  checks?: readonly ReportCheck[]
}

const formOf = ({ form }: ReportTab) => ('value' in form ? form.value : form)
const isComplete = (tab: ReportTab) => formOf(tab)?.isTabValid === true

const isWanted = ({ isNeededBySamples, isNeeded }: ReportTab, samples: number) =>
  Boolean((isNeededBySamples && samples) || isNeeded?.())

const nameOf = ({ name, title }: ReportTab) => name ?? title

export const completeTitles = ({ tabs }: Report) => tabs.filter(isComplete).map(({ title }) => title)

/** The least number of files that go with a report as it stands. */
export const filesNeeded = ({ tabs }: Report) => (tabs.some(tab => tab.needsFile && isComplete(tab)) ? 1 : 0)

/** All that a report asks for, in the order in which it is told. */
function checksOfScreen({ tabs, checks = [] }: Report, showGap: (tab: ReportTab) => void): ReportCheck[] {
  const forSamples = tabs
    .filter(({ isNeededBySamples, isNeeded }) => isNeededBySamples || isNeeded)
    .map(tab => ({
      flag: 'sample_count',
      isFailing: (samples: number) => isWanted(tab, samples) && !isComplete(tab),
      error: `فرم ${nameOf(tab)} کامل نیست`,
      show: () => showGap(tab),
    }))
  const noTab: ReportCheck = {
    flag: 'form',
    isFailing: () => !tabs.some(isComplete),
    error: 'هیچ کدام از فرمهای اطلاعاتی کامل نیست',
    show() {}, // the frame does
  }
  return [noTab, ...forSamples, ...checks]
}

/** What the frame wants to know of a report, read from its tabs whenever it asks. */
export function reportAnswers(report: Report, openTab: (index: number) => void): HostForm {
  const { url, tabs } = report
  /** Opens a tab at the first answer that it lacks. */
  function showGap(tab: ReportTab) {
    openTab(tabs.indexOf(tab))
    formOf(tab)?.beforeSubmit()
  }
  const checks = checksOfScreen(report, showGap)

  return {
    FormError: samples => {
      const failing = checks.filter(({ isFailing }) => isFailing(samples))
      return [...new Set(failing.flatMap(({ error }) => error ?? []))]
    },
    FormInfo: () => tabs.filter(isComplete).map(nameOf),
    FormsBegun: () =>
      tabs
        .filter(tab => formOf(tab)?.isBegun && !isComplete(tab))
        .map(tab => ({
          warning: `فرم ${nameOf(tab)} کامل نیست و ارسال نخواهد شد`,
          show: () => showGap(tab),
        })),
    Validation: samples =>
      Object.fromEntries(checks.map(({ flag, isFailing }) => [flag, isFailing(samples)])),
    ValidationShow: flag => checks.find(check => check.flag === flag)?.show(),
    FormsData: () => ({
      url,
      ...Object.fromEntries(
        tabs.map(tab => [tab.key, isComplete(tab) ? JSON.stringify(formOf(tab)?.FormData) : null]),
      ),
    }),
    FormTasks: () => [],
  }
}
