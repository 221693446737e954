import { computed, provide, reactive, shallowRef, useTemplateRef, watch } from 'vue'
import { useRoute } from 'vue-router'
import { pathOf } from '@/census/censusReports'
import { useCensusStore } from '@/census/chosen/censusStore'
import type { CensusSourceType } from '@/census/fields/sourceTypes'
import { absenceOf, isSupplement } from '@/census/questions/absence'
import type { SectionForm } from '@/census/questions/sections'
import { usePermissionStore } from '@/core/device/permissionStore'
import { useAppStore } from '@/core/page/appStore'
import { useModelStore } from '@/core/page/modelStore'
import { scrollAndFlash } from '@/core/page/scrollAndFlash'
import { useQueueStore } from '@/core/queue/queueStore'
import { mapTable } from '@/core/tables/codeTable'
import { attempt } from '@/core/values/attempt'
import type { HeldFile } from '@/core/values/files'
import { GregorianDate } from '@/core/values/dates'
import { randomId } from '@/core/values/ids'
import { DateTimeValid } from '@/field/position/injectionKeys'
import { useLocationStore } from '@/field/position/locationStore'
import { useVerdict } from '@/field/position/useVerdict'
import { leadToObstacle } from '@/reports/frame/leadToObstacle'
import { useSending } from '@/reports/frame/useSending'
import { documentsSection } from '@/reports/sections/documents'
import { useReadiness } from '@/reports/sections/useReadiness'
import { openDialog } from '@/ui/dialogs/useDialogs'
import { censusRecord, contentOf } from './censusRecord'
import { checkList, isWrong, type CheckedPart } from './checkList'
import { headings, blockOf } from './headings'
import { useCensusForms } from './useCensusForms'

/** The file picker, once it stands. */
interface Documents {
  myFiles: ReadonlyMap<unknown, File>
  heldFiles: readonly HeldFile[]
  isPreparing: boolean
  hasFailed: boolean
}

/** The census record that is being prepared of a type: its forms, its review, and its way out of the screen. */
export function useCensusRecord(type: CensusSourceType) {
  const app = useAppStore()
  const census = useCensusStore()
  const location = useLocationStore()
  const permission = usePermissionStore()
  const models = useModelStore()
  const queue = useQueueStore()
  const { query } = useRoute()

  /** This record's own: once it has left, the store has another one for the next. */
  const draft = census[`${type}Form`]
  const chosen = computed(() => census[type])
  const survey = useCensusForms(type, draft, () => chosen.value)
  const { forms, remarks, code, standing, photos } = survey

  const clock = useVerdict()
  provide(DateTimeValid, clock)

  const documents = useTemplateRef<Documents>('documents')
  watch(
    () => documents.value?.heldFiles,
    files => (draft.Files = files ? [...files] : draft.Files),
  )

  const newKey = () => `${type}_${randomId(10)}`
  const isBegun = () =>
    [...Object.values(forms), remarks].some(form => form?.isBegun) ||
    [code.value, ...Object.values(chosen.value).flat(), ...draft.Files, ...Object.values(draft.photos)].some(
      Boolean,
    )
  watch(isBegun, isNow => isNow && beginRecord(), { immediate: true })
  function beginRecord() {
    draft.db_key ||= newKey()
    draft.begun_at ||= GregorianDate.format(new Date())
  }

  /** The sections that are asked for now. */
  const askedForms = () =>
    Object.fromEntries(
      Object.entries<SectionForm | null>(forms).flatMap(([section, form]) => {
        const isAbsent = isSupplement(section) && absenceOf(section, standing.value)
        return form && !isAbsent && (code.value || section === 'Post') ? [[section, form]] : []
      }),
    )

  /** The record as it would go now. */
  function recordAt(time: string) {
    const answers = mapTable(askedForms(), ({ FormData }) => FormData)
    return censusRecord({
      answers,
      draft,
      photos: {
        img: photos.photoOf('img'),
        source_img: photos.photoOf('source_img'),
        flow_img: answers.Measurement ? photos.photoOf('flow_img') : null,
      },
      chosen: chosen.value,
      device: draft.visit ?? location.Location,
      brc: code.value,
      rpt_at: draft.visit?.rpt_at ?? time,
      url: pathOf(type),
    })
  }

  const parts = shallowRef<CheckedPart[]>([])
  function check(listAll = false) {
    const ofFiles = documentsSection.checks?.({ documents: documents.value, filesNeeded: 0 }) ?? []
    const record = {
      verdict: draft.visit ? null : clock.value,
      permission: permission.FGeoPermissionMsg,
      device: draft.visit ?? location.Location,
      source: forms.Post.FormData,
      forms: { ...askedForms(), [headings.description.title]: remarks },
      files: ofFiles.flatMap(({ isFailing, error }) => (isFailing && error ? error : [])),
      hasPhoto: code.value ? photos.photoOf('img') !== null : null,
      isFlowPhotoOutdated: photos.isOutdated('flow_img'),
    }
    parts.value = checkList(record, listAll)
  }
  async function openReview(listAll: boolean) {
    if (!(await isPrepared()) || app.ActiveCamera) return // the next photo is taken by now
    check(listAll)
    openDialog('VerifyModal')
  }

  /** The open tab of each card. */
  const opened = reactive({ info: 0, more: 0 })

  /** Leads to a field, or to the block that a line of the check list is about. */
  function ScrollToItem(part: string, field: string) {
    const { SectionID, card, tab } = blockOf(part, field)
    if (card) opened[card] = tab
    const form = { ...askedForms(), [headings.description.title]: remarks }[part]
    const show = () => requestAnimationFrame(() => scrollAndFlash(form ? form.ID + field : SectionID))
    leadToObstacle({ SectionID, show })
  }

  /** The next one may have begun if the answer was late. */
  async function endRecord() {
    if (census[`${type}Form`].db_key === draft.db_key) await census.endRecord(type)
  }

  /** From a correction back to its record, or to the others that wait if that has left. */
  async function formerPlace() {
    if (!draft.replaces) return
    models.UnsentReport = draft.replaces
    const isWaiting = Boolean(await queue.ownRow(draft.replaces))
    return { name: isWaiting ? 'app_unsent_census' : 'app_unsent_reports' } as const
  }

  const { isReady, isPrepared } = useReadiness({
    isPreparing: () => photos.isPreparing() || Boolean(documents.value?.isPreparing),
    isHeldUp() {
      check()
      return parts.value.some(isWrong)
    },
  })
  /** Its user has agreed to leave. To empty the form takes a moment, in which an answer may come. */
  let isLeft = false
  const { isSending, isOnItsWay, sendRecord, RemoveSaveModal, leaveFor } = useSending({
    BackUrl: { name: 'app_censuses' },
    isLong: true,
    isReady,
    showError: true,
    async recordOf(_, now) {
      await census.saveToDatabase(`${type}Form`) // first, or a page that is killed on the way would not know the key
      const record = recordAt(now)
      const { replaces, visit } = draft
      // What says the same as the one that waits must be the same for the server, too: that may have it already.
      return visit?.content === contentOf(record) ? { ...record, db_key: replaces } : { ...record, replaces }
    },
    rules: {
      onSent: endRecord,
      /** What was left on its way waits with the reasons. What waited before its correction goes on waiting. */
      onRefused: (stored, { corrections }) =>
        isLeft || stored.db_key === draft.replaces ? { ...stored, errors: corrections } : null,
    },
    onSent: () => RemoveSaveModal({ name: 'app_reports' }),
    onKept: endRecord,
    onRefused(corrections) {
      draft.refusals = Object.values(corrections)
      draft.db_key = newKey() // the server would take the next one for this
    },
  })

  /** Drops all that was entered, unless that is on its way. */
  async function giveUp() {
    isLeft = true
    const { replaces } = draft
    // Else both would wait after a refusal, and both could be sent.
    if (isOnItsWay.value && replaces)
      await attempt('removing a replaced record', () => queue.discard(replaces))
    await RemoveSaveModal(await formerPlace(), endRecord)
  }

  return {
    ...survey,
    draft,
    chosen,
    clock,
    parts,
    opened,
    openReview,
    ScrollToItem,
    isSending,
    isOnItsWay,
    sendRecord,
    /** For a look at the sources: the form goes on afterwards. */
    async leaveFor(name: 'app_census_search' | 'app_census_map') {
      if (!(await isPrepared())) return
      beginRecord() // what is chosen there belongs to it
      await leaveFor({ name, params: { type }, query })
    },
    giveUp,
  }
}
