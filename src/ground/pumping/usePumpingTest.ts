/*
 * Gathers the kept answers and readings of a test and derives from them what the page shows. The
 * kind of the well steers the questions, and leaving the pumping well restarts the forms that
 * belong to it. The levels in the forms of both phases feed the computed readings, while the
 * presence of readings in turn locks the answers they rest on.
 */
import { computed, watch } from 'vue'
import { useRequestStore } from '@/core/request/requestStore'
import {
  AssociationForm,
  ConsultantForm,
  ContractorForm,
  ProjectPersonForm,
  WorkshopStatusForm,
} from '@/ground/project/partyQuestions'
import { useAquifers } from '@/ground/project/useAquifers'
import { useKept, useKeptForm, useKeptItems } from '@/reports/openWork/useKept'
import type { FormPlan } from '@/ui/forms/field'
import { shownReadings as shownDrawdown, type DrawdownReading } from './drawdown'
import { drawdownHead } from './drawdownQuestions'
import { shownReadings as shownRecovery, type RecoveryReading } from './recovery'
import { recoveryHead } from './recoveryQuestions'
import { sectionsOfPumpingWell, type PumpPart } from './sections'
import { fallBetween } from './waterLevels'
import { PumpingPeriodForm, PumpMotorForm, PumpWellInfoForm } from './wellQuestions'
import { pumpingWell, wellTypeQuestions } from './wellType'

/** The forms that only a pumping well has. They all are drawn and read in the same way. */
function usePumpForms() {
  const { User } = useRequestStore()
  const { pumper, supervisor } = sectionsOfPumpingWell.persons.parts
  const plans: Record<PumpPart, FormPlan<object>> = {
    motor_pump: PumpMotorForm,
    pump_info: PumpingPeriodForm,
    work_shop: WorkshopStatusForm(pumper),
    consultant: ConsultantForm,
    contractor: ContractorForm,
    association: AssociationForm,
    pumper: ProjectPersonForm(pumper, User),
    supervisor: ProjectPersonForm(supervisor, User),
  }
  // `Record` demands a plan for each part, so the cast holds. Each name is also the key under
  // which the form is kept: renaming one loses sight of answers kept before.
  const parts = Object.keys(plans) as PumpPart[]
  const forms = parts.map(part => [part, useKeptForm(part, plans[part])] as const)
  return {
    forms: Object.fromEntries(forms) as Record<PumpPart, (typeof forms)[number][1]>,
    clear: () => forms.forEach(([, { restart }]) => restart()),
  }
}

/** All that is told of the test of a well, and what follows from it: it is kept on the device, and the page only draws it. */
export function usePumpingTest() {
  const well = useKept('well_pump_type', wellTypeQuestions.empty)
  const WellType = computed(() => well.value.well_pump_type)
  const isPumped = computed(() => WellType.value === pumpingWell)

  const aquifers = useAquifers()
  const info = useKeptForm(
    'well_location',
    PumpWellInfoForm(
      () => WellType.value,
      () => aquifers.value,
    ),
  )
  const pump = usePumpForms()
  // Runs when the kind changes, not on creation. Turning into a pumping well clears nothing;
  // turning away from it restarts all forms of the pump.
  watch(isPumped, isNow => isNow || pump.clear())

  // The readings come before the form of their phase, because its lock asks whether there are any.
  const drawdown = useKeptItems<DrawdownReading>('went.Items', 'WentModal')
  const went = useKeptForm(
    'went',
    drawdownHead(
      () => WellType.value,
      () => drawdown.Items.value.length > 0,
    ),
  )
  const recovery = useKeptItems<RecoveryReading>('back.Items', 'BackModal')
  const back = useKeptForm(
    'back',
    recoveryHead(() => recovery.Items.value.length > 0),
  )

  // A function, so that each computed value that calls it reads the level anew and follows its
  // changes.
  const levelBefore = () => went.FormData.before_pumping_level
  // `Items` holds what was entered and `FinalItems` what follows from it, so a corrected level
  // needs no rewriting of readings. The recovery counts as begun with its first reading or with
  // any answer in its head, even just a start time.
  return {
    well,
    isPumped,
    forms: { well_location: info, went, back, ...pump.forms },
    drawdown: {
      ...drawdown,
      FinalItems: computed(() => shownDrawdown(drawdown.Items.value, went.FormData, isPumped.value)),
    },
    recovery: {
      ...recovery,
      FinalItems: computed(() =>
        shownRecovery(recovery.Items.value, {
          start: back.FormData.back_pumping_level,
          beforePumping: levelBefore(),
        }),
      ),
      /** What the water still lacked to its old level when the recovery began. */
      residual_drop: computed(() => fallBetween(levelBefore(), back.FormData.back_pumping_level)),
      isBegun: computed(() => recovery.Items.value.length > 0 || Object.values(back.FormData).some(Boolean)),
    },
  }
}

export type PumpingTest = ReturnType<typeof usePumpingTest>
