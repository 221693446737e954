/*
 * Sets up one form for each section a source type has and keeps them in step with each other and
 * with the draft. Entries flow from a form into the draft, and computed values carry them on to
 * the plans of other sections. Watchers write derived figures, such as degrees or the mean flow,
 * back into the forms. A last watcher compares the chosen wells with those kept in the draft and
 * withdraws what came from a register that is gone.
 */
import { computed, watch } from 'vue'
import type { CensusFormDraft, CensusSourceSelection } from '@/census/chosen/draft'
import type { CensusSourceType } from '@/census/fields/sourceTypes'
import type { Standing } from '@/census/questions/absence'
import { degreesOf, sourceCode } from '@/census/questions/coordinates'
import { placeAfter } from '@/census/questions/location'
import { meanFlow } from '@/census/questions/measurement'
import { operationFigures, type OperationContext } from '@/census/questions/operation'
import { censusSections, type SectionKey } from '@/census/questions/sections'
import { plantTypesOf, totalOfShares } from '@/census/questions/usages'
import { licenceDetails, registerAnswers } from '@/census/questions/wellInfo'
import { maxLength, not_html_valid } from '@/core/values/validators'
import type { FormPlan } from '@/ui/forms/field'
import MaskaElement from '@/ui/forms/MaskaElement.vue'
import { formOf, never } from '@/ui/forms/questions'
import { useForm } from '@/ui/forms/useForm'
import { usePhotos } from './usePhotos'
import { useVillages } from './useVillages'

const remarksOnRecord = formOf({
  description: {
    label: 'توضیحات',
    type: 'textarea',
    maxlength: 1000,
    requiredWhen: never,
    rules: { maxLength: maxLength(1000), not_html_valid },
  },
})

/**
 * The forms of a census record, one for each section. They know each other's answers, and the draft follows them. All
 * of them live as long as the screen: one that makes way for a message comes back as it was.
 */
export function useCensusForms(
  type: CensusSourceType,
  draft: CensusFormDraft,
  chosen: () => CensusSourceSelection,
) {
  // These are functions because the values behind them are computed from forms that are built from
  // these very plans. Reading `code` or `wells` here directly would throw, as they are declared
  // further down.
  const sections = censusSections(type, {
    hasCode: () => code.value !== '',
    villagesOf: useVillages(),
    wells: () => wells.value,
    operation: () => operation.value,
    plantTypes: () => plantTypes.value,
  })

  function begin<Data extends object>(section: SectionKey, plan: FormPlan<Data>) {
    // An empty section counts as not kept, and the form then gets null instead of an empty object.
    const kept = draft[section]
    return useForm(plan, {
      InitData: Object.keys(kept).length ? kept : null,
      // The draft gets a copy, so it does not share its object with the live form.
      changed: answers => (draft[section] = { ...answers }),
      Elements: { MaskaElement },
    })
  }
  // A type without this section has a null plan and so a null form, which is why the code below
  // reads these forms with `?.`.
  const beginIfAsked = <Data extends object>(section: SectionKey, plan: FormPlan<Data> | null) =>
    plan && begin(section, plan)

  const Post = begin('Post', sections.Post)
  const Location = begin('Location', sections.Location)
  const Info = beginIfAsked('Info', sections.Info as FormPlan<Record<string, string>> | null)
  const Measurement = beginIfAsked('Measurement', sections.Measurement)
  const Drain = beginIfAsked('Drain', sections.Drain)
  const Usages = beginIfAsked('Usages', sections.Usages)
  const Plant = beginIfAsked('Plant', sections.Plant)

  const remarks = useForm(remarksOnRecord, {
    InitData: { description: draft.description },
    changed: ({ description }) => (draft.description = description),
  })

  // What the sections know of each other

  const code = computed(() => sourceCode(type, Post.FormData))
  // The main source counts whatever its type. Of the others only those of type `Well` or `Samab`
  // do; `type` in the filter is that of the row, not of the record.
  const wells = computed(() => {
    const { main, other } = chosen()
    return [...(main ? [main] : []), ...other.filter(({ type }) => type === 'Well' || type === 'Samab')]
  })
  // Joins answers of two sections, because the figures of `Drain` depend on both.
  const operation = computed<OperationContext>(() => ({
    ...Measurement?.FormData,
    continuity: Info?.FormData.continuity,
  }))
  const plantTypes = computed(() => plantTypesOf(Usages?.FormData.types ?? ''))
  const standing = computed<Standing>(() => ({
    type,
    status: Info?.FormData.status,
    operation: Info?.FormData.operation,
    has_flow: Measurement?.FormData.has_flow,
    types: Usages?.FormData.types,
  }))

  // Gives for each photo the answers that belong to it as one string. A corrected `ph` changes
  // that of `flow_img` but not that of `source_img`; a changed code changes all three.
  const photos = usePhotos(draft, name => {
    const { zone, utm_x, utm_y, alt } = Post.FormData
    const { reason, measurable, flow, temp, ec, ph } = Measurement?.FormData ?? {}
    const printed = {
      img: [],
      source_img: [zone, utm_x, utm_y, alt],
      flow_img: [reason, measurable, flow, temp, ec, ph],
    }
    return [code.value, ...printed[name]].join()
  })

  // What follows from the answers is written into the forms like an answer.

  const follow = <Data extends object>(
    form: { FormData: Data } | null,
    figures: () => Partial<Data> | null,
  ) => form && watch(figures, found => found && Object.assign(form.FormData, found), { immediate: true })

  // Where the figures come out as null, nothing is written and the form keeps what it has.
  follow(Post, () => degreesOf(Post.FormData))
  follow(Post, () => {
    // The second set of coordinates takes the names that `degreesOf` reads, and its result is
    // renamed back.
    const { m_utm_x: utm_x, m_utm_y: utm_y, m_zone: zone } = Post.FormData
    const place = degreesOf({ utm_x, utm_y, zone })
    return place && { m_lng: place.lng, m_lat: place.lat }
  })
  // A photo counts as an answer through its label; without one the field is emptied.
  follow(Post, () => ({ source_photo: photos.photoOf('source_img') ? Post.fields.source_photo?.label : '' }))
  follow(Measurement, () => Measurement && meanFlow(type, Measurement.FormData))
  follow(Measurement, () => ({
    flow_photo: photos.photoOf('flow_img') ? Measurement?.fields.flow_photo?.label : '',
  }))
  follow(Drain, () => Drain && operationFigures(type, Drain.FormData, operation.value))
  follow(Usages, () => Usages && { percent: totalOfShares(Usages.FormData) })
  // The spread makes a new object each time. Watching the form data itself would hand over the
  // same object as `place` and `former`, and no change could be told. Unlike the figures above,
  // this does not run at once.
  watch(
    () => ({ ...Location.FormData }),
    (place, former) => Object.assign(Location.FormData, placeAfter(former, place)),
  )

  /** What one tap has taken from the register of a well goes with that one, and with a licence what it says. */
  function forgetRegister() {
    // Goes on if there are wells now or were some before: with none left now, the former ones
    // still have to be withdrawn.
    if (!Info || type !== 'Well' || !(wells.value.length || draft.wells.length)) return
    // The former wells come from the draft, which outlasts the screen.
    const [former, present] = [registerAnswers(draft.wells), registerAnswers(wells.value)]
    // An answer is gone only if no present well gives it. If a well with licence 4455 leaves and
    // its twin with 4455 stays, nothing is withdrawn.
    const gone = (name: keyof typeof former) => former[name].filter(answer => !present[name].includes(answer))
    // Must come before the licence itself is withdrawn, or the entered one could no longer be
    // matched. If the user has entered another licence, its details stay.
    if (gone('license').includes(Info.FormData.license ?? ''))
      for (const name of licenceDetails) Info.withdraw(name, [Info.FormData[name]])
    // Only the values that are gone are handed over, so an owner typed by hand stays.
    for (const name of ['license', 'l_owner'] as const) Info.withdraw(name, gone(name))
    // Comes last, as the comparison above needs the former wells. The next change is measured
    // against these.
    draft.wells = wells.value
  }
  watch(wells, forgetRegister, { immediate: true }) // they may also have changed while no form stood

  return {
    forms: { Post, Location, Info, Measurement, Drain, Usages, Plant },
    remarks,
    code,
    standing,
    operation,
    photos,
  }
}

export type CensusForms = ReturnType<typeof useCensusForms>['forms']
