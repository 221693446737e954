import { computed } from 'vue'
import type { RefusedPart } from '@/core/database/schema'
import type { TabForm } from '@/reports/frame/reportAnswers'
import type { CuratorKind } from './curatorKinds'
import { partOf } from './day'
import { useSheets } from './useSheets'

/** The file picker, as it exposes itself. */
interface Documents {
  readonly myFiles: ReadonlyMap<string, File>
  readonly isPreparing: boolean
  readonly hasFailed: boolean
  readonly isBegun: boolean
}

/** A theft and the files, which the server takes or refuses as one. */
export function useTheft(
  theftKey: CuratorKind['theftKey'],
  place: () => {
    date: string
    refused: RefusedPart | undefined
    /** Whether it goes at the next press, once it is complete. */
    isNext: () => boolean
  },
) {
  const forms = useSheets<TabForm>()
  const pickers = useSheets<Documents>()

  const refused = computed(() => place().refused)
  /** What was refused has a form and a picker of its own. */
  const page = computed(() => (refused.value ? place().date : 'new'))
  const form = computed(() => forms.on(page.value))
  const picker = computed(() => pickers.on(page.value) ?? null)

  const given = computed(() => {
    const { [theftKey]: theft, Files } = refused.value?.fields ?? {}
    return {
      theft: theft ? (JSON.parse(String(theft)) as object) : undefined,
      files: Files as File[] | undefined,
      messages: Object.values(refused.value?.corrections ?? {}),
    }
  })

  /** Whether the server has refused it, but named nothing of it. */
  const isDoubtful = computed(() =>
    Boolean(
      refused.value && !Object.keys(refused.value.corrections).some(field => partOf(field) === 'theft'),
    ),
  )
  /** What was refused goes once something has changed, or as it is if the server has named nothing of it. */
  const isCorrected = computed(() => {
    const isWhole = form.value?.isTabValid || (!given.value.theft && picker.value?.myFiles.size)
    return Boolean(isWhole && (isDoubtful.value || form.value?.isBegun || picker.value?.isBegun))
  })
  const isComplete = computed(() => (refused.value ? isCorrected.value : form.value?.isTabValid === true))
  const mayGo = computed(() => !refused.value || place().isNext())

  return {
    refused,
    forms,
    pickers,
    page,
    given,
    picker,
    /** For the tab strip and the review. */
    form: computed<TabForm | undefined>(
      () =>
        form.value && {
          FormData: form.value.FormData,
          isBegun: form.value.isBegun && !(isComplete.value && !mayGo.value),
          isTabValid: isComplete.value && mayGo.value,
          beforeSubmit: form.value.beforeSubmit,
        },
    ),
    get isComplete() {
      return isComplete.value
    },
    /** Whether it is complete, but has to go by itself. */
    get isLater() {
      return isComplete.value && !mayGo.value
    },
    get isDoubtful() {
      return isDoubtful.value
    },
    /** What goes with a record. */
    get ready() {
      return {
        theft: mayGo.value && form.value?.isTabValid ? form.value.FormData : null,
        documents: mayGo.value ? picker.value : null,
      }
    },
    get isBegun() {
      return forms.isBegun || pickers.isBegun
    },
    /** Empties the forms of what was refused and given up. */
    forgetRefused() {
      forms.renew(place().date)
      pickers.renew(place().date)
    },
    noteSent() {
      const sentPage = page.value
      const { theft, documents } = this.ready
      return () => {
        if (theft) forms.renew(sentPage)
        if (documents) pickers.renew(sentPage)
      }
    },
  }
}
