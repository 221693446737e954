/*
 * Drives the hydrometry forms in a real browser, as a user would. The first tests open a single
 * tab or dialog and look at its answers; those about a river open the whole report at a station
 * and work through labels and buttons. They share helpers that hand out meters, begin a gauging
 * and read the review before sending. What they guard above all is that answers hidden by a later
 * change are neither lost nor sent unnoticed.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { toasts } from '@/core/page/toast'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useUserStore } from '@/core/account/userStore'
import { button, openTestReport, pickStation } from '@/reports/frame/testReport.testing'
import ItemForm from '@/ui/dialogs/ItemForm.vue'
import { openTestTab } from '@/ui/forms/formTab.testing'
import '@/ui/styles/index.css'
import HydrometryForm from './HydrometryForm.vue'
import StationVisitChecklist from './StationVisitChecklist.vue'
import { endAfterEstimate, verticalQuestions } from './verticalQuestions'

it('asks nothing about works that a station doesn’t have', async () => {
  const tab = await openTestTab(StationVisitChecklist)
  expect(tab.required()).toHaveLength(18)
  expect(tab.optional()).toEqual(['antenna', 'description'])

  // Everything is answered first, so that the answers below have something to take away.
  await tab.answerAll()
  await tab.answer({
    water_level_status: 'فاقد اشل',
    station_pipe: 'فاقد لوله لیمینگراف',
    telfrik_bridge: 'فاقد پل تلفریک',
    limnograph: 'فاقد لیمینگراف',
    antenna: '',
    description: '',
  })
  // With the works missing, 13 fields are empty and the tab is still valid: what depends on them
  // is no longer asked for.
  expect(tab.form.isTabValid).toBe(true)
  expect(tab.empty()).toHaveLength(13)
})

it('begins each method of a vertical with what is usual, and keeps what was counted for it', async () => {
  // Index 2 is the third vertical, the first at which an estimate can end the gauging.
  const { form, answer } = await openTestTab(ItemForm, {
    questions: verticalQuestions(2, { method: 'سطحی' }),
    changed: endAfterEstimate(2),
  })
  expect(form.FormData).toMatchObject({ last_section: 'خیر', time: '' })

  await answer({ method: 'سطحی' })
  expect(form.FormData).toMatchObject({ time: '40', factor: '0.85' })
  // These two differ from what the method begins with, so their return below proves that they were
  // kept and not filled in afresh.
  await answer({ factor: '0.7', n00: '55' })
  await answer({ method: 'یک نقطه ای' })
  expect(form.FormData).toMatchObject({ time: '40', factor: '', n00: '' })
  await answer({ method: 'سطحی' })
  expect(form.FormData).toMatchObject({ factor: '0.7', n00: '55' })

  await answer({ method: 'تخمینی' })
  // An estimate at this place is a share of the vertical before it, so only `end_factor` is
  // filled. It also ends the gauging, which is why that answer is set and locked.
  expect(form.FormData).toMatchObject({ last_section: 'بلی', time: '', end_factor: '0.6', start_factor: '' })
  expect(form.fields.last_section?.disabled).toBe(true)
})

const station = { id: 7, type: 21, name: 'پل سفید', lat: 36.6, lng: 58.9 }
const range = { index: '1', lower: '0.2', upper: '8', last: '1', a: '0.25', b: '0.01' }
const meter = {
  type: 'molina',
  number: 'CM-7',
  formula: [{ fan_num: '1', calibration: '8', formula: [range] }],
}

/**
 * The match is exact, so that '1' doesn't also find a longer text that contains it.
 */
const choose = (question: string, answer: string) =>
  page.getByRole('radiogroup', { name: question }).getByText(answer, { exact: true }).click()
const review = page.getByRole('dialog', { name: 'بررسی گزارش قبل از ارسال' })

async function enter(values: Record<string, string>) {
  for (const [label, value] of Object.entries(values))
    await page.getByLabelText(label, { exact: true }).fill(value)
  // Moves the focus out of the last field, as a user does when the entry is finished.
  await userEvent.tab()
}

describe('a river', () => {
  let report: Awaited<ReturnType<typeof openTestReport>>
  beforeEach(async () => {
    // The list is shared by the whole module and is emptied in place. A toast left by an earlier
    // test would break the comparison, which also checks the length.
    toasts.length = 0
    report = await openTestReport(HydrometryForm, station, () => ({}))
    await pickStation(station)
    await enter({ 'اشل (سانتی متر)': '45' })
    await choose('نوع جریان', 'غیرسیلابی')
    await choose('تعداد شاخه یا انشعاب جریان', '1')
  })
  afterEach(() => report.close())

  it('stops before a discharge that is not complete, and leads there', async () => {
    await choose('روش اندازهگیری دبی', 'جسم شناور')
    await enter({ 'عرض سطح جریان آب (متر)': '4' })

    await button('تایید و ثبت نهایی').click()
    await expect.element(review).toHaveTextContent('اندازهگیری دبی کامل نیست')
    await review.getByRole('button', { name: 'مشاهده خطا' }).click()
    expect(toasts).toMatchObject([{ title: 'عمق متوسط جریان آب (متر)', text: 'ورودی ضروری است' }])

    // Each method keeps its own answers: the width typed for the float doesn't show under the
    // estimate, and is back when the float is chosen again.
    await choose('روش اندازهگیری دبی', 'تخمینی')
    await expect.element(page.getByLabelText('عرض سطح جریان آب (متر)')).toHaveValue('')
    await choose('روش اندازهگیری دبی', 'جسم شناور')
    await expect.element(page.getByLabelText('عرض سطح جریان آب (متر)')).toHaveValue('4')

    await enter({ 'شیب طولی رودخانه': '' }) // the readings are missing now, and the float is worth nothing without them
    await button('تایید و ثبت نهایی').click()
    await expect.element(review).toHaveTextContent('فرم اندازهگیری کامل نیست')
    await expect.element(review).not.toHaveTextContent('اندازهگیری دبی کامل نیست')
  })

  const start = page.getByRole('heading', { name: 'شروع اندازهگیری (لبه آب)' })

  async function handOut(...ids: number[]) {
    // Spreading the array into the record gives the keys 0, 1 and so on, the shape in which tools
    // are stored. The record is replaced as a whole, so meters of an earlier call are gone.
    const tools = ids.map(id => ({ ...meter, id, name: `مولینه ${id}` }))
    await useDatabaseStore().putRecord('AppSetting', 'Tools', { ...tools, key: 'Tools' })
    // Raised after the write, so that whatever reacts to the count finds the new tools.
    useUserStore().GrantsKept++
  }

  const choice = page.getByLabelText('انتخاب مولینه')

  /** Begins at the edge of the water. */
  async function gaugeByMeter() {
    await choose('روش اندازهگیری دبی', 'مولینه')
    // No meter has been handed out yet. The warning must go while the form stays open.
    const missing = page.getByText('مولینه‌ای به نام شما ثبت نشده است')
    await expect.element(missing).toBeVisible()
    await handOut(1)
    await expect.element(missing).not.toBeInTheDocument()
    await choice.selectOptions('مولینه 1 - ش.ا:CM-7')
    await choose('انتخاب پروانه', '1')
    await choose('جهت اندازهگیری (رو به جهت جریان)', 'راست به چپ')
    await button('افزودن مقطع اندازهگیری').click()
    await enter({ 'عمق آب در لبه جریان (متر)': '0.2' })
    await button('تایید و اضافه کردن').click()
    // A dialog is still open after the vertical was accepted, and is closed before the list is
    // checked.
    await button('انصراف').click()
    await expect.element(start).toBeVisible()
  }

  async function expectReview(...lines: string[]) {
    await button('تایید و ثبت نهایی').click()
    for (const line of lines)
      await expect.element(review.getByText(line, { exact: true }), { message: line }).toBeVisible()
    // Closes the review again, so that the caller can go on with the form beneath it.
    await review.getByRole('button', { name: 'انصراف' }).click()
    await expect.element(review).not.toBeInTheDocument()
  }

  it('leaves no vertical behind after a slip of the finger, and shows them again once that is mended', async () => {
    await gaugeByMeter()
    // Choosing a chosen answer again takes it back, so the first two slips are mended by repeating
    // them. The first expects no line about the branch, as its method itself is gone; the others
    // hide a branch that still has one. The gauge is mended with another value than before, which
    // must bring the vertical back as well.
    const slips = [
      { slip: () => choose('روش اندازهگیری دبی', 'مولینه'), left: [] },
      { slip: () => choose('تعداد شاخه یا انشعاب جریان', '1') },
      { slip: () => enter({ 'اشل (سانتی متر)': '' }), mend: () => enter({ 'اشل (سانتی متر)': '46' }) },
    ]
    for (const { slip, mend = slip, left = ['اطلاعات شاخه 1 ارسال نخواهد شد'] } of slips) {
      await slip()
      await expect.element(start).not.toBeInTheDocument()
      await expectReview('فرم اندازهگیری کامل نیست', ...left)
      await mend()
      await expect.element(start).toBeVisible()
    }
    await expect.element(choice).toHaveValue('1')
  })

  it('names a branch that is hidden and stays out of a complete report, and leads to what hides it', async () => {
    await choose('روش اندازهگیری دبی', 'تخمینی')
    await enter({ 'عرض سطح جریان آب (متر)': '4' })
    await choose('تعداد شاخه یا انشعاب جریان', 'عدم اندازهگیری')
    // With the discharge not measured, the remarks are required; without them the report would not
    // be complete.
    await enter({ 'توضیحات را وارد نمایید.': 'سیلاب' })

    await button('تایید و ثبت نهایی').click()
    await expect.element(review).not.toHaveTextContent('فرم اندازهگیری کامل نیست')
    await review.getByRole('button', { name: 'اطلاعات شاخه 1 ارسال نخواهد شد' }).click()
    const number = page.getByRole('radiogroup', { name: 'تعداد شاخه یا انشعاب جریان' })
    // Polls for the mark, which need not be there at once after the click.
    await vi.waitUntil(() => number.element().closest('.is-flashing'), { timeout: 3000 })
  })

  it('takes up meters that arrive later, and keeps the chosen one when a later list lacks it', async () => {
    await gaugeByMeter()
    // The new list holds meter 2 alone, yet the choice and the vertical gauged with meter 1 must
    // stay.
    await handOut(2)
    await expect.element(choice.getByText('مولینه 2 - ش.ا:CM-7')).toBeInTheDocument()
    await expect.element(choice).toHaveValue('1')
    await expect.element(start).toBeVisible()
  })
})
