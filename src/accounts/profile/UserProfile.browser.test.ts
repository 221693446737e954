/*
 * Checks that the profile changes its pictures only by what the server answers, also while another
 * request is running. The fake server leaves each request open until a test calls answer, so a
 * test can look at the screen in between. Both tests first occupy the request store with '/other',
 * then act on a picture, and end '/other' before they expect the picture's own request.
 */
import { beforeEach, expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { RouterView } from 'vue-router'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { routerTo } from '@/ui/record/testScreen.testing'
import '@/ui/styles/index.css'
import UserProfile from './UserProfile.vue'

const photo = new File(['x'], 'me.png', { type: 'image/png' })
const upload = page.getByRole('button', { name: 'بارگذاری' })

const title = page.getByRole('heading', { level: 1 })

beforeEach(() => localStorage.clear())

/** With one picture. */
async function openProfile() {
  // Each request puts its own resolver here. The function returned below reads the variable when
  // it is called and so ends the latest request; handing out the variable itself would fix it to
  // this empty function.
  let answer: (given: FakeAnswer) => void = () => {}
  const sent = startFakeServer(() => new Promise(resolve => (answer = resolve)))
  const request = useRequestStore()
  // Only keys that begin with "avatar" count as pictures, so the card is left out and the title
  // says 1 / 1.
  request.$patch({ User: { ...fakeUser, docs: { avatar_1: 'a.png', card: 'b.png' } }, Token: '1|secret' })
  const router = routerTo({ app_profile: UserProfile })
  await router.push('/profile')
  const { container } = await render(RouterView, { global: { plugins: [router] } })
  await expect.element(title).toHaveTextContent('1 / 1')
  return { sent, request, container, answer: (given: FakeAnswer) => answer(given) }
}

it('keeps a chosen picture until it was really sent, and then counts the pictures', async () => {
  const { sent, request, container, answer } = await openProfile()
  const input = container.querySelector<HTMLInputElement>('input[type=file]')
  if (!input) throw new Error('No way to choose a picture.')
  await userEvent.upload(input, photo)
  await expect.element(upload).toBeVisible()

  const other = request.apiRequest('/other') // takes the road before the button knows
  // Dispatched directly, the click reaches the button at once, without the checks that a locator's
  // click waits for.
  upload.element().dispatchEvent(new MouseEvent('click', { bubbles: true }))
  // The one request is '/other'; the upload was not sent, and the button must stay for another
  // try.
  await expect.poll(() => sent.length).toBe(1)
  await expect.element(upload).toBeVisible()
  answer({ body: {} })
  await other

  await upload.click()
  const docs = { avatar_1: 'a.png', avatar_2: 'c.png' }
  answer({ body: { Model: { ...fakeUser, docs } } })
  await expect.element(title).toHaveTextContent('1 / 2')
  expect(sent.map(({ path }) => path).slice(1)).toEqual([expect.stringContaining('update-avatar')])
  await expect.element(upload).not.toBeInTheDocument()
})

it('deletes a picture once the request that runs has ended', async () => {
  const { sent, request, answer } = await openProfile()
  const other = request.apiRequest('/other')
  await page.getByRole('button', { name: 'گزینه‌های تصویر' }).click()
  await page.getByRole('menuitem', { name: 'حذف تصویر' }).click()
  await expect.element(title).toHaveTextContent('در حال حذف تصویر')
  answer({ body: {} })
  await other

  // The wait has to come before the answer, which would otherwise resolve '/other' a second time,
  // without any effect.
  await expect.poll(() => sent.at(-1)?.fields).toEqual({ avatar: 'avatar_1' })
  answer({ body: { Model: { ...fakeUser, docs: {} } } })
  await expect.element(title).toBeEmptyDOMElement()
})
