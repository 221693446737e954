import { expect, type Page } from '@playwright/test'
import { enter } from './report.testing'

/** A device that stays where it is. A browser needs a few positions to be sure of that. */
export const standStill = (page: Page) =>
  page.context().addInitScript(() => {
    const { geolocation } = navigator
    geolocation.watchPosition = found => window.setInterval(() => geolocation.getCurrentPosition(found), 100)
  })

/** Opens the form of a type from its tile. */
export async function openSurvey(page: Page, tile: string) {
  await page.getByRole('link', { name: 'آماربرداری' }).click()
  await page.getByRole('link', { name: tile, exact: true }).click()
}

/** Gives one answer to each of these questions on the open tabs. */
export async function choose(page: Page, answers: Record<string, string>) {
  for (const [question, answer] of Object.entries(answers))
    await page
      .getByRole('radiogroup', { name: question, exact: true })
      .or(page.getByRole('group', { name: question, exact: true }))
      .getByText(answer, { exact: true })
      .click()
}

export const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click()

/** Takes the photo to which this button invites, and waits for nothing more. */
export async function photograph(page: Page, invitation: string) {
  await page.getByRole('button', { name: invitation }).click()
  await page.getByRole('button', { name: 'گرفتن عکس', exact: true }).click()
  await page.getByRole('button', { name: 'تایید', exact: true }).click()
}

/** The same until the photo shows. */
export async function takePhoto(page: Page, invitation: string) {
  const taken = page.getByAltText('عکس گرفته شده')
  const before = await taken.count()
  await photograph(page, invitation)
  await taken.nth(before).waitFor()
}

/** From now on the device draws no watermark. Gives what lets it go on. */
export async function holdWatermarks(page: Page) {
  const release = await page.evaluateHandle(() => {
    let goOn = () => {}
    const released = new Promise<void>(resolve => (goOn = resolve))
    const { postMessage } = Worker.prototype
    Worker.prototype.postMessage = async function (this: Worker, task: { stamp?: object }, given: object) {
      if (task.stamp) await released
      postMessage.call(this, task, given)
    }
    return goOn
  })
  return () => release.evaluate(goOn => goOn())
}

/** Takes the position from the device and photographs the source. The other questions follow. */
export async function locate(page: Page, place: string) {
  const capture = page.getByRole('button', { name: 'ثبت مختصات مکانی منبع با کلیک' })
  const zone = page.getByLabel(/^زون UTM/).first()
  await expect(async () => {
    await capture.click() // in vain until the device is sure of its place
    await expect(zone).toHaveValue(/./, { timeout: 500 })
  }).toPass()
  await page
    .getByLabel(/ارتفاع .*سطح دریا/)
    .first()
    .fill('980')
  await takePhoto(page, `از محل ${place} عکس بگیرید`)
}

export async function tellPlace(page: Page) {
  await page.getByLabel('نام استان', { exact: true }).selectOption('خراسان رضوی')
  await page.getByLabel('نام شهرستان', { exact: true }).selectOption('مشهد')
  await page.getByLabel('نام محدوده مطالعاتی', { exact: true }).selectOption({ index: 3 })
  await enter(page, { 'نام آبادی': 'کنگ' })
}

/** The same days and hours for each season. */
export async function tellSeasons(page: Page, work: string) {
  for (const season of ['بهار', 'تابستان', 'پاییز', 'زمستان'])
    await enter(page, {
      [`تعداد شبانه روز ${work} در ${season}`]: '60',
      [`متوسط ${work} روزانه در ${season}(ساعت)`]: '10',
    })
}
