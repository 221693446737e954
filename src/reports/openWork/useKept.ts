import {
  computed,
  inject,
  onMounted,
  provide,
  ref,
  shallowReactive,
  shallowRef,
  watch,
  type InjectionKey,
  type Ref,
} from 'vue'
import { useOpenWorkStore, type OpenWork } from '@/core/queue/openWorkStore'
import { Toast } from '@/core/page/toast'
import { useItemDialog, type ItemDialogProps, type NumberedItem } from '@/ui/dialogs/useItemDialog'
import type { FormPlan } from '@/ui/forms/field'
import { useForm, type FormSettings } from '@/ui/forms/useForm'

/** Takes the parts of a page to the device and back. */
interface Keeper {
  /** The work as it was opened. */
  work?: OpenWork
  /** A part as it was kept; nothing where it is new. */
  keptPart: (part: string) => unknown
  /** Keeps a part from its first change on. One that is no answer, as the open tab, doesn't begin the work. */
  keepPart: (part: string, read: () => unknown, isAnswer?: boolean) => void
  /** Parts that are no longer asked for. Should they return, they begin anew. */
  forgetParts: (parts: readonly string[]) => void
  keptFiles: (part: string) => File[]
  /** The same for files. While `read` gives nothing, they are being made ready, and the kept ones stay. */
  keepFiles: (part: string, read: () => readonly File[] | undefined) => void
  /** Waits for all writes, and tells whether everything is on the device. */
  isKept: () => Promise<boolean>
  /** Whether nothing has failed to be written so far. */
  isSafe: () => boolean
}

/** For a part that stands alone, as in a test. */
const noKeeper: Keeper = {
  keptPart: () => undefined,
  keepPart() {},
  forgetParts() {},
  keptFiles: () => [],
  keepFiles() {},
  isKept: async () => false,
  isSafe: () => false,
}

const KeeperKey: InjectionKey<Readonly<Ref<Keeper>>> = Symbol('Keeper')
export const useKeeper = () => inject(KeeperKey, undefined)?.value ?? noKeeper

/** Gives the screens inside the calling one a keeper. It begins with the work that is handed to the function. */
export function provideKeeper() {
  const keeper = shallowRef(noKeeper)
  provide(KeeperKey, keeper)
  return (work: OpenWork) => (keeper.value = createKeeper(work))
}

function createKeeper(work: OpenWork): Keeper {
  const store = useOpenWorkStore()
  const answers = { ...work.answers }
  let isBegun = Object.keys(answers).length > 0

  let steps = Promise.resolve()
  /** What could not be written. It is tried again with the next save. */
  const failed = shallowReactive(new Map<string, () => Promise<unknown>>())

  function inTurn(part: string, write: () => Promise<unknown>) {
    steps = steps.then(async () => {
      try {
        await write()
        failed.delete(part)
      } catch (error) {
        console.error(`[open work] "${part}" could not be kept:`, error)
        if (!failed.size) Toast.vesk('error', 'ذخیره سازی گزارش دچار مشکل شده است.')
        failed.set(part, write)
      }
    })
  }

  let isDue = false
  function keepAnswers() {
    isBegun = true
    if (isDue) return // the write that waits takes these, too
    isDue = true
    inTurn('answers', () => {
      isDue = false
      return store.keep(work, { ...answers })
    })
  }

  const files = new Map(Object.entries(work.files).map(([part, kept]) => [part, [...kept]]))
  let lastNumber = Math.max(0, ...[...files.values()].flat().map(({ number }) => number))

  async function matchFiles(part: string, wanted: readonly File[]) {
    const kept = files.get(part) ?? []
    files.set(part, kept)
    for (const file of wanted)
      if (!kept.some(known => known.file === file))
        kept.push(await store.keepFile(work, part, file, ++lastNumber))
    for (const gone of kept.filter(({ file }) => !wanted.includes(file))) {
      await store.dropFile(work, gone)
      kept.splice(kept.indexOf(gone), 1)
    }
  }

  return {
    work,
    keptPart: part => answers[part] && JSON.parse(answers[part]),
    keepPart(part, read, isAnswer = true) {
      const keepText = (text: string) => {
        answers[part] = text
        if (isAnswer || isBegun) keepAnswers()
      }
      onMounted(() => watch(() => JSON.stringify(read()), keepText)) // what a screen fills in by itself is no answer
    },
    forgetParts(parts) {
      for (const part of parts) answers[part] = ''
      if (isBegun) keepAnswers()
    },
    keptFiles: part => (files.get(part) ?? []).map(({ file }) => file),
    keepFiles(part, read) {
      watch(read, wanted => {
        if (!wanted || (!isBegun && !wanted.length)) return
        if (!isBegun) keepAnswers()
        inTurn(part, () => matchFiles(part, wanted))
      })
    },
    async isKept() {
      for (const [part, write] of failed) inTurn(part, write)
      await steps
      return !failed.size
    },
    isSafe: () => !failed.size,
  }
}

/** A value of the page that belongs to its open work. */
export function useKept<Value>(part: string, initial: Value, isAnswer?: boolean) {
  const keeper = useKeeper()
  const value = ref((keeper.keptPart(part) as Value | undefined) ?? initial) as Ref<Value>
  keeper.keepPart(part, () => value.value, isAnswer)
  return value
}

/** A form whose answers belong to the open work. */
export function useKeptForm<Data extends object>(
  part: string,
  plan: FormPlan<Data>,
  settings?: Omit<FormSettings<Data>, 'answers'>,
) {
  const keeper = useKeeper()
  const answers = keeper.keptPart(part) as Partial<Data> | undefined
  const form = useForm(plan, { ...settings, answers })
  keeper.keepPart(part, () => form.FormData)
  return form
}

/**
 * Files that belong to the open work: gives those to begin with. `read` gives the files as they stand, or nothing while
 * they are being made ready.
 */
export function useKeptFiles(part: string, read: () => readonly File[] | undefined) {
  const keeper = useKeeper()
  keeper.keepFiles(part, read)
  return keeper.keptFiles(part)
}

/** What the dialog of a kept list is given. */
export interface KeptItemProps<Value> extends ItemDialogProps<Value> {
  /** What was entered into the dialog and not confirmed yet. */
  Draft?: Partial<Value> | null
}

/**
 * A list whose items are added and changed in a dialog (`useItemDialog`), which tells by `DraftItem` what is entered
 * there. An open dialog opens again with it.
 */
export function useKeptItems<Value>(part: string, ModalId: string) {
  const Items = useKept<Value[]>(part, [])
  const draft = useKept<{ number?: number; answers: Partial<Value> } | null>(`${part}.draft`, null)
  const { dialog, events, openItem, removeItem } = useItemDialog<Value>(ModalId, Items)

  onMounted(() => draft.value && openItem(draft.value.number))

  return {
    Items,
    dialog: computed((): KeptItemProps<Value> => {
      const isSame = draft.value?.number === dialog.value.Item?.number
      return { ...dialog.value, Draft: isSame ? draft.value?.answers : null }
    }),
    events: {
      AddItem(value: Value) {
        draft.value = null
        events.AddItem(value)
      },
      EditItem(item: NumberedItem<Value>) {
        draft.value = null
        events.EditItem(item)
      },
      CancelItem() {
        draft.value = null
        events.CancelItem()
      },
      DraftItem(answers: Partial<Value>) {
        draft.value = { number: dialog.value.Item?.number, answers }
      },
    },
    openItem,
    removeItem,
  }
}
