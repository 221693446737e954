import { Hono } from 'hono'

/** A plain portrait, in a colour of its own for each account. */
const portrait = (id: number) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96">
  <rect width="96" height="96" fill="hsl(${(id * 67) % 360} 45% 82%)"/>
  <g fill="hsl(${(id * 67) % 360} 40% 38%)"><circle cx="48" cy="38" r="17"/><path d="M14 96a34 34 0 0 1 68 0z"/></g>
</svg>`

/** The files that records point to. */
export const storage = new Hono().get('/avatars/:file{\\d+\\.svg}', c =>
  c.body(portrait(parseInt(c.req.param('file'))), 200, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'max-age=3600',
  }),
)
