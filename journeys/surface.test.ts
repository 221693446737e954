/*
 * Files each kind of surface report as an operator and then checks what arrived. A test fills in
 * the form, sends it, and waits for the return to the list, which shows that the sending is over.
 * After that it looks into the shared office data, or has a colleague with the controller role
 * read the newest report. The sent fields of tables and checklists are JSON text, so they are
 * parsed before being compared.
 */
import { expect, test } from './fixtures.testing'
import {
  answerChecklist,
  attachMinutes,
  chooseDay,
  chooseTime,
  enter,
  holdPosition,
  photographBoard,
  pickSource,
  readNewest,
  sendReport,
  startReport,
} from './report.testing'
import { describeSnowCourse, weighFirstCore } from './snow.testing'

// The latitude comes back in the snow course as 36.300000, so the two have to be changed together.
test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})

// Leaves each test on the screen of surface water, from which a report can be started.
test.beforeEach(async ({ page, user }) => {
  await holdPosition(page)
  await user.signIn('operator')
  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
})

test('snow in a rain gauge is reported with the water that it holds', async ({ page, office, colleague }) => {
  await startReport(page, 'بارانسنجی')
  await enter(page, { 'ارتفاع باران -': 'بارش به صورت برف' })
  // The water is typed in Persian digits with a Persian decimal sign. The controller reads it
  // below as 12.5, so the digits have to be converted on the way.
  await enter(page, {
    'ارتفاع آب معادل برف (میلی متر)': '۱۲٫۵',
    'ارتفاع برف تازه (سانتی متر)': '14',
    'ارتفاع برف روی زمین (سانتی متر)': '31',
  })
  await chooseTime(page, 'زمان شروع بارندگی')
  await chooseTime(page, 'زمان خاتمه بارندگی')
  await photographBoard(page)
  await sendReport(page)
  await expect(page).toHaveURL('/surface')

  expect(office.data.reports[0]?.fields).not.toHaveProperty('Visit')
  await readNewest(await colleague('controller'), ['باران سنجی'], ['بارش به صورت برف', '12.5', '14', '31'])
})

test('a storage gauge is emptied after its year, and filled for the next one', async ({
  page,
  office,
  colleague,
}) => {
  await startReport(page, 'بارانسنج ذخیره ای')
  await chooseDay(page, 'تاریخ عملیات شارژ')
  await enter(page, {
    'حجم ضد یخ (لیتر)': '5',
    'حجم روغن (لیتر)': '0.5',
    'کلرو دو کلسیم (گرم)': '2500',
    'کرومات دو پتاسیم (گرم)': '40',
    'آهک (گرم)': '0',
    'حجم آب (لیتر)': '12',
  })
  await page.getByRole('tab', { name: 'عملیات دشارژ' }).click()
  await chooseDay(page, 'تاریخ عملیات شارژ (سال گذشته)')
  await chooseDay(page, 'تاریخ عملیات دشارژ (سال جاری)')
  await enter(page, {
    'حجم شارژ ضد یخ (لیتر)': '5',
    'حجم شارژ روغن (لیتر)': '2',
    'حجم شارژ آب و مواد افزوده شده (لیتر)': '10',
    'حجم کل دشارژ (لیتر)': '30',
  })
  // Nobody types the rain: the page works it out from the litres entered above.
  await expect(page.getByLabel('باران (میلیمتر)')).toHaveText('400.8')
  await photographBoard(page)
  await sendReport(page)
  await expect(page).toHaveURL('/surface')

  expect(office.data.reports[0]?.fields).not.toHaveProperty('Visit')
  const desk = await colleague('controller')
  // One sending covers both tabs, so the controller reads it under two headings, one for the
  // charge and one for the discharge.
  await readNewest(desk, ['بارانسنج ذخیرهای', 'گزارش عملیات شارژ'], ['2500', '40', '12'])
  await readNewest(desk, ['بارانسنج ذخیرهای', 'گزارش عملیات دشارژ'], ['30', '400.8'])
})

test('a repair is told with its costs, and proved by five files', async ({ page, office, colleague }) => {
  await startReport(page, 'تعمیر و مرمت')
  await enter(page, {
    'شرح مشکل': 'سیل پایه اشل را کج کرده است',
    'اقدامات انجام شده': 'پایه تراز و بتن ریزی شد',
  })
  await chooseTime(page, 'زمان شروع عملیات')
  await chooseTime(page, 'زمان خاتمه عملیات')
  await page.getByRole('radiogroup', { name: 'نوع پیمانکار' }).getByText('شرکت حقوقی').click()
  await enter(page, { 'نام شرکت پیمانکار': 'سازه آب شرق', 'شماره تماس پیمانکار': '05138440110' })
  // These five files and the one photograph of the board make the six that are expected in the
  // office.
  await attachMinutes(page, 5)
  await photographBoard(page)

  await page.getByRole('tab', { name: 'توضیحات' }).click()
  // The first try comes too early on purpose: the kind of supervisor and the credit are still
  // unanswered. The review has to name the repair as incomplete, and its button has to lead back
  // to where the missing answers can be given.
  await page.getByRole('button', { name: 'تایید و ثبت نهایی' }).click()
  const review = page.getByRole('dialog', { name: 'بررسی گزارش قبل از ارسال' })
  await expect(review).toContainText('عملیات تعمیر و مرمت کامل نیست')
  await review.getByRole('button', { name: 'مشاهده خطا' }).click()
  await page.getByRole('radiogroup', { name: 'نوع ناظر' }).getByText('شخص حقیقی').click()
  await page.getByText('جاری', { exact: true }).click()
  await enter(page, { 'ردیف تامین اعتبار': '417' })
  await sendReport(page)
  await expect(page).toHaveURL('/surface')

  expect(office.data.reports[0]?.files).toHaveLength(6)
  await readNewest(
    await colleague('controller'),
    ['تعمیر و مرمت', 'آبهای سطحی'],
    ['سیل پایه اشل را کج کرده است', 'پایه تراز و بتن ریزی شد', 'سازه آب شرق', '417'],
  )
})

test('the checklist of a logger outlives a wrong tap on another station', async ({
  page,
  office,
  colleague,
}) => {
  /** A station whose name stands for no other one that the report offers. */
  const nameOf = (type: number) => {
    const offered = office.data.sources.filter(source => [11, 13, 21, 22, 23, 24].includes(source.type))
    // A name counts how many offered names contain it, itself included. With "Dam" and "Dam
    // North", the first is found in both and is refused, while the second is found once and is
    // taken. Without this a search by name could pick another station.
    const isAlone = ({ name }: { name: string }) =>
      offered.filter(other => other.name.includes(name)).length === 1
    return offered.find(source => source.type === type && isAlone(source))?.name ?? ''
  }
  await page.getByRole('link', { name: 'ایستگاه دیتالاگری' }).click()
  await expect(page.getByText('ایستگاه را انتخاب نمایید', { exact: true })).toBeVisible()
  // The answer about the wind sensor is given under type 11. It has to be there again after types
  // 21 and 13 were picked in between, although type 13 does not even show the question.
  await pickSource(page, nameOf(11))
  const windSensor = page.getByRole('radiogroup', { name: 'سنسور سرعت باد' })
  await page.getByText('دیتالاگر تبخیرسنجی', { exact: true }).click()
  await windSensor.getByText('معیوب').click()

  await pickSource(page, nameOf(21))
  await expect(page.getByRole('radiogroup', { name: 'وضعیت لوله لیمینگراف' })).toBeVisible()
  await pickSource(page, nameOf(13))
  await expect(windSensor).toBeHidden()
  await pickSource(page, nameOf(11))
  await expect(windSensor.getByRole('radio', { name: 'معیوب' })).toBeChecked()

  // The report goes out for type 13. The fault marked under type 11 is still remembered on the
  // screen, but must not travel along, which is why wind_speed is expected to be empty.
  await pickSource(page, nameOf(13))
  await answerChecklist(page)
  await enter(page, { 'نام (یا نام شرکت سازنده) دیتالاگر': 'آرمان پایش', 'شماره تلفن مودم': '09151234567' })
  await photographBoard(page)
  await sendReport(page)
  await expect(page).toHaveURL('/surface')

  // If the report or its field is absent, the empty text makes the parsing throw, so the test
  // fails here too.
  expect(JSON.parse(office.data.reports[0]?.fields.Measurement ?? '')).toMatchObject({
    logger_type: 'دیتالاگر بارانسنجی',
    wind_speed: '',
  })
  const desk = await colleague('controller')
  await readNewest(desk, ['بازدید ایستگاه دیتالاگری', 'بارانسنجی'], ['دیتالاگر بارانسنجی', 'آرمان پایش'])
})

test('a snow course needs its samples, also one whose snow could not be weighed', async ({
  page,
  office,
  colleague,
}) => {
  await startReport(page, 'برف سنجی')
  await describeSnowCourse(page)
  // Nobody typed this: it is the latitude set for the tests, written with six decimals.
  await expect(page.getByLabel('عرض جغرافیایی ایستگاه')).toHaveValue('36.300000')
  await photographBoard(page)

  // Sent without a single core, the report has to be held back by the review.
  await page.getByRole('button', { name: 'تایید و ثبت نهایی' }).click()
  const review = page.getByRole('dialog', { name: 'بررسی گزارش قبل از ارسال' })
  await expect(review).toContainText('نمونه برف برداشت نشده است')
  await review.getByRole('button', { name: 'مشاهده خطا' }).click()

  await weighFirstCore(page)
  // Only two fields are typed for the second core. The height of the snow, the empty weight and
  // the ice stay from the first one, as the shared part of the expected rows shows.
  await enter(page, {
    'طول نمونه برف داخل لوله (سانتیمتر)': '140',
    'وزن لوله پر (شامل لوله و برف - گرم)': 'عدم اندازه‌گیری',
  })
  await page.getByRole('button', { name: 'تایید و اضافه کردن' }).click()
  // The dialog stays open after a core was added, ready for the next, so it has to be closed by
  // hand.
  await page.getByRole('button', { name: 'انصراف' }).click()
  await sendReport(page)
  await expect(page).toHaveURL('/surface')

  const core = { ground_height: '120', empty_weight: '250', ice_diameter: '2' }
  const none = 'عدم اندازه‌گیری'
  // For the first core, 700 − 250 = 450 gives the water, and 450 / 150 = 3.0 the density. The
  // second has no full weight, so both results carry the same words for "not measured" instead of
  // a number.
  expect(JSON.parse(office.data.reports[0]?.fields.DataArray ?? '')).toEqual([
    { ...core, pipe_height: '150', full_weight: '700', water_level: '450.0', density: '3.0' },
    { ...core, pipe_height: '140', full_weight: none, water_level: none, density: none },
  ])
  await readNewest(
    await colleague('controller'),
    ['برف سنجی', 'گزارش عملیات برفسنجی'],
    ['اخلمد', '1850', '450.0'],
  )
})

test('the survey of a river goes with its cross-sections', async ({ page, office }) => {
  await startReport(page, 'مقطع برداری')
  await chooseDay(page, 'تاریخ مقطع برداری')
  await page.getByText('راست به چپ', { exact: true }).click()
  await enter(page, {
    'ضریب ایستادیمتری دوربین': '50',
    'تار وسط معادل داغ آب سیل': '85',
    'اشل معادل داغ آب': '310',
  })
  await page.getByRole('tab', { name: 'مقطع طولی' }).click()
  await expect(page.getByText('شیب طولی قابل محاسبه نیست')).toBeVisible()
  // The middle readings are (170 + 120) / 2 = 145 and (150 + 100) / 2 = 125, so the fall is 20 cm.
  // Each pair of threads is 50 cm apart, which the factor of 50 turns into 25 m. Over both sights
  // that makes 0.20 / 50 = 0.004. Until these are entered, the page says that no slope can be
  // worked out.
  await enter(page, {
    'تار بالا قرائت جلو (سانتیمتر)': '170',
    'تار پایین قرائت جلو (سانتیمتر)': '120',
    'تار بالا قرائت عقب (سانتیمتر)': '150',
    'تار پایین قرائت عقب (سانتیمتر)': '100',
  })
  await expect(page.getByText('شیب طولی رودخانه : 0.004')).toBeVisible()

  await page.getByRole('button', { name: 'افزودن مقطع عرضی' }).click()
  // The empty defaults only satisfy the type checker, as both values are given in each pair.
  for (const [distance = '', middle = ''] of [
    ['0', '120'],
    ['4.5', '210.5'],
  ]) {
    await enter(page, { 'فاصله از نقطه شروع (متر)': distance, 'قرائت تار وسط (سانتیمتر)': middle })
    await page.getByRole('button', { name: 'تایید و اضافه کردن' }).click()
  }
  await page.getByRole('button', { name: 'انصراف' }).click()
  await attachMinutes(page)
  await photographBoard(page)
  await sendReport(page)
  await expect(page).toHaveURL('/surface')

  const [survey] = office.data.reports
  expect(survey?.kind).toBe('mappings')
  // The outer list holds the cross-sections and Items the points of one, in the order of their
  // entry and as the text that was typed.
  expect(JSON.parse(survey?.fields.DataArray ?? '')).toEqual([
    {
      Items: [
        { distance: '0', middle: '120' },
        { distance: '4.5', middle: '210.5' },
      ],
    },
  ])
  expect(JSON.parse(survey?.fields.LongSectionData ?? '')).toMatchObject({
    study_factor: '50',
    longitudinal_slope: '0.004',
  })
})
