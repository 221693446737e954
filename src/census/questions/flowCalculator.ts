/*
 * Turns readings at four kinds of device into litres a second. The device code steers everything:
 * flowReadings picks the fields to ask for by it, and flowOf picks the formula. The formulas take
 * the answers as texts and may return NaN or 0, which flowOf turns into an empty answer. The
 * outlet names serve both as the options shown and as the values that the formulas compare, so
 * both sides must use the same constants.
 */
import { pipeFillRatio } from '@/core/values/geometry'
import { toNumber } from '@/core/values/numbers'
import { NumberValid } from '@/core/values/validators'
import { formOf, never, when } from '@/ui/forms/questions'
import { amount } from './kinds'

// What a surveyor reads at the outlet of a well, and the flow that follows from it.

const [jetRuler, pipeRuler, float, vessel] = ['6', '7', '1', '8'] as const

/** The devices whose readings have to be turned into a flow. */
export const calculatedDevices: readonly string[] = [jetRuler, pipeRuler, float, vessel]

const partlyFull = 'افقی نیمهپر'
const uphill = 'شیبدار رو به بالا'
const downhill = 'شیبدار رو به پایین'
const [upright, uprightPipe] = ['قائم', 'لوله قائم']
const [trapezoid, rectangle, irregular] = ['ذوزنقهای', 'مستطیلی', 'نامنظم']

/** How the water comes out, with the picture that shows what to read. */
const outlets: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  [jetRuler]: {
    'افقی پر': '/flow/jet-hrz_full.png',
    [partlyFull]: '/flow/jet-hrz.png',
    [upright]: '/flow/jet-vrt.png',
  },
  [pipeRuler]: {
    'لوله افقی': '/flow/ms-hrz.png',
    [uphill]: '/flow/ms-up.png',
    [downhill]: '/flow/ms-down.png',
    [uprightPipe]: '/flow/ms-vrt.png',
  },
  [float]: { [trapezoid]: '', [rectangle]: '', [irregular]: '' },
}

/**
 * Empty for a canal, which has no picture, and also for an unknown device or outlet.
 */
export const pictureOf = (method: string, outlet: string) => outlets[method]?.[outlet] ?? ''

const centimetresInInch = 2.54

/** `diameter` is that of the well's pipe, in inches. */
export function flowReadings(method: string, diameter = '') {
  const isRuler = method === jetRuler || method === pipeRuler
  const isFloat = method === float
  const ofRuler = ({ type }: { type: string }) => isRuler && type !== ''
  // Serves as the condition for the angle and, further down, for choosing the label of the reach.
  const sloping = when('type', uphill, downhill)

  return formOf({
    type: {
      label: 'وضعیت لوله آبده',
      type: 'checklist',
      options: Object.keys(outlets[method] ?? {}),
      shownWhen: () => method in outlets,
    },
    d: {
      ...amount('قطر لوله آبده (اینچ)', { min: 0.1, max: 99, digits: [2, 1] }, [], ofRuler),
      options: toNumber(diameter) > 0 ? [diameter] : [],
    },
    x: {
      label: 'ارتفاع قسمت سرخالی لوله (cm)',
      inputmode: 'decimal',
      shownWhen: when('type', partlyFull, 'لوله افقی', uphill, downhill),
      rules: {
        // The empty part of the pipe can't be higher than the pipe is wide. The diameter is in
        // inches and the gap in centimetres, so for 4 inches the limit is 10.16.
        NumberValid: (value, { d }) => NumberValid(false, 0, toNumber(d) * centimetresInInch, 3, 2)(value),
      },
    },
    t: {
      label: 'زاویه شیب لوله (درجه)',
      inputmode: 'decimal',
      shownWhen: sloping,
      rules: {
        // Downhill ends at 45 degrees, as flowOfPipe has no result below -45. Uphill ends at 89,
        // since an upright pipe is an outlet of its own.
        NumberValid: (value, { type }) => NumberValid(false, 1, type === downhill ? 45 : 89, 2, 0)(value),
      },
    },
    l: {
      ...amount('', { min: 0.01, max: 999, digits: [3, 2] }, [], ofRuler),
      label({ type }) {
        if ([upright, uprightPipe].includes(type)) return 'ارتفاع پرش قائم آب (cm)'
        return sloping({ type }) ? 'فاصله رانش آب (cm)' : 'فاصله افقی رانش آب (cm)'
      },
    },
    b: amount(
      'عرض کف کانال (متر)',
      { min: 0.01, max: 99, digits: [2, 2] },
      [],
      when('type', trapezoid, rectangle),
    ),
    b1: amount('عرض سطح بالای آب (متر)', { min: 0.01, max: 99, digits: [2, 2] }, [], when('type', trapezoid)),
    h: amount(
      'عمق آب (متر)',
      { min: 0.01, max: 9.99, digits: [1, 2] },
      [],
      when('type', trapezoid, rectangle),
    ),
    area: amount(
      'سطح مقطع کانال (مترمربع)',
      { min: 0.001, max: 999, digits: [3, 3] },
      [],
      when('type', irregular),
    ),
    len: amount(
      'طول قسمت اندازهگیری کانال (متر)',
      { min: 0.1, max: 999, digits: [3, 1] },
      [],
      isFloat ? undefined : never,
    ),
    volume: amount(
      'حجم ظرف (لیتر)',
      { min: 0.1, max: 999, digits: [3, 1] },
      [],
      method === vessel ? undefined : never,
    ),
    time: amount(
      isFloat ? 'زمان پیمایش (ثانیه)' : 'مدت زمان پر شدن (ثانیه)',
      { min: 0, max: 999, digits: [3, 0] },
      [],
      isRuler ? never : undefined,
    ),
    zrb: {
      ...amount('ضریب تصحیح', { min: 0.06, max: 0.9, digits: [1, 3] }, [], isFloat ? undefined : never),
      initially: '0.85',
      keepsValue: true,
    },
  })
}

type Readings = ReturnType<typeof flowReadings>['empty']

/** Litres a second that jump out of a pipe, by the way that the water flies. */
function flowOfJet({ type, d, x, l }: Readings) {
  // The formula mixes units: diameter and gap in inches, the reach in centimetres. Only the gap
  // has to be converted.
  const [inches, reach, gap] = [toNumber(d), toNumber(l), toNumber(x) / centimetresInInch]
  if (type === upright) return 0.2227 * inches ** 2 * Math.sqrt(reach)
  const whole = 0.0197 * inches ** 2 * reach
  // The full flow is reduced by the share of the diameter that is empty: 4 inches, 30 cm and a gap
  // of 2.54 cm give 9.456 × 3 / 4 = 7.09. A gap wider than the pipe counts as no water, not as a
  // negative flow.
  return type === partlyFull ? (whole * Math.max(0, inches - gap)) / inches : whole
}

/** The same for a pipe at any angle, by the tables of Malek and Saeedi. */
function flowOfPipe({ type, d, x, l, t }: Readings) {
  const [inches, reach, gap] = [toNumber(d), toNumber(l), toNumber(x) / centimetresInInch]
  const degrees =
    type === uprightPipe ? 90 : type === downhill ? -toNumber(t) : type === uphill ? toNumber(t) : 0
  // The form's rules don't stop flowOf from being called with unfinished readings, so the limits
  // are checked here again. An empty diameter or reach ends here too.
  if (inches < 0.1 || reach < 0.01 || degrees > 90 || degrees < -45 || gap > inches) return NaN

  const sine = Math.sin((degrees * Math.PI) / 180)
  // Converts the reach into that of a level pipe. At 0 degrees it stays as it is; for an upright
  // pipe 20 cm become 16 / 22.8 × 20 = 14.04.
  const level = ((reach - 4 * sine) / (reach + 0.14 * reach * sine)) * reach
  // Below 9.5 this is negative, and its broken powers are NaN, so a level reach of 9 cm gives no
  // flow.
  const beyond = level - 9.5
  // The range depends on the diameter. For 4 inches the borders are 12.78 and 21.94: a reach of 12
  // takes the first formula, 20 the second and 40 the third.
  const full =
    level < 0.82 * inches + 9.5
      ? 0.132 * inches ** 1.25 * beyond ** 1.35
      : level < 3.11 * inches + 9.5
        ? 0.144 * inches ** 1.74 * beyond ** 0.79
        : 0.197 * inches ** 1.99 * beyond ** 0.53
  return full * pipeFillRatio(inches, inches - gap)
}

/** What a float shows that drifts along a canal. */
function flowOfCanal({ type, b, b1, h, area, len, time, zrb }: Readings) {
  const [bottom, top, depth] = [toNumber(b), toNumber(b1), toNumber(h)]
  // A trapezoid counts with the mean of its two widths: (1 + 2) / 2 × 0.2 = 0.3 m². Any other type
  // than these two uses the area as it was entered.
  const section =
    type === trapezoid ? ((bottom + top) / 2) * depth : type === rectangle ? bottom * depth : toNumber(area)
  const factors = [section, toNumber(len), toNumber(zrb)]
  // The factor 1000 turns cubic metres into litres. One missing factor makes the product 0, and a
  // missing time would divide by 0, so it gives NaN.
  return toNumber(time) > 0
    ? (1000 * factors.reduce((product, factor) => product * factor, 1)) / toNumber(time)
    : NaN
}

const flowIntoVessel = ({ volume, time }: Readings) =>
  toNumber(time) > 0 ? toNumber(volume) / toNumber(time) : NaN

/**
 * The keys are the codes in calculatedDevices; a device listed there without a formula here would
 * get no flow.
 */
const formulas: Readonly<Record<string, (readings: Readings) => number>> = {
  [jetRuler]: flowOfJet,
  [pipeRuler]: flowOfPipe,
  [float]: flowOfCanal,
  [vessel]: flowIntoVessel,
}

/** The flow in litres a second as the form takes it; nothing where the readings give none. */
export function flowOf(method: string, readings: Readings) {
  const flow = formulas[method]?.(readings) ?? NaN
  // NaN fails this comparison, so an unknown device, bad readings and a flow under 0.01 end in the
  // same empty text. 0.01 / 2 = 0.005 is such a flow.
  return flow >= 0.01 ? flow.toFixed(2) : ''
}
