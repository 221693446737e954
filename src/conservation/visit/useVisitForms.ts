import { computed, ref, shallowReactive, watch, type ComputedRef } from 'vue'
import type { Well } from '@/conservation/register/well'
import type { VisitKind } from '@/core/tables/visits'
import { useKept, useKeptFiles, useKeptForm } from '@/reports/openWork/useKept'
import type { FormPlan } from '@/ui/forms/field'
import { settledAnswers } from '@/ui/forms/formEngine'
import type { FormSettings } from '@/ui/forms/useForm'
import { antennaCoverage } from './antennaQuestions'
import CurrentTransformer from './CurrentTransformer.vue'
import { flowMeasurement } from './flowQuestions'
import { givenMeter } from './meterStanding'
import { isPowerUnit, powerInOtherUnit } from './motorPower'
import { smartMeter } from './smartMeterQuestions'
import { isUndecided } from './undecided'
import { photoIds, type PhotoId, type VisitTab } from './visitPhotos'
import { tabNames, type KeptCard, type VisitSheet } from './visitSheet'
import { listOfCrops, registerAnswers, wellVisit } from './wellVisitQuestions'

/**
 * The forms of a visit and their photos. What one answer hides is emptied, but not before all is decided on which
 * others depend (`isUndecided`); until then it is only out of sight.
 */
export function useVisitForms(kind: VisitKind, well: () => Well | null) {
  const isWaiting: ComputedRef<boolean> = computed(() =>
    isUndecided({
      kind,
      hasWell: Boolean(well()),
      visit: visit.form.FormData,
      flow: flow.form.FormData,
      meter: meter.form.FormData,
    }),
  )

  /** A form with its answers as they count now. */
  function begin<Name extends string>(
    part: VisitTab,
    plan: FormPlan<Record<Name, string>>,
    settings?: FormSettings<Record<Name, string>>,
  ) {
    type Answers = Record<Name, string>
    const settled = (answers: Answers) =>
      isWaiting.value ? settledAnswers(given => plan.fieldsAfter(given), answers) : answers
    const fieldsAfter = (answers: Answers) => plan.fieldsAfter(settled(answers))
    const form = useKeptForm<Answers>(part, { ...plan, fieldsAfter }, { ...settings, loading: isWaiting })
    const answers = computed(() => settled(form.FormData))
    return { form, answers }
  }

  const isActive = () => visit.answers.value.well_status === 'فعال'
  const isRunning = () => isActive() && visit.answers.value.motor_status === 'روشن'

  const visit = begin('visit', wellVisit(kind, well))
  const flow = begin('flow', flowMeasurement(isRunning))
  const meter = begin('meter', smartMeter(kind, isActive), { Elements: { CurrentTransformer } })
  const antenna = begin('antenna', antennaCoverage(kind, isActive))
  const tabs = { visit, flow, meter, antenna }

  const found = visit.form.FormData
  watch([() => listOfCrops(found, 'plant'), () => listOfCrops(found, 'area')], ([plants, area]) =>
    Object.assign(found, { plants, area }),
  )

  let powerUnit = isPowerUnit(found.motor_tag) ? found.motor_tag : ''
  watch(
    () => found.motor_tag,
    tag => {
      if (!isPowerUnit(tag)) return
      if (powerUnit && powerUnit !== tag) found.motor_power = powerInOtherUnit(found.motor_power, tag)
      powerUnit = tag
    },
  )

  watch(isActive, isNow => isNow && Object.assign(meter.form.FormData, givenMeter[kind]))

  const opened = useKept('tab', 0, false)
  const photos = shallowReactive(new Map<PhotoId, KeptCard>())
  const noPhoto = { heldFiles: [] }
  const ofPhoto = (id: PhotoId) => computed(() => photos.get(id) ?? noPhoto)
  const keptPhotos = new Map(photoIds.map(id => [id, useKeptFiles(id, ofPhoto(id))[0]]))

  const sheet: VisitSheet = {
    kind,
    get answers() {
      const { visit, flow, meter, antenna } = tabs
      return {
        visit: visit.answers.value,
        flow: flow.answers.value,
        meter: meter.answers.value,
        antenna: antenna.answers.value,
      }
    },
    isComplete: tab => tabs[tab].form.isTabValid,
    photoOf: id => photos.get(id),
    openTab: tab => (opened.value = tabNames.indexOf(tab)),
  }

  /** The parts that draw the forms begin anew with it, and so do the photos. */
  const round = ref(0)
  function clearForms() {
    for (const { form } of Object.values(tabs)) form.restart()
    photos.clear()
    opened.value = 0
    round.value++
  }

  /** What one tap has taken from the register of a well goes with that one. What was typed stays. */
  function forgetRegister(former: Well) {
    const taken = registerAnswers(former)
    for (const name of Object.keys(taken) as (keyof typeof taken)[]) visit.form.withdraw(name, taken[name])
  }

  return {
    sheet,
    well,
    isWaiting,
    isActive,
    isRunning,
    opened,
    photos,
    /** What the device has kept of a photo, for the first card that stands for it. */
    takeKeptPhoto(id: PhotoId) {
      const photo = keptPhotos.get(id)
      keptPhotos.delete(id)
      return photo
    },
    round,
    clearForms,
    forgetRegister,
    ...tabs,
  }
}

export type VisitForms = ReturnType<typeof useVisitForms>
