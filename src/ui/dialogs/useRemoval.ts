import { onScopeDispose, watch, type Ref } from 'vue'
import { offerByToast } from '@/core/page/toast'
import { hasOpenDialog } from './useDialogs'

/**
 * Takes items out of a list at once, and offers for some seconds to put the last one back where it was. The offer ends
 * when the list changes again, a dialog opens or the screen closes.
 */
export function useRemoval<Value>(Items: Ref<readonly Value[]>) {
  let endOffer = () => {}
  onScopeDispose(() => endOffer())

  /** `name` is what its user calls the item with this number, from 1 on. */
  return function removeItem(number: number, name: string) {
    endOffer()
    const before = Items.value
    Items.value = before.toSpliced(number - 1, 1)
    let isOnItsWay = Items.value === before // to a list that another component holds

    const dismiss = offerByToast(`${name} حذف شد`, 'بازگرداندن', () => {
      endOffer()
      Items.value = before
    })
    const watches = [
      watch(Items, () => (isOnItsWay ? (isOnItsWay = false) : endOffer()), { flush: 'sync' }),
      watch(hasOpenDialog, () => endOffer()), // what is entered there counts on the list as it stands
    ]
    endOffer = () => {
      for (const unwatch of watches) unwatch()
      dismiss()
    }
  }
}
