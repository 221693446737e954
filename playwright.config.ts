import { defineConfig, devices } from '@playwright/test'
import { findChromium } from './scripts/chromium.mjs'

export default defineConfig({
  testDir: 'journeys',
  tsconfig: 'tsconfig.node.json',
  outputDir: 'test-results',
  reporter: 'list',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  // On a slow machine, beside others, a story takes several times as long, above all one that fetches the whole app.
  timeout: 300_000,
  expect: { timeout: 30_000 },
  use: {
    ...devices['Pixel 7'],
    locale: 'fa-IR',
    timezoneId: 'Asia/Tehran',
    launchOptions: {
      executablePath: findChromium(),
      args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
    },
    // It would fetch the whole app and load each page anew. Journeys without a connection allow it.
    serviceWorkers: 'block',
    // Recording takes a third of the time, so only the second try is recorded that `npm test` gives a story.
    // To look into a failure: npm run journeys -- NAME --trace on
    trace: 'on-first-retry',
    contextOptions: { reducedMotion: 'reduce' },
  },
})
