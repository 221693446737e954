import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

/** The browser that tests and benchmarks drive: named by CHROMIUM, else the first one on the PATH. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  const names = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome']
  return process.env.PATH.split(delimiter)
    .flatMap(folder => names.map(name => join(folder, name)))
    .find(existsSync)
}
