/*
 * Tries the theft form in a real browser: which questions appear, what the answers become, and
 * which of them are refused. The clock stands still, so that days picked in the calendar and the
 * filled-in time of day give exact values.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import '@/ui/styles/index.css'
import { openTestTab } from '@/ui/forms/formTab.testing'
import TheftForm from './TheftForm.vue'

/**
 * The fields that depend on action 2, in the order in which the form lists them.
 */
const ofThePolice = ['call_at', 'court', 'phone', 'officer', 'mobile']

beforeEach(() => {
  // Only `Date` is faked. Real timers go on, since waiting for the page depends on them.
  vi.useFakeTimers({ toFake: ['Date'] })
  vi.setSystemTime(new Date('2024-05-10 06:30:20')) // 21 Ordibehesht 1403
})
afterEach(() => vi.useRealTimers())

const choose = (answer: string) => page.getByText(answer, { exact: true }).click()
async function chooseDay(field: string, day: number) {
  await page.getByLabelText(field).click()
  await page
    .getByRole('dialog')
    .getByRole('button', { name: ` ${day} اردیبهشت ` })
    .click()
  // Closes the calendar before the next field is used.
  await userEvent.keyboard('{Escape}')
}

it('asks about the police only after a call, and forgets them with it', async () => {
  const tab = await openTestTab(TheftForm)
  expect(tab.form.isTabValid).toBe(false)
  expect(tab.notAsked()).toEqual(ofThePolice)

  await choose('گزارش سرقت')
  await choose('تماس با پلیس')
  await expect.element(page.getByText('( از جمله صورتجلسه پلیس )')).toBeVisible()
  // Day 18 is three days before the faked today, hence 2024-05-07. The time is today's 06:30, with
  // the 20 seconds cut to 00.
  await chooseDay('زمان تقریبی وقوع', 18)
  await chooseDay('زمان صورتجلسه پلیس', 19)
  await page.getByLabelText('نام کلانتری یا پاسگاه').fill('کلانتری 12')
  // Typed in Persian digits, expected below in Latin ones.
  await page.getByLabelText('شماره تلفن کلانتری یا پاسگاه').fill('۰۵۱۳۸۴۴۰۱۱۰')
  await page.getByLabelText('توضیحات را وارد نمایید').fill('دیتالاگر')
  await userEvent.tab()
  // Valid although the officer and his number are left empty: those two are optional.
  expect(tab.form.isTabValid).toBe(true)
  expect(tab.form.FormData).toEqual({
    report: '1',
    action: '2',
    occ_at: '2024-05-07 06:30:00',
    call_at: '2024-05-08 06:30:00',
    court: 'کلانتری 12',
    phone: '05138440110',
    officer: '',
    mobile: '',
    desc: 'دیتالاگر',
  })

  // Going back to action 1 hides the police fields and empties them, and the form stays valid
  // without them.
  await choose('گزارش اولیه')
  expect(tab.empty()).toEqual(ofThePolice)
  expect(tab.form.isTabValid).toBe(true)
})

// Either number may be a mobile or a landline. Names end at 50 characters, so 51 are refused; the
// remarks may have 255, but a single letter is too short.
it.each([
  { answers: { phone: '09153001234', mobile: '05138440110', desc: 'x'.repeat(255) }, wrong: [] },
  { answers: { phone: '12345', mobile: '0915', desc: 'x' }, wrong: ['phone', 'mobile', 'desc'] },
  { answers: { court: 'x'.repeat(51), officer: 'x'.repeat(51) }, wrong: ['court', 'officer'] },
])('finds $wrong wrong in $answers', async ({ answers, wrong }) => {
  const tab = await openTestTab(TheftForm)

  // Action 2 is given along with the rest, since the police fields are asked only then.
  await tab.answer({ action: '2', ...answers })

  expect(tab.wrong()).toEqual(wrong)
})
