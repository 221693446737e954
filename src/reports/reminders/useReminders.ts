import { shallowRef, watch } from 'vue'
import type { SourceRecord } from '@/reference/sourceRecord'
import { withTaskChanged, type OfflineTask, type SourceTask } from './sourceTasks'

/** Stands for the time of a confirmation that the server hasn't heard of. */
const confirmedOffline = '2020-01-01 00:00:00'

/** What a frame holds of a source's reminders, anew for each source: `<ReportNotify :Tasks v-on="changes" />`. */
export function useReminders(source: () => SourceRecord | null) {
  const Tasks = shallowRef<readonly SourceTask[]>([])
  const OfflineTasks = shallowRef<readonly OfflineTask[]>([])

  watch(
    () => source()?.id,
    () => (Tasks.value = OfflineTasks.value = []),
    { flush: 'sync' },
  )

  const changes = {
    TasksUpdated: (tasks: SourceTask[]) => (Tasks.value = tasks),
    TaskUpdated: (task: SourceTask) => (Tasks.value = withTaskChanged(Tasks.value, task.id, task)),
    ErrorUpdated(task: OfflineTask) {
      OfflineTasks.value = [...OfflineTasks.value, task]
      Tasks.value = withTaskChanged(Tasks.value, task.id, { visit_at: confirmedOffline })
    },
  }
  return { Tasks, OfflineTasks, changes }
}
