import { computed } from 'vue'
import { GregorianDate } from '@/core/values/dates'
import { useTools } from '@/reports/questions/useMeters'
import { useKeptForm } from '@/reports/openWork/useKept'
import { currentMetersOf } from './currentMeters'
import { branchKeys, measuredBranches, measurementQuestions, measurementRecord } from './measurementQuestions'
import { flowTotals, joinFlows } from './riverFlow'
import { useBranch } from './useBranch'

/**
 * What is measured at a river: the readings at its gauge, and the discharge of each branch, which together make its
 * totals.
 */
export function useRiver() {
  const form = useKeptForm('Measurement', measurementQuestions)
  const slope = () => form.FormData.longitudinal_slope

  const tools = useTools()
  const meters = computed(() => currentMetersOf(tools.value, GregorianDate.format(new Date())))

  const allBranches = branchKeys.map(key =>
    useBranch({
      BranchKey: key,
      FlowMethod: () => form.FormData[key],
      LongitudinalSlope: slope,
      FlowMeters: () => meters.value,
    }),
  )
  const measuredCount = () => measuredBranches(form.FormData).length
  const branches = computed(() => allBranches.slice(0, measuredCount()))
  const totals = computed(() => flowTotals(joinFlows(branches.value.map(({ flow }) => flow)), slope(), 4))

  return {
    form,
    /** Those that are measured just now. */
    branches,
    /** Whether any branch is being gauged, be it hidden by a wrong tap. */
    isGaugingBegun: () => allBranches.some(({ isBegun }) => isBegun),
    /** The numbers of those that hold something, but are hidden, so that it stays out of the report. */
    branchesLeftOut: () =>
      allBranches.flatMap(({ hasEntries }, index) =>
        index >= measuredCount() && hasEntries ? index + 1 : [],
      ),
    totals,
    /** The tab of the readings, as it is sent. */
    measurement: {
      beforeSubmit: form.beforeSubmit,
      get isTabValid() {
        return form.isTabValid
      },
      get isBegun() {
        return form.isBegun
      },
      get FormData() {
        return measurementRecord(form.FormData, totals.value)
      },
    },
  }
}
