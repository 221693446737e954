import { expect, test as base, type BrowserContext, type Page } from '@playwright/test'
import { commonPassword, findAccount, type AccountName } from '../server/accounts/accounts'
import { fileCensusRecord } from '../server/census/records'
import { resetData, type Data } from '../server/data'
import type { Fault } from '../server/faults'
import { changeSource } from '../server/places/changeSource.testing'
import type { Source } from '../server/places/sourceCatalogue'
import { fileReport } from '../server/reports/filing'
import { allKinds } from '../server/reports/kinds'
import { startServer } from '../server/start'
import { deviceTimeText } from '../server/times'
import { countStoredRows } from './storedRows.testing'

/**
 * A story presses faster than any finger, and the app would take two presses at one place for a double tap. So each one
 * comes a second after the last.
 */
const slowDownFingers = (context: BrowserContext) =>
  context.addInitScript(() => {
    let presses = 0
    const date = (event: Event) => Object.defineProperty(event, 'timeStamp', { value: ++presses * 1000 })
    addEventListener('pointerdown', date, true)
  })

/**
 * Where a page opens whose session the server has ended: at the start, or at the sign-in if a request of the page before
 * was already refused.
 */
export const signedOutPlace = /\/(login)?$/

/** Somebody with the app in their hands. */
export function createUser(page: Page) {
  /** On the sign-in screen, where the user already is. */
  async function enterPassword(name: AccountName) {
    await page.getByLabel('کد پرسنلی،شماره تلفن یا ایمیل').fill(name)
    await page.getByLabel('گذر واژه').fill(commonPassword)
    await page.getByRole('button', { name: 'ورود به حساب کابری' }).click()
    await expect(page).not.toHaveURL('/login')
  }
  return {
    enterPassword,
    async signIn(name: AccountName) {
      await page.goto('/login')
      await enterPassword(name)
    },
    async signOut() {
      await page.getByRole('button', { name: 'فهرست' }).click()
      await page.getByRole('button', { name: 'خروج' }).click()
    },
    countStoredRows: () => page.evaluate(countStoredRows, 'APP_DATABASE'),
    /** After the app was killed: a new page on the same device. */
    async openAgain(path: string) {
      const again = await page.context().newPage()
      await again.goto(path)
      return again
    },
    goOffline: () => page.context().setOffline(true),
    goOnline: () => page.context().setOffline(false),
  }
}

/** What happens at the other end of the line. */
function createOffice(data: Data) {
  return {
    data,
    spoilAnswers: (fault: Fault) => void data.faults.push(fault),
    /** What "operator" measured at an evaporation station just now, with this barcode on its sample. */
    receiveReport(barcode: string) {
      const author = findAccount(data.accounts, 'operator')
      const form = {
        source_id: '1001',
        rpt_at: deviceTimeText(Date.now()),
        Measurement: '{"temp_min":"4.5"}',
        Samples: JSON.stringify([{ brc: barcode }]),
      }
      if (author) fileReport(data, author.record, 'evaporations', form, [])
    },
    /** What "admin" found at a well just now. */
    receiveCensusRecord(answers: Record<string, string>) {
      const author = findAccount(data.accounts, 'admin')
      const kind = allKinds.find(({ url }) => url === 'wells')
      const form = { rpt_at: deviceTimeText(Date.now()), rnd: '01234', ...answers }
      if (author && kind) fileCensusRecord(data, author.record, kind, form, [])
    },
    /** What surveyors have sent since the server started, by the path of their kind. */
    censusRecords: (path: string) =>
      allKinds
        .filter(({ url }) => url === path)
        .flatMap(data.archive.reportsOf)
        .filter(({ db_key }) => db_key),
    endSessions: () => void (data.sessions = []),
    changeSource: (id: number, change: Partial<Source>) => changeSource(data.sources, id, change),
    accountOf(name: AccountName) {
      const account = findAccount(data.accounts, name)
      if (!account) throw new Error(`No account "${name}"`)
      return account
    },
    /** The newest one-time code, which a real server sends by SMS. */
    lastCode: () => data.codes.at(-1)?.digits ?? '',
  }
}

export interface Journey {
  /** For stories about double taps: their presses come as fast as they are made. */
  hasFastFingers: boolean
  user: ReturnType<typeof createUser>
  /** Signs somebody in at a desk in the office; gives what stands on their screen. */
  colleague: (name: AccountName) => Promise<Page>
  office: ReturnType<typeof createOffice>
}

interface Worker {
  server: Awaited<ReturnType<typeof startServer>>
}

export const test = base.extend<Journey, Worker>({
  server: [
    // eslint-disable-next-line no-empty-pattern -- Playwright reads the names of the fixtures from the pattern.
    async ({}, use) => {
      const server = await startServer(0)
      await use(server)
      server.server.close()
    },
    { scope: 'worker' },
  ],
  baseURL: ({ server }, use) => use(server.address),
  hasFastFingers: [false, { option: true }],
  context: async ({ context, hasFastFingers }, use) => {
    if (!hasFastFingers) await slowDownFingers(context)
    await use(context)
  },
  user: ({ page }, use) => use(createUser(page)),
  colleague: async ({ browser }, use) => {
    const desk = { viewport: { width: 1280, height: 800 }, isMobile: false, hasTouch: false }
    const pages: Page[] = []
    await use(async name => {
      const page = await browser.newPage(desk)
      pages.push(page)
      await slowDownFingers(page.context())
      // Its buttons are off for a moment whenever home asks for the messages, and a press just then is lost.
      const messages = page.waitForResponse('**/api/notifications')
      await createUser(page).signIn(name)
      await (await messages).finished()
      return page
    })
    for (const page of pages) await page.close()
  },
  office: [
    async ({ server }, use) => {
      resetData(server.data)
      await use(createOffice(server.data))
    },
    { auto: true },
  ],
})

export { expect }
