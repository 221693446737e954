import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const file = path => fileURLToPath(new URL(`../${path}`, import.meta.url))
const sprite = file('src/ui/look/sprite.svg')

export const iconList = file('src/ui/look/iconNames.ts')

function symbolOf(name) {
  const [kind, drawing] = name.endsWith('-filled') ? ['filled', name.slice(0, -7)] : ['outline', name]
  const source = file(`node_modules/@tabler/icons/icons/${kind}/${drawing}.svg`)
  if (!existsSync(source))
    throw new Error(`Tabler has no ${kind} icon "${drawing}". Correct the name in ${iconList}.`)

  const shapes = readFileSync(source, 'utf8').match(/<(?!svg|path stroke="none")\w[^>]*>/g)
  return `<symbol id="icon-${name}" viewBox="0 0 24 24">${shapes.join('')}</symbol>`
}

/** Puts the icons in use into one picture file, which the browser keeps apart from the script. */
export function writeSprite() {
  const names = [...readFileSync(iconList, 'utf8').matchAll(/^ {2}'(.+)',$/gm)].map(([, name]) => name)
  const text = [
    '<svg xmlns="http://www.w3.org/2000/svg"><!-- Tabler Icons, MIT licence, copyright Paweł Kuna -->',
    ...names.map(symbolOf),
    '</svg>\n',
  ].join('\n')
  if (!existsSync(sprite) || readFileSync(sprite, 'utf8') !== text) writeFileSync(sprite, text)
}
