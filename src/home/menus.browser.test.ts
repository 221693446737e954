/*
 * Opens the submenus through the real router and checks which tiles the rights leave, what a tile
 * without a target does, and that the routes in `menus` exist. `MenuScreen` gets no props, so
 * `openMenu` has to set the user and the route before it renders.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { router } from '@/appRouter.testing'
import { routeTo, type RouteName } from '@/core/page/routeTo'
import { toasts } from '@/core/page/toast'
import { loadPage } from '@/core/page/loadPage.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { menus } from './menus'
import MenuScreen from './MenuScreen.vue'

beforeEach(loadPage)

async function openMenu(name: RouteName, access: string[], rule = 'AEIA_E') {
  useRequestStore().User = { id: 3, rule, access }
  await router.push(routeTo(name))
  return render(MenuScreen, { global: { plugins: [router] } })
}
const titles = () => [...document.querySelectorAll('.tile b')].map(title => title.textContent)

it('shows the tiles that the rights open, and every caption', async () => {
  await openMenu('app_ground', ['Quality_Well_C'])

  expect(titles()).toEqual(['کیفی - چاه'])
  // No tile of this group is open to the user, yet its caption stays.
  await expect.element(page.getByRole('heading', { name: 'انتخابی - کمی' })).toBeVisible()
  await expect.element(page.getByRole('heading', { name: 'انتخابی - کیفی' })).toBeVisible()
})

it('gives every tool to whoever manages one kind, and a curator no studies', async () => {
  const { unmount } = await openMenu('app_tools_index', ['Surface_Tool_A'])
  expect(titles()).toHaveLength(9)
  // `titles` searches the whole document, so the first menu must go before the next is opened.
  unmount()

  // Both rights are given on purpose: the post of a curator outweighs them here.
  await openMenu('app_studies', ['Surface_Rain_C', 'Ground_Pump_C'], 'AEIA_C')
  expect(titles()).toEqual([])
})

it('says that a tile leads nowhere yet', async () => {
  toasts.length = 0
  await openMenu('app_censuses', ['Amar_Well_C'])
  await page.getByRole('link', { name: 'سد' }).click()

  await vi.waitFor(() => expect(toasts.map(({ text }) => text)).toEqual(['این گزینه موقتاْ غیر فعال است']))
  // The tap is answered by the toast alone, and the route stays where it was.
  expect(router.currentRoute.value.name).toBe('app_censuses')
})

it('names existing routes only', () => {
  const links = Object.values(menus).flatMap(({ groups }) => groups.flatMap(({ entries }) => entries))
  // Comparing with an empty list, rather than counting, makes a failure print the entries at
  // fault.
  expect(links.filter(({ route }) => !router.hasRoute(route))).toEqual([])
})
