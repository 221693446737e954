/*
 * Builds the Vue app for Chrome 111 and serves it locally, passing backend paths and the /app/
 * websocket to API_PORT.
 */
import vue from '@vitejs/plugin-vue'
import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vite'
import { artwork } from './scripts/artwork.mjs'
import { popovers } from './scripts/popovers.ts'
import { serviceWorker } from './scripts/serviceWorker.ts'

/**
 * Resolved from this file's location, so the working directory doesn't matter.
 */
export const alias = { '@': fileURLToPath(new URL('src', import.meta.url)) }

/**
 * A proxy key starting with ^ is a regular expression: /api and /api/x are forwarded, /apix is
 * not. An empty PORT also gives 4180.
 */
export default defineConfig({
  plugins: [vue(), artwork(), popovers(), serviceWorker()],
  resolve: { alias },
  server: {
    host: '127.0.0.1',
    port: Number(process.env.PORT || 4180),
    proxy: {
      '/app/': { target: `ws://127.0.0.1:${process.env.API_PORT}`, ws: true },
      '^/(api|storage|tiles|layers|weather|v4|test/(faults|reports|reset))([/?]|$)': `http://127.0.0.1:${process.env.API_PORT}`,
    },
  },
  build: { target: 'chrome111', cssTarget: 'chrome111' },
})
