import { computed, ref, shallowRef, type Ref } from 'vue'
import type { FormDraft } from '@/ui/forms/useForm'
import { closeDialog, openDialog } from './useDialogs'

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
 * change writes a new list, so a computed one can put it in order.
 */
export function useItemDialog<Value extends object>(ModalId: string, Items: Ref<Value[]>) {
  const Item = shallowRef<NumberedItem<Value> | null>(null)
  const RefreshKey = ref(0)

  function prepare(item: NumberedItem<Value> | null = null) {
    Item.value = item
    RefreshKey.value++
  }

  /** Opens the dialog for the item with this number, or for a new one. */
  function openItem(number?: number) {
    const value = number && Items.value[number - 1]
    prepare(number && value ? { number, value } : null)
    openDialog(ModalId)
  }

  function removeItem(number: number) {
    Items.value = Items.value.toSpliced(number - 1, 1)
  }

  const events = {
    AddItem(value: Value) {
      Items.value = [...Items.value, value]
      prepare()
    },
    EditItem({ number, value }: NumberedItem<Value>) {
      Items.value = Items.value.with(number - 1, value)
      closeDialog(ModalId)
      prepare()
    },
    CancelItem: () => prepare(),
  }

  const dialog = computed((): ItemDialogProps<Value> => ({
    ModalId,
    Items: Items.value,
    Item: Item.value,
    RefreshKey: RefreshKey.value,
  }))
  return { dialog, events, openItem, removeItem }
}
