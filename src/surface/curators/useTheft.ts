import { computed } from 'vue'
import type { RefusedPart } from '@/core/database/schema'
import type { HeldFile } from '@/core/values/files'
import { theftTab } from '@/reports/theft/theftQuestions'
import type { CuratorKind } from './curatorKinds'
import { filesBeyond, partOf } from './day'
import type { TypedForms } from './useTypedForms'

/** The file picker, as it exposes itself. */
interface Documents {
  readonly myFiles: ReadonlyMap<string, File>
  readonly heldFiles: readonly HeldFile[]
  readonly isPreparing: boolean
  readonly hasFailed: boolean
}

/** A theft and the files, which the server takes or refuses as one. */
export function useTheft(
  theftKey: CuratorKind['theftKey'],
  { placeOf, placeOfAnswers }: TypedForms,
  refusedNow: () => RefusedPart | undefined,
) {
  const refused = computed(refusedNow)
  const given = computed(() => {
    const { [theftKey]: theft, Files = [] } = refused.value?.fields ?? {}
    return {
      theft: theft ? (JSON.parse(String(theft)) as object) : undefined,
      files: Files as File[],
      messages: Object.values(refused.value?.corrections ?? {}),
    }
  })

  const isCorrection = () => Boolean(refused.value)
  const place = placeOfAnswers('Theft', isCorrection)
  const picker = placeOf('Files', isCorrection, ({ heldFiles }: Documents) => {
    const files = heldFiles.map(({ file }) => file)
    const { files: former } = given.value
    return files.length !== former.length || filesBeyond(files, former).length ? heldFiles : null
  })

  /** Whether the server has refused it, but named nothing of it. */
  const isDoubtful = computed(
    () =>
      Boolean(refused.value) &&
      !Object.keys(refused.value?.corrections ?? {}).some(field => partOf(field) === 'theft'),
  )
  /** What was refused goes once something has changed, or as it is if the server has named nothing of it. */
  const isComplete = computed(() => {
    const isValid = place.shown?.isTabValid === true
    if (!refused.value) return isValid
    const isWhole = isValid || (!given.value.theft && Boolean(picker.shown?.myFiles.size))
    return isWhole && (isDoubtful.value || place.isTyped || picker.isTyped)
  })

  return { part: 'theft', name: theftTab.name, refused, given, place, picker, isDoubtful, isComplete }
}
