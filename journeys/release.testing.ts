import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { build } from 'vite'

/** A picture that keeps its name in every release and changes. */
export const changingPicture = '/icons/icon-192.png'

/** Builds the app as it could be released later: with this version of the local tables, and with another picture. */
export async function buildRelease(schemaVersion: number) {
  const folder = `.cache/release-${schemaVersion}`
  await build({
    logLevel: 'warn',
    build: { outDir: folder, emptyOutDir: true },
    plugins: [
      {
        name: 'other picture',
        writeBundle: {
          order: 'pre', // before the files are listed
          sequential: true,
          handler: () => writeFileSync(join(folder, changingPicture), `picture ${schemaVersion}`),
        },
      },
    ],
    worker: {
      plugins: () => [
        {
          name: 'other tables',
          transform: (code, id) =>
            id.endsWith('/database/schema.ts')
              ? code.replace(/(?<=schemaVersion = )\d+/, `${schemaVersion}`)
              : undefined,
        },
      ],
    },
  })
  return folder
}
