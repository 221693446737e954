/*
 * Works the forms in a browser through their Persian labels, first the list of desired activities
 * and then the question about the kind of day. `listActivities` renders the list and returns a
 * reader of its current titles, and `fillIn` completes the open dialog. The tests on the list
 * judge by those titles, so they see what was really handed back.
 */
import { expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, ref } from 'vue'
import { toasts } from '@/core/page/toast'
import { holdsStep } from '@/core/page/useLayer'
import PlainForm from '@/ui/forms/PlainForm.vue'
import '@/ui/styles/index.css'
import DesiredActivity from './DesiredActivity.vue'
import { roles } from './roles'
import type { Activity } from './usePerformanceRecords'

/**
 * The match is exact because 'تایید', which confirms a change, also begins 'تایید و اضافه کردن',
 * which adds.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })
const title = page.getByLabelText('عنوان فعالیت')
const activity = (title: string): Activity => ({ title, type: 'ساعت', description: 'شرح' })

async function listActivities(...titles: string[]) {
  const list = ref(titles.map(activity))
  // The list is replaced in the ref that the render function reads, as a parent with `v-model`
  // would do it.
  const update = (changed: Activity[]) => (list.value = changed)
  await render(() => h(DesiredActivity, { modelValue: list.value, 'onUpdate:modelValue': update }))
  return () => list.value.map(({ title }) => title)
}

async function fillIn(name: string) {
  await title.fill(name)
  await page.getByLabelText('واحد فعالیت').fill('ساعت')
  await page.getByRole('dialog').getByLabelText('توضیحات').fill('شرح')
}

it('begins a new activity after a change that was given up', async () => {
  const titles = await listActivities('آموزش')
  await button('ویرایش فعالیت 1').click()
  await expect.element(page.getByRole('dialog')).toHaveAccessibleName('فعالیت شماره 1')
  await title.fill('بازدید')
  await button('خروج').click()

  await button('افزودن عملکرد').click()
  // The change to 'بازدید' was given up, so it must not turn up in the new activity.
  await expect.element(title).toHaveValue('')
  await fillIn('جلسه')
  await button('خروج').click()
  await button('ویرایش فعالیت 1').click()
  await expect.element(title).toHaveValue('آموزش')
  await button('خروج').click()
  await button('افزودن عملکرد').click()
  // A new activity that was left half done is kept, even though another was opened in between.
  await expect.element(title).toHaveValue('جلسه')
  await button('تایید و اضافه کردن').click()
  expect(titles()).toEqual(['آموزش', 'جلسه'])
})

it('adds an activity after a step back has given up a change', async () => {
  const titles = await listActivities('آموزش')
  await button('ویرایش فعالیت 1').click()
  await title.fill('بازدید')
  await userEvent.tab()
  // Plays the step back. The dialog then asks whether to leave, and the next click says yes.
  holdsStep(() => {})
  await button('بلی، خروج').click()

  await button('افزودن عملکرد').click()
  await fillIn('جلسه')
  // Either confirming button matches here. Only the titles tell whether 'جلسه' was added or has
  // replaced 'آموزش'.
  await page.getByRole('button', { name: /^تایید/ }).click()
  expect(titles()).toEqual(['آموزش', 'جلسه'])
})

it('takes five activities and no more, but changes each of them', async () => {
  const titles = await listActivities('1', '2', '3', '4', '5')
  await button('افزودن عملکرد').click()
  await fillIn('6')
  await button('تایید و اضافه کردن').click()
  expect(toasts.at(-1)?.text).toBe('مجاز به اضافه کردن نیستید')
  // The refused sixth activity leaves the dialog open, so it has to be closed first.
  await button('خروج').click()

  await button('ویرایش فعالیت 2').click()
  await title.fill('دو')
  await button('تایید').click()
  expect(titles()).toEqual(['1', 'دو', '3', '4', '5'])
})

// The office role has no tasks, so its form consists of this one question.
it('keeps the kind of day through a second tap', async () => {
  await render(PlainForm, { props: { questions: roles.conservation_performance_office.questions } })
  const mission = page.getByText('مامویت')
  await mission.click()
  await mission.click()
  await expect.element(page.getByRole('radio', { name: 'مامویت' })).toBeChecked()
})
