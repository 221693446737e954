import { onScopeDispose, watch, type Ref } from 'vue'
import { offerByToast } from '@/core/page/toast'

/**
 * Takes items out of a list at once, and offers for some seconds to put the last one back where it was. The offer ends
 * when the list changes again or its screen closes.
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
    const unwatch = watch(Items, () => (isOnItsWay ? (isOnItsWay = false) : endOffer()), { flush: 'sync' })
    endOffer = () => {
      unwatch()
      dismiss()
    }
  }
}
