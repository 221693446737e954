import vue from '@vitejs/plugin-vue'
import { playwright } from '@vitest/browser-playwright'
import { defineConfig } from 'vitest/config'
import { artwork } from './scripts/artwork.mjs'
import { findChromium } from './scripts/chromium.mjs'
import { alias } from './vite.config.ts'

/** "test", or "bench" for the measurements of `npm run bench`. */
const kind = process.env.TEST_KIND ?? 'test'
const fakeCamera = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream']
/** On a slow machine, beside others, everything takes several times as long. */
const testTimeout = 60_000
const browserTests = `src/**/*.browser.${kind}.ts`

/** Gives browser tests the address of a made-up dataset, written when it is first needed. */
async function censusFile(_: unknown, ...wanted: [type: string, province: string, count: number]) {
  const { tsImport } = await import('tsx/esm/api')
  const scripts = await tsImport('./scripts/censusFile.ts', {
    parentURL: import.meta.url,
    tsconfig: 'tsconfig.node.json',
  })
  return `/${scripts.censusFile(...wanted)}`
}

export default defineConfig({
  test: {
    projects: [
      {
        resolve: { alias },
        test: {
          name: 'logic',
          include: [`{src,server,scripts}/**/*.${kind}.ts`],
          exclude: [browserTests],
          environment: 'node',
          testTimeout,
        },
      },
      {
        plugins: [vue(), artwork()],
        resolve: { alias },
        cacheDir: process.env.VITE_CACHE,
        // Found in advance, so that no test has to load its page again when it meets a new one.
        optimizeDeps: {
          include: [
            'vue',
            'vue-router',
            'pinia',
            'pinia-plugin-persistedstate',
            'axios',
            'dexie',
            'reka-ui',
            '@internationalized/date',
            '@noble/ciphers/aes.js',
            'embla-carousel-vue',
            'virtua/vue',
            'maska/vue',
            'modern-screenshot',
            'jsbarcode',
            'barcode-detector/ponyfill',
            'supercluster',
            'geojson-vt',
            '@turf/boolean-point-in-polygon',
            'firebase/app',
            'firebase/messaging',
            'laravel-echo',
            'pusher-js',
            'vitest-browser-vue',
          ],
        },
        test: {
          name: 'browser',
          include: [browserTests],
          setupFiles: ['src/emptyDevice.testing.ts'],
          testTimeout,
          hookTimeout: testTimeout,
          expect: { poll: { timeout: 10_000 } },
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            viewport: { width: 390, height: 800 },
            provider: playwright({ launchOptions: { executablePath: findChromium(), args: fakeCamera } }),
            instances: [{ browser: 'chromium' }],
            commands: { censusFile },
          },
        },
      },
    ],
  },
})
