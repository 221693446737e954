import { expect, it } from 'vitest'
import { firstObstacle, reviewErrors, reviewWarnings, type Standing } from './review'

const station = { id: 7, type: 13, name: 'اخلمد', lat: 36.6, lng: 58.9 }

const ready: Standing = {
  verdict: null,
  source: station,
  needsSample: false,
  samples: 0,
  filesNeeded: 0,
  hasFiles: true,
  hasLostFile: false,
  hasPhoto: true,
}

it.each<{ standing: Partial<Standing>; flag: string; error: string }>([
  { standing: { verdict: 'permission' }, flag: 'time_valid', error: 'دسترسی به مکان مقدور نیست' },
  { standing: { verdict: 'location' }, flag: 'time_valid', error: 'موقعیت مکانی در دسترس نیست' },
  { standing: { verdict: 'time' }, flag: 'time_valid', error: 'زمان واقعی در دسترس نیست' },
  { standing: { source: null }, flag: 'source', error: 'ایستگاه یا منبع انتخاب نشده است' },
  { standing: { needsSample: true }, flag: 'samples', error: 'نمونه کیفی ثبت نشده است' },
  {
    standing: { filesNeeded: 1, hasFiles: false },
    flag: 'files',
    error: 'شما باید حداقل 1 فایل پیوست نمایید',
  },
  {
    standing: { hasLostFile: true },
    flag: 'files',
    error: 'مدارک و مستندات پیوستی بارگذاری نشده است',
  },
  { standing: { hasPhoto: false }, flag: 'cover_image', error: 'عکس اعتبارسنجی پیوست نشده است' },
])('is held up by "$flag": $error', ({ standing, flag, error }) => {
  expect(firstObstacle({ ...ready, ...standing }, { form: false })).toBe(flag)
  expect(reviewErrors({ ...ready, ...standing }, [])).toEqual([error])
})

it('asks for the station before the form, and for the form before the photo', () => {
  const bare = { ...ready, source: null, hasPhoto: false }
  expect(firstObstacle(ready, { form: false, sample_count: false })).toBeUndefined()
  expect(firstObstacle(bare, { form: true })).toBe('source')
  expect(firstObstacle({ ...bare, source: station }, { form: false, sample_count: true })).toBe(
    'sample_count',
  )
  expect(reviewErrors(bare, ['فرم اندازهگیری کامل نیست'])).toEqual([
    'ایستگاه یا منبع انتخاب نشده است',
    'فرم اندازهگیری کامل نیست',
    'عکس اعتبارسنجی پیوست نشده است',
  ])
})

it.each([
  { Distance: 0.04, DistanceString: '40 متر', accuracy: 30, warnings: [] },
  { Distance: 0.06, DistanceString: '60 متر', accuracy: 12, warnings: ['فاصله تا منبع: 60 متر'] },
  { Distance: null, DistanceString: '', accuracy: 10_000, warnings: ['دقت مکانی: 10000'] },
])('warns of $warnings', ({ warnings, ...position }) => {
  expect(reviewWarnings(position)).toEqual(warnings)
})
