import { computed, ref, shallowRef, watch, type Ref } from 'vue'
import type { FormDraft } from '@/ui/forms/useForm'
import { closeDialog, isDialogOpen, openDialog } from './useDialogs'
import { useRemoval } from './useRemoval'

/** One item of a list, with its number there, from 1 on. */
export interface NumberedItem<Value> {
  number: number
  value: Value
}

/** What the dialog of a list is given. */
export interface ItemDialogProps<Value extends object> {
  ModalId?: string
  /** All items of the list. */
  Items: readonly Value[]
  /** The item to change; none for a new one. */
  Item?: NumberedItem<Value> | null
  /** With another number the fields begin anew: empty, or with those of `Item`. */
  RefreshKey?: number
  /** What was entered there before and not confirmed, to go on with. */
  Draft?: FormDraft<Value> | null
}

/**
 * A list whose items are added and changed in one dialog, which is an `ItemModal`: it takes `dialog` as its properties
 * and `events` as its listeners. After an addition it is ready for the next item, after a change it closes. Each
 * change writes a new list, so a computed one can put it in order. After a step back an item opens again as it was left.
 */
export function useItemDialog<Value extends object>(ModalId: string, Items: Ref<Value[]>) {
  const Item = shallowRef<NumberedItem<Value> | null>(null)
  const RefreshKey = ref(0)
  /** What the dialog stands for: the number of an item, 0 for a new one, or nothing once that was confirmed or dropped. */
  let opened: number | null = null

  function prepare(item: NumberedItem<Value> | null = null) {
    Item.value = item
    RefreshKey.value++
  }

  /** Opens the dialog for the item with this number, or for a new one. */
  function openItem(number = 0) {
    const value = Items.value[number - 1]
    if (number !== opened) prepare(value ? { number, value } : null)
    opened = number
    openDialog(ModalId)
  }

  function endItem() {
    opened = null
    prepare()
  }

  // What a form asks, and which item has a number, can depend on the others.
  watch(Items, () => isDialogOpen(ModalId) || endItem(), { flush: 'sync' })

  const removeItem = useRemoval(Items)

  const events = {
    AddItem(value: Value) {
      Items.value = [...Items.value, value]
      prepare()
    },
    EditItem({ number, value }: NumberedItem<Value>) {
      Items.value = Items.value.with(number - 1, value)
      closeDialog(ModalId)
      endItem()
    },
    CancelItem: endItem,
  }

  const dialog = computed((): ItemDialogProps<Value> => ({
    ModalId,
    Items: Items.value,
    Item: Item.value,
    RefreshKey: RefreshKey.value,
  }))
  return { dialog, events, openItem, removeItem }
}
