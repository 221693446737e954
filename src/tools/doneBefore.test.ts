/*
 * Runs hasArrived over a table of cases, each with a posted form, the tool as it was and the tools
 * as the server lists them now. A form with an action has arrived when more entries match it now
 * than before; one without an action needs a matching tool with an unknown id. The fixtures mix
 * strings, numbers, nulls and times, so the cases also cover how values are made comparable.
 */
import { expect, it } from 'vitest'
import { hasArrived } from './doneBefore'
import type { ToolRecord } from './toolRecord'

const acid: ToolRecord = { id: 1, type: 'consumer', name: 'اسید', code: null, pay_date: '2024-01-01' }
const given = { type: 'operator', user_id: 7, name: 'سعید رحیمی - متصدی', delivered_at: '2025-08-03' }
/**
 * Matches the posted '3', since both sides become the number 3 before they are compared.
 */
const threeKilos = { ...given, amount: '3.000' }
/**
 * The receiver has no return_at yet, so a posted return matches 0 entries here and 1 afterwards.
 */
const meter: ToolRecord = {
  id: 2,
  type: 'molina',
  users: [{ ...given, type: 'receiver' }],
  calibrations: [],
  sources: [{ place: 'انبار', installed_at: '2025-01-01' }],
}

const giving = { action: 'UserEdited', type: 'operator', user: 'سعید رحیمی - متصدی', user_id: '7' }
const giveThree = { ...giving, delivered_at: '2025-08-03', amount: '3' }
/**
 * The empty user makes this a return: old_id is compared with the entry's user_id, and '2025-08-04
 * 00:00:00' is cut to its day.
 */
const takeBack = { action: 'UserEdited', type: 'receiver', old_id: '7', user: '', return_at: '2025-08-04' }
/**
 * The empty number equals a null from the server, and calibration_at, absent on both sides, counts
 * as equal.
 */
const calibrate = { action: 'CalibrationEdited', center: 'آب', number: '', expired_at: '2026-01-01' }
const move = { action: 'SourceEdited', place: 'چاه مشاهدهای', source_id: 5, installed_at: '2025-08-03' }

it.each<{ posted: object; before: ToolRecord; now: ToolRecord[]; arrived: boolean; because: string }>([
  {
    posted: giveThree,
    before: acid,
    now: [{ ...acid, users: [threeKilos] }],
    arrived: true,
    because: 'the operator has it',
  },
  {
    posted: giveThree,
    before: { ...acid, users: [threeKilos] },
    now: [{ ...acid, users: [threeKilos] }],
    arrived: false,
    because: 'that was given before',
  },
  {
    posted: giveThree,
    before: acid,
    now: [{ ...acid, users: [{ ...given, amount: 2 }] }],
    arrived: false,
    because: 'it is another amount',
  },
  {
    posted: takeBack,
    before: meter,
    now: [{ ...meter, users: [{ ...given, type: 'receiver', return_at: '2025-08-04 00:00:00' }] }],
    arrived: true,
    because: 'it came back',
  },
  {
    posted: calibrate,
    before: meter,
    now: [{ ...meter, calibrations: [{ center: 'آب', number: null, expired_at: '2026-01-01' }] }],
    arrived: true,
    because: 'it has the certificate',
  },
  {
    posted: move,
    before: meter,
    now: [{ ...meter, sources: [{ place: 'چاه مشاهدهای', source_id: '5', installed_at: '2025-08-03' }] }],
    arrived: true,
    because: 'it is there',
  },
  {
    posted: { name: 'اسید', code: '', pay_date: '2024-01-01' },
    before: acid,
    now: [acid, { ...acid, id: 3 }],
    arrived: true,
    because: 'there are two of the kind now',
  },
])('has arrived: $arrived, because $because', ({ posted, before, now, arrived }) => {
  expect(hasArrived({ ...posted }, [before], now)).toBe(arrived)
})
