/*
 * Drives the page for a user's sources while each test decides how and when the catalogue under
 * '/sources' is answered; every other path gets the account with its two grants. What the page
 * saves is read from the requests that the fake server has recorded.
 */
import { expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { RouterView } from 'vue-router'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { useAppStore } from '@/core/page/appStore'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { prepareDevice, routerTo } from '@/ui/record/testScreen.testing'
import '@/ui/styles/index.css'
import UserSourceAccess from './UserSourceAccess.vue'

const button = (name: string) => page.getByRole('button', { name, exact: true })
const list = (name: string) => page.getByRole('combobox', { name })

const station = { id: 5, name: 'گلمکان', type: 13, study: 4701, updated_at: '2025-01-01' }
const sources = [
  { type: 'Rain', sources: [5] },
  { type: 'Snow', sources: null },
]

/** On a new device, as somebody who manages surface water. */
async function open(catalogue: () => FakeAnswer | Promise<FakeAnswer>) {
  const sent = startFakeServer(async ({ path }) =>
    path === '/sources' ? catalogue() : { body: { Model: { ...fakeUser, sources } } },
  )
  await prepareDevice()
  useRequestStore().User = { id: 7, access: ['User_Surface_A'] }
  useAppStore().Mounted = true
  const router = routerTo({ app_user_source: UserSourceAccess })
  await router.push('/user/source?id=3')
  await render(RouterView, { global: { plugins: [router] } })
  // Gives a function and not a list, so that polling sees later requests too. It collects the
  // Surface part of each SourceAccessed request in the order sent, so a second save adds a second
  // entry.
  return () =>
    sent.flatMap(({ fields }) =>
      fields.action === 'SourceAccessed' ? JSON.parse(String(fields.sources)).Surface : [],
    )
}

it('waits for the catalogue in sight, and has all else saved meanwhile', async () => {
  // Becomes the resolver of the latest catalogue request, which stays pending until the test calls
  // it.
  let answer: (given: FakeAnswer) => void = () => {}
  let asked = 0
  const saved = await open(() => {
    asked++
    return new Promise(resolve => (answer = resolve))
  })
  await expect.element(page.getByText('در حال دریافت فهرست ایستگاه‌ها و منابع...')).toBeVisible()
  await expect.element(list('لیست ایستگاههای بارانسنجی')).not.toBeInTheDocument()
  await expect.poll(() => asked).toBe(1)
  await button('تایید و فعالسازی').click()

  answer({ status: 500 })
  // The save was pressed while the catalogue was still pending. The grants go out as the account
  // had them, and Storage, which the account does not mention, as an empty list.
  await expect.poll(saved).toMatchObject([{ Rain: [5], Snow: null, Storage: [] }])
  await button('تلاش دوباره').click()
  await expect.poll(() => asked).toBe(2)
  // The second request has to be counted before this call: until then `answer` still belongs to
  // the first promise, which is settled and would ignore it.
  answer({ body: [station] })
  await expect.element(list('لیست ایستگاههای بارانسنجی')).toHaveTextContent('گلمکان')
})

it('opens a list that allows nothing to all, and closes it again', async () => {
  const saved = await open(() => ({ body: [station] }))
  await expect.element(list('لیست ایستگاههای برفسنجی')).toHaveTextContent('موردی انتخاب نشده است')
  await button('تمام ایستگاههای برفسنجی').click()
  await expect.element(list('لیست ایستگاههای برفسنجی')).toHaveTextContent('تمام ایستگاههای برفسنجی')
  await button('تایید و فعالسازی').click()
  await expect.poll(saved).toMatchObject([{ Snow: [] }])

  await button('هیچ کدام').click()
  await button('تایید و فعالسازی').click()
  // The account began with null for Snow, which allows nothing; the first save opened it with an
  // empty list and the second brings null back.
  await expect.poll(saved).toMatchObject([{ Snow: [] }, { Snow: null }])
})
