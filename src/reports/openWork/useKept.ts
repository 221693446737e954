import { ref, shallowRef, type Ref } from 'vue'
import type { HeldFile } from '@/core/values/files'
import { useItemDialog, type ItemDraft } from '@/ui/dialogs/useItemDialog'
import type { FormPlan } from '@/ui/forms/field'
import { useForm, type FormListeners, type FormDraft, type FormSettings } from '@/ui/forms/useForm'
import { useKeeper } from './useKeeper'

/** A value of the page that belongs to its open work. */
export function useKept<Value>(part: string, initial: Value, isAnswer?: boolean) {
  const keeper = useKeeper()
  const value = ref((keeper.keptPart(part) as Value | undefined) ?? initial) as Ref<Value>
  keeper.keepPart(part, () => value.value, isAnswer)
  return value
}

/** The same for a record, which is only replaced as a whole. */
export function useKeptRecord<Value extends object>(part: string, initial: Value | null = null) {
  const keeper = useKeeper()
  const record = shallowRef((keeper.keptPart(part) as Value | undefined) ?? initial)
  keeper.keepPart(part, () => record.value)
  return record
}

/** A form whose answers belong to the open work. */
export function useKeptForm<Data extends object>(
  part: string,
  plan: FormPlan<Data>,
  settings?: FormSettings<Data> & FormListeners<Data>,
) {
  const keeper = useKeeper()
  const answers = (keeper.keptPart(part) as FormDraft<Data> | undefined) ?? settings?.answers
  const form = useForm(plan, { ...settings, answers })
  keeper.keepPart(part, () => form.draft)
  return form
}

/** The card of a photo or of files, once it stands. */
interface FileHolder {
  readonly heldFiles: readonly HeldFile[]
}

/** The files of a card, which belong to the open work. Gives those to begin with. */
export function useKeptFiles(part: string, holder: Readonly<Ref<FileHolder | null | undefined>>) {
  const keeper = useKeeper()
  keeper.keepFiles(part, () => holder.value?.heldFiles)
  return keeper.keptFiles(part)
}

/** A list whose items are added and changed in a kept dialog. */
export function useKeptItems<Value extends object>(part: string, ModalId: string) {
  const Items = useKept<Value[]>(part, [])
  return { Items, ...useKeptDialog(ModalId, Items, part) }
}

/** The dialog of a list that is kept already (`useItemDialog`). When it was open, it opens again with what was entered. */
export const useKeptDialog = <Value extends object>(ModalId: string, Items: Ref<Value[]>, part = ModalId) =>
  useItemDialog(ModalId, Items, useKept<ItemDraft | null>(`${part}.draft`, null))
