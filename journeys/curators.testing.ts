import type { Page } from '@playwright/test'
import { choose, enter } from './report.testing'

/** The day of these stories. None of the past days in the lists is as late. */
export const today = '2030-05-10'
export const tomorrow = '2030-05-11'

/** It is so late on the phone from now on. */
export const setClock = (page: Page, time: string, date = today) =>
  page.context().clock.setSystemTime(`${date}T${time}+03:30`)

/** The phone finds itself at once, at the time on its own clock. */
export async function startClock(page: Page, time: string) {
  const context = page.context()
  await context.clock.install({ time: `${today}T${time}+03:30` })
  await context.addInitScript(() => {
    const { geolocation } = navigator
    const watch = geolocation.watchPosition.bind(geolocation)
    geolocation.watchPosition = (found, ...others) =>
      watch(
        ({ coords }) => {
          for (let fixes = 0; fixes < 7; fixes++)
            found({ coords, timestamp: Date.now() } as GeolocationPosition)
        },
        ...others,
      )
  })
}

/** Opens a station of the curator by its picture on the home screen, and waits until the phone has found itself. */
export async function openStation(page: Page, kind: 'river' | 'pan' | 'rain') {
  const picture = { river: 1, pan: 2, rain: 3 }[kind]
  await page.locator(`a:has(img[src*="menus/${picture}."])`).first().click()
  await page.getByRole('combobox', { name: 'تاریخ برداشت دادهها' }).waitFor()
}

/** A dry day at an evaporation station, with one temperature to tell the times apart. */
export async function readPan(page: Page, word: 'صبح' | 'ظهر' | 'عصر', temperature: string) {
  if (word !== 'ظهر') {
    await choose(page, `وضعیت تبخیر ${word}`, 'بدون تغییر')
    await choose(page, `وضعیت بارندگی ${word}`, 'بدون بارندگی')
  }
  await enter(page, {
    ...(word === 'صبح' && { 'کنتور باد صبح (کیلومتر)': 'ندارد', 'دمای کمینه صبح (c°)': '4' }),
    ...(word === 'عصر' && { 'دمای بیشینه (c°)': '31' }),
    [`دمای خشک ${word} (c°)`]: temperature,
    [`دمای تر ${word} (c°)`]: '9',
  })
}
