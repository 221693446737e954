/*
 * Holds the light or dark mode and the palette, and carries each change to three places: the refs,
 * the local storage and the data attributes of the root element. The phone's bars follow last,
 * because their colours are worked out from the refs. `initTheme` takes the stored values through
 * the same steps as a change by the user, which also writes a valid value over an unknown one.
 */
import { defineStore } from 'pinia'
import { ref } from 'vue'
import { useDeviceStore } from '@/core/device/deviceStore'
import { attempt } from '@/core/values/attempt'
import { palettes, type Palette, type PaletteName } from './palettes'

export type DisplayMode = 'light' | 'dark'

const colors = Object.keys(palettes) as PaletteName[]

/** Light or dark, and the palette: applied to the page, kept on the device, matched by the phone's bars. */
export const useThemeStore = defineStore('theme', () => {
  const Display = ref<DisplayMode>('light')
  const Color = ref<PaletteName>('blue')
  const TempColor = ref<Palette>(palettes.blue)
  const LoadingColor = ref('/img/pulse_blue.gif')

  async function initTheme() {
    // Anything stored but "dark", or nothing at all, means light.
    applyDisplay(localStorage.getItem('theme') === 'dark' ? 'dark' : 'light')
    applyColor(localStorage.getItem('ThemeColor'))
    await changeStatus()
  }

  async function changeTheme() {
    applyDisplay(Display.value === 'light' ? 'dark' : 'light')
    await changeStatus()
  }

  async function changeColor(name: string) {
    applyColor(name)
    await changeStatus()
  }

  function applyDisplay(mode: DisplayMode) {
    Display.value = mode
    localStorage.setItem('theme', mode)
    document.documentElement.dataset.theme = mode
  }

  function applyColor(name: string | null) {
    // Compares with the palettes' own names, so null and unknown names end as blue, and the lookup
    // below always finds a palette.
    const color = colors.find(known => known === name) ?? 'blue'
    Color.value = color
    TempColor.value = palettes[color]
    LoadingColor.value = `/img/loading/${color}.gif`
    localStorage.setItem('ThemeColor', color)
    document.documentElement.dataset.color = color
  }

  /** Colours the phone's system bars; a screen with a backdrop of its own names the mode that fits it. */
  async function changeStatus(mode = Display.value) {
    // Outside the phone shell it ends here, before the plugins are loaded.
    if (!useDeviceStore().isNative) return
    await attempt('system bars', async () => {
      const { Setting, SystemBars, SystemBarsStyle, SystemBarType } = await import('@/core/device/plugins')
      const light = mode === 'light'
      const style = light ? SystemBarsStyle.Light : SystemBarsStyle.Dark
      // Light takes shade 00 of the palette and dark shade 90: for green in dark mode that is
      // #0c2f20, with `dark` false.
      const bar = { color: TempColor.value[light ? '00' : 90], dark: light }
      await SystemBars.setStyle({ style, bar: SystemBarType.StatusBar })
      await SystemBars.setStyle({ style, bar: SystemBarType.NavigationBar })
      await Setting.setStatusBar(bar)
      await Setting.setNavigationBar(bar)
    })
  }

  return {
    colors,
    Display,
    Color,
    TempColor,
    LoadingColor,
    initTheme,
    changeTheme,
    changeColor,
    changeStatus,
  }
})
