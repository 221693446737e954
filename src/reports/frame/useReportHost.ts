import { computed, inject, provide, type InjectionKey } from 'vue'
import type { HostForm } from '@/reports/sections/form'
import { useKept } from '@/reports/openWork/useKept'
import * as keys from './injectionKeys'
import { completeTitles, filesNeeded, reportAnswers, type Report } from './reportAnswers'

/**
 * Makes a screen the host of a report: its tabs and its path are all that the frame around them needs.
 *
 *     const { tabs, FileCount } = useReportHost({
 *       url: '/rains/store',
 *       tabs: [
 *         { title: 'بازدید', name: 'چک لیست بازدید', key: 'Visit', form: useTemplateRef('visit') },
 *       ],
 *     })
 *
 * and in the template:
 *
 *     <ReportForm HeaderString="…" :SourceTypes="[13]" :FileCount>
 *       <TabCard v-bind="tabs">
 *         <template #0><RainVisit ref="visit" /></template>
 *       </TabCard>
 *     </ReportForm>
 *
 * A screen with answers of its own gives them in `own`, made from the usual ones.
 */
export function useReportHost(report: Report, own: (usual: HostForm) => Partial<HostForm> = () => ({})) {
  const TabNum = useKept('tab', 0, false)
  const usual = reportAnswers(report, index => (TabNum.value = index))
  const answers = { ...usual, ...own(usual) }

  provide(keys.FormError, answers.FormError)
  provide(keys.FormInfo, answers.FormInfo)
  provide(keys.FormsBegun, answers.FormsBegun)
  provide(keys.Validation, answers.Validation)
  provide(keys.ValidationShow, answers.ValidationShow)
  provide(keys.FormsData, answers.FormsData)
  provide(keys.FormTasks, answers.FormTasks)

  return {
    host: answers,
    /** For the tab strip. */
    tabs: computed(() => ({
      Tabs: report.tabs.map(({ title }) => title),
      TabsCompleted: completeTitles(report),
      TabNum: TabNum.value,
      onTabClick: (index: number) => (TabNum.value = index),
    })),
    FileCount: computed(() => filesNeeded(report)),
  }
}

/** For the frame: what the screen around it answers. */
export function useHostForm(): HostForm {
  const answer = <Key extends keyof HostForm>(name: Key, key: InjectionKey<HostForm[Key]>) => {
    const given = inject(key)
    if (!given) throw new Error(`The screen gives its frame no "${name}". Call useReportHost() in its setup.`)
    return given
  }
  return {
    FormError: answer('FormError', keys.FormError),
    FormInfo: answer('FormInfo', keys.FormInfo),
    FormsBegun: answer('FormsBegun', keys.FormsBegun),
    Validation: answer('Validation', keys.Validation),
    ValidationShow: answer('ValidationShow', keys.ValidationShow),
    FormsData: answer('FormsData', keys.FormsData),
    FormTasks: answer('FormTasks', keys.FormTasks),
  }
}
