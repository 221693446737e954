/*
 * Checks which answers may be kept: a page only if all the build files it names are known, another
 * file only if it arrived whole and isn't a web page. Both checks give a readable response or
 * reject, so the tests read the body of what comes back as well.
 */
import { expect, it } from 'vitest'
import { checkFile, checkPage } from './checkAnswer'

/**
 * Names are compared whole, so `index-newer.js` doesn't pass for `index-new.js`.
 */
const buildFiles = ['/assets/index-new.js', '/assets/index-new.css']
const answer = (body: BodyInit, type = 'text/html; charset=utf-8') =>
  new Response(body, { headers: { 'Content-Type': type } })

it.each([
  { html: '<script src="/assets/index-new.js"></script>', fits: true, because: 'its files are kept too' },
  { html: '<script src="/assets/index-newer.js"></script>', fits: false, because: 'it is of a later build' },
  { html: '<title>Sign in to the network</title>', fits: false, because: 'it is not our page' },
  {
    html: '%PDF /assets/index-new.js',
    type: 'application/pdf',
    fits: false,
    because: 'a document is no page',
  },
])('keeps the page "$html": $fits, since $because', async ({ html, type, fits }) => {
  const kept = await checkPage(answer(html, type), buildFiles).then(
    page => page.text(),
    () => undefined,
  )

  expect(kept).toBe(fits ? html : undefined)
})

it('keeps a file that came whole, but no web page in its place and no half of it', async () => {
  // The headers of this answer look fine; the error shows only when the body is read.
  const half = new ReadableStream({ start: body => body.error(new Error('The line broke.')) })

  expect(await (await checkFile(answer('a{}', 'text/css'))).text()).toBe('a{}')
  await expect(checkFile(answer('<!doctype html>'))).rejects.toThrow('web page')
  await expect(checkFile(answer(half, 'text/css'))).rejects.toThrow('broke')
})
