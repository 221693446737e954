import { computed, reactive, ref } from 'vue'
import { Toast } from '@/core/page/toast'
import type { HeldFile } from '@/core/values/files'
import { randomId } from '@/core/values/ids'
import { refusalOf, type Refusal } from './fileLimits'
import { prepareFile } from './prepareFile'

export interface Attachment {
  id: string
  /** As it was chosen. */
  file: File
  state: 'preparing' | 'ready' | 'failed' | 'refused'
  refusal: Refusal | null
}

const asHeld = (stored: File | HeldFile): HeldFile =>
  stored instanceof File ? { id: randomId(), file: stored, isReady: true } : stored

/**
 * The files of a record: chosen, checked, and made ready one after the other. Those to begin with are ready as they are,
 * unless they say otherwise.
 */
export function useAttachments(count: number | undefined, given: readonly (File | HeldFile)[] = []) {
  const stored = given.map(asHeld)
  const mostFiles = Math.max(count || 5, stored.length)
  const attachments = ref<Attachment[]>([])
  /** What goes with the record, by the id of its attachment, in the order in which the files were added. */
  const myFiles = reactive(new Map<string, File>())
  const isAny = (wanted: Attachment['state']) => attachments.value.some(({ state }) => state === wanted)
  const isPreparing = computed(() => isAny('preparing'))
  const hasFailed = computed(() => isAny('failed'))

  const accepted = () => attachments.value.filter(({ state }) => state !== 'refused')
  const takenBytes = () => accepted().reduce((sum, { id, file }) => sum + (myFiles.get(id) ?? file).size, 0)

  function addFiles(files: readonly File[]) {
    let taken = takenBytes()
    const chosen = files.map((file): Attachment => {
      const refusal = refusalOf(file, taken)
      if (!refusal) taken += file.size
      return { id: randomId(), file, state: 'refused', refusal }
    })
    const fitting = chosen.filter(({ refusal }) => !refusal)
    if (accepted().length + fitting.length > mostFiles)
      return Toast.vesk('error', `حداکثر ${mostFiles} فایل قابل پیوست است`)

    attachments.value.push(...chosen)
    for (const { id } of fitting) prepareAttachment(id)
  }

  function removeAttachment(id: string) {
    attachments.value = attachments.value.filter(attachment => attachment.id !== id)
    myFiles.delete(id)
  }

  let steps = Promise.resolve()
  let lastName = 0

  /** One at a time, so that large photos don't need their memory all at once, and the order stays. */
  function prepareAttachment(id: string) {
    const attachment = attachments.value.find(attachment => attachment.id === id)
    if (!attachment) return
    attachment.state = 'preparing'

    steps = steps.then(async () => {
      const isThere = () => attachments.value.includes(attachment)
      if (!isThere()) return
      try {
        lastName = Math.max(Date.now(), lastName + 1) // two files may be ready within a millisecond
        const file = await prepareFile(attachment.file, lastName)
        if (isThere()) myFiles.set(id, file)
        attachment.state = 'ready'
      } catch (error) {
        console.warn('[attachment] The file can not be read:', error)
        attachment.state = 'failed'
      }
    })
  }

  for (const { id, file, isReady } of stored) {
    attachments.value.push({ id, file, state: 'ready', refusal: null })
    if (isReady) myFiles.set(id, file)
    else prepareAttachment(id)
  }

  return {
    mostFiles,
    attachments,
    myFiles,
    /** The same as they stand now: those that aren't ready yet as they were chosen. */
    heldFiles: computed((): HeldFile[] =>
      accepted().map(({ id, file }) => ({ id, file: myFiles.get(id) ?? file, isReady: myFiles.has(id) })),
    ),
    isPreparing,
    hasFailed,
    addFiles,
    removeAttachment,
    prepareAttachment,
  }
}
