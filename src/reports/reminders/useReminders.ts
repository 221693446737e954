import { shallowRef, watch } from 'vue'
import { useKept } from '@/reports/openWork/useKept'
import type { SourceRecord } from '@/reference/sourceRecord'
import { withTaskChanged, type OfflineTask, type SourceTask } from './sourceTasks'

/** Stands for the time of a confirmation that the server hasn't heard of. */
const confirmedOffline = '2020-01-01 00:00:00'

/** What a frame holds of a source's reminders, anew for each source: `<ReportNotify :Tasks v-on="changes" />`. */
export function useReminders(source: () => SourceRecord | null) {
  const Tasks = shallowRef<readonly SourceTask[]>([])
  const OfflineTasks = useKept<readonly OfflineTask[]>('offline_tasks', [])

  watch(
    () => source()?.id,
    () => (Tasks.value = OfflineTasks.value = []),
    { flush: 'sync' },
  )

  const confirmOffline = (id: number) =>
    (Tasks.value = withTaskChanged(Tasks.value, id, { visit_at: confirmedOffline }))

  const changes = {
    TasksUpdated(tasks: SourceTask[]) {
      Tasks.value = tasks
      for (const { id } of OfflineTasks.value) confirmOffline(id)
    },
    TaskUpdated: (task: SourceTask) => (Tasks.value = withTaskChanged(Tasks.value, task.id, task)),
    ErrorUpdated(task: OfflineTask) {
      OfflineTasks.value = [...OfflineTasks.value, task]
      confirmOffline(task.id)
    },
  }
  return { Tasks, OfflineTasks, changes }
}
