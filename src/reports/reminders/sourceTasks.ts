import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { readJsonList } from '@/core/values/records'
import type { IconName } from '@/ui/look/iconNames'

/** A reminder that somebody left for a source, or an issue that was raised there. */
export interface SourceTask {
  id?: number | null
  type?: string | null
  title?: string | null
  body?: string | null
  /** When it was raised, "YYYY-MM-DD HH:mm:ss". */
  report_time?: string | null
  /** When somebody confirmed it; empty until then. */
  visit_at?: string | null
}

/** A confirmation that did not reach the server, and so goes with the report. */
export interface OfflineTask {
  id: number
  visit_msg: string
}

/** A note for the next visitors of a source. */
export interface NewTask {
  type: string
  title: string
  body: string
}

interface TaskKind {
  icon: IconName
  /** The dialog that asks for a note, and the caption of the note. */
  title: string
  label: string
  button: string
  needsNote: boolean
}

const taskKinds: CodeTable<TaskKind> = {
  violation: {
    icon: 'alert-triangle',
    title: 'بررسی رفع تخلف (چاه) گزارش شده',
    label: 'توضیحات رفع تخلف چاه',
    button: 'تایید رفع تخلف',
    needsNote: true,
  },
  indoor_seal_status: {
    icon: 'lock',
    title: 'بررسی پلمب داخلی درب تابلو',
    label: 'توضیحات بررسی پلمب درب داخلی تابلو',
    button: 'تایید بررسی پلمب',
    needsNote: true,
  },
  counter_violation: {
    icon: 'tools',
    title: 'بررسی رفع تخلف (کنتور) گزارش شده',
    label: 'توضیحات رفع تخلف کنتور',
    button: 'تایید رفع تخلف',
    needsNote: true,
  },
  unauthorized_consumption: {
    icon: 'droplets',
    title: 'بررسی مصرف غیرمجاز گزارش شده',
    label: 'توضیحات بررسی مصرف غیر مجاز',
    button: 'ثبت جزئیات بررسی',
    needsNote: false,
  },
  task: {
    icon: 'clipboard-list',
    title: 'مشاهده یادآوری ثبت شده',
    label: 'توضیحات مشاهده یادآوری',
    button: 'یادآوری مشاهده شد',
    needsNote: false,
  },
}
const otherKind: TaskKind = {
  icon: 'clipboard-check',
  title: 'یادآوری بازدید',
  label: 'توضیحات',
  button: 'مشاهده گردید',
  needsNote: false,
}

export const taskKindOf = (task?: SourceTask | null) => lookUp(taskKinds, task?.type) ?? otherKind

/** What it says. Some answers were a list of choices, which lies in the reminder as JSON. */
export const bodyOf = ({ body }: SourceTask) => readJsonList(body).join('، ') || body

/** Whether it still waits for somebody to confirm it. */
export const isUnreadTask = ({ id, visit_at }: SourceTask) => Boolean(id && !visit_at)

/** The list with one of its tasks changed. */
export const withTaskChanged = (tasks: readonly SourceTask[], id: unknown, change: SourceTask) =>
  tasks.map(task => (task.id === id ? { ...task, ...change } : task))
