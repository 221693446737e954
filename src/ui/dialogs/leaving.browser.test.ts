/*
 * Tests how a form holds the user back, with the real router and the browser's own history.
 * `FormScreen` carries a guard from `useModal`, its question and several layers that can lie over
 * it; refs of the module switch these on and tell whether anything is unsaved. A step back should
 * first close the topmost layer, then leave full screen, and only then raise the question. Each
 * test begins on `/form` with `/elsewhere` right behind it, and is led off the form before the
 * screen is unmounted.
 */
import { afterEach, beforeEach, expect, it } from 'vitest'
import { render, type RenderResult } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { defineComponent, h, nextTick, ref } from 'vue'
import { RouterView } from 'vue-router'
import { router } from '@/appRouter.testing'
import { useAppStore } from '@/core/page/appStore'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { useGuard } from '@/core/routes/useGuard'
import { sleep } from '@/core/values/sleep'
import ChoiceButton from '@/ui/forms/ChoiceButton.vue'
import MenuButton from '@/ui/look/MenuButton.vue'
import PictureLayer from '@/ui/look/PictureLayer.vue'
import '@/ui/styles/index.css'
import SaveModal from './SaveModal.vue'
import { openDialog } from './useDialogs'
import { useModal } from './useModal'
import VerifyModal from './VerifyModal.vue'

const isPictureShown = ref(false)
const isSending = ref(false)
const isUnsaved = ref(true)
/**
 * Set by the setup of `FormScreen`, so the tests can use the guard of the form that stands now.
 */
let guard: ReturnType<typeof useModal>
let screen: RenderResult<object>

const FormScreen = defineComponent(() => {
  guard = useModal({ isUnsaved: () => isUnsaved.value })
  guard.BackUrl.value = '/menu'
  return () => [
    h('div', { style: { height: '3000px' } }),
    h(MenuButton, { icon: 'filter', label: 'مرتب سازی' }, () => 'فهرست'),
    h(ChoiceButton, { caption: 'یخبندان', choices: [{ id: 1, value: '1', label: 'دارد' }] }),
    h(VerifyModal, { ModalId: 'Review', TitleText: 'بررسی گزارش', isLoading: isSending.value }),
    isPictureShown.value &&
      h(PictureLayer, { label: 'تصویر', onClose: () => (isPictureShown.value = false) }),
    h(SaveModal, {
      ModalId: 'SaveModal',
      Options: { title: 'عدم ثبت تغییرات', accept_btn_txt: 'بلی، خروج', cancel_btn_txt: 'انصراف' },
      // Called without an address, so the guard chooses the target: `BackUrl`, unless the server
      // has named another.
      onAccepted: () => guard.RemoveSaveModal(),
    }),
  ]
})
const EmptyScreen = defineComponent(() => () => h('p'))
router.addRoute({ path: '/form', component: FormScreen, meta: { auth: true } })
router.addRoute({ path: '/menu', component: EmptyScreen, meta: { auth: true } })
router.addRoute({ path: '/elsewhere', component: EmptyScreen })
for (const name of ['answer', 'app_index', 'app_login'])
  router.addRoute({ path: `/${name}`, name, component: EmptyScreen })

let answer: FakeAnswer = {}
// The function reads `answer` at each request, so a test sets the next answer by assigning it,
// with the server already running.
startFakeServer(() => answer)
useGuard(router)

const question = page.getByRole('dialog', { name: 'عدم ثبت تغییرات' })
const place = () => router.currentRoute.value.path

beforeEach(async () => {
  useRequestStore().$patch({ User: { id: 7 }, Token: '1|secret' })
  // The order makes the history: one step back from `/form` leads to `/elsewhere`, two lead to
  // `/menu`. The user is set before, as two of these routes are marked `auth`.
  for (const path of ['/menu', '/elsewhere', '/form']) await router.push(path)
  screen = await render(RouterView, { global: { plugins: [router] } })
})
afterEach(async () => {
  // Leaves without a question, even with unsaved changes. Otherwise the form would still hold the
  // first `push` of the next test.
  await guard.RemoveSaveModal('/elsewhere')
  await screen.unmount()
})

/**
 * A step back, whoever has taken it: the browser's button, a swipe or the phone's key. Waits until the router is where
 * the browser is, whether the step was held or not.
 */
async function stepBack(steps = 1) {
  // `history.go` returns before the step is taken; `popstate` tells when it was.
  const isTaken = new Promise(resolve => addEventListener('popstate', resolve, { once: true }))
  history.go(-steps)
  await isTaken
  await expect.poll(() => location.pathname === place()).toBe(true)
}

it('asks at a step back and stays, at the same place of the form, until somebody answers', async () => {
  // The form is 3000px high, so there is something to scroll. A step that is held must not lose
  // this position.
  scrollTo(0, 900)
  // The second round shows that an answer doesn't use up the guard: the next step is held as well.
  for (let time = 0; time < 2; time++) {
    await stepBack()
    // This step meets a question that is already up and must not pass for an answer to it.
    await stepBack()
    await expect.element(question).toBeVisible()
    await question.getByRole('button', { name: 'انصراف' }).click()
    await expect.element(question).not.toBeInTheDocument()
    expect(place()).toBe('/form')
    expect(scrollY).toBe(900)
  }
})

it('first closes what lies over the form, one after the other, also without a session', async () => {
  const app = useAppStore()
  app.FullScreenMode = true
  await page.getByRole('button', { name: 'گزینه‌ها' }).click()
  await expect.element(page.getByRole('listbox')).toBeVisible()
  openDialog('Review')
  isPictureShown.value = true
  useRequestStore().Token = null

  // From the top down, the reverse of the order in which they were opened. Each step takes the
  // first off this list, and those left in it must still stand: after one step the dialog and the
  // list of choices, after two the list of choices alone.
  const layers = ['[aria-label="تصویر"]', '#Review', '[role="listbox"]']
  const open = () => layers.filter(layer => document.querySelector(layer))
  await expect.poll(open).toEqual(layers)
  while (layers.length) {
    await stepBack()
    layers.shift()
    await expect.poll(open).toEqual(layers)
    // Full screen lies below all the layers, so it lasts until the step after the last of them.
    expect(app.FullScreenMode).toBe(true)
  }
  await stepBack()
  await expect.poll(() => app.FullScreenMode).toBe(false)

  await page.getByRole('button', { name: 'مرتب سازی' }).click()
  await expect.element(page.getByRole('menu')).toBeVisible()
  await stepBack()
  await expect.element(page.getByRole('menu')).not.toBeInTheDocument()
  // Closing the menu has used up the step, so the question is left to the next one.
  await expect.element(question).not.toBeInTheDocument()
  await stepBack()
  await expect.element(question).toBeVisible()
  expect(place()).toBe('/form')
})

it('closes one layer for a step that has reached another screen', async () => {
  openDialog('Review')
  isPictureShown.value = true
  // Lets the layers just opened take effect before the step comes.
  await nextTick()
  await stepBack(2) // browsers skip what was added while nobody touched the page

  // Two entries of the history went by at once, yet it counts as one step: the picture on top
  // closes, and the dialog below it stays.
  expect(isPictureShown.value).toBe(false)
  await expect.element(page.getByRole('dialog', { name: 'بررسی گزارش' })).toBeVisible()
  expect(place()).toBe('/form')
})

it('leaves a dialog open while its request is under way', async () => {
  const review = page.getByRole('dialog', { name: 'بررسی گزارش' })
  openDialog('Review')
  isSending.value = true
  await expect.element(review).toBeVisible()
  await stepBack()
  await expect.element(review).toBeVisible()
  // The step is held by the dialog and isn't passed on to the form beneath, which would have
  // asked.
  await expect.element(question).not.toBeInTheDocument()

  isSending.value = false
  // The new `isLoading` has to reach the dialog first, or the step would still find it busy.
  await nextTick()
  await stepBack()
  await expect.element(review).not.toBeInTheDocument()
})

it('lets the user go without a question while nothing would be lost', async () => {
  const app = useAppStore()
  const before = app.OpenForms
  isUnsaved.value = false
  // The count follows at once, without waiting for a render: a form counts as open only while it
  // has something to lose.
  expect(app.OpenForms).toBe(before - 1)
  // `dispatchEvent` gives true as long as no listener prevents the event, so here nobody objects
  // to a reload.
  expect(dispatchEvent(new Event('beforeunload', { cancelable: true }))).toBe(true)

  openDialog('Review')
  await nextTick()
  // The layer still takes the first step, though the form itself would let the user go; the second
  // one leaves.
  await stepBack()
  expect(place()).toBe('/form')
  await stepBack()
  await expect.poll(place).toBe('/elsewhere')
  // The form was already out of the count, so its going must not take off another one.
  expect(app.OpenForms).toBe(before - 1)
  // The ref belongs to the module, and the other tests rely on a form with unsaved changes.
  isUnsaved.value = true
})

it.each([false, true])('is no open form once it is taken away under its question, long: %s', async isLong => {
  const app = useAppStore()
  // Plain numbers taken before the second form is mounted, so they don't move with the store.
  // `FormScreen` is already counted in them.
  const { OpenForms, LongForms } = app
  const Form = defineComponent(() => (useModal({ isLong }), () => h('p')))
  const form = await render(Form, { global: { plugins: [router] } })
  // A long form counts in both: with `isLong` true each number rises by one, with false
  // `LongForms` stays.
  expect(app).toMatchObject({ OpenForms: OpenForms + 1, LongForms: LongForms + Number(isLong) })
  // Unmounted without any navigation, so the counts must be put right by the end of the component
  // and not by leaving the route.
  await form.unmount()
  expect(app).toMatchObject({ OpenForms, LongForms })
})

it('asks before a navigation and before a reload, and leaves on "yes"', async () => {
  // Turned round: true means that a listener has prevented the event and the browser would ask.
  const reload = () => !dispatchEvent(new Event('beforeunload', { cancelable: true }))
  expect(reload()).toBe(true)
  // A push that the guard refuses still resolves, so this neither hangs nor throws.
  await router.push('/elsewhere')
  expect(place()).toBe('/form')

  await question.getByRole('button', { name: 'بلی، خروج' }).click()
  // "Yes" leads to `BackUrl`, not to the `/elsewhere` that was asked for.
  await expect.poll(place).toBe('/menu')
  expect(reload()).toBe(false)
})

it.each<{ answer: FakeAnswer; to: string; because: string }>([
  { answer: { body: { goto: 'answer' } }, to: '/answer', because: 'the server names a screen' },
  { answer: { status: 401 }, to: '/app_login', because: 'the server has ended the session' },
])('asks nobody and stays when $because, and leads to $to once it is left', async ({ to, ...given }) => {
  answer = given.answer
  await useRequestStore().apiRequest('/sources')
  // Gives a wrong navigation the time to happen; checked at once, the path would be `/form` in any
  // case.
  await sleep(50)
  expect(place()).toBe('/form')
  await expect.element(question).not.toBeInTheDocument()

  // No address is given, and what the server has asked for meanwhile comes before the `/menu` of
  // `BackUrl`.
  await guard.RemoveSaveModal()
  expect(place()).toBe(to)
})
