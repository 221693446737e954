import { NumberValid } from '@/core/values/validators'
import { choice, formOf, quantity, when } from '@/ui/forms/questions'

export const pumpingWell = 'چاه پمپاژ'
const observationWell = 'چاه مشاهده ای'

const isWellBarcode = NumberValid(false, 1_000_000_000_000, 9_999_999_999_999, 13, 0)
/** Its last digit tells the barcode of a pumping well from that of an observation well. */
export const isOfPumpingWell = (barcode: string) => barcode.endsWith('0')

/** A barcode for a pumping well. Others carry theirs on a label. */
export function makeBarcode(now = Date.now()) {
  const seconds = String(now).slice(0, 10)
  const draw = 10 + Math.floor(Math.random() * 90)
  return `${seconds}${draw}0`
}

/** Which well is measured by the test. */
export const wellTypeQuestions = formOf({
  well_pump_type: {
    ...choice('نوع چاه اندازه گیری', [observationWell, pumpingWell]),
    initially: pumpingWell,
  },
  pizo_number: quantity(
    'تعداد چاه های مشاهده ای',
    { min: 0, max: 9, digits: [1, 0] },
    [],
    when('well_pump_type', pumpingWell),
  ),
  barcode: {
    label: ({ well_pump_type }) =>
      well_pump_type === pumpingWell ? 'بارکد چاه پمپاژ' : 'بارکد چاه مشاهده ای را اسکن و یا وارد کنید',
    place: 'بارکد چاه را وارد کنید',
    inputmode: 'numeric',
    maxlength: 13,
    disabled: ({ well_pump_type }) => well_pump_type === pumpingWell,
    rules: {
      NumberValid: (barcode, { well_pump_type }) =>
        isWellBarcode(barcode) && (well_pump_type !== pumpingWell || !barcode || isOfPumpingWell(barcode)),
    },
  },
})

export type MeasuredWell = typeof wellTypeQuestions.empty

export const isSameWell = (one: MeasuredWell, other: MeasuredWell) =>
  one.well_pump_type === other.well_pump_type &&
  one.pizo_number === other.pizo_number &&
  one.barcode === other.barcode

export const noPosition = 'موقعیت مکانی در دسترس نیست'
