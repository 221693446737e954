/*
 * Opens the account page through a router and against a fake server, and checks what it shows and
 * offers when the record cannot be loaded, does not exist or holds more rights than the
 * administrator. The stores are filled before the page renders. The server reads the shared
 * `answer` anew at each request, so a test can replace it between a failed request and its
 * repetition.
 */
import { beforeEach, expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { RouterView } from 'vue-router'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { useAppStore } from '@/core/page/appStore'
import { useModelStore } from '@/core/page/modelStore'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { routerTo } from '@/ui/record/testScreen.testing'
import '@/ui/styles/index.css'
import User from './User.vue'

const button = (name: string) => page.getByRole('button', { name, exact: true })
const Tokens = [{ id: 12, description: { manufacturer: 'Samsung', model: 'A54' } }]

let answer: FakeAnswer
async function open(id: number) {
  startFakeServer(() => ({ ...answer }))
  useRequestStore().$patch({ User: { id: 7, access: ['User_Surface_A'] }, Token: '1|secret' })
  // The stored row lacks `access`, so the page knows a name before the server answers, but not
  // what the account may do.
  const { access, ...row } = fakeUser
  useModelStore().User = row
  useAppStore().Mounted = true
  const router = routerTo({ app_user: User })
  await router.push(`/user?id=${id}`)
  await render(RouterView, { global: { plugins: [router] } })
}

beforeEach(() => {
  // Without this reset, the answer of one test would still serve the next.
  answer = { status: 500 }
})

it('says of what it could not ask for that it is not known, and asks once more', async () => {
  await open(3)
  await expect.element(page.getByRole('heading', { name: 'مریم کاظمی' })).toBeVisible()
  await expect.element(page.getByText('اطلاعات حساب موجود نیست')).toBeVisible()
  await expect.element(page.getByText('دستگاه متصلی یافت نشد')).not.toBeInTheDocument()
  await expect.element(button('غیرفعال کردن')).not.toBeInTheDocument()

  answer = { body: { Model: { ...fakeUser, Tokens } } }
  await button('تلاش دوباره').click()
  await expect.element(page.getByText('Samsung - A54')).toBeVisible()
  await expect.element(button('غیرفعال کردن')).toBeVisible()
})

it('has words for an account that does not exist', async () => {
  answer = { status: 404 }
  await open(99)
  await expect.element(page.getByText('اطلاعات حساب موجود نیست')).toBeVisible()
})

it('offers nothing on the account of somebody who may do more, whatever the list has told', async () => {
  // Only this answer tells of User_All_A. By the rule of mayManage, a confirmed account with that
  // right is out of reach for the signed-in holder of User_Surface_A.
  answer = { body: { Model: { ...fakeUser, access: ['User_All_A'], Tokens } } }
  await open(3)
  await expect.element(page.getByText('دسترسی لازم برای تغییر نقش را ندارید')).toBeVisible()
  for (const name of ['غیرفعال کردن', 'ویرایش اطلاعات کاربر', 'حذف دسترسی'])
    await expect.element(button(name)).not.toBeInTheDocument()
})
