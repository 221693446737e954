import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { expect, it } from 'vitest'

const imported = /(?:from|import)\s*\(?\s*['"](@\/|\.\.?\/)([^'"?]+)/g

/** The files of ours that a file loads, at once or later. Types count: they tie files together as well. */
function importsOf(file: string) {
  const code = readFileSync(file, 'utf8').replace(/\/\*.*?\*\//gs, '')
  const paths = [...code.matchAll(imported)].map(([, start = '', path = '']) =>
    start === '@/' ? join('src', path) : join(dirname(file), start, path),
  )
  return paths.flatMap(path => [path, `${path}.ts`, `${path}.vue`].find(isCode) ?? [])
}
const isCode = (path: string) => /\.(ts|vue)$/.test(path) && existsSync(path)

/** The first way found that leads from a file back to itself. */
function findCircle(files: readonly string[]) {
  const settled = new Set<string>()

  function follow(file: string, way: readonly string[]): readonly string[] | undefined {
    if (way.includes(file)) return [...way.slice(way.indexOf(file)), file]
    if (settled.has(file)) return undefined
    for (const next of importsOf(file)) {
      const circle = follow(next, [...way, file])
      if (circle) return circle
    }
    settled.add(file)
    return undefined
  }
  for (const file of files) {
    const circle = follow(file, [])
    if (circle) return circle
  }
  return []
}

const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .map(path => join('src', path))
  .filter(isCode)

it('never goes in a circle from file to file', () => {
  expect(findCircle(files)).toEqual([])
})
