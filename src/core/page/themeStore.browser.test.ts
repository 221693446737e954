/*
 * Runs the theme store against a real page and a fake phone, and compares the page's data
 * attributes, the local storage and the recorded plugin calls. Each test gets a fresh Pinia and
 * empty storage.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { useDeviceStore } from '@/core/device/deviceStore'
import { startFakePhone } from '@/core/device/fakePhone.testing'
import { palettes } from './palettes'
import { useThemeStore } from './themeStore'

const done = () => undefined
const calls = startFakePhone({
  SystemBars: { setStyle: done },
  Setting: { setStatusBar: done, setNavigationBar: done },
})
const page = document.documentElement.dataset

beforeEach(() => {
  localStorage.clear()
  // Empties the list in place, since the fake phone goes on recording into this same array.
  calls.splice(0)
  setActivePinia(createPinia())
})

it('brings back what the user chose, and mends what it does not know', async () => {
  localStorage.setItem('theme', 'dark')
  // Every object inherits a property of this name, so a plain lookup in the palettes would find
  // something. Only their own keys count, and blue takes its place.
  localStorage.setItem('ThemeColor', 'constructor')
  const theme = useThemeStore()
  await theme.initTheme()

  expect(page).toMatchObject({ theme: 'dark', color: 'blue' })
  expect(localStorage.getItem('ThemeColor')).toBe('blue')

  await theme.changeTheme()
  await theme.changeColor('red')
  expect(page).toMatchObject({ theme: 'light', color: 'red' })
  expect([localStorage.getItem('theme'), localStorage.getItem('ThemeColor')]).toEqual(['light', 'red'])
  expect([theme.TempColor, theme.LoadingColor]).toEqual([palettes.red, '/img/loading/red.gif'])
  expect(calls).toEqual([])
})

it("matches the phone's bars, also to the backdrop of a single screen", async () => {
  useDeviceStore().isNative = true
  const theme = useThemeStore()
  await theme.changeColor('green')
  // Takes out the calls made for green, so that `calls` holds only those of the next change.
  const light = calls.splice(0)
  await theme.changeStatus('dark')

  expect(light.at(-1)).toEqual(['Setting.setNavigationBar', { color: '#ffffff', dark: true }])
  expect(calls).toEqual([
    ['SystemBars.setStyle', { style: 'DARK', bar: 'StatusBar' }],
    ['SystemBars.setStyle', { style: 'DARK', bar: 'NavigationBar' }],
    ['Setting.setStatusBar', { color: '#0c2f20', dark: false }],
    ['Setting.setNavigationBar', { color: '#0c2f20', dark: false }],
  ])
  // The mode given to `changeStatus` colours the bars only; the user's choice stays.
  expect(theme.Display).toBe('light')
})
