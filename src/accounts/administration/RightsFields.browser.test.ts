import { expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, ref } from 'vue'
import '@/ui/styles/index.css'
import RightsFields from './RightsFields.vue'

const users = page.getByRole('combobox', { name: 'مدیریت کاربران' })

it('changes the rights of one subject alone, and keeps those that its tree lacks until it is cleared', async () => {
  const access = ref(JSON.stringify(['Surface_Rain_C', 'User_Transport_A', 'User_Ground_A']))
  await render(() =>
    h(RightsFields, {
      domains: ['User'],
      modelValue: access.value,
      'onUpdate:modelValue': (text: string) => (access.value = text),
    }),
  )
  await expect.element(users).toHaveTextContent('User_Transport_A')
  await users.click()
  await page.getByRole('treeitem', { name: 'مشاهده تمامی کاربران' }).click()
  expect(JSON.parse(access.value)).toEqual([
    'Surface_Rain_C',
    'User_Transport_A',
    'User_Ground_A',
    'User_All_V',
  ])
  await page.getByRole('treeitem', { name: 'آبزیرزمینی' }).click()
  expect(JSON.parse(access.value)).toEqual(['Surface_Rain_C', 'User_Transport_A', 'User_All_V'])

  await userEvent.keyboard('{Escape}')
  access.value = '["User_All_A"]' // as another post brings it
  await expect.element(users).toHaveTextContent('تمامی کاربران و دسترسیها')
  await page.getByRole('button', { name: 'پاک کردن' }).click()
  expect(access.value).toBe('[]')
})
