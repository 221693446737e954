import axios, { AxiosError, type AxiosResponse } from 'axios'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it } from 'vitest'
import { render, type RenderResult } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { defineComponent, h, ref } from 'vue'
import { RouterView } from 'vue-router'
import { router } from '@/appRouter.testing'
import { useAppStore } from '@/core/page/appStore'
import { useRequestStore } from '@/core/request/requestStore'
import '@/ui/styles/index.css'
import SaveModal from './SaveModal.vue'
import { useModal } from './useModal'

const sending = ref(false)
let guard: ReturnType<typeof useModal>
let screen: RenderResult<object>

const FormScreen = defineComponent(() => {
  guard = useModal(sending)
  guard.BackUrl.value = '/menu'
  return () => [
    h('div', { style: { height: '3000px' } }),
    h(SaveModal, {
      ModalId: 'SaveModal',
      Options: { title: 'عدم ثبت تغییرات', accept_btn_txt: 'بلی، خروج', cancel_btn_txt: 'انصراف' },
      onAccepted: () => guard.RemoveSaveModal(),
    }),
  ]
})
const EmptyScreen = defineComponent(() => () => h('p'))
router.addRoute({ path: '/form', component: FormScreen })
for (const path of ['/menu', '/elsewhere']) router.addRoute({ path, component: EmptyScreen })
for (const name of ['answer', 'app_index'])
  router.addRoute({ path: `/${name}`, name, component: EmptyScreen })

let answer: Pick<AxiosResponse, 'status' | 'data'>
axios.defaults.adapter = async config => {
  const response = { ...answer, config, headers: {}, statusText: '' }
  if (answer.status < 400) return response
  throw new AxiosError('', undefined, config, {}, response)
}

const question = page.getByRole('dialog', { name: 'عدم ثبت تغییرات' })
const place = () => router.currentRoute.value.path

beforeEach(async () => {
  const pinia = createPinia()
  setActivePinia(pinia)
  sending.value = false
  await router.push('/elsewhere')
  await router.push('/form')
  screen = await render(RouterView, { global: { plugins: [pinia, router] } })
})
afterEach(async () => {
  await guard.RemoveSaveModal('/elsewhere')
  await screen.unmount()
})

it('asks at every step back and stays, at the same place of the form', async () => {
  scrollTo(0, 900)
  for (let step = 0; step < 2; step++) {
    history.back()
    await expect.element(question).toBeVisible()
    await question.getByRole('button', { name: 'انصراف' }).click()
    await expect.element(question).not.toBeInTheDocument()
    expect(place()).toBe('/form')
    expect(scrollY).toBe(900)
  }
})

it('ends full screen before it asks', async () => {
  const app = useAppStore()
  app.FullScreenMode = true
  history.back()
  await expect.poll(() => app.FullScreenMode).toBe(false)
  await expect.element(question).not.toBeInTheDocument()
})

it('asks before a navigation and before a reload, and leaves on "yes"', async () => {
  const reload = () => !dispatchEvent(new Event('beforeunload', { cancelable: true }))
  expect(reload()).toBe(true)
  await router.push('/elsewhere')
  expect(place()).toBe('/form')

  await question.getByRole('button', { name: 'بلی، خروج' }).click()
  await expect.poll(place).toBe('/menu')
  expect(reload()).toBe(false)
})

it.each([
  { status: 200, data: { goto: 'answer' }, to: 'answer', because: 'the answer names a screen' },
  { status: 401, data: {}, to: 'app_index', because: 'the server has ended the session' },
])('follows the answer to $to once the record is safe: $because', async ({ status, data, to }) => {
  answer = { status, data }
  const request = useRequestStore()
  request.Token = '1|token'
  sending.value = true

  await request.apiRequest('/evaporations/store', 'post', {}, false, undefined, undefined, async () => {
    await new Promise(resolve => setTimeout(resolve, 50)) // as long as the device takes to write
    expect(place()).toBe('/form')
    await guard.RemoveSaveModal()
    sending.value = false
  })

  await expect.poll(() => router.currentRoute.value.name).toBe(to)
  await expect.element(question).not.toBeInTheDocument()
})
