import type { NewTask, OfflineTask } from '@/reports/reminders/sourceTasks'
import type { Section } from './section'

interface Reminders {
  /** Confirmations that the server hasn't heard of. */
  offlineTasks: readonly OfflineTask[]
  /** What the answers themselves leave for the next visitors, and what the user wrote for them. */
  newTasks: () => readonly NewTask[]
  note: string
}

/** What earlier visitors left for a source. */
export const remindersSection: Section<Reminders> = {
  heading: {
    SectionID: 'AlarmSection',
    icons: 'bell',
    title: 'یادآوریها',
    description: 'یادآوری بازدیدهای گذشته و ثبت یادآوری جدید',
  },
  posts({ offlineTasks, newTasks, note: body }) {
    const note = body ? [{ type: 'task', title: 'یادداشت و یادآوری', body }] : []
    return {
      offline_tasks: JSON.stringify(offlineTasks),
      tasks: JSON.stringify([...newTasks(), ...note]),
    }
  },
}
