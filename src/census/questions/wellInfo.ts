/*
 * Builds the question plan for a well, which changes with the wells that were chosen from the
 * register as the same one. Their licence numbers and owners are offered as options, and some
 * questions become required or disappear once a well is chosen. Within the form, the answers lead
 * on from one another: `power` decides the choices of `counter`, `counter` those of `c_type`, and
 * all three whether a subscription number is asked.
 */
import { cellText, type CensusRow } from '@/census/fields/cells'
import {
  ConditionOptions,
  CounterKinds,
  DistributionFlags,
  EnergyKinds,
  FlowMeterTypes,
  HasOptions,
  JobOptions,
  LegalStatusOptions,
  OwnerTypeOptions,
  UseFlags,
  WellTypeOptions,
  YesNoOptions,
} from '@/census/fields/censusTables'
import { in_array, maxLength, or, persian_letter_valid, persian_type_valid } from '@/core/values/validators'
import { answered, choice, choices, formOf, never, when } from '@/ui/forms/questions'
import { amount, pastDay, permit, permitOf, permitted, unknown } from './kinds'
import { agent, owner, phone } from './owner'

/** What the wells that were chosen tell in the first of these columns that they have. */
const knownIn = (wells: readonly CensusRow[], ...columns: string[]) =>
  wells.flatMap(well => columns.map(column => cellText(well[column])).find(Boolean) ?? [])

/** What the form offers of the wells that were chosen. */
export const registerAnswers = (wells: readonly CensusRow[]) => ({
  license: knownIn(wells, 'license', 'license1'),
  l_owner: knownIn(wells, 'owner', 'l_owner'),
})

/** What is asked about the licence with this number, and of no other one. */
export const licenceDetails = ['l_uses', 'l_flow', 'l_date'] as const

/**
 * Answers are texts, so these codes are texts too; a number would never pass the `===` comparisons
 * below.
 */
const electric = '1'
const [waterMeter, electricityMeter, noMeter] = ['1', '2', '3'] as const
/**
 * A code of `c_type`. It has the same value as `noMeter`, which is a code of `counter`, so the two
 * must not be exchanged.
 */
const smart = '3'

/** `wells` are those that were chosen as the same one. What the register knows of them is asked then. */
export function WellInfoFields(thisYear: number, wells: () => readonly CensusRow[] = () => []) {
  // A function, so that the wells are looked up whenever a condition is evaluated and not once
  // while the plan is built. With a chosen well `status` is no longer asked, and `digging`,
  // `d_year` and `license` become required.
  const isKnown = () => wells().length > 0
  // Leaves out `noMeter`, so that without a meter neither its type nor its condition is asked.
  const hasMeter = when('counter', waterMeter, electricityMeter)

  return formOf({
    status: choice('نوع چاه براساس مستندات صحرایی', LegalStatusOptions, () => !isKnown()),
    owner_type: choice('نوع مالکیت چاه', OwnerTypeOptions),
    owner,
    agent,
    job: {
      // The question is shown for types 2 and 4 only, so the second wording is in effect that of
      // type 2.
      label: ({ owner_type }) =>
        owner_type === '4' ? 'شغل مالک (غیر از کشاورزی)' : 'شغل مالک/نماینده مالکین (غیر از کشاورزی)',
      options: JobOptions,
      shownWhen: when('owner_type', '2', '4'),
      rules: { or: or(in_array(Object.keys(JobOptions)), persian_letter_valid), maxLength: maxLength(60) },
    },
    phone,
    digging: { ...permit('پروانه حفر'), requiredWhen: isKnown },
    d_year: {
      ...amount('سال حفاری', { min: 1250, max: thisYear, digits: [4, 0] }, unknown),
      requiredWhen: isKnown,
    },
    license: {
      ...permit('شماره پروانه بهرهبرداری'),
      // Each chosen well contributes its `license` or, if that is blank, its `license1`; a well
      // with neither adds nothing to the list. `permitOf` then turns the list into the options.
      options: () => permitOf(registerAnswers(wells()).license),
      requiredWhen: isKnown,
    },
    l_owner: {
      label: 'نام مالک در پرونده',
      // Prefers the `owner` column of each chosen well to its `l_owner`. The question itself waits
      // for a permit in `digging` or `license`.
      options: () => registerAnswers(wells()).l_owner,
      shownWhen: permitted('digging', 'license'),
      rules: owner.rules,
    },
    l_uses: choices('مصرف براساس پروانه', UseFlags, permitted('license')),
    l_flow: amount(
      'آبدهی براساس پروانه (L/s)',
      { min: 0.01, max: 999, digits: [3, 2] },
      unknown,
      permitted('license'),
    ),
    l_date: pastDay('تاریخ صدور پروانه بهرهبرداری', 150, permitted('license')),
    well_type: choice('نوع چاه', WellTypeOptions),
    depth: amount('عمق چاه (متر)', { min: 0.1, max: 999, digits: [3, 1] }, unknown),
    replace: choice('چاه به جای قنات حفر شده؟', YesNoOptions),
    diameter: amount('قطر لوله آبده (اینچ)', { min: 0.1, max: 32, digits: [2, 1] }, unknown),
    power: choice('نیرو محرکه', EnergyKinds),
    counter: {
      ...choice('سیستم اندازهگیری مصرف آب', CounterKinds, answered('power')),
      // A meter for electricity is offered only with electric power; with any other answer to
      // `power` the list is '1' and '3'.
      orders: ({ power }) =>
        power === electric ? [waterMeter, electricityMeter, noMeter] : [waterMeter, noMeter],
    },
    c_type: {
      ...choice('نوع کنتور چاه', FlowMeterTypes, hasMeter),
      // `hasMeter` lets only two counters through to this question, so the second list belongs to
      // the electricity meter. The smart type stands in both.
      orders: ({ counter }) => (counter === waterMeter ? ['1', '2', smart, '5', '9'] : [smart, '4', '9']),
    },
    subscription: {
      label: 'شماره اشتراک برق',
      // One of the three is enough. A well without electric power but with a water meter of type
      // '3' is still asked, though an answer is never required.
      shownWhen: ({ power, counter, c_type }) =>
        power === electric || counter === electricityMeter || c_type === smart,
      requiredWhen: never,
      rules: { maxLength: maxLength(30), persian_type_valid },
    },
    c_status: choice('وضعیت کنتور', ConditionOptions, hasMeter),
    motor_room: choice('ساختمان موتورخانه؟', HasOptions),
    distribution: { ...choices('نحوه توزیع آب', DistributionFlags), single: [64] },
    curvature: choice('لولهزایی یا کجشدگی لوله', HasOptions),
  })
}
