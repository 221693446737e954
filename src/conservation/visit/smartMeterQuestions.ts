/*
 * Puts the form about a meter together and says in which order its parts appear. `smartMeter`
 * merges groups of questions that share one `meterStanding`, so they judge the same answers by the
 * same conditions. `smartMeterOrder` is separate: it lists names of questions and photos, and
 * moves some blocks to another place depending on the kind of visit. A question added to a group
 * needs its place in that list as well.
 */
import type { VisitKind } from '@/core/tables/visits'
import { formOf } from '@/ui/forms/questions'
import { networkQuestions, panelQuestions, readingQuestions } from './commonMeterQuestions'
import { electricQuestions, volumetricQuestions } from './meterKindQuestions'
import { meterStanding } from './meterStanding'

/** All about the meter of a well that is in use. */
export function smartMeter(kind: VisitKind, isActive: () => boolean) {
  // `isActive` is handed on as a function and called whenever a condition is tested, so the
  // questions follow the state of the well at that moment.
  const meter = meterStanding(kind, isActive)
  // The groups are spread into one object, so names must differ between them: of two equal names
  // the later group would win silently.
  return formOf({
    ...readingQuestions(kind, meter),
    ...panelQuestions(meter),
    ...electricQuestions(meter),
    ...volumetricQuestions(meter),
    ...networkQuestions(meter),
  })
}

/** The questions, notes and photos as they are asked, which differs with what the visit is for. */
export function smartMeterOrder(kind: VisitKind) {
  // Gives the names back for the listed kinds and an empty list otherwise, which vanishes when it
  // is spread.
  const only = (kinds: VisitKind[], ...names: string[]) => (kinds.includes(kind) ? names : [])
  const ground = (...names: string[]) => only(['GroundWater'], ...names)
  const electric = (...names: string[]) => only(['WaterElectricity'], ...names)
  const volumetric = (...names: string[]) => only(['Volumetric'], ...names)
  const forMeter = (...names: string[]) => only(['WaterElectricity', 'Volumetric'], ...names)

  // Comes after `CounterImage` in a volumetric visit and after `t_mines` in a ground water visit;
  // a water electricity visit has no place for it.
  const cutOff = ['break', 'BreakImage']
  const installed = ['install', 'installation']
  const seals = ['indoor_seal_status', 'indoor_seal', 'new_indoor_seal', 'IndoorSealImage']
  // Stands after `time_set` for volumetric visits, but with the modem for water electricity
  // visits.
  const sim = ['simcard', 'new_simcard']

  // The list gives places and doesn't decide what is shown: `model` stands here for ground water
  // visits too, though they never ask it. A block that is moved needs calls for separate kinds, or
  // its names would come twice for one of them.
  return [
    ...['counter', 'type', 'model', 'CounterImage', ...volumetric(...cutOff), 'serial'],
    ...forMeter(...installed),
    ...['status', 'measurement', 'one_to_one', 'display', 'error', 'error_des'],
    ...['time_valid', 'counter_time', 'time_set', ...volumetric(...sim)],
    ...['station', 'volume', 'hour', 'remaining', 'flow', 'flow_in_words', 'flow_difference'],
    ...['validity', 'validity_time', 'volume_set', 'operation', 'counter_ct', ...ground(...installed)],
    ...['power', 'power_swing', 'warn', 'signal_green', 'signal_yellow', 'signal_red'],
    ...['l1_status', 'l2_status', 'l3_status', 'panel_ct'],
    ...['calibration', 'counter_flow', 'curve_code', 'operation_new'],
    ...['credit_1', 'credit_2', 'credit_3', 't_plus', 't_mines', ...ground(...cutOff)],
    ...['valve_status', 'warning', ...volumetric('counter_antenna'), ...forMeter('battery', 'supply')],
    ...['canopy', 'art', 'art_method', 'starter', 'starter_des', 'starter_status', ...forMeter(...seals)],
    ...['lock', 'fuse', 'apm_capacity', 'relay', 'controller'],
    ...['flow_meter', 'trap', 'flow_meter_direction', 'flow_3d_5d', 'pipe_status', 'flow_seal'],
    ...['flange_status', 'flange_seal', 'new_flange_seal'],
    ...['replacement', 'replacement_des', 'cable_output'],
    ...['modem', 'ModemImage', 'modem_serial', 'new_serial', ...electric(...sim)],
    ...['auxiliary', 'box', 'modem_break', 'read', 'gsm', 'gprs', ...electric('counter_antenna')],
    ...['modem_replacement', 'modem_replacement_des', 'other_use'],
    ...ground(...seals, 'counter_antenna', 'battery', 'supply'),
    ...['counter_violation', 'counter_violation_des', 'CounterViolationImage', 'counter_description'],
  ]
}
