/*
 * Describes the fields of one bottle for a form and holds the rules for their values.
 * sampleFields() works out from the present sample and the options which fields are shown, and
 * keeps no state, so it has to be called again when the analysis, the conductivity or the pH
 * changes. sampleRules is fixed and uses the same names, whether a field is shown or not.
 */
import type { CodeTable } from '@/core/tables/codeTable'
import { in_array, maxLength, minLength, numeric, NumberValid, type Rules } from '@/core/values/validators'
import type { FieldDefinition } from '@/ui/forms/fieldDefinition'
import type { Meter } from './meters'
import {
  Analysis,
  AnalysisFilter,
  AnalysisFixed,
  emptySample,
  heavyMetals,
  isotopes,
  isotopeSample,
  notMeasured,
} from './sample'

export interface SampleOptions {
  SampleType: string
  SampleAnalysis: CodeTable
  PHTools: readonly Meter[]
  ECTools: readonly Meter[]
}

/**
 * Shared by the four readings. The words for a reading that was not taken are offered as an
 * option, so a required field can still be answered.
 */
const reading = {
  type: 'text',
  inputmode: 'decimal',
  VIf: true,
  required: true,
  options: [notMeasured],
} as const satisfies FieldDefinition

/**
 * Each unit is a factor to microsiemens per centimetre: 1.5 in millisiemens is 1.5 × 1000 = 1500.
 */
const conductivityUnits = [
  { name: 'میکرو زیمنس بر سانتیمتر', unit: 1 },
  { name: 'میلی زیمنس بر سانتیمتر', unit: 1000 },
  { name: 'دسی زیمنس بر سانتیمتر', unit: 100_000 },
]

/** A list of the user's meters, where there is a reading that one of them has taken. */
function meterField(label: string, value: string, meters: readonly Meter[]) {
  // Compared with the empty string, so a reading of "0" still asks for its meter. Without meters
  // the field is hidden, because a required list with nothing in it could never be answered.
  const isUsed = value !== '' && value !== notMeasured && meters.length > 0
  return { label, type: 'select', VIf: isUsed, required: true, options: meters } as const
}

export function sampleFields(
  { test, ec, ph }: typeof emptySample,
  { SampleType, SampleAnalysis, PHTools, ECTools }: SampleOptions,
) {
  // Codes of the analysis open further fields: "6" the filter, "4" the fixing on site, so no
  // sample shows both. The literal types are kept for whoever reads the result.
  return {
    brc: {
      label: 'بارکد نمونه کیفی',
      place: 'بارکد نمونه کیفی',
      type: 'text',
      inputmode: 'numeric',
      maxlength: 15,
      VIf: true,
      required: true,
    },
    test: {
      label: 'آنالیز درخواستی',
      type: 'select',
      options: SampleAnalysis,
      VIf: SampleType !== isotopeSample,
      required: true,
    },
    filter: {
      label: 'فیلتراسیون 0.45 میکرون',
      type: 'checklist',
      options: AnalysisFilter,
      orders: [1, 0],
      VIf: test === isotopes,
      required: true,
    },
    fixed: {
      label: 'تثبیت نمونه در محل',
      type: 'checklist',
      options: AnalysisFixed,
      orders: [1, 0],
      VIf: test === heavyMetals,
      required: true,
    },
    ec: { ...reading, label: 'هدایت الکتریکی', units: conductivityUnits },
    ec_id: meterField('انتخاب EC متر', ec, ECTools),
    ph: { ...reading, label: 'آب pH' },
    ph_id: meterField('انتخاب pH متر', ph, PHTools),
    tmp: { ...reading, label: 'دمای آب (درجه سانتیگراد)', signed: true },
    do: { ...reading, label: 'اکسیژن محلول آب DO (میلی گرم بر لیتر)' },
    desc: { label: 'توضیحات را وارد نمایید.', type: 'textarea', VIf: true, maxlength: 255 },
  } as const
}

/**
 * Up to seven digits before the point and two after it, without a sign. The words for a reading
 * that was not taken pass as well.
 */
const amount = { NumberValid: NumberValid(false, 0, 9_999_999, 7, 2, [notMeasured]) }
const meter = { numeric }

/**
 * The limits of the barcode amount to six to fifteen digits. The codes of the tables are compared
 * as strings, which is what Object.keys gives and what a sample holds. Only the temperature may be
 * negative.
 */
export const sampleRules: Rules<typeof emptySample> = {
  brc: { numeric, NumberValid: NumberValid(false, 100_000, 999_999_999_999_999, 15, 0) },
  test: { in_array: in_array(Object.keys(Analysis)) },
  filter: { in_array: in_array(Object.keys(AnalysisFilter)) },
  fixed: { in_array: in_array(Object.keys(AnalysisFixed)) },
  ec: amount,
  ec_id: meter,
  ph: { NumberValid: NumberValid(false, 0, 14, 2, 2, [notMeasured]) },
  ph_id: meter,
  tmp: { NumberValid: NumberValid(true, -50, 99.99, 2, 2, [notMeasured]) },
  do: amount,
  desc: { minLength: minLength(2), maxLength: maxLength(255) },
}
