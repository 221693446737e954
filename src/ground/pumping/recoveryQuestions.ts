import type { CodeTable } from '@/core/tables/codeTable'
import { remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import { formOf, never, quantity } from '@/ui/forms/questions'
import { level, lockedWhile, pressure, testTime } from './readings'

/** What holds for the whole recovery, after the pump has stopped. */
export function recoveryHead(hasReadings: () => boolean) {
  const locked = lockedWhile(hasReadings)
  return formOf({
    back_pumping_level: locked(
      'back_pumping_level',
      quantity('عمق سطح آب در زمان شروع آزمایش برگشت (متر)', level),
    ),
    start_time: locked('start_time', { ...testTime, label: 'زمان شروع آزمایش برگشت' }),
    stop_time: { ...testTime, label: 'زمان خاتمه آزمایش برگشت', requiredWhen: never },
  })
}

/** What is read at one of these times of the recovery. */
export const recoveryReading = (times: CodeTable) =>
  formOf({
    water_depth: quantity('عمق سطح آب (متر)', level),
    pressure,
    time: {
      label: 'زمان سپری شده از شروع آزمایش برگشت',
      type: 'select',
      options: times,
    },
    description: remarksWithoutMarkup,
  })
