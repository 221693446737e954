import {
  inject,
  onMounted,
  provide,
  shallowReactive,
  shallowRef,
  watch,
  type InjectionKey,
  type Ref,
} from 'vue'
import { Toast } from '@/core/page/toast'
import { useOpenWorkStore, type OpenWork } from '@/core/queue/openWorkStore'
import { useRequestStore } from '@/core/request/requestStore'
import type { StoredCode } from '@/core/tables/codeTable'
import type { HeldFile } from '@/core/values/files'

export interface PickedSource {
  id?: unknown
  name?: StoredCode
  code?: StoredCode
  /** The number of its file, by which wells are known. */
  class?: string
}

/** A screen that stands again as it was left by a page that died. */
export interface Resumption {
  /** When its first answer was given. */
  since: string
  /** Its record has the date of its visit, whenever it is sent. */
  isDated?: boolean
  /** The station or water source for which it was begun. */
  source?: PickedSource | null
  /** With these answers from the start. */
  beginAnew: (answers?: OpenWork['answers']) => unknown
}

/** Takes the parts of a page to the device and back. */
export interface Keeper {
  /** The work as it was opened. */
  work?: OpenWork
  resumption?: Resumption
  /** For whoever is done with the screen, or leaves it. Work that goes on for days stays. */
  endWork: () => unknown
  /** A part as it was kept; nothing where it is new. */
  keptPart: (part: string) => unknown
  /**
   * Keeps a part from its first change on. One that is no answer, as the open tab, doesn't begin the work, but goes
   * along from its beginning.
   */
  keepPart: (part: string, read: () => unknown, isAnswer?: boolean) => void
  keptFiles: (part: string) => readonly HeldFile[]
  /** The same for files. While `read` gives nothing, the kept ones stay. */
  keepFiles: (part: string, read: () => readonly HeldFile[] | undefined) => void
  /** Waits for all writes, and tells whether everything is on the device. */
  isKept: () => Promise<boolean>
  /** Whether nothing has failed to be written so far. */
  isSafe: () => boolean
}

/** For a part that stands alone, as in a test. */
const noKeeper: Keeper = {
  endWork() {},
  keptPart: () => undefined,
  keepPart() {},
  keptFiles: () => [],
  keepFiles() {},
  isKept: async () => false,
  isSafe: () => false,
}

const KeeperKey: InjectionKey<Readonly<Ref<Keeper>>> = Symbol('Keeper')
export const useKeeper = () => inject(KeeperKey, undefined)?.value ?? noKeeper

/**
 * Gives the screens inside the calling one a keeper. It begins with the work that is handed to the function; a screen that
 * is kept in another way has none.
 */
export function provideKeeper() {
  const keeper = shallowRef(noKeeper)
  provide(KeeperKey, keeper)
  return (work: OpenWork | null, ofScreen: Partial<Keeper> = {}) =>
    (keeper.value = { ...noKeeper, ...(work && createKeeper(work)), ...ofScreen })
}

function createKeeper(work: OpenWork) {
  const store = useOpenWorkStore()
  const request = useRequestStore()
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
    inTurn('answers', async () => {
      isDue = false
      await store.keep(work, { ...answers })
      await keepFilesAgain()
    })
  }

  const files = new Map(Object.entries(work.files))
  let lastNumber = Math.max(0, ...[...files.values()].flat().map(({ number }) => number))

  let session = request.Token
  /** A sign-out in another tab takes all of it off the device, while the form here is still its user's. */
  async function keepFilesAgain() {
    if (session === request.Token) return
    for (const [part, kept] of files) for (const file of kept) await store.keepFile(work, part, file)
    session = request.Token
  }

  /** Writes nothing anew but a file that has been made ready since. It takes the place of the one that was chosen. */
  async function matchFiles(part: string, wanted: readonly HeldFile[]) {
    const kept = [...(files.get(part) ?? [])]
    files.set(part, kept)
    for (const held of wanted) {
      const place = kept.findIndex(({ id }) => id === held.id)
      if (kept[place]?.file === held.file) continue
      const next = { ...held, number: kept[place]?.number ?? ++lastNumber }
      await store.keepFile(work, part, next)
      kept.splice(place < 0 ? kept.length : place, 1, next)
    }
    for (const gone of kept.filter(({ id }) => !wanted.some(held => held.id === id))) {
      await store.dropFile(work, gone)
      kept.splice(kept.indexOf(gone), 1)
    }
  }

  const keeper: Omit<Keeper, 'endWork'> = {
    work,
    keptPart: part => answers[part] && JSON.parse(answers[part]),
    keepPart(part, read, isAnswer = true) {
      const keepText = (text: string) => {
        answers[part] = text
        if (isAnswer || isBegun) keepAnswers()
      }
      // What a screen fills in by itself is no answer.
      onMounted(() => {
        if (!isAnswer) answers[part] ??= JSON.stringify(read())
        watch(() => JSON.stringify(read()), keepText)
      })
    },
    keptFiles: part => files.get(part) ?? [],
    keepFiles(part, read) {
      watch(read, wanted => {
        if (!wanted || (!isBegun && !wanted.length)) return
        if (!isBegun) keepAnswers()
        inTurn(part, () => matchFiles(part, read() ?? wanted))
      })
    },
    async isKept() {
      for (const [part, write] of failed) inTurn(part, write)
      await steps
      return !failed.size
    },
    isSafe: () => !failed.size,
  }
  return keeper
}
