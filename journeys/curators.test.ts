/*
 * Follows a curator who reads rain, pan and river stations at set hours, with the clock of the
 * device moved by the tests because the hour decides which reading can be entered. A reading is
 * typed and sent, then looked for in the card of sent or of waiting readings and in
 * office.data.reports. One group of tests works without a connection and lets it return at the
 * end; the other has the office refuse, fail or stay silent. Through both runs one rule: a reading
 * that goes late still belongs to the day on which it was taken.
 */
import type { Page } from '@playwright/test'
import { openStation, readPan, setClock, startClock, today, tomorrow } from './curators.testing'
import { expect, test } from './fixtures.testing'
import { installApp } from './install.testing'
import {
  attachMinutes,
  choose,
  enter,
  listReports,
  openTab,
  reportDamage,
  sendReport,
} from './report.testing'
import { readStoredDraft } from './storedRows.testing'

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})

const kept = 'گزارش به صورت موقت روی دستگاه ذخیره شد'
/**
 * The counterpart of the notice above: this one says that the reading reached the server, the
 * other that it waits on the device.
 */
const arrived = 'با موفقیت روی سرور بارگزاری شد'

/**
 * The tabs of a form can hold cards with the same title, so hidden ones are left out; otherwise an
 * assertion could meet several elements and fail. The two titles below differ in one letter, but
 * neither contains the other, so a match by text keeps them apart.
 */
const table = (page: Page, title: string) => page.locator('.card').filter({ hasText: title, visible: true })
const waiting = 'قرائت ارسال نشده'
const sent = 'قرائت ارسال شده'
const closed = 'با توجه به زمان دستگاه، امکان ثبت داده برای این نوبت وجود ندارد'
const path = '/hydrometry_curators/store'

test.describe('without a connection', () => {
  test.use({ serviceWorkers: 'allow' })

  // The order matters: the clock is set before the app loads, and installing and signing in need
  // the connection that the last step takes away.
  test.beforeEach(async ({ page, user }) => {
    await startClock(page, '06:31:00')
    await installApp(page)
    await user.signIn('curator')
    await expect(page).toHaveURL('/home')
    await user.goOffline()
  })

  /** The curator puts the phone away, and comes back to the station later. */
  async function comeBack(page: Page, time: string) {
    const context = page.context()
    await page.close()
    const reopened = await context.newPage()
    // Set before the page loads, so that the app already starts at the later hour.
    await setClock(reopened, time)
    await reopened.goto('/home')
    return reopened
  }

  test('the three readings of a day arrive, each with its own time and place', async ({
    page: firstPage,
    context,
    office,
    colleague,
  }) => {
    let page = firstPage
    const visits = [
      { word: 'صبح', tab: 'صبح 06:30', time: '06:31:00', latitude: 36.301, dry: '11' },
      { word: 'ظهر', tab: 'ظهر 12:30', time: '12:32:00', latitude: 36.302, dry: '27' },
      { word: 'عصر', tab: 'عصر 18:30', time: '18:33:00', latitude: 36.303, dry: '22' },
    ] as const
    for (const { word, tab, time, latitude, dry } of visits) {
      // The morning uses the page that is open already. Noon and evening each start from a closed
      // app, so the earlier readings have to come through from storage.
      if (word !== 'صبح') page = await comeBack(page, time)
      // The device moves a little before each visit, which makes it visible at the end if a
      // reading got the place of another.
      await context.setGeolocation({ latitude, longitude: 59.6, accuracy: 8 })
      await openStation(page, 'pan')
      await openTab(page, tab)
      await readPan(page, word, dry)
      await sendReport(page)
      await expect(page.getByText(kept)).toBeVisible()
      await expect(page).toHaveURL('/home')
    }
    expect(office.data.reports).toEqual([])

    await context.setOffline(false)
    // The three readings go as one report for the day, told apart by the prefixes of their fields.
    await expect.poll(() => office.data.reports.length).toBe(1)
    const { fields } = office.data.reports[0] ?? {}
    // The prefixes stand in the same order as the visits above, so the index pairs them: n_ has
    // index 1 and belongs to the visit at 12:32.
    for (const [index, prefix] of ['m_', 'n_', 'e_'].entries()) {
      const { time, latitude, dry } = visits[index] ?? visits[0]
      // The clock may run on while the form is filled in, so the last digit of the minute is left
      // open: 06:31:00 is cut to 06:3, which accepts 06:30 to 06:39.
      expect(fields?.[`${prefix}rpt`]).toContain(`${today} ${time.slice(0, 4)}`)
      // Coordinates travel with six decimals, so 36.301 is expected as 36.301000.
      expect(fields?.[`${prefix}lat`]).toBe(latitude.toFixed(6))
      expect(fields?.[`${prefix}td`]).toBe(dry)
    }

    await openStation(page, 'pan')
    await expect(table(page, sent)).toContainText('11')

    const desk = await colleague('controller')
    await listReports(desk, 'اندازهگیری متصدیان', 'تبخیرسنجی')
    await openTab(desk, 'فاقد بارندگی')
    const day = desk.getByRole('article').first()
    await expect(day).toContainText('20 اردیبهشت 1409')
    await expect(day.getByText('بدون بارندگی')).toHaveCount(2)
  })

  test('a theft of the morning and its photo wait for the line, whatever is read in the evening', async ({
    page,
    context,
    office,
  }) => {
    await openStation(page, 'rain')
    await choose(page, 'وضعیت بارندگی صبح', 'بدون بارندگی')
    await reportDamage(page, 'قیف بارانسنج شکسته است')
    await attachMinutes(page)
    await sendReport(page)
    await expect(page.getByText(kept)).toBeVisible()

    const evening = await comeBack(page, '18:33:00')
    await openStation(evening, 'rain')
    // The morning's reading shows in a newly opened page, so it was read back from the device.
    await expect(table(evening, waiting)).toContainText('بدون بارندگی')
    await openTab(evening, 'عصر 18:30')
    await choose(evening, 'وضعیت بارندگی عصر', 'بدون بارندگی')
    await sendReport(evening)
    await expect(evening.getByText(kept)).toBeVisible()

    await context.setOffline(false)
    // Both readings end in one report. The evening's must join what waits for that day without
    // replacing the description of the damage or its photo.
    await expect.poll(() => office.data.reports.length).toBe(1)
    const [day] = office.data.reports
    expect(day?.fields).toMatchObject({ m_rs: '-1000', e_rs: '-1000' })
    expect(JSON.parse(day?.fields.Theft ?? '')).toMatchObject({ desc: 'قیف بارانسنج شکسته است' })
    expect(day?.files).toHaveLength(1)
  })
})

test.describe('at the station', () => {
  test.beforeEach(async ({ page, user }) => {
    await startClock(page, '06:31:00')
    await user.signIn('curator')
  })

  test('a reading shows as sent at once, and one whose answer was lost after its next send', async ({
    page,
    office,
  }) => {
    await openStation(page, 'river')
    // At 06:31 the river's morning reading isn't open yet, while that of the rain station below
    // is, so the clock has to move for this one.
    await expect(page.getByText(closed).first()).toBeVisible()
    await setClock(page, '07:31:00') // the tab opens with the clock
    await choose(page, 'وضعیت جریان آب و اشل صبح', 'ایستگاه خشک است')
    await enter(page, { 'اشل خاک صبح (سانتی متر)': '-12.5' })
    await sendReport(page)
    await expect(page.getByText(arrived)).toBeVisible()
    await expect(table(page, sent)).toContainText('-12.5')

    await page.getByRole('link', { name: 'بازگشت' }).click() // nothing unsent: nobody asks
    await openStation(page, 'rain')
    office.spoilAnswers({ path: '/rain_curators/store', answer: 'silence', times: 1 })
    await choose(page, 'وضعیت بارندگی صبح', 'بدون بارندگی')
    await sendReport(page)
    await expect(page.getByText(kept)).toBeVisible()
    await openStation(page, 'rain')
    // Waits until the kept reading has been loaded and shown, so that the button isn't pressed on
    // a form that doesn't know of it yet.
    await table(page, waiting).waitFor()
    await page.getByRole('button', { name: 'ارسال گزارش' }).click()

    await expect(table(page, sent)).toContainText('بدون بارندگی')
    await expect(table(page, waiting)).toBeHidden()
    const days = office.data.reports.filter(({ kind }) => kind === 'rain_curators')
    // The office lists both sends, and the second must carry the time of the first. A repeat that
    // took the current time would make the reading look later than it was.
    expect(days.map(({ fields }) => fields.m_rpt)).toEqual([days[0]?.fields.m_rpt, days[0]?.fields.m_rpt])
  })

  // The key is the field that the office objects to, here the level of the morning, and the text
  // is what the form has to show beside it.
  const tooHigh = { m_wl: 'اشل صبح (سانتی متر): بیش از تاج اشل است' }

  /** Reads the river as deep as this. */
  async function readRiver(page: Page, word: string, level: string) {
    await choose(page, `وضعیت جریان آب و اشل ${word}`, 'اشل قابل قرائت')
    await choose(page, `نوع جریان ${word}`, 'غیرسیلابی')
    await enter(page, { [`اشل ${word} (سانتی متر)`]: level })
  }

  // Both river readings are open at 16:01 and go with one press. The morning's level has a digit
  // too many, 1420 for 142, and its refusal must not hold back the evening's.
  test('a refused reading is corrected and sent, and the others go without it', async ({ page, office }) => {
    await setClock(page, '16:01:00')
    await openStation(page, 'river')
    await readRiver(page, 'صبح', '1420')
    await openTab(page, 'عصر 16:00')
    await readRiver(page, 'عصر', '138')
    office.spoilAnswers({ path, answer: 422, errors: tooHigh, times: 1 })
    await sendReport(page)
    await expect(page.getByRole('tabpanel').getByText(tooHigh.m_wl)).toBeVisible()
    await expect(page.getByLabel('اشل صبح (سانتی متر)')).toHaveValue('1420')
    // A refused reading isn't announced as kept, since sending it again unchanged wouldn't help:
    // the curator has to correct it.
    await expect(page.getByText(kept)).toBeHidden()
    await openTab(page, 'عصر 16:00')
    await expect(table(page, sent)).toContainText('138')

    await openTab(page, 'صبح 08:00')
    await enter(page, { 'اشل صبح (سانتی متر)': '142' })
    await sendReport(page)
    await expect(table(page, sent)).toContainText('142')
    // Two reports in the order of arrival: the evening alone after the refusal, then the corrected
    // morning alone. Neither carries the field of the other.
    expect(office.data.reports.map(({ fields }) => [fields.m_wl, fields.e_wl])).toEqual([
      [undefined, '138'],
      ['142', undefined],
    ])
  })

  test('what was refused in the background is corrected the next morning, under its own day', async ({
    page,
    office,
  }) => {
    await setClock(page, '08:01:00')
    await openStation(page, 'river')
    await readRiver(page, 'صبح', '1420')
    // The 500 leaves the reading on the device, and the try after the reload takes the 422. So the
    // refusal comes when the form in which the reading was typed is no longer open.
    office.spoilAnswers({ path, answer: 500, times: 1 })
    office.spoilAnswers({ path, answer: 422, errors: tooHigh, times: 1 })
    await sendReport(page)
    await expect(page.getByText(kept)).toBeVisible()

    await setClock(page, '08:02:00', tomorrow)
    await page.reload()
    await openStation(page, 'river')
    // The form is open for the new day. This button leads to the reading left over from the day
    // before, where the error is shown and can be corrected.
    await page.getByRole('button', { name: waiting }).click()
    await expect(page.getByText(tooHigh.m_wl)).toBeVisible()
    await enter(page, { 'اشل صبح (سانتی متر)': '142' })
    await sendReport(page)

    await expect(table(page, sent)).toContainText('142')
    await expect(page.getByRole('button', { name: waiting })).toBeHidden()
    const [day] = office.data.reports
    expect(day?.fields).toMatchObject({ db_key: expect.stringContaining(today), m_wl: '142' })
    // Corrected at 08:02 the next day, yet still reported as taken at 08:01 the day before.
    expect(day?.fields.m_rpt).toContain(`${today} 08:01`)
  })

  test('an evening that was typed before the page died is sent under its own day', async ({
    page,
    user,
    office,
  }) => {
    await setClock(page, '16:05:00')
    await openStation(page, 'river')
    await openTab(page, 'عصر 16:00')
    await readRiver(page, 'عصر', '120')
    const typed = () => page.evaluate(readStoredDraft, `1103_${today} e_`)
    // What is typed reaches the store a little later, so the page may only be closed once the
    // draft holds 120. Closing it at once could lose the very thing this test looks for.
    await expect.poll(typed).toMatchObject({ typed: { wl: '120' } })
    await page.close()

    await setClock(page, '07:58:00', tomorrow)
    const again = await user.openAgain('/home')
    await openStation(again, 'river')
    await readRiver(again, 'صبح', '99')
    await sendReport(again)
    await expect(table(again, sent)).toContainText('99')
    await again.getByRole('link', { name: 'بازگشت' }).click() // nobody asks, and nothing is lost
    await setClock(again, '16:02:00', tomorrow)
    await openStation(again, 'river')
    await openTab(again, 'عصر 16:00')
    // The evening tab of the new day starts empty: the draft of yesterday's evening must not pass
    // for today's reading.
    await expect(again.getByRole('radio', { name: 'اشل قابل قرائت' })).not.toBeChecked()

    await again.getByRole('button', { name: waiting }).click()
    await expect(again.getByLabel('اشل عصر (سانتی متر)')).toHaveValue('120')
    await sendReport(again)
    await expect(table(again, sent)).toContainText('120')
    // The day is the second part of db_key when split at the underscores. The list shows the order
    // of sending too, with the new morning ahead of the older evening.
    const days = office.data.reports.map(({ fields: { db_key, m_wl, e_wl } }) => [
      db_key?.split('_')[1],
      m_wl,
      e_wl,
    ])
    expect(days).toEqual([
      [tomorrow, '99', undefined],
      [today, undefined, '120'],
    ])
  })

  test('a reading of a station that has got another curator is named at each start, for thirty days', async ({
    page,
    office,
  }) => {
    await openStation(page, 'rain')
    // Without a number of times the refusal holds for each send, so the reading never arrives and
    // stays with the device.
    office.spoilAnswers({ path: '/rain_curators/store', answer: 403 })
    await choose(page, 'وضعیت بارندگی صبح', 'بدون بارندگی')
    await sendReport(page)
    await expect(page.getByText(kept)).toBeVisible()

    const denied = page.getByText(/^قرائت ایستگاه «.+» ارسال نشده است$/)
    const tried = () => page.waitForResponse(answer => answer.url().endsWith('/rain_curators/store'))
    // The reading is of 20 اردیبهشت 1409, which is 10 May 2030. 8 June is 29 days later and 11
    // June is 32, so the last two dates lie on either side of the thirty days.
    for (const [day, isNamed] of [
      [tomorrow, true],
      ['2030-06-08', true],
      ['2030-06-11', false],
    ] as const) {
      await setClock(page, '09:00:00', day)
      // The wait for the answer is set up before the reload, or a quick answer would be missed. On
      // the last date a send is still awaited: only the naming has stopped.
      await Promise.all([tried(), page.reload()])
      // Absence can't be waited for, and a count of zero would pass before the app had a chance to
      // show anything. The pause gives the message time to appear wrongly.
      if (isNamed) await expect(denied).toBeVisible()
      else await page.waitForTimeout(500)
      await expect(denied).toHaveCount(isNamed ? 1 : 0)
    }
    expect(office.data.reports).toEqual([])
  })

  // The page isn't reloaded between the two days, so the open form has to notice the change of
  // date by itself.
  test('a screen that stays open overnight records the new day', async ({ page, office }) => {
    await setClock(page, '18:33:00')
    await openStation(page, 'rain')
    await openTab(page, 'عصر 18:30')
    await choose(page, 'وضعیت بارندگی عصر', 'بدون بارندگی')
    await sendReport(page)
    await expect(table(page, sent)).toContainText('بدون بارندگی')

    await setClock(page, '06:31:00', tomorrow)
    await page.context().setGeolocation({ latitude: 36.301, longitude: 59.6, accuracy: 8 })
    // Waits until the form has moved on to the new day. A reading chosen earlier could still fall
    // under the old one.
    await expect(page.getByRole('combobox', { name: 'تاریخ برداشت دادهها' })).toHaveValue(/21 اردیبهشت/)
    await openTab(page, 'صبح 06:30')
    await choose(page, 'وضعیت بارندگی صبح', 'بدون بارندگی')
    await sendReport(page)
    await expect(table(page, sent)).toContainText('بدون بارندگی')

    const days = office.data.reports.map(({ fields }) => fields.db_key?.split('_')[1])
    expect(days).toEqual([today, tomorrow])
  })
})
