import { inject, provide, type InjectionKey } from 'vue'
import type { FormPlan } from '@/ui/forms/field'
import { useForm, type FormDraft, type FormSettings } from '@/ui/forms/useForm'

/** What the dialog of a list and the form in it tell each other. */
interface ItemFrame {
  /** What a page that died has left of the item. */
  draft: () => FormDraft<object> | null | undefined
  /** Hears what is entered by now; nothing once all of it is gone again. */
  drafted: (draft: FormDraft<object> | null) => unknown
  isBegun: () => boolean
}
const FrameKey: InjectionKey<ItemFrame> = Symbol('ItemFrame')

/** For the dialog: gives the form in it a place. */
export function provideItemFrame(events: Pick<ItemFrame, 'draft' | 'drafted'>) {
  const frame: ItemFrame = { ...events, isBegun: () => false }
  provide(FrameKey, frame)
  return frame
}

/**
 * The form of an item in an `ItemModal`, in place of `useForm`. What is entered isn't lost by a step back without a
 * question, nor with the page where the list is kept.
 */
export function useItemForm<Data extends object>(
  plan: FormPlan<Data>,
  settings: Omit<FormSettings<Data>, 'answers'> & { changed?: (data: Data) => void } = {},
) {
  const frame = inject(FrameKey, undefined)
  const answers = frame?.draft() as FormDraft<Data> | null | undefined
  const form = useForm(plan, {
    ...settings,
    answers,
    drafted: draft => frame?.drafted(form.isBegun ? draft : null),
  })
  if (frame) frame.isBegun = () => form.isBegun
  return form
}
