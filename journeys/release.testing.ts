import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { build, type Plugin } from 'vite'

/** A picture that keeps its name and changes. */
export const changedPicture = '/icons/icon-192.png'

export const nextSchemaVersion = 99

const higherSchema: Plugin = {
  name: 'higher schema',
  transform: (code, id) =>
    id.endsWith('/database/schema.ts')
      ? code.replace(/(?<=schemaVersion = )\d+/, `${nextSchemaVersion}`)
      : undefined,
}
const otherPicture: Plugin = {
  name: 'other picture',
  writeBundle: {
    order: 'pre', // before the files are listed
    sequential: true,
    handler: ({ dir = '' }) => writeFileSync(join(dir, changedPicture), 'a new picture'),
  },
}

/** Builds the app as it could be released next: with another version of the local tables and another picture. */
export async function buildNextRelease(folder: string) {
  await build({
    logLevel: 'warn',
    build: { outDir: folder, emptyOutDir: true },
    plugins: [otherPicture],
    worker: { plugins: () => [higherSchema] }, // the tables are made in a worker
  })
  return folder
}
