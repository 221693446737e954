import type { VisitKind } from '@/core/tables/visits'
import type { Condition } from '@/ui/forms/questions'

type Meter = Readonly<Record<'counter' | 'type' | 'status' | 'display', string>>

/** A meter by what it measures: "rah" water by the electricity of its pump, "vol" the water itself. */
export type MeterClass = 'rah' | 'vol' | 'other'

const classes: Readonly<Record<string, MeterClass>> = {
  رهروان: 'rah',
  پویاک: 'vol',
  ایفا: 'vol',
  'ایران مدار': 'vol',
  سانا: 'vol',
}

/** Nothing without a meter; "other" also before its maker is known. */
export const meterClass = ({ counter, type }: Pick<Meter, 'counter' | 'type'>) =>
  counter === 'دارد' ? (classes[type] ?? 'other') : null

export const makersOf: Readonly<Record<VisitKind, readonly string[]>> = {
  GroundWater: [...Object.keys(classes), 'سایر'],
  WaterElectricity: ['رهروان'],
  Volumetric: [...Object.keys(classes).filter(maker => classes[maker] === 'vol'), 'سایر'],
}

/** What a visit for the sake of a meter needn't ask. */
export const givenMeter: Readonly<Record<VisitKind, Partial<Meter>>> = {
  GroundWater: {},
  WaterElectricity: { counter: 'دارد', type: 'رهروان' },
  Volumetric: { counter: 'دارد' },
}

/** Whether a meter of this kind can be asked for its readings at all. */
export const isKnownMeter = (meter: Pick<Meter, 'counter' | 'type'>) =>
  ['rah', 'vol'].includes(meterClass(meter) ?? '')

/** The answers on which others depend. */
type Steering =
  | keyof Meter
  | 'art'
  | 'auxiliary'
  | 'break'
  | 'calibration'
  | 'counter_violation'
  | 'error'
  | 'flange_status'
  | 'flow_meter'
  | 'indoor_seal_status'
  | 'measurement'
  | 'modem'
  | 'modem_replacement'
  | 'replacement'
  | 'simcard'
  | 'starter'
  | 'time_valid'
  | 'validity'

export type MeterCondition = Condition<Steering>

export const both =
  (...conditions: MeterCondition[]): MeterCondition =>
  answers =>
    conditions.every(holds => holds(answers))

export const either =
  (...conditions: MeterCondition[]): MeterCondition =>
  answers =>
    conditions.some(holds => holds(answers))

/** What the questions of a meter depend on, for one kind of visit. */
export function meterStanding(kind: VisitKind, isActive: () => boolean) {
  const isOfClass =
    (wanted: MeterClass): MeterCondition =>
    answers =>
      isActive() && meterClass(answers) === wanted
  const hasMeter: MeterCondition = answers => isActive() && meterClass(answers) !== null
  const isMetered: MeterCondition = answers => isActive() && isKnownMeter(answers)
  const isOn = both(isMetered, ({ status }) => status === 'روشن')

  return {
    isActive,
    hasMeter,
    isMetered,
    /** Runs, so that it can be read while its display is whole, too. */
    isOn,
    isReadable: both(isOn, ({ display }) => display === 'سالم'),
    isRah: isOfClass('rah'),
    isVol: isOfClass('vol'),
    /** These visits are for the sake of the meter, and ask more about it. */
    isForMeter: () => kind !== 'GroundWater',
    isGroundWater: () => kind === 'GroundWater',
    isElectric: () => kind === 'WaterElectricity',
  }
}

export type MeterStanding = ReturnType<typeof meterStanding>
