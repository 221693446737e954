import { computed, onMounted, ref, shallowRef, type Ref } from 'vue'
import type { FormDraft } from '@/ui/forms/useForm'
import { closeDialog, openDialog } from './useDialogs'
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
}

/** What is entered in an open dialog: for the item with this number, or for a new one, which has 0. */
export interface ItemDraft {
  number: number
  answers: FormDraft<object>
}

/**
 * A list whose items are added and changed in one dialog. That is an `ItemModal`, which is reached by all of `dialog` and
 * `events` that the component around it doesn't declare itself. After an addition it is ready for the next item, after a
 * change it closes. Each change writes a new list, so a computed one can put it in order.
 *
 * An item has no name but its place, so nothing that was entered stays behind a closed dialog: the place may be that of
 * another item by then. Where `draft` outlives the page, a dialog that was open opens again.
 */
export function useItemDialog<Value extends object>(
  ModalId: string,
  Items: Ref<Value[]>,
  draft: Ref<ItemDraft | null> = shallowRef(null),
) {
  const left = draft.value
  const number = ref(left?.number ?? 0)
  const RefreshKey = ref(0)
  onMounted(() => left && openDialog(ModalId))

  function prepare(next = 0) {
    number.value = next
    draft.value = null
    RefreshKey.value++
  }

  /** Opens the dialog for the item with this number, or for a new one. */
  function openItem(next?: number) {
    prepare(next)
    openDialog(ModalId)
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
    DraftItem(answers: FormDraft<object> | null) {
      draft.value = answers && { number: number.value, answers }
    },
  }

  const dialog = computed(() => {
    const value = Items.value[number.value - 1]
    return {
      ModalId,
      Items: Items.value,
      Item: value ? { number: number.value, value } : null,
      RefreshKey: RefreshKey.value,
      Draft: RefreshKey.value ? null : left?.answers,
    }
  })
  return { dialog, events, openItem, removeItem: useRemoval(Items) }
}
