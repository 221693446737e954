/*
 * Defines the questions about one bottle in a single place: their captions, their rules and when
 * each is asked. formOf turns them into the form, from which others take the empty sample, the
 * rules and the fields that a given sample opens. The options come through a function, so the
 * lists of analyses and meters can change while the form is in use. They may be left out, which is
 * enough for the empty sample and the rules.
 */
import type { CodeTable } from '@/core/tables/codeTable'
import { in_array, NumberValid, numeric } from '@/core/values/validators'
import { meterChoice, type Meter } from '@/reports/questions/meters'
import { remarks } from '@/reports/questions/siteQuestions'
import { choice, formOf, quantity, unless, when } from '@/ui/forms/questions'
import { Analysis, AnalysisFilter, AnalysisFixed, heavyMetals, isotopes, isotopeSample } from './analyses'

/**
 * What the surroundings of a sample decide: its type, the analyses on offer and the user's meters.
 */
export interface SampleOptions {
  /** Stands in the titles. One of them leaves no choice of the analysis. */
  SampleType: string
  SampleAnalysis: CodeTable
  PHTools: readonly Meter[]
  ECTools: readonly Meter[]
}

/** Stands in a reading that was not taken. */
export const noReading = 'عدم اندازه گیری'

/**
 * Seven digits before the point and two after it: 9999999 and 12.25 pass, 10000000 and 1.234
 * don't.
 */
const amount = { min: 0, max: 9_999_999, digits: [7, 2] } as const
/**
 * The factor that turns a reading into microsiemens per centimetre, the unit in which ec is
 * stored: 0.015 decisiemens is 0.015 × 100,000 = 1500.
 */
export const conductivityUnits = [
  { name: 'میکرو زیمنس بر سانتیمتر', unit: 1 },
  { name: 'میلی زیمنس بر سانتیمتر', unit: 1000 },
  { name: 'دسی زیمنس بر سانتیمتر', unit: 100_000 },
]

/**
 * The condition for asking which meter was used. Only an empty reading and the words for none rule
 * it out, so "0" counts as taken.
 */
const isTaken = <Reading extends string>(reading: Reading) => unless(reading, '', noReading)

/** One bottle. */
export const sampleQuestions = (options: () => Partial<SampleOptions> = () => ({})) =>
  formOf({
    /** The number under its barcode. */
    brc: {
      label: 'بارکد نمونه کیفی',
      place: 'بارکد نمونه کیفی',
      inputmode: 'numeric',
      maxlength: 15,
      rules: { numeric, NumberValid: NumberValid(false, 100_000, 999_999_999_999_999, 15, 0) },
    },
    test: {
      label: 'آنالیز درخواستی',
      type: 'select',
      // Read through the function each time, since the table depends on where the sample is taken.
      options: () => options().SampleAnalysis,
      initially: options().SampleType === isotopeSample ? isotopes : '',
      // For the isotope type the question is hidden but its initial "6" is kept. Without that
      // value the sample would go without an analysis, and the filter, which waits for this code,
      // would not be asked for.
      shownWhen: () => options().SampleType !== isotopeSample,
      keepsValue: true,
      rules: { in_array: in_array(Object.keys(Analysis)) },
    },
    filter: {
      ...choice('فیلتراسیون 0.45 میکرون', AnalysisFilter, when('test', isotopes)),
      orders: [1, 0],
      rules: { in_array: in_array(Object.keys(AnalysisFilter)) },
    },
    fixed: {
      ...choice('تثبیت نمونه در محل', AnalysisFixed, when('test', heavyMetals)),
      orders: [1, 0],
      rules: { in_array: in_array(Object.keys(AnalysisFixed)) },
    },
    /** In microsiemens per centimetre. */
    ec: { ...quantity('هدایت الکتریکی', amount, [noReading]), units: conductivityUnits },
    ec_id: meterChoice('انتخاب EC متر', () => options().ECTools ?? [], isTaken('ec')),
    ph: quantity('آب pH', { min: 0, max: 14, digits: [2, 2] }, [noReading]),
    ph_id: meterChoice('انتخاب pH متر', () => options().PHTools ?? [], isTaken('ph')),
    tmp: quantity('دمای آب (درجه سانتیگراد)', { min: -50, max: 99.99, digits: [2, 2] }, [noReading]),
    do: quantity('اکسیژن محلول آب DO (میلی گرم بر لیتر)', amount, [noReading]),
    desc: remarks,
  })
