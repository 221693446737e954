/*
 * Builds the form for the yield of a well and the quality of its water. The caller's `isRunning`
 * opens the general questions, and the answer to `measurable_flow` then splits the path: 'بلی'
 * leads to the measurement, 'خیر' to the reason why there is none.
 */
import { choice, formOf, longText, never, quantity, shortText, when } from '@/ui/forms/questions'

/** What the well gives, which can only be measured while its pump runs. */
export const flowMeasurement = (isRunning: () => boolean) => {
  // Refers by key to a question of the form below. Until that is answered, neither the measurement
  // nor the reason is shown.
  const isMeasurable = when('measurable_flow', 'بلی')
  // Diameter and flow start at 0.01, so a zero cannot stand in for a missing measurement.
  // Conductivity and pH may be zero, but may also stay empty.
  return formOf({
    output_type: choice('خروجی مناسب جهت اندازهگیری؟', ['وجود دارد', 'وجود ندارد'], isRunning),
    measurable_flow: choice('آبدهی قابل اندازهگیری است؟', ['بلی', 'خیر'], isRunning),
    reason_not_measuring: choice(
      'دلیل عدم اندازهگیری آبدهی',
      ['متصل به شبکه', 'غیر قابل اندازهگیری'],
      when('measurable_flow', 'خیر'),
    ),
    pipe_diameter: quantity(
      'قطر لوله آبده خروجی (اینچ)',
      { min: 0.01, max: 999, digits: [3, 2] },
      [],
      isMeasurable,
    ),
    measurement_method: choice('روش اندازهگیری آبدهی', ['جت', 'فلوتر', 'حجمی', 'سایر'], isMeasurable),
    measurement_description: shortText('توضیح روش اندازهگیری', 60, when('measurement_method', 'سایر')),
    water_flow: {
      ...quantity(
        'آبدهی فعلی چاه (لیتر در ثانیه)',
        { min: 0.01, max: 9999, digits: [4, 2] },
        ['خاموش', 'متصل به شبکه', 'غیر قابل اندازهگیری'],
        isMeasurable,
      ),
      options: null, // they are taken, but not offered
    },
    flow_swing: choice('آبدهی دارای نوسان است؟', ['بلی', 'خیر'], isMeasurable),
    water_ec: {
      ...quantity(
        'هدایت الکتریکی EC(میکروموس بر سانتیمتر)',
        { min: 0, max: 999_999, digits: [6, 2] },
        [],
        isRunning,
      ),
      requiredWhen: never,
    },
    water_ph: {
      ...quantity('pH', { min: 0, max: 14, digits: [2, 2] }, [], isRunning),
      requiredWhen: never,
    },
    flow_description: { ...longText('توضیحات', 255, isRunning), requiredWhen: never, keepsValue: true },
  })
}
