/*
 * Renders the rights fields in a browser around one ref that holds the rights as JSON text. The
 * tests change it from either side, by clicking in the tree or by assigning the ref, and read the
 * ref back to see which rights are left.
 */
import { expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { h, ref } from 'vue'
import '@/ui/styles/index.css'
import RightsFields from './RightsFields.vue'

const users = page.getByRole('combobox', { name: 'مدیریت کاربران' })

async function show(...rights: string[]) {
  const access = ref(JSON.stringify(rights))
  await render(() =>
    h(RightsFields, {
      domains: ['User'],
      modelValue: access.value,
      'onUpdate:modelValue': (text: string) => (access.value = text),
    }),
  )
  return access
}

it('changes the rights of one subject alone, and keeps those that its tree lacks', async () => {
  const access = await show('Surface_Rain_C', 'User_Transport_A', 'User_Ground_A')
  await expect.element(users).toHaveTextContent('User_Transport_A')
  await users.click()
  await page.getByRole('treeitem', { name: 'آبزیرزمینی' }).click()

  // The click takes away User_Ground_A, which was already chosen. Surface_Rain_C survives although
  // 'User' is the only domain passed in, so an edit must not rebuild the text from the tree alone.
  expect(JSON.parse(access.value)).toEqual(['Surface_Rain_C', 'User_Transport_A'])
})

it('shows the rights that another post brings, and takes all of a subject when it is cleared', async () => {
  const access = await show('Surface_Rain_C', 'User_Transport_A')
  access.value = '["Surface_Rain_C","User_All_A","User_Transport_A"]'
  await expect.element(users).toHaveTextContent('تمامی کاربران و دسترسیها، User_Transport_A')
  await page.getByRole('button', { name: 'پاک کردن' }).click()

  expect(JSON.parse(access.value)).toEqual(['Surface_Rain_C'])
})
