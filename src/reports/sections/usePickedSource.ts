import { useKeeper, type PickedSource } from '@/reports/openWork/useKeeper'
import { useKeptRecord } from '@/reports/openWork/useKept'
import { openDialog } from '@/ui/dialogs/useDialogs'

/**
 * The station or water source of the record. A touch on the search takes it back; what was noted for `lastSource` stays
 * until another one is picked. Whoever picks another one in a record that a dead page has left is asked whether to begin
 * anew: it may belong to the place where they were then.
 */
export function usePickedSource<Source extends PickedSource>(initial?: Source | null) {
  const former = useKeeper().resumption?.source
  const source = useKeptRecord<Source>('source', initial)
  const lastSource = useKeptRecord<Source>('lastSource', source.value)

  function pickSource(picked: Source | null) {
    source.value = picked
    lastSource.value = picked ?? lastSource.value
    if (former && picked && picked.id !== former.id) openDialog('BeginAnewModal')
  }
  return { source, lastSource, pickSource }
}
