import { iconList, writeSprite } from './icons.mjs'

/** Makes the drawn files that are not kept in the repository, before the app is built, served or tested. */
export function artwork() {
  return {
    name: 'artwork',
    config: writeSprite,
    configureServer({ watcher }) {
      watcher.on('change', path => path === iconList && writeSprite())
    },
  }
}
