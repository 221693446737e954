import { computed, watch } from 'vue'
import { scrollAndFlash } from '@/core/page/scrollAndFlash'
import { Toast } from '@/core/page/toast'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { isSame } from '@/core/values/records'
import { useKept, useKeptForm } from '@/reports/openWork/useKept'
import type { Form } from '@/ui/forms/useForm'
import {
  emptyBranch,
  estimatedFlow,
  estimateRecord,
  floatFlow,
  floatRecord,
  meterRecord,
  type BranchRecord,
} from './branchFlow'
import {
  byEstimate,
  byFloat,
  byMeter,
  estimateQuestions,
  floatQuestions,
  meterQuestions,
} from './branchQuestions'
import { propellersOf, withChosenMeter, type CurrentMeterOption } from './currentMeters'
import { gaugeRiver, type Gauging } from './gauging'
import { noFlow, type RiverFlow } from './riverFlow'
import type { VerticalRecord } from './verticalQuestions'

interface Method {
  form: Pick<Form<object>, 'isTabValid' | 'isBegun' | 'beforeSubmit'>
  flow: () => RiverFlow
  record: () => BranchRecord
}

interface BranchSettings {
  /** Such as "branch_1". */
  BranchKey: string
  /** The code of the method that was chosen for this branch; empty before. */
  FlowMethod: () => string
  LongitudinalSlope: () => string
  FlowMeters: () => readonly CurrentMeterOption[]
}

/** The choice of a current meter, and the ranges of the chosen propeller. Another meter needs another propeller. */
function useMeterForm(part: string, FlowMeters: () => readonly CurrentMeterOption[]) {
  const chosen = useKept<CurrentMeterOption | null>(`${part}.chosen`, null)
  const meters = () => withChosenMeter(FlowMeters(), chosen.value)
  const form = useKeptForm(part, meterQuestions(meters))
  const { FormData } = form
  watch(
    () => FormData.molina_id,
    id => {
      chosen.value = meters().find(({ value }) => value === id) ?? null
      FormData.molina_name = chosen.value?.name ?? ''
      FormData.fan = ''
    },
  )
  const ranges = computed(() => propellersOf(meters(), FormData.molina_id).get(FormData.fan))
  return { form, ranges }
}

/**
 * The discharge of one branch. What was entered for each method stays with it: only that of the chosen one is shown,
 * counted and sent.
 */
export function useBranch({ BranchKey, FlowMethod, LongitudinalSlope, FlowMeters }: BranchSettings) {
  const { form: meter, ranges } = useMeterForm(`${BranchKey}.meter`, FlowMeters)
  const float = useKeptForm(`${BranchKey}.float`, floatQuestions)
  const estimate = useKeptForm(`${BranchKey}.estimate`, estimateQuestions)

  /** The verticals as they were entered. Without the rating of a propeller they tell nothing yet. */
  const Items = useKept<VerticalRecord[]>(`${BranchKey}.Items`, [])
  const gauging = computed<Gauging>(former => {
    const { rows, ...river } = gaugeRiver(ranges.value ? Items.value : [], ranges.value ?? [])
    // Of thirty rows a new vertical changes one or two: only those are drawn anew.
    const kept = (row: (typeof rows)[number], index: number) => {
      const drawn = former?.rows[index]
      return isSame(drawn, row) && drawn ? drawn : row
    }
    return { ...river, rows: rows.map(kept) }
  })

  const methods: CodeTable<Method> = {
    [byMeter]: {
      form: meter,
      flow: () => gauging.value.river,
      record: () => meterRecord(meter.FormData, gauging.value.river, LongitudinalSlope()),
    },
    [byFloat]: {
      form: float,
      flow: () => floatFlow(float.FormData),
      record: () => floatRecord(float.FormData, LongitudinalSlope()),
    },
    [byEstimate]: {
      form: estimate,
      flow: () => estimatedFlow(estimate.FormData),
      record: () => estimateRecord(estimate.FormData),
    },
  }
  const method = computed(() => lookUp(methods, FlowMethod()))
  const verticals = () => (FlowMethod() === byMeter ? Items.value : [])
  const record = computed(() => method.value?.record() ?? emptyBranch)
  const isFinished = () => FlowMethod() !== byMeter || Boolean(gauging.value.end)

  const AdditionId = `Addition_${BranchKey}`

  return {
    ModalId: `FlowModal${BranchKey}`,
    /** Of the button that adds a vertical. */
    AdditionId,
    meter,
    float,
    estimate,
    Items,
    /** How the verticals read, and what they add up to. */
    get gauging() {
      return gauging.value
    },
    get FlowMethod() {
      return FlowMethod()
    },
    /** The results of the chosen method, as texts. */
    get record() {
      return record.value
    },
    get flow() {
      return method.value?.flow() ?? noFlow
    },
    /** Whether nothing is missing. Verticals have to reach the far edge of the water. */
    get isComplete() {
      return Boolean(method.value?.form.isTabValid && isFinished())
    },
    /**
     * Whether somebody is gauging here. Verticals count under any method and without one, since they take an hour; the
     * other methods only while they are chosen, since nobody could delete what is hidden.
     */
    get isBegun() {
      return Boolean(method.value?.form.isBegun || Items.value.length)
    },
    /** Whether it holds anything at all, for whichever method. */
    get hasEntries() {
      return Items.value.length > 0 || Object.values(methods).some(({ form }) => form.isBegun)
    },
    /** As it travels with the report. */
    get posted() {
      return { ...record.value, Items: verticals() }
    },
    /** Leads the user to what is missing. */
    beforeSubmit() {
      if (!method.value?.form.beforeSubmit() || isFinished()) return
      Toast.vesk('error', 'اندازهگیری دبی کامل نیست')
      scrollAndFlash(AdditionId)
    },
  }
}

export type Branch = ReturnType<typeof useBranch>
