/*
 * Tests the search and the maps of the census, where datasets of thousands of wells are kept on
 * the device. Two wells are taken from the generated dataset: the device starts out at the
 * position of the first, and later drives to the second by a change of its position. Marks are
 * drawn on a canvas and can't be located, so the tests bring the surveyor to the middle of the
 * map, tap there and read which well the dialog names. Fixed waits stand where the page shows no
 * sign that it has finished.
 */
import type { Page } from '@playwright/test'
import { MapSourceTypes } from '../src/census/fields/sourceTypes'
import { VeskCache } from '../src/core/page/siteSetting'
import { normalizePersian } from '../src/core/values/text'
import { publishDataset } from '../server/census/census'
import { datasetFile } from '../server/census/datasetFile'
import { createDataset } from '../server/census/rows'
import { expect, test } from './fixtures.testing'
import { installApp } from './install.testing'
import { readStoredDraft } from './storedRows.testing'

/** Two wells far from each other, as the dataset of the census has them. */
function findWells() {
  // Generates 50 rows with the same function that the server's datasets are made with. The tests
  // rely on these wells being among those that the app downloads.
  const { columns, rows } = createDataset('Well', '11', 50)
  const wells = [...rows()].map(row =>
    Object.fromEntries(columns.map((column, place) => [column, row[place]])),
  )
  // The owner's name must contain a kaf or a yeh, the letters that Arabic and Persian keyboards
  // encode differently. Otherwise both spellings would be equal and the search would prove
  // nothing.
  const well = wells.find(({ lat, owner }) => lat && /[کكیي]/.test(String(owner)))
  // A difference of 0.7 degrees of latitude is about 78 kilometres, so the second well lies far
  // outside the surroundings of the first.
  const farWell = wells.find(({ lat }) => lat && well && Math.abs(Number(lat) - Number(well.lat)) > 0.7)
  if (!well || !farWell) throw new Error('No wells of the first 50 will do.')
  return { well, farWell }
}
const { well, farWell } = findWells()
const owner = normalizePersian(String(well.owner))
/**
 * Turns the Persian letters into their Arabic counterparts, U+06CC into U+064A and U+06A9 into
 * U+0643. The two names look nearly alike but are different strings.
 */
const onArabicKeyboard = owner.replaceAll('ی', 'ي').replaceAll('ک', 'ك')

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: Number(well.lat), longitude: Number(well.lng), accuracy: 8 },
})

const count = (page: Page, wells: number) => page.getByText(`(تعداد ${wells})`)
const toasts = (page: Page) => page.locator('.toasts')

/** Looks a source up by a column and takes the first that is found. */
async function lookUp(page: Page, column: string, text: string) {
  await page.getByRole('button', { name: 'جستجو براساس' }).click()
  await page.getByRole('menuitemradio', { name: column, exact: true }).click()
  // The field takes its label from the chosen column, so finding it by that name also proves that
  // the choice has taken effect.
  await page.getByRole('combobox', { name: column }).fill(text)
  await page.getByRole('listbox').getByRole('option').first().click()
}

test.describe('without a connection', () => {
  // Reloading without a connection needs the service worker to answer for the app.
  test.use({ serviceWorkers: 'allow' })

  test('a surveyor finds a well by its owner on either keyboard, and its twin in the register', async ({
    page,
    user,
  }) => {
    await installApp(page)
    await user.signIn('admin')
    await page.goto('/census/search/Well')
    await expect(count(page, 3000)).toBeVisible()
    // Visits the register as well, so that both datasets are on the device before the connection
    // goes.
    await page.getByText('چاه ساماب').click()
    await expect(count(page, 4000)).toBeVisible()

    await user.goOffline()
    await page.reload()
    await expect(count(page, 3000)).toBeVisible()
    // Both spellings have to find the same well, shown as the dataset writes its owner.
    for (const typed of [owner, onArabicKeyboard]) {
      await page.getByRole('combobox', { name: 'نام مالک فعلی' }).fill(typed)
      await expect(page.getByRole('listbox').getByRole('option').first()).toContainText(well.owner as string)
    }
    await lookUp(page, 'شماره پروانه بهرهبرداری', String(well.license))
    await page.getByRole('button', { name: 'منبع اصلی' }).click()
    await page.getByText('چاه ساماب').click()
    await expect(count(page, 4000)).toBeVisible()
    await lookUp(page, 'شماره پروانه بهرهبرداری', String(well.license))
    await page.getByRole('button', { name: 'منبع منطبق' }).click()
    await expect(toasts(page)).toContainText('منبع با موفقیت اضافه گردید')
    const twin = expect.objectContaining({ type: 'Samab' })
    // Reads the draft from the device's storage until the twin is in it. A reload before that
    // could lose the choice that the next lines expect to find again.
    await expect.poll(() => page.evaluate(readStoredDraft, 'Well')).toMatchObject({ other: [twin] })

    await page.reload()
    await expect(page.locator('.chosen-source')).toHaveCount(2)
    await expect(page.locator('.chosen-source.is-main')).toContainText(String(well.license))
  })
})

test('a download that breaks off is told, and a damaged or outdated file mends itself', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('admin')
  // One lost answer is enough to show the alert, and the retry then meets a server that answers.
  office.spoilAnswers({ path: '/census/42/11.vesk', answer: 'silence', times: 1 })
  await page.goto('/census/search/Well')
  await expect(page.getByRole('alert')).toContainText('دریافت چاههای آماربرداری با خطا مواجه شد')
  await page.getByRole('button', { name: 'تلاش دوباره' }).click()
  await expect(count(page, 3000)).toBeVisible()

  await page.evaluate(async name => {
    const cache = await caches.open(name)
    // Replaces each stored file by a text that is no dataset. The count of 3000 after the reload
    // can then no longer come from the cache and must have been fetched again.
    for (const request of await cache.keys()) await cache.put(request, new Response('damaged'))
  }, VeskCache)
  await page.reload()
  await expect(count(page, 3000)).toBeVisible()

  publishDataset(office.data, 'Well', '11', datasetFile(createDataset('Well', '11', 77)))
  // The new file has 77 wells. The first reload still shows the 3000 that are kept while the
  // renewal runs behind it, and the second shows the 77. Listening starts before the reload, and
  // the method is checked so that the download itself is awaited and no other kind of request for
  // the same file.
  const renewal = page.waitForResponse(
    response => response.request().method() === 'GET' && /vesk$/.test(response.url()),
  )
  await page.reload()
  await expect(count(page, 3000)).toBeVisible()
  // The response resolves with its headers, so the body has to be awaited separately.
  await (await renewal).finished()
  await page.waitForTimeout(500) // until it is kept
  await page.reload()
  await expect(count(page, 77)).toBeVisible()
})

test('what is typed while the wells are on their way is found once they are there', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('admin')
  office.spoilAnswers({ path: '/census/42/11.vesk', answer: 'slow', seconds: 3, times: 1 })
  await page.goto('/census/search/Well')
  const search = page.getByRole('combobox', { name: 'نام مالک فعلی' })
  await search.pressSequentially(owner)
  await expect(page.locator('.station-picker')).toHaveAttribute('aria-busy', 'true')
  // The wells are still coming, so an empty result says nothing yet and must not be reported as
  // one.
  await expect(page.getByText('نتیجه یافت نشد')).toBeHidden()

  await page.getByRole('listbox').getByRole('option').first().click()
  const choose = page.getByRole('button', { name: 'منبع اصلی' })
  await expect(choose).toBeVisible()
  // One letter less is enough to make the text differ from the chosen well.
  await search.fill(owner.slice(0, -1))
  await expect(choose).toBeHidden() // the field no longer names the well that it would choose
})

/** Leads the map to the surveyor, as near as marks stand apart. */
async function goToSurveyor(page: Page) {
  // Moving the map before all sources are in would let the tap that follows find nothing.
  await expect(page.getByText('در حال افزودن منابع')).toBeHidden()
  await page.getByRole('button', { name: 'موقعیت من', exact: true }).click()
  for (let steps = 0; steps < 4; steps++) await page.getByRole('button', { name: 'بزرگ نمایی' }).click()
  await page.waitForTimeout(1500) // the map is drawn on a canvas that tells nothing
}
const details = (page: Page) => page.getByRole('dialog', { name: 'اطلاعات و مشخصات' })

test('the position button leads to the wells around the surveyor, and a tap picks one and its twin', async ({
  page,
  user,
}) => {
  await user.signIn('admin')
  await page.goto('/census/map/Well')
  await goToSurveyor(page)
  // Without a position the click lands in the middle of the map, where the surveyor stands and
  // where the first well lies.
  await page.locator('.map-box').click()
  await expect(page.getByRole('dialog', { name: 'منابع این نقطه' })).toBeVisible()
  await page.evaluate(() => history.back()) // the phone's key
  await expect(page.getByRole('dialog', { name: 'منابع این نقطه' })).toBeHidden()
  // The well and its twin in the register lie at the same point and share a licence, so the tap
  // offers a list. Each is picked by its title and given its own role.
  for (const [title, role] of [
    ['چاه آماربرداری', 'منبع اصلی'],
    ['چاه ساماب', 'منبع منطبق'],
  ] as const) {
    await page.locator('.map-box').click()
    await page.getByRole('dialog', { name: 'منابع این نقطه' }).getByRole('button', { name: title }).click()
    await expect(details(page)).toContainText(String(well.license))
    await details(page).getByRole('button', { name: role }).click()
  }
  await page.getByRole('button', { name: 'منابع انتخاب شده' }).click()
  await expect(page.getByRole('dialog', { name: 'منابع انتخاب شده' }).locator('.chosen-source')).toHaveCount(
    2,
  )
})

/** On the map of all sources. */
async function tickWells(page: Page) {
  // The same button opens and closes the panel. It is closed again so that it doesn't cover the
  // map when it is tapped.
  const sources = page.getByRole('button', { name: 'منابع', exact: true })
  await sources.click()
  await page.getByText('چاههای آماربرداری', { exact: true }).click()
  await sources.click()
}

test('after a drive the map shows the wells of the new place, and where one lies that is looked up', async ({
  page,
  user,
}) => {
  await user.signIn('admin')
  await page.goto('/census/maps')
  await tickWells(page)
  await goToSurveyor(page)
  // Leaves by a link and not by a reload, so the app keeps running and could still hold the wells
  // of the old place.
  await page.getByRole('link', { name: 'خانه' }).click()
  await page.context().setGeolocation({
    latitude: Number(farWell.lat),
    longitude: Number(farWell.lng),
    accuracy: 8,
  })
  await page.getByRole('link', { name: 'نقشه منابع' }).click()
  await tickWells(page)
  await goToSurveyor(page)
  await page.locator('.map-box').click()
  await expect(details(page)).toContainText(String(farWell.license))
  await details(page).getByRole('button', { name: 'بازگشت' }).click()

  // Moves the map away from the close view first, so that the lookup has to bring the well back
  // into view by itself.
  await page.getByRole('button', { name: 'کوچک نمایی' }).click()
  await page.getByRole('button', { name: 'جستجو', exact: true }).click()
  await lookUp(page, 'شماره پروانه بهرهبرداری', String(farWell.license))
  await page.waitForTimeout(1500)
  // The search sheet covers the upper part of the map, so the found well is expected in the middle
  // of what remains free. With a map 700 high that begins at 50 and a sheet of 300, 400 are free
  // and the tap goes to 50 + 300 + 200 = 550.
  const [map, sheet] = [
    await page.locator('.map-box').boundingBox(),
    await page.locator('.map-sheet').boundingBox(),
  ]
  const free = (map?.height ?? 0) - (sheet?.height ?? 0)
  await page.mouse.click((map?.width ?? 0) / 2, (map?.y ?? 0) + (sheet?.height ?? 0) + free / 2)
  await expect(details(page)).toContainText(String(farWell.license))
})

test('whoever drives with the map open arrives among the wells of the new place', async ({ page, user }) => {
  await user.signIn('admin')
  await page.goto('/census/maps')
  await tickWells(page)
  await goToSurveyor(page)
  // Unlike the test before, the map stays open during the drive and has to follow the position on
  // its own.
  await page.context().setGeolocation({
    latitude: Number(farWell.lat),
    longitude: Number(farWell.lng),
    accuracy: 8,
  })
  await page.waitForTimeout(1500) // nothing on the page tells where the device is
  await goToSurveyor(page)
  await page.locator('.map-box').click()
  await expect(details(page)).toContainText(String(farWell.license))
})

test('a county that is tapped after a drive counts the wells around its new place', async ({
  page,
  user,
}) => {
  // Stands 0.004 degrees off the well, some 440 metres to the north and a little to the east. A
  // tap in the middle then meets the county and not the mark of the well.
  const standBeside = ({ lat, lng }: typeof well) =>
    page
      .context()
      .setGeolocation({ latitude: Number(lat) + 0.004, longitude: Number(lng) + 0.004, accuracy: 8 })
  const county = page.getByRole('dialog', { name: 'شهرستان' })
  // An init script runs before the scripts of the page at each load, so it has to be added before
  // the sign-in opens the app.
  await page.addInitScript(() => {
    // On a phone it takes so long to look through all wells.
    Worker.prototype.postMessage = new Proxy(Worker.prototype.postMessage, {
      // The third parameter is the whole list of arguments and is passed on as it came. Messages
      // that mention maxResults wait half a second, which leaves time for an answer about the old
      // place to arrive late.
      apply(post, worker, message) {
        const delay = JSON.stringify(message).includes('maxResults') ? 500 : 0
        setTimeout(() => Reflect.apply(post, worker, message), delay)
      },
    })
  })
  await standBeside(well)
  await user.signIn('admin')
  await page.goto('/census/maps')
  await page.getByRole('button', { name: 'لایه ها' }).click()
  await page.getByText('مرز شهرستان').click()
  await tickWells(page)
  await goToSurveyor(page)
  await page.locator('.map-box').click()
  await county.getByRole('button', { name: 'مشاهده روی نقشه' }).click()

  await standBeside(farWell)
  await page.waitForTimeout(1500) // nothing on the page tells where the device is
  await goToSurveyor(page)
  await page.locator('.map-box').click()
  // Needs a digit other than zero: "0" fails, "10" passes. A count made around the old place would
  // find no wells here.
  await expect(county.getByRole('row', { name: 'چاههای آماربرداری' })).toContainText(/[1-9]/)
})

test('a map of one area alone goes along with whoever drives through it', async ({ page, user }) => {
  await user.signIn('admin')
  await page.goto('/census/maps')
  await page.getByRole('button', { name: 'لایه ها' }).click()
  await page.getByText('مرز استان').click()
  await tickWells(page)
  await goToSurveyor(page)
  await page.locator('.map-box').click({ position: { x: 60, y: 60 } }) // beside the well
  const area = page.getByRole('dialog', { name: 'استان' })
  await expect(area).toContainText('در فاصله 0 تا 20 کیلومتری شما')
  // Shows this area alone on the map. The drive that follows stays inside it, so its wells must
  // keep loading for each new position.
  await area.getByRole('button', { name: 'مشاهده روی نقشه' }).click()

  await page.context().setGeolocation({
    latitude: Number(farWell.lat),
    longitude: Number(farWell.lng),
    accuracy: 8,
  })
  await page.waitForTimeout(1500) // nothing on the page tells where the device is
  // Each round waits until the notice of loading is gone before it moves the map, so wells that
  // begin to load after one round are there for the next.
  for (let rounds = 0; rounds < 3; rounds++) await goToSurveyor(page)
  await page.locator('.map-box').click()
  await expect(details(page)).toContainText(String(farWell.license))
})

test('the wells outside a county come back when its layer goes', async ({ page, user }) => {
  await user.signIn('admin')
  await page.goto('/census/maps')
  const layers = page.getByRole('button', { name: 'لایه ها' })
  await layers.click()
  await page.getByText('مرز شهرستان').click()
  await tickWells(page)
  await goToSurveyor(page)
  await page.locator('.map-box').click({ position: { x: 60, y: 60 } }) // beside the well
  await page.getByRole('button', { name: 'مشاهده روی نقشه' }).click()
  // The new place is reached while the map still shows one county alone, so its wells are not to
  // be seen until the layer goes.
  await page.context().setGeolocation({
    latitude: Number(farWell.lat),
    longitude: Number(farWell.lng),
    accuracy: 8,
  })
  await page.waitForTimeout(1500) // nothing on the page tells where the device is

  await layers.click()
  // A second click on the same layer switches it off, and with it the limit to the county.
  await page.getByText('مرز شهرستان').click()
  await layers.click()
  for (let rounds = 0; rounds < 3; rounds++) await goToSurveyor(page)
  await page.locator('.map-box').click()
  await expect(details(page)).toContainText(String(farWell.license))
})

test('wells that are here wait for no register, and that closes nothing when it comes', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('admin')
  await page.goto('/census/search/Well')
  // This visit puts the wells on the device. The map below can then show them at once, while the
  // register alone is slowed by twelve seconds.
  await expect(count(page, 3000)).toBeVisible()
  office.spoilAnswers({ path: '/census/00/11.vesk', answer: 'slow', seconds: 12, times: 1 })
  await page.goto('/census/map/Well')
  const coming = page.getByText('در حال افزودن منابع: چاههای ساماب')
  await expect(coming).toBeVisible()
  // Repeats the steps of goToSurveyor without its first line, because that waits for the notice of
  // loading to go, and here the tap must come while it still stands.
  await page.getByRole('button', { name: 'موقعیت من', exact: true }).click()
  for (let steps = 0; steps < 4; steps++) await page.getByRole('button', { name: 'بزرگ نمایی' }).click()
  await page.waitForTimeout(1500) // the map is drawn on a canvas that tells nothing
  await page.locator('.map-box').click()
  await expect(details(page)).toContainText(String(well.license))
  // Proves that the details opened before the register arrived and not thanks to it.
  await expect(coming).toBeVisible()

  await expect(coming).toBeHidden()
  await expect(details(page)).toBeVisible()
  await details(page).getByRole('button', { name: 'بازگشت' }).click()
  await page.locator('.map-box').click()
  // The same tap now offers a list, since the twin from the register has joined the well.
  await expect(page.getByRole('dialog', { name: 'منابع این نقطه' })).toBeVisible()
})

test('a layer that fails is told while another one is still on its way', async ({ page, user }) => {
  await user.signIn('admin')
  await page.route('**/layers/city/**', () => {}) // never answers
  await page.route('**/layers/state/**', route => route.abort())
  await page.goto('/census/maps')
  const layers = page.getByRole('button', { name: 'لایه ها' })
  await layers.click()
  for (const title of ['مرز شهرستان', 'مرز استان']) await page.getByText(title).click()
  await layers.click()
  // The county layer was asked for first and never comes. The failure of the province layer has to
  // be told all the same, and the notice must go on naming the one still expected.
  await expect(toasts(page)).toContainText('دریافت لایه مرز استان با خطا مواجه شد')
  await expect(page.getByText('در حال افزودن لایه: مرز شهرستان')).toBeVisible()
})

test('a source shows though its dataset has a type of its own, and one without a position leaves the map alone', async ({
  page,
  user,
  office,
}) => {
  const { columns, rows } = createDataset('Well', '11', 50)
  const [lat, license] = [columns.indexOf('lat'), columns.indexOf('license')]
  // Yields the rows with one more column, named type, which must not be mistaken for the kind of
  // source that the app itself keeps. In the row of the far well the latitude becomes 0, the mark
  // of a missing position. It is a generator because the dataset expects a function that yields
  // its rows.
  function* typedRows() {
    for (const row of rows())
      yield [
        ...columns.map((_, at) => (row[license] === farWell.license && at === lat ? 0 : row[at])),
        'عمیق',
      ]
  }
  publishDataset(
    office.data,
    'Well',
    '11',
    datasetFile({ columns: [...columns, 'type'], rows: typedRows as typeof rows }),
  )
  await user.signIn('admin')
  await page.goto('/census/maps')
  await tickWells(page)
  await goToSurveyor(page)
  await page.getByRole('button', { name: 'جستجو', exact: true }).click()
  await page.getByRole('button', { name: 'منابع', exact: true }).click()
  // Lifts the limit of distance, so that the far well can be found from here at all.
  await page.getByText('بدون محدودیت').click()
  await page.getByRole('button', { name: 'جستجو', exact: true }).click()
  await lookUp(page, 'شماره پروانه بهرهبرداری', String(farWell.license))
  await expect(toasts(page)).toContainText('موقعیت این منبع ثبت نشده است')
  await page.getByRole('button', { name: 'جستجو', exact: true }).click()
  await expect(page.getByText('در حال افزودن منابع')).toBeHidden()

  // The near well must still lie in the middle: the lookup of a source without a position may not
  // have moved the map. The second round shows that the details open again after a visit that
  // found no form.
  for (let taps = 0; taps < 2; taps++) {
    await page.locator('.map-box').click()
    await expect(details(page)).toContainText(String(well.license))
    await details(page).getByRole('button', { name: 'ثبت بازدید' }).click()
    await expect(toasts(page)).toContainText('فرم بازدید پیدا نشد')
  }
})

test('nobody has to wait for a slow download, and what a cut one leaves out is named', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('admin')
  office.spoilAnswers({ path: '/census/00/11.vesk', answer: 'slow', seconds: 4, times: 1 })
  office.spoilAnswers({ path: '/census/42/11.vesk', answer: 'silence', times: 1 })
  await page.goto('/census/map/Well')
  await expect(page.getByText('در حال افزودن منابع')).toBeVisible()
  // The register is still on its way, and the way back must work without waiting for it.
  await page.getByRole('button', { name: 'بازگشت' }).click()
  await expect(page).not.toHaveURL('/census/map/Well')

  await page.goto('/census/map/Well')
  // The alert names the wells as what is missing, so the surveyor knows that the map is
  // incomplete.
  await expect(page.getByRole('alert')).toContainText('روی نقشه نیست: چاههای آماربرداری')
  await page.getByRole('button', { name: 'تلاش دوباره' }).click()
  await expect(page.getByRole('alert')).toBeHidden()
})

test('a visit on the map asks before it takes the place of a survey that was begun', async ({
  page,
  user,
}) => {
  await user.signIn('admin')
  await page.goto('/census/Well')
  await page.getByLabel('زون UTM چاه').fill('40')
  // Leaves the field, after which the value is given time to be stored. Without a stored draft
  // there would be nothing to ask about.
  await page.keyboard.press('Tab')
  await page.waitForTimeout(500) // until the device has it
  await page.goto('/census/maps')
  await tickWells(page)
  await goToSurveyor(page)

  // Starts a visit from the tapped well and gives the named answer to the question. Declining has
  // to stay on the map with the draft untouched, so that the same steps ask again the second time.
  const visit = async (answer: string) => {
    await page.locator('.map-box').click()
    await page.getByRole('button', { name: 'ثبت بازدید' }).click()
    await page.getByRole('dialog', { name: 'عدم ثبت تغییرات' }).getByText(answer, { exact: true }).click()
  }
  await visit('انصراف')
  await expect(page).toHaveURL('/census/maps')
  await visit('بلی، خروج')
  await expect(page.locator('.chosen-source.is-main')).toContainText(String(well.license))
  // The zone typed before is gone: the visit has begun a new survey and not added its well to the
  // old one.
  await expect(page.getByLabel('زون UTM چاه')).toHaveValue('')
})

test('of nine types that the office ticks eight show, and a county tells how many lie in it', async ({
  page,
  user,
}) => {
  await user.signIn('admin')
  await page.goto('/census/maps')
  await page.getByRole('button', { name: 'لایه ها' }).click()
  await page.getByText('مرز شهرستان').click()
  const sources = page.getByRole('button', { name: 'منابع', exact: true })
  await sources.click()
  await page.getByText('بدون محدودیت').click()
  // Takes the titles from the table of types, so that a type added there is ticked here as well.
  const titles = Object.values(MapSourceTypes).map(({ many }) => many)
  for (const title of titles) await page.getByText(title, { exact: true }).click()
  await sources.click()
  // One of the nine can't be fetched and must be named. The others are large downloads, hence the
  // longer time.
  await expect(toasts(page)).toContainText('دریافت سد با خطا مواجه شد', { timeout: 60_000 })
  await expect(page.getByText('در حال افزودن منابع')).toBeHidden()

  for (let steps = 0; steps < 5; steps++) await page.getByRole('button', { name: 'کوچک نمایی' }).click()
  const popup = page.getByRole('dialog', { name: 'شهرستان' })
  // Between the marks of the sources, which a test can't see on the canvas.
  await expect(async () => {
    const close = page.getByRole('button', { name: 'بستن', exact: true }) // it was a source after all
    if (await close.isVisible()) await close.click({ timeout: 500 })
    const position = { x: 20 + Math.random() * 280, y: 20 + Math.random() * 400 }
    await page.locator('.map-box').click({ position, timeout: 500 })
    await expect(popup).toBeVisible({ timeout: 1000 })
  }).toPass()
  // All but the type that failed must count at least one source in the county.
  for (const title of titles.filter(title => title !== 'سد'))
    await expect(popup.getByRole('row', { name: title })).toContainText(/[1-9]/)
  await popup.getByRole('button', { name: 'مشاهده روی نقشه' }).click()
  await expect(popup).toBeHidden()
})
