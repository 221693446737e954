import { Hono } from 'hono'
import { AttachableTypes, extensionOf } from '@/core/tables/fileKinds'
import type { Data, ServerEnv } from './data'
import { refuse } from './refusals'
import { drawPhoto } from './reports/photos'

/** A plain portrait, in a colour of its own for each account. */
const portrait = (id: number) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96">
  <rect width="96" height="96" fill="hsl(${(id * 67) % 360} 45% 82%)"/>
  <g fill="hsl(${(id * 67) % 360} 40% 38%)"><circle cx="48" cy="38" r="17"/><path d="M14 96a34 34 0 0 1 68 0z"/></g>
</svg>`

/** Keeps a posted file for as long as the server runs; gives its path in the storage. */
export function storeFile({ files }: Data, file: File) {
  const path = `files/${files.size + 1}.${extensionOf(file.name).replace(/\W/g, '')}`
  files.set(path, file)
  return path
}

const drawn = { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=3600' }

/** The files that records point to. Photos are drawings too, though their names end as those of a camera. */
export const storage = new Hono<ServerEnv>()
  .get('/profile-photos/:file{\\d+\\.svg}', c => c.body(portrait(parseInt(c.req.param('file'))), 200, drawn))
  .get('/photos/:photo{[a-z]+-\\d+-\\d\\.jpg}', c => {
    const [scene = '', presenceCode = '', view] = c.req.param('photo').split('-')
    return c.body(drawPhoto(scene, presenceCode, parseInt(view ?? '')), 200, drawn)
  })
  .get('/files/:file', async c => {
    const file = c.var.data.files.get(`files/${c.req.param('file')}`) ?? refuse(404)
    const isKnown = AttachableTypes.some(type => type === file.type) // a posted page must not run here
    const type = isKnown ? file.type : 'application/octet-stream'
    return c.body(await file.arrayBuffer(), 200, { 'Content-Type': type })
  })
