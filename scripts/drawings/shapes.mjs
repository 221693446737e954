/**
 * What all drawings are made of. A field of 96 x 96, ground or water from y = 64 down, the sky left to the page,
 * flat shapes in two tones lit from the upper right, no outlines, and one thing in coral: what the person goes
 * there to read, use or do.
 */
export const water = ['#63c1f2', '#2b97dc', '#1c78b8']
export const earth = ['#e6bf85', '#cf9c62', '#b07c47']
export const leaf = ['#8ccf97', '#56ab70']
export const steel = ['#ccd8e3', '#98abbd', '#667c91']
export const snow = ['#ffffff', '#d5e6f2', '#b3cde0']
export const coral = ['#ff8163', '#e35a3c']
export const sun = '#ffc845'
export const ink = '#28394a'
export const cave = '#6d4a30'
export const paper = '#ffffff'

export const box = (x, y, w, h, fill, r = 0) =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}" fill="${fill}"/>`
export const dot = (x, y, r, fill, ry = r) =>
  `<ellipse cx="${x}" cy="${y}" rx="${r}" ry="${ry}" fill="${fill}"/>`
export const area = (d, fill, more = '') => `<path d="${d}" fill="${fill}" ${more}/>`
export const stroke = (d, colour, w = 4, more = '') =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${w}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`
export const put = (x, y, s, art) => `<g transform="translate(${x} ${y}) scale(${s})">${art}</g>`

// Parts that return in many pictures. The wave has a period of 32, so it runs on from tile to tile.
export const wave = (y, fill, up = -1, more = '') =>
  area(`M0 ${y}q8 ${4 * up} 16 0t16 0 16 0 16 0 16 0 16 0V96H0z`, fill, more)
export const sea = (y = 64) => wave(y, water[0]) + wave(y + 6, water[1], 1) + wave(y + 20, water[2])
export const veil = (y = 64) => wave(y, water[1], -1, 'opacity=".62"') // over things that stand in the water
export const land = (y = 64) =>
  box(0, y, 96, 96 - y, earth[0]) +
  box(0, y, 96, 5, leaf[0]) +
  area(`M0 ${y + 18}q24-7 48 0t48 0V96H0z`, earth[1])
export const hills = (y = 64) =>
  area(`M0 ${y}V${y - 18}q18-15 38-4 12 7 22 0 16-14 36-4v${26}z`, leaf[1]) +
  area(`M0 ${y}v-8q30-12 54 1 18 8 42-4v11z`, leaf[0])
export const drop = (x, y, s = 1, fill = water[1]) =>
  put(x, y, s, area('M0-8C4-3 6 0 6 3a6 6 0 0 1-12 0c0-3 2-6 6-11z', fill))
export const flake = (x, y, s = 1) => put(x, y, s, stroke('M0-6V6M-5.2-3l10.4 6M-5.2 3l10.4-6', snow[2], 2.6))
export const cloud = (x, y, s = 1) =>
  put(
    x,
    y,
    s,
    area('M-22 10a10 10 0 0 1 1-20A14 14 0 0 1 6-14a12 12 0 0 1 17 9 8 8 0 0 1-1 15z', steel[0]) +
      area('M-22 10a10 10 0 0 1-8-5c14 3 38 3 52-2a8 8 0 0 1 0 7z', steel[1]),
  )
export const staff = (x, y, h) =>
  box(x, y, 16, h, paper, 2) +
  box(x + 13, y, 3, h, steel[1], 1) +
  Array.from({ length: Math.floor((h - 4) / 8) }, (_, i) =>
    box(x + (i % 2 ? 6 : 0), y + 4 + i * 8, 7, 4, coral[1]),
  ).join('')
export const mark = (x, y, s = 1) => put(x, y, s, area('M-8-11H8L0 0z', paper)) // the water-level sign of every hydrologist's drawing
export const tree = (x, y, s = 1) =>
  put(x, y, s, box(-2, -10, 4, 10, earth[2]) + dot(0, -18, 10, leaf[1], 11) + dot(3, -20, 6, leaf[0], 7))

export const person = (x, y, s, coat, hat) =>
  put(
    x,
    y,
    s,
    area('M-19 40V26a15 15 0 0 1 15-15h8a15 15 0 0 1 15 15v14z', coat[0]) +
      area('M4 11a15 15 0 0 1 15 15v14H6z', coat[1]) +
      dot(0, 0, 11, '#f2c09a') +
      area('M-13-2a13 13 0 0 1 26 0z', hat[0]) +
      area('M3-15a13 13 0 0 1 10 13H3z', hat[1]) +
      box(-16, -3, 32, 4, hat[1], 2),
  )
export const tube = (x, y, fill = coral) =>
  put(
    x,
    y,
    1,
    box(-7, -18, 14, 34, paper, 7) +
      box(-7, -18, 14, 6, steel[1], 2) +
      area('M-7-2H7V9a7 7 0 0 1-14 0z', fill[0]) +
      area('M2-2h5V9a7 7 0 0 1-5 6.600z', fill[1]),
  )
