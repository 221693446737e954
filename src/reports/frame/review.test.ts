/*
 * Runs whole reports through checksOf with the operator's sections and looks at what firstObstacle
 * and reviewOf make of the checks. Each case starts from readyReport, which passes everything, and
 * takes away what it is about. That way a single missing thing must give exactly one error, and
 * any extra one fails the test.
 */
import { expect, it } from 'vitest'
import { checksOf } from '@/reports/sections/section'
import { operatorSections, type OperatorReport } from './operatorReport'
import { filesOf, readyHost, readyReport } from './readyReport.testing'
import { firstObstacle, reviewOf } from './review'

/**
 * The changes replace whole top-level fields, so a nested one such as location has to be given
 * complete.
 */
const checks = (changes: Partial<OperatorReport>) =>
  checksOf(operatorSections, { ...readyReport, ...changes })

/**
 * A host that raises the given flags and errors whatever the number of samples. The two are
 * independent, so a case can have errors without flags.
 */
const raising = (flags: Record<string, boolean>, ...errors: string[]) => ({
  ...readyHost,
  Validation: () => flags,
  FormError: () => errors,
})

it.each<{ lacking: Partial<OperatorReport>; flag: string; error: string }>([
  { lacking: { verdict: 'permission' }, flag: 'time_valid', error: 'دسترسی به مکان مقدور نیست' },
  { lacking: { verdict: 'location' }, flag: 'time_valid', error: 'موقعیت مکانی در دسترس نیست' },
  { lacking: { verdict: 'time' }, flag: 'time_valid', error: 'زمان واقعی در دسترس نیست' },
  { lacking: { source: null }, flag: 'source', error: 'ایستگاه یا منبع انتخاب نشده است' },
  { lacking: { needsSample: true }, flag: 'samples', error: 'نمونه کیفی ثبت نشده است' },
  {
    lacking: { filesNeeded: 1, documents: filesOf() },
    flag: 'files',
    error: 'شما باید حداقل 1 فایل پیوست نمایید',
  },
  {
    lacking: { documents: { ...filesOf(), hasFailed: true } },
    flag: 'files',
    error: 'مدارک و مستندات پیوستی بارگذاری نشده است',
  },
  { lacking: { board: null }, flag: 'cover_image', error: 'عکس اعتبارسنجی پیوست نشده است' },
])('is held up by "$flag": $error', ({ lacking, flag, error }) => {
  expect(firstObstacle(checks(lacking))?.flag).toBe(flag)
  expect(reviewOf(checks(lacking)).errors).toEqual([error])
})

it('asks for the station before the form, and for the form before the photo', () => {
  const first = (changes: Partial<OperatorReport>) => firstObstacle(checks(changes))?.flag

  expect(first({})).toBeUndefined()
  // Source, form and photo are all lacking here, and the source is named first.
  expect(first({ source: null, board: null, host: raising({ form: true }) })).toBe('source')
  // A flag that is present but false is passed over, so 'sample_count' comes before the missing
  // photo.
  expect(first({ board: null, host: raising({ form: false, sample_count: true }) })).toBe('sample_count')
  const bare = { source: null, board: null, host: raising({}, 'فرم اندازهگیری کامل نیست') }
  // The screen's own error takes its place between those of the source and the photo.
  expect(reviewOf(checks(bare)).errors).toEqual([
    'ایستگاه یا منبع انتخاب نشده است',
    'فرم اندازهگیری کامل نیست',
    'عکس اعتبارسنجی پیوست نشده است',
  ])
})

// A screen may raise a flag that belongs to another section, such as 'maps'. firstObstacle then
// prefers the check that has a message for this flag, and with it that section's id. No check has
// a message for 'sample_count', so the screen's own check is returned and the user is led to the
// form.
it.each([
  { flag: 'form', SectionID: 'FormSection', message: 'هیچ کدام از فرمهای اطلاعاتی کامل نیست' },
  { flag: 'maps', SectionID: 'MapLocationSection', message: 'بخش نقشه و اطلاعات مکانی کامل نیست' },
  { flag: 'sample_count', SectionID: 'FormSection', message: undefined },
])('leads from the flag "$flag" of a screen to $SectionID', ({ flag, SectionID, message }) => {
  const obstacle = firstObstacle(checks({ host: raising({ [flag]: true }) }))

  expect(obstacle).toMatchObject({ flag, SectionID })
  expect(obstacle?.message).toBe(message)
})

// Distance 0.04 goes with 40 metres and raises no warning, 0.06 does. Accuracy 30 is still
// accepted, 10000 is not, and a distance of null gives no warning about distance.
it.each([
  { Distance: 0.04, DistanceString: '40 متر', accuracy: 30, warnings: [] },
  { Distance: 0.06, DistanceString: '60 متر', accuracy: 12, warnings: ['فاصله تا منبع: 60 متر'] },
  { Distance: null, DistanceString: '', accuracy: 10_000, warnings: ['دقت مکانی: 10000'] },
])('warns of $warnings', ({ warnings, accuracy, ...distance }) => {
  const location = { ...readyReport.location, accuracy }
  expect(reviewOf(checks({ ...distance, location })).warnings.map(({ text }) => text)).toEqual(warnings)
})

it('warns of a tab that was begun, and leads there without holding the report up', () => {
  const show = () => {}
  const warning = 'فرم تخریب و سرقت کامل نیست و ارسال نخواهد شد'
  const host = { ...readyHost, FormsBegun: () => [{ warning, show }] }
  const { errors, warnings } = reviewOf(checks({ host }))

  // A begun tab is a failing check with a warning but neither error nor flag. reviewOf therefore
  // lists it among the warnings, and firstObstacle, which asks for a flag, passes over it.
  expect(errors).toEqual([])
  expect(warnings).toMatchObject([{ text: warning, leadsTo: { SectionID: 'FormSection', show } }])
  expect(firstObstacle(checks({ host }))).toBeUndefined()
})
