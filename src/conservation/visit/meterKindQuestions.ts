/*
 * Builds the questions that only one kind of meter needs, one function for volumetric meters and
 * one for those of water and electricity. Conditions from `MeterStanding` are combined with
 * answers to other questions, found by key. `type`, `status` and `calibration` are asked in
 * `readingQuestions`, so these answers have to lie together with the common ones; in return,
 * `break` from here steers questions about the panel.
 */
import {
  answered,
  choice,
  choiceList,
  dateWithin,
  longText,
  never,
  quantity,
  shortText,
  when,
} from '@/ui/forms/questions'
import { day } from './commonMeterQuestions'
import { both, type MeterStanding } from './meterStanding'

/** What only volumetric meters have. */
export const volumetricQuestions = ({ isOn, isReadable, isVol, isForMeter }: MeterStanding) => {
  // Spread after `shortText` in `t_plus` and `t_mines`, which are built without a condition and
  // get theirs from here. Both remain texts, so no numeric range is set for them.
  const signed = {
    inputmode: 'decimal',
    shownWhen: both(isOn, isVol, isForMeter),
    requiredWhen: isReadable,
  } as const
  // Either way of mounting counts, since any answer to `flow_meter` is enough. `trap` differs: it
  // asks for the horizontal one alone.
  const isFlanged = both(isVol, answered('flow_meter'))
  const hasValve = when('type', 'پویاک', 'ایفا')
  // For the flange seal, 'دارد' asks for the present number and 'ندارد' for a new one that may
  // stay empty. 'تعویض شد' asks for both, and then the new one is required.
  return {
    station: {
      ...shortText('شماره ایستگاه', 20, both(isVol, when('type', 'ایران مدار'), isForMeter)),
      inputmode: 'decimal',
    },
    pipe_status: choice('لوله آبده پر است؟', ['بلی', 'خیر'], isVol),
    break: choice('نوع سیستم قطع', ['تابلو قطع', 'رله قطع', 'شیر برقی', 'ندارد'], isVol),
    t_plus: { ...shortText('+T', 20), ...signed },
    t_mines: { ...shortText('-T', 20), ...signed },
    valve_status: {
      ...choice('وضعیت شیر در نمایشگر', ['باز', 'بسته'], both(isOn, hasValve)),
      requiredWhen: isReadable,
    },
    warning: { ...longText('هشدارهای کنتور', 255, both(isOn, isVol, isForMeter)), requiredWhen: never },
    supply: choice('تغذیه کنتور', ['باتری', 'برق'], isVol),
    battery: choice('وضعیت باتری (تعداد نشانگر شارژ)', ['0', '1', '2', '3', '4'], isVol),
    canopy: choice('کنتور دارای سایبان است؟', ['بلی', 'خیر'], both(isVol, hasValve, isForMeter)),
    flow_meter: choice('نحوه نصب فلومتر', ['افقی', 'عمودی'], isVol),
    trap: choice('دارای شتر گلو میباشد؟', ['بلی', 'خیر'], when('flow_meter', 'افقی')),
    flow_meter_direction: choice('جهت نصب فلومتر صحیح است؟', ['بلی', 'خیر'], isFlanged),
    flow_3d_5d: choice(
      'آیا 3D و 5D قبل و بعد از فلومتر رعایت شده است؟',
      ['بلی', 'خیر'],
      both(isFlanged, isForMeter),
    ),
    flow_seal: { ...shortText('شماره پلمب فلومتر', 20, isVol), options: ['ندارد'] },
    flange_status: choice('پلمب فلنج', ['دارد', 'ندارد', 'تعویض شد'], isVol),
    flange_seal: shortText('شماره پلمب فلنج', 20, when('flange_status', 'دارد', 'تعویض شد')),
    new_flange_seal: {
      ...shortText('شماره پلمب جدید فلنج', 20, when('flange_status', 'ندارد', 'تعویض شد')),
      requiredWhen: when('flange_status', 'تعویض شد'),
    },
  } as const
}

/** What only water-and-electricity meters have. */
export const electricQuestions = ({ isOn, isReadable, isRah, isForMeter, isElectric }: MeterStanding) => {
  // Joins two conditions of the meter; it is not the condition of the same name that the flow form
  // receives for the pump.
  const isRunning = both(isOn, isRah)
  const isSetUp = both(isRunning, isForMeter)
  // Leaves out `isOn`, unlike `isSetUp`, so the model, the phases and the relays can be recorded
  // for a meter that is off as well.
  const hasPanel = both(isRah, isForMeter)
  // Read from the common questions. It opens the flow after calibration, the curve code and the
  // new start date, of which the last may stay empty.
  const isCalibrated = when('calibration', 'دارد')
  // Tests `status` directly because a faulty meter counts here too; only one that is off, or has
  // no status yet, hides the three signal lamps.
  const isLit = both(isRah, when('status', 'روشن', 'معیوب'))
  // Common to the ratios of meter and panel, which are asked only where the current is measured
  // indirectly. `component` names the input that is used for them.
  const ratio = { component: 'CurrentTransformer', shownWhen: when('measurement', 'غیر مستقیم') } as const

  const lamp = (label: string) => choice(label, ['روشن', 'خاموش'], isLit)
  // A phase has a blinking state that a signal lamp lacks, and it is asked whatever the `status`
  // says, as `hasPanel` does not look at it.
  const phase = (label: string) => choice(label, ['روشن', 'خاموش', 'چشمکزن'], hasPanel)
  // Shown under `isSetUp`, but required only while `isReadable` holds, so the three credit
  // questions can be left open on a meter that cannot be read.
  const credit = (label: string) => ({
    ...choice(label, ['فعال', 'غیرفعال', 'فعال گردید'], isSetUp),
    requiredWhen: isReadable,
  })

  // Where several spreads meet, as in `operation`, the label and the conditions must stay last, or
  // `day` and `dateWithin` could replace them.
  return {
    install: choice('شیوه نصب تابلو', ['مشترک', 'مستقل'], isRah),
    model: choice('مدل کنتور', ['207', '303'], hasPanel),
    measurement: choice('نوع اندازهگیری جریان', ['مستقیم', 'غیر مستقیم'], isSetUp),
    counter_ct: { ...ratio, label: 'نسبت تبدیل ترانس CT کنتور (hhu/hhu pc)' },
    power: {
      ...quantity('توان مصرفی (kw)', { min: 0, max: 999, digits: [3, 2] }, [], isRunning),
      requiredWhen: isReadable,
    },
    power_swing: {
      ...choice('توان اکتیو نوسان دارد؟', ['بلی', 'خیر'], isSetUp),
      requiredWhen: isReadable,
    },
    panel_ct: { ...ratio, label: 'نسبت تبدیل ترانس CT تابلو' },
    counter_flow: {
      ...quantity(
        'دبی محاسبه کنتور بعد از کالیبراسیون (لیتر در ثانیه)',
        { min: 0, max: 999, digits: [3, 2] },
        [],
        isCalibrated,
      ),
      requiredWhen: isReadable,
    },
    curve_code: {
      ...quantity('کد منحنی', { min: 0, max: 9999, digits: [4, 4] }, ['دستی (سفارشی)'], isCalibrated),
      requiredWhen: isReadable,
    },
    operation: {
      ...day,
      ...dateWithin('years', 2, 3),
      label: 'تاریخ آغاز عملکرد',
      shownWhen: both(isRunning, isElectric),
      requiredWhen: isReadable,
    },
    operation_new: {
      ...day,
      ...dateWithin('years', 1, 1),
      label: 'تاریخ آغاز عملکرد جدید',
      shownWhen: isCalibrated,
      requiredWhen: never,
    },
    credit_1: credit('فعالسازی عملکرد اعتباری'),
    credit_2: credit('فعالسازی قطع رله به علت تاریخ پایان اعتبار'),
    credit_3: credit('فعالسازی قطع رله به علت منفی شدن اعتبار'),
    warn: { ...choiceList('هشدارها', ['هشدار F3', 'هشدار F7'], isRunning), requiredWhen: never },
    signal_green: lamp('وضعیت چراغ سیگنال سبز'),
    signal_yellow: lamp('وضعیت چراغ سیگنال زرد'),
    signal_red: lamp('وضعیت چراغ سیگنال قرمز'),
    l1_status: phase('وضعیت سه فاز (فاز L1)'),
    l2_status: phase('وضعیت سه فاز (فاز L2)'),
    l3_status: phase('وضعیت سه فاز (فاز L3)'),
    relay: choice('اتصال سیم رلهها', ['سالم', 'معیوب', 'اصلاح شد'], hasPanel),
    controller: choice('رلهها و تایمر', ['سالم', 'معیوب'], hasPanel),
  } as const
}
