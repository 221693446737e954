import { chromium } from '@playwright/test'
import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'
import { gzipSync } from 'node:zlib'
import { findChromium } from './chromium.mjs'

/** More than this keeps people on a weak line waiting before they see anything. */
export const limit = 140

/** Script and style, in kB (gzip), that a first visit to the built app fetches until the landing screen shows. */
export async function landingSize(folder = 'dist') {
  const browser = await chromium.launch({ executablePath: findChromium() })
  const page = await browser.newPage()
  let bytes = 0
  // Served from here, as "https", so that everything is there that the app finds in the field.
  await page.route('**/*', route => {
    const request = route.request()
    const { pathname } = new URL(request.url())
    const path = join(folder, pathname === '/' ? 'index.html' : pathname)
    if (!existsSync(path)) return route.fulfill({ status: 404 })
    const isCounted =
      ['script', 'stylesheet'].includes(request.resourceType()) && !pathname.includes('Worker')
    if (isCounted) bytes += gzipSync(readFileSync(path)).length
    return route.fulfill({ path })
  })
  try {
    await page.goto('https://app.vesk.example/')
    await page.getByRole('button', { name: 'شروع' }).waitFor()
    return bytes / 1000
  } finally {
    await browser.close()
  }
}

if (import.meta.url === pathToFileURL(process.argv[1]).href) {
  const size = await landingSize(process.argv[2])
  console.log(`The landing screen shows after ${size.toFixed(1)} kB of script and style (limit ${limit} kB).`)
  if (size > limit) process.exit(1)
}
