import { computed } from 'vue'
import { Toast } from '@/core/page/toast'
import { useLocationStore } from '@/field/position/locationStore'
import { stampOf } from '@/ground/project/stamps'
import { useKeptItems } from '@/reports/openWork/useKept'
import { closeDialog } from '@/ui/dialogs/useDialogs'
import { chained, lengthOf, refusalOf, type Interval } from './intervals'

interface IntervalRules {
  /** The depth of the well when the drilling ends. */
  MaxDepth: () => number
  /** Said of an interval that doesn't go down. */
  wrongInterval: string
  /** What follows from the answers, and belongs to the interval, too. */
  resultsOf?: (answers: Interval) => Record<string, string>
}

/** The intervals of one log or casing, from the top down to the end of the drilling. */
export function useIntervals(
  part: string,
  { MaxDepth, wrongInterval, resultsOf = () => ({}) }: IntervalRules,
) {
  const ModalId = `${part}Modal`
  const location = useLocationStore()
  const { Items, dialog, events, openItem, removeItem } = useKeptItems<Interval>(part, ModalId)

  const length = computed(() => lengthOf(Items.value))
  /** The place of the interval that stands in the dialog. */
  const number = computed(() => dialog.value.Item?.number ?? Items.value.length + 1)

  /** Takes over what stands in the dialog, unless something speaks against it. */
  function confirm(answers: Interval, isComplete: boolean) {
    const { Item } = dialog.value
    const places = { Items: Items.value, number: number.value, MaxDepth: MaxDepth() }
    const refusal = isComplete ? refusalOf(answers, places, wrongInterval) : 'اطلاعات ورودی ناقص است'
    if (refusal) return Toast.vesk('error', refusal)

    const stamp = stampOf(Item ? 'edit' : 'create', location.Location)
    const value = { ...Item?.value, ...answers, ...resultsOf(answers), ...stamp }
    if (Item) events.EditItem({ number: Item.number, value })
    else events.AddItem(value)
    Items.value = chained(Items.value)
    if (length.value === MaxDepth()) closeDialog(ModalId)
  }

  return {
    ModalId,
    Items,
    length,
    number,
    /** What a new interval begins with. */
    next: computed(() => ({ depth_start: Items.value.at(-1)?.depth_stop ?? '' })),
    dialog,
    confirm,
    cancel: events.CancelItem,
    keepDraft: events.DraftItem,
    openItem,
    removeItem,
  }
}

export type Intervals = ReturnType<typeof useIntervals>
