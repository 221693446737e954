import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  statSync,
  writeFileSync,
} from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { iconList, writeSprite } from './icons.mjs'
import { pictures } from './pictures.mjs'
import { sounds } from './sounds.mjs'

const root = fileURLToPath(new URL('..', import.meta.url))
const served = address => join(root, 'public', address)
const filesIn = folder =>
  readdirSync(join(root, folder), { recursive: true }).map(name => join(root, folder, name))
const changedAt = path => (existsSync(path) ? statSync(path).mtimeMs : 0)

/** Writes what is missing, or older than the scripts that draw it. */
async function writeFiles(makers) {
  const scriptsChangedAt = Math.max(...filesIn('scripts').map(changedAt))
  const stale = Object.entries(makers).filter(([address]) => changedAt(served(address)) < scriptsChangedAt)

  await Promise.all(
    stale.map(async ([address, make]) => {
      const draft = `${served(address)}.${process.pid}` // another build may be at the same file
      mkdirSync(dirname(draft), { recursive: true })
      writeFileSync(draft, await make())
      renameSync(draft, served(address))
    }),
  )
}

/** Addresses that the sources use and nothing stands at. */
function brokenAddresses() {
  const sources = filesIn('src').filter(path => /(?<!\.test(ing)?)\.(ts|vue|css)$/.test(path))
  const used = [join(root, 'index.html'), ...sources].flatMap(
    path =>
      readFileSync(path, 'utf8').match(/(?<=["'`(])\/(img|flow|icons|slider|sound)\/[\w/.-]+\.\w+/g) ?? [],
  )
  return [...new Set(used)].filter(address => !existsSync(served(address)))
}

/** Makes the drawn files that are not kept in the repository, before the app is built, served or tested. */
export function artwork() {
  return {
    name: 'artwork',
    async config(_, { command }) {
      writeSprite()
      await writeFiles({ ...pictures, ...sounds })

      const broken = brokenAddresses()
      if (!broken.length) return
      const message = `No file at ${broken.join(', ')}. Correct the address, or draw it in scripts/pictures.mjs.`
      if (command === 'build') throw new Error(message)
      console.warn(message)
    },
    configureServer({ watcher }) {
      watcher.on('change', path => path === iconList && writeSprite())
    },
  }
}
