/*
 * Drives reportAnswers and filesNeeded with hand-made tabs, without mounting any component. The
 * answers are read from the tabs at each call, so a case is set by what its forms say of
 * themselves and by the number of samples passed in. Spies stand for opening a tab and for
 * beforeSubmit, which together lead the user to a gap.
 */
import { expect, it, vi } from 'vitest'
import { filesNeeded, reportAnswers, type Report } from './reportAnswers'

/**
 * A complete form counts as begun unless the third argument says otherwise; form(false, {}, true)
 * is one that was begun and left incomplete.
 */
const form = (isTabValid: boolean, FormData = {}, isBegun = isTabValid) => ({
  isTabValid,
  isBegun,
  FormData,
  beforeSubmit: vi.fn(() => isTabValid),
})

/**
 * One form is given directly and the other inside an object with a value, as a component reference
 * would hold it, so both ways of reaching a form are covered.
 */
const report = (measured: boolean, stolen: boolean): Report => ({
  url: '/rains/store',
  tabs: [
    {
      title: 'اندازهگیری',
      key: 'Measurement',
      form: form(measured, { rain_level: '12.5' }),
      isNeededBySamples: true,
    },
    {
      title: 'تخریب/سرقت',
      name: 'تخریب و سرقت',
      key: 'Theft',
      form: { value: form(stolen, { report: '1' }) },
      needsFile: true,
    },
  ],
})
const none = 'هیچ کدام از فرمهای اطلاعاتی کامل نیست'
const measurement = 'فرم اندازهگیری کامل نیست'

// In the third row the complete theft tab is enough to clear 'form', but the one sample still
// wants the measurement tab, so 'sample_count' is raised. With no samples, as in the second row,
// nothing wants that tab. One file is needed as soon as the theft tab is complete.
it.each([
  { measured: true, stolen: false, samples: 1, errors: [], flags: [], files: 0 },
  { measured: false, stolen: true, samples: 0, errors: [], flags: [], files: 1 },
  {
    measured: false,
    stolen: true,
    samples: 1,
    errors: [measurement],
    flags: ['sample_count'],
    files: 1,
  },
  {
    measured: false,
    stolen: false,
    samples: 2,
    errors: [none, measurement],
    flags: ['form', 'sample_count'],
    files: 0,
  },
])(
  'with $samples samples and the tabs complete $measured/$stolen is held up by $flags',
  ({ measured, stolen, samples, errors, flags, files }) => {
    const answers = reportAnswers(report(measured, stolen), () => {})
    expect(answers.FormError(samples)).toEqual(errors)
    // Validation returns every flag with true or false, so the failing ones have to be picked out;
    // their order is that of the checks.
    const failing = Object.entries(answers.Validation(samples)).filter(([, isFailing]) => isFailing)
    expect(failing.map(([flag]) => flag)).toEqual(flags)
    expect(filesNeeded(report(measured, stolen))).toBe(files)
    // The theft tab is listed by its name, not by its title on the strip.
    expect(answers.FormInfo()).toEqual([
      ...(measured ? ['اندازهگیری'] : []),
      ...(stolen ? ['تخریب و سرقت'] : []),
    ])
    // The forms hold data in every row, yet an incomplete tab is posted as null under its key.
    expect(answers.FormsData()).toEqual({
      url: '/rains/store',
      Measurement: measured ? '{"rain_level":"12.5"}' : null,
      Theft: stolen ? '{"report":"1"}' : null,
    })
  },
)

it('holds up a report without the tab that its verticals need, also when it has no samples', () => {
  // isNeeded works apart from the samples: with 3 verticals the tab is missed even at 0 samples,
  // with 0 verticals only the general error is left.
  const answersWith = (verticals: number) => {
    const tab = { title: 'اندازهگیری', key: 'Measurement', form: form(false), isNeeded: () => verticals > 0 }
    return reportAnswers({ url: '/hydrometries/store', tabs: [tab] }, () => {})
  }
  expect(answersWith(3).FormError(0)).toEqual([none, measurement])
  expect(answersWith(0).FormError(0)).toEqual([none])
})

it('opens the tab that its samples need, and shows what a screen asks for by itself', () => {
  // This check has no error text, so it would add a flag to Validation but no line to FormError.
  const snow = { flag: 'snow_sample', isFailing: () => true, show: vi.fn() }
  const measured = form(false)
  const tab = { title: 'اندازهگیری', key: 'Measurement', form: measured, isNeededBySamples: true }
  const hosted = { url: '/snows/store', tabs: [tab], checks: [snow] }
  const openTab = vi.fn()
  const { Validation, ValidationShow } = reportAnswers(hosted, openTab)
  expect(Object.keys(Validation(0))).toEqual(['form', 'sample_count', 'snow_sample'])

  // Opening the tab comes with a call of beforeSubmit, which brings up what its form lacks.
  ValidationShow('sample_count')
  expect(openTab).toHaveBeenCalledWith(0)
  expect(measured.beforeSubmit).toHaveBeenCalledOnce()
  ValidationShow('snow_sample')
  expect(snow.show).toHaveBeenCalledOnce()
})

it('tells of the tabs that were begun and stay behind, and leads to what they lack', () => {
  const tab = (title: string, complete: boolean, begun: boolean) => ({
    title,
    key: title,
    form: form(complete, {}, begun),
  })
  const tabs = [tab('بازدید', true, true), tab('ارزیابی', false, false), tab('سرقت', false, true)]
  const openTab = vi.fn()
  // Only the third tab qualifies: the first is complete and the second was never begun.
  const [theft, ...others] = reportAnswers({ url: '/rains/store', tabs }, openTab).FormsBegun()

  expect([theft?.warning, others]).toEqual(['فرم سرقت کامل نیست و ارسال نخواهد شد', []])
  theft?.show()
  expect(openTab).toHaveBeenCalledWith(2)
  expect(tabs[2]?.form.beforeSubmit).toHaveBeenCalledOnce()
})
