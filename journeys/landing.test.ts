/*
 * Fails when the landing screen measures more than the script's limit allows.
 */
import { landingSize, limit } from '../scripts/landing-size.mjs'
import { expect, test } from './fixtures.testing'

test('a first visit over a weak line soon shows the landing screen', async () => {
  expect(await landingSize()).toBeLessThanOrEqual(limit)
})
