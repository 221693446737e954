/*
 * Tests the home screen in a browser: the tiles of its menu, the fetching of the catalogue,
 * signing out and the slider. The stores are filled directly and the server is a fake one that
 * records its requests in `sent`, so a test can tell what left the device and in which order.
 * Navigation is stubbed for the whole run, and the tests look at the route that was asked for.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, ref } from 'vue'
import { router } from '@/appRouter.testing'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { useUserStore } from '@/core/account/userStore'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useModelStore } from '@/core/page/modelStore'
import { toasts } from '@/core/page/toast'
import { useQueueStore } from '@/core/queue/queueStore'
import { startFakeServer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import type { Station } from '@/core/values/accountAnswer'
import { sleep } from '@/core/values/sleep'
import type { UserRecord } from '@/core/values/userRecord'
import { useSourceStore } from '@/reference/sourceStore'
import '@/ui/styles/index.css'
import AppHome from './AppHome.vue'
import { slides } from './content'
import ImageSlider from './ImageSlider.vue'
import MainHeader from './MainHeader.vue'
import MenuIcons from './MenuIcons.vue'
import SideMenu from './SideMenu.vue'
import SignOut from '@/accounts/SignOut.vue'

/**
 * Resolves without navigating. `mockClear` before each test forgets the calls but keeps this stub.
 */
const push = vi.spyOn(router, 'push').mockResolvedValue()
/**
 * Tests that start a server of their own must assign it here, because `paths` and `fetched` read
 * the variable when they are called.
 */
let sent: ReturnType<typeof startFakeServer>

beforeEach(() => {
  localStorage.clear()
  push.mockClear()
  sent = startFakeServer(() => ({ status: 500 }))
  useRequestStore().Token = '3|secret'
})

const showMenu = (user: Partial<UserRecord> = {}) => {
  useRequestStore().User = { ...fakeUser, ...user }
  return render(MenuIcons, { global: { plugins: [router] } })
}
/**
 * Reads the document at once, without waiting. After a change in a store it belongs inside
 * `vi.waitFor`, as the redraw comes later.
 */
const titles = () => [...document.querySelectorAll('.tile b')].map(title => title.textContent)

describe('the home menu', () => {
  // In the order of the menu. The last one, support, comes after the tile for users, which is why
  // the next test slices the list before it.
  const forEveryExpert = [
    'آزمایشگاه',
    'پیش بینی هوا',
    'گزارش ارسال نشده',
    'ایستگاههای آنلاین',
    'پشتیبان سامانه',
  ]

  it('offers an expert the screens that the rights open', async () => {
    await showMenu()
    expect(titles()).toEqual(forEveryExpert)

    // Changes the rights under a mounted menu, so this also proves that the tiles follow the store
    // without a new render.
    useRequestStore().User = { ...fakeUser, access: ['Surface_Rain_C', 'User_All_V'] }
    await vi.waitFor(() =>
      expect(titles()).toEqual([
        'آبهای سطحی',
        ...forEveryExpert.slice(0, 4),
        'کاربران سامانه',
        'پشتیبان سامانه',
      ]),
    )
  })

  it('stands, whatever the server calls the post', async () => {
    // The cast gets a number past the type, as an answer of the server isn't bound to it.
    await showMenu({ rule: 7 as never })
    expect(titles()).toEqual(forEveryExpert)
  })

  it('offers a curator the own stations, and hands the chosen one to its form', async () => {
    const bridge = { id: 1, type: 22, name: 'پل سفید' }
    // One station for each case: a name of its own, an empty name with the type as text, which
    // falls back to the name of the type, and a type without daily readings, which gets no tile in
    // spite of its name. The flood tile comes from the first one, of type 22.
    useUserStore().Stations = [
      bridge,
      { id: 2, type: '13', name: '' },
      { id: 3, type: 14, name: 'گردنه' },
    ] satisfies Station[]
    await showMenu({ rule: 'AEIA_C' })
    expect(titles()).toEqual(['پل سفید', 'بارانسنج معمولی', 'ثبت سیلاب', 'پیش بینی هوا', 'پشتیبان سامانه'])

    await page.getByRole('link', { name: 'پل سفید' }).click()
    // The whole station is put into the store, since the route carries nothing but its name.
    expect(useModelStore().Station).toEqual(bridge)
    expect(push).toHaveBeenCalledWith({ name: 'app_curators_hydrometry' })
  })

  it.each<{ lacks: Partial<UserRecord>; says: string }>([
    { lacks: { rule_verified_at: null }, says: 'نقش شما در سامانه تایید نشده است' },
    { lacks: { rule: null }, says: 'نقش شما در سامانه تعریف نشده است' },
    { lacks: { company: null }, says: 'اطلاعات شما در سامانه ناقص است' },
    { lacks: { deleted_at: '2025-01-01' }, says: 'دسترسی برای شما تعریف نشده است' },
  ])('says "$says" in place of the tiles', async ({ lacks, says }) => {
    // The right to `Surface_Rain_C` would open a tile, so an empty menu shows that the missing
    // detail outweighs the rights.
    await showMenu({ access: ['Surface_Rain_C'], ...lacks })

    await expect.element(page.getByText(says)).toBeVisible()
    expect(titles()).toEqual([])
  })
})

it('fetches the catalogue whenever the office has granted it or the device has dropped it', async () => {
  // Storage is cleared before each test, so the device needs its id again before `AppHome` is
  // drawn.
  localStorage.setItem('_capuid', 'phone-1')
  const DeviceSecret = 'AAECAwQFBgcICQoLDA0ODzplMfwRglpRAMIiQWabAz8=' // issued to that device
  // Used up by the first request for the catalogue, which gets 403. Later ones pop undefined from
  // the empty list and are not refused.
  const statuses = [403]
  sent = startFakeServer(({ path }) => ({ status: path === '/sources' ? statuses.pop() : 200, body: [] }))
  useRequestStore().$patch({ User: fakeUser, Token: '3|secret', DeviceSecret })
  await render(AppHome, { global: { plugins: [router] } })
  const fetched = () => sent.filter(({ path }) => path === '/sources').length
  await vi.waitFor(() => expect(useSourceStore().SourceState).toBe('missing'), 5000)
  // The refusal hasn't led to another attempt by itself.
  expect(fetched()).toBe(1)

  // Stands for newly kept grants and sets off the second fetch.
  useUserStore().GrantsKept++
  await vi.waitFor(() => expect(useSourceStore().SourceUpdatedAt).not.toBeNull(), 5000)
  await useDatabaseStore().deleteDatabase({ queue: 'all' })
  // Three in all: the refused one, the one after the grant, and the one after the database was
  // deleted.
  await vi.waitFor(() => expect(fetched()).toBe(3), 5000)
})

describe('signing out', () => {
  // `SignOut` hands its function to the default slot and leaves the button to its user, so the
  // test draws one.
  const show = () =>
    render(SignOut, {
      slots: { default: ({ signOut }: { signOut: () => void }) => h('button', { onClick: signOut }, 'خروج') },
    })
  const leave = page.getByRole('button', { name: 'خروج', exact: true })
  const paths = () => sent.map(({ path }) => path)

  it('asks first while work of the user lies on the device, and says what is deleted', async () => {
    // The 4 unsent items are told apart in the question: 1 report, 2 days and 1 unfinished task.
    useUserStore().countUnsent = async () => 4
    useQueueStore().countKept = async () => ({ reports: 1, days: 2 })
    await show()
    await leave.click()
    const question = page.getByRole('dialog', { name: 'خروج از حساب کاربری' })
    for (const loss of ['1 گزارش ارسال نشده', '1 کار ناتمام', '2 روز ثبت شده از عملکرد شما'])
      await expect.element(question).toHaveTextContent(loss)

    await question.getByRole('button', { name: 'انصراف' }).click()
    // Neither asking nor cancelling may reach the server.
    expect(paths()).toEqual([])

    await leave.click()
    await question.getByRole('button', { name: 'خروج و حذف' }).click()
    await vi.waitFor(() => expect(paths()).toEqual(['/logout']))
  })

  it('asks too when the queue cannot be read, since it may hold work', async () => {
    useUserStore().countUnsent = () => Promise.reject(new Error('damaged'))
    await show()
    await leave.click()

    await expect.element(page.getByRole('dialog', { name: 'خروج از حساب کاربری' })).toBeVisible()
    expect(paths()).toEqual([])
  })

  it('leaves the focus on the button of the menu where it was asked from', async () => {
    useUserStore().countUnsent = async () => 2
    // Takes the place of the parent that holds the menu open: the header sets it, and the menu may
    // reset it.
    const isOpen = ref(false)
    const menu = () => [
      h(MainHeader, { onNavClick: () => (isOpen.value = true) }),
      h(SideMenu, { modelValue: isOpen.value, 'onUpdate:modelValue': value => (isOpen.value = value) }),
    ]
    await render(menu, { global: { plugins: [router] } })
    const button = page.getByRole('button', { name: 'فهرست' })
    await button.click()
    await leave.click()
    await page.getByRole('button', { name: 'انصراف' }).click()
    await expect.element(leave).toHaveFocus()
    // Closes the menu after the dialog has gone, so the focus has to go back a second step, to the
    // button that opened the menu.
    await userEvent.keyboard('{Escape}')

    await expect.element(button).toHaveFocus()
  })

  describe('on a slow line', () => {
    // Holds the release of the latest request. It starts as a function that does nothing, so
    // calling it early does no harm.
    let answer = () => {}
    beforeEach(() => {
      // Each request stays open until `answer` is called, and a new request replaces the function
      // of the one before.
      sent = startFakeServer(() => new Promise(resolve => (answer = () => resolve({ status: 500 }))))
      useRequestStore().Token = '3|secret'
      useUserStore().countUnsent = async () => 0
      // Deliberately not awaited: it keeps the line busy, and signing out has to wait behind it.
      useRequestStore().apiRequest('/sources')
    })
    // Releases a request that is still open, so that it doesn't hang on into the next test.
    afterEach(() => answer())

    it('asks nothing when everything has been sent, but waits for another request to end', async () => {
      await show()
      await leave.click()
      // Ends `/sources`, after which `/logout` may go out. That one stays open until the test is
      // over.
      answer()

      await vi.waitFor(() => expect(paths()).toEqual(['/sources', '/logout']), 5000)
    })

    it('is taken back by whoever leaves while it waits, and says so', async () => {
      const { unmount } = await show()
      await leave.click()
      await unmount()
      answer()
      // That no request follows can't be waited for as an event, so the test gives a late one time
      // to show up.
      await sleep(1200)

      expect(paths()).toEqual(['/sources'])
      expect(toasts.map(({ text }) => text)).toContain('خروج انجام نشد و شما همچنان در حساب خود هستید')
    })

    it('asks about what was queued while it waited', async () => {
      await show()
      await leave.click()
      // The count was 0 when the button was clicked. The question can appear only if it is taken
      // again after the wait.
      useUserStore().countUnsent = async () => 2
      answer()

      await expect.element(page.getByRole('dialog', { name: 'خروج از حساب کاربری' })).toBeVisible()
      expect(paths()).toEqual(['/sources'])
    })

    it('keeps its menu until the answer, once it is on its way', async () => {
      const isOpen = ref(true)
      const menu = () =>
        h(SideMenu, { modelValue: isOpen.value, 'onUpdate:modelValue': value => (isOpen.value = value) })
      // Ends `/sources` beforehand, so here the sign-out itself is the request that hangs.
      answer()
      await render(menu, { global: { plugins: [router] } })
      await leave.click()
      await vi.waitFor(() => expect(paths()).toEqual(['/sources', '/logout']), 5000)
      // Must not close the menu while `/logout` is open. Once that is answered with 500, the
      // button returns and the same key closes the menu.
      await userEvent.keyboard('{Escape}')
      await expect.element(page.getByText('در حال خروج...')).toBeVisible()
      answer()

      await expect.element(leave).toBeVisible()
      await userEvent.keyboard('{Escape}')
      await expect.element(leave).not.toBeInTheDocument()
    })
  })
})

it('turns the slides round and round', async () => {
  await render(ImageSlider)
  // The other slides are in the document too, but inert, so the one without that attribute is in
  // view.
  const shown = () => document.querySelector('.slide:not([inert]) h2')?.textContent

  expect(shown()).toBe(slides[0]?.title)
  await page.getByRole('button', { name: 'قبلی' }).click()
  // Going back from the first slide and on from the last covers both ends of the round.
  await vi.waitFor(() => expect(shown()).toBe(slides.at(-1)?.title))
  await page.getByRole('button', { name: 'بعدی' }).click()
  await vi.waitFor(() => expect(shown()).toBe(slides[0]?.title))
})
