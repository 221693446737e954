import { defineAsyncComponent, ref, type Component } from 'vue'
import { lazyPart } from '@/core/page/lazyPart'

/** What a field opens in a `FieldSheet`, and how to open it. A sheet that can't be had leaves the field as it was. */
export function lazySheet<Sheet extends Component>(load: () => Promise<{ default: Sheet }>) {
  const { preparePart, openPart } = lazyPart(load)
  preparePart()

  function useSheet() {
    const isOpen = ref(false)
    async function openSheet() {
      isOpen.value = Boolean(await openPart())
    }
    return { isOpen, openSheet }
  }
  return { Sheet: defineAsyncComponent(load), useSheet }
}
