import { ref, shallowRef } from 'vue'
import { useKeeper, type PickedSource } from '@/reports/openWork/useKeeper'
import { useKeptRecord } from '@/reports/openWork/useKept'
import { openDialog } from '@/ui/dialogs/useDialogs'

/**
 * The station or water source of the record. A touch on the search takes it back; what was noted for `lastSource` stays
 * until another one is picked. A record that a dead page has left may belong to the place where its user was then: before
 * it changes its source, `OtherSourceModal` asks what becomes of the answers. Until that is said they stay with the former
 * one, which the search shows again; `searchKey` draws it anew.
 */
export function usePickedSource<Source extends PickedSource>(initial?: Source | null) {
  const isResumed = Boolean(useKeeper().resumption?.source)
  const source = useKeptRecord<Source>('source', initial)
  const lastSource = useKeptRecord<Source>('lastSource', source.value)
  const otherSource = shallowRef<Source | null>(null)
  const searchKey = ref(0)

  function showSource(shown: Source | null) {
    source.value = lastSource.value = shown
    searchKey.value++
  }
  function pickSource(picked: Source | null) {
    if (isResumed && picked && picked.id !== lastSource.value?.id) {
      showSource(lastSource.value)
      otherSource.value = picked
      openDialog('OtherSourceModal')
    } else {
      source.value = picked
      lastSource.value = picked ?? lastSource.value
    }
  }
  return { source, lastSource, otherSource, searchKey, pickSource, showSource }
}
