/*
 * Gives photos their stored names and draws the matching pictures as SVG, so a picture needs no
 * image file behind it. The path carries a scene, a presence code and a view number, and the
 * drawing is built from those same three values. Code and view seed the random generator that
 * picks the sky, shapes the hills and places the staff in a river scene. The scene name ties the
 * tables together: a scene needs an entry both among the grounds and among the subjects to be
 * drawn in full.
 */
import { createRandom, type Random } from '../random'

/** What stands in the picture of each type of source; a river where none is named. */
const sceneByType: Record<number, string> = {
  11: 'station',
  13: 'gauge',
  14: 'gauge',
  15: 'snow',
  41: 'well',
  42: 'well',
  43: 'well',
  51: 'spring',
  52: 'spring',
  61: 'spring',
  62: 'spring',
}

/** The stored path of a photo; what is in it follows from the name. The board is in the first view only. */
export const photoPath = (type: number, presenceCode: string, view = 0) =>
  `photos/${sceneByType[type] ?? 'river'}-${presenceCode}-${view}.jpg`

/**
 * Each pair runs from the top of the sky down to the horizon.
 */
const skies = [
  ['#8fc1e3', '#e6f1f5'],
  ['#6ea8d8', '#dcebf2'],
  ['#c9b7c7', '#f7dcc0'],
  ['#9fb3c2', '#dfe5e8'],
] as const
/**
 * "far" colours the nearer of the two hill lines, "near" the ground in front of it.
 */
const grounds: Record<string, readonly [far: string, near: string]> = {
  river: ['#a9a67e', '#8d8a5e'],
  station: ['#a7b57c', '#8aa05c'],
  gauge: ['#b5b078', '#9b9a5c'],
  snow: ['#dfe8ee', '#f5f9fb'],
  well: ['#cdb48c', '#bf9f72'],
  spring: ['#a39a7c', '#84805f'],
}

/** A line of hills across the picture. */
function hills({ between }: Random, height: number, rise: number, colour: string) {
  // Both values come from the shared generator, so two calls in one picture give two different
  // ridges.
  const [start, length] = [between(0, 6), between(60, 110)]
  // The bracket lies between 0.75 and 3.25. With height 250 and rise 130 the ridge therefore stays
  // between 32.5 and about 141 above 250, that is at y from about 109 to 217.5.
  const topAt = (x: number) =>
    height - (rise * (2 + Math.sin(start + x / length) + Math.sin(2 * start + x / 37) / 4)) / 3
  // 41 points at steps of 16 run from x = 0 to x = 640, the full width; fewer would leave a gap at
  // the right edge.
  const line = Array.from({ length: 41 }, (_, step) => `${step * 16} ${topAt(step * 16).toFixed(1)}`)
  // The shape is closed along the bottom of the picture, so whatever stands in front has to be
  // painted later.
  return `<path d="M${line.join('L')}V480H0z" fill="${colour}"/>`
}

/**
 * A mark every 14 units; numbers 0, 5, 10 and so on are the long ones, because their remainder is
 * 0.
 */
const marks = (x: number, top: number, count: number) =>
  Array.from(
    { length: count },
    (_, mark) => `<path d="M${x} ${top + mark * 14}h${mark % 5 ? 9 : 17}" stroke="#222" stroke-width="3"/>`,
  ).join('')

/**
 * A height of 130 gives 9 marks, the last 120 below the top. Rounding down keeps the last mark on
 * the plate.
 */
const staff = (x: number, top: number, height: number) =>
  `<path d="M${x} ${top}h22v${height}h-22z" fill="#f7e463"/>${marks(x, top + 8, Math.floor(height / 14))}`

/**
 * The body's lower arc and the ellipse share the same radii, so bottom and rim match. The ellipse
 * comes last to cover the straight upper edge of the body.
 */
const cylinder = (
  x: number,
  top: number,
  width: number,
  height: number,
  colour: string,
  inside = '#5d6a70',
) =>
  `<path d="M${x} ${top}v${height}a${width / 2} ${width / 7} 0 0 0 ${width} 0v-${height}z" fill="${colour}"/>
  <path d="M${x + width * 0.12} ${top}v${height + width / 12}" stroke="#fff" stroke-width="${width / 12}" opacity=".5"/>
  <ellipse cx="${x + width / 2}" cy="${top}" rx="${width / 2}" ry="${width / 7}" fill="${inside}" stroke="#eef3f4" stroke-width="4"/>`

/**
 * Callers put it first in their drawing, so that it stands behind their instruments.
 */
const fence = `<g stroke="#6f7a7d" stroke-width="5"><path d="M20 250v100M130 250v95M240 250v92M350 250v92M460 250v92M570 250v95"/>
  <path d="M0 270h640M0 295h640M0 320h640" stroke-width="2"/></g>`

/**
 * Each entry returns a fragment for the 640 by 480 picture, not a whole SVG.
 */
const subjects: Record<string, (random: Random) => string> = {
  river: ({ whole }) => `<path d="M300 262q-60 50-10 90t-170 128h420q-60-70-130-118t-60-100z" fill="#5e93ad"/>
    <path d="M290 340h70M230 392h110M330 420h120M210 448h160" stroke="#cfe3ea" stroke-width="4" opacity=".7"/>
    ${staff(whole(170, 200), 270, 130)}`,
  station: () => `${fence}
    <g fill="#f4f6f5" stroke="#b9c3c3" stroke-width="3"><path d="M70 300v-84h100v84zM84 300v70M156 300v70"/>
    <path d="M62 216l58-26 58 26zM80 236h80M80 254h80M80 272h80"/></g>
    <path d="M232 402h190v14h-190z" fill="#8a6a45"/>${cylinder(240, 350, 175, 42, '#c3cdd2', '#6fa9c4')}`,
  gauge: () =>
    `${fence}<path d="M262 330h96v90h-96z" fill="#b7b3a6"/>${cylinder(276, 210, 68, 130, '#d5dcdf')}`,
  snow: () => `<g fill="#48695c"><path d="M60 330l46-130 46 130zM150 320l34-96 34 96z"/></g>
    <g fill="#fff" opacity=".8"><path d="M90 245l16-45 16 45-16-10zM172 258l12-34 12 34-12-8z"/></g>${staff(310, 190, 190)}`,
  // The shift by 70 ends the basin at x = 404 instead of 474, clear of the board that begins at
  // 425.
  well: () => `<g transform="translate(-70)"><path d="M190 400l40-46h200l44 46z" fill="#d9d5ca"/><path d="M190 400h284v20h-284z" fill="#b4afa2"/>
    ${cylinder(290, 270, 80, 104, '#3f7fa0', '#2c5a72')}
    <path d="M370 300h90v34" fill="none" stroke="#3f7fa0" stroke-width="20"/>
    <path d="M452 336q-2 50-8 74h34q-6-30-8-74z" fill="#a9d3e4"/></g>`,
  spring: () => `<path d="M120 380q20-110 110-120t120 30q90 10 110 100z" fill="#8c857a"/>
    <path d="M150 372q30-80 90-86t70 40l-20 50z" fill="#a59d90"/>
    <path d="M270 330q40-14 60 0 6 50 60 80t90 70H200q50-40 66-80t4-70z" fill="#6ea6bf"/>
    <path d="M290 372h44M276 410h92M258 446h140" stroke="#e0eff4" stroke-width="4"/>`,
}

/**
 * The fixed textLength fits the code into the 148 wide board whatever font the viewer has.
 */
const board = (code: string, x: number) => `<path d="M${x + 68} 380v100" stroke="#7b5c3a" stroke-width="12"/>
  <rect x="${x}" y="318" width="148" height="74" rx="6" fill="#fff" stroke="#2b4450" stroke-width="5"/>
  <text x="${x + 74}" y="369" font-family="sans-serif" font-weight="700" font-size="38" text-anchor="middle"
    textLength="118" fill="#18323d">${code}</text>`

/** Draws such a photo: the place, and on the board the presence code. */
export function drawPhoto(scene: string, presenceCode: string, view: number) {
  // Code "01234" gives seed 12340 for view 0 and 12342 for view 2. Views 0 to 9 thus never share a
  // seed with another code. The order of draws below matters too: another draw in between would
  // change the pictures.
  const random = createRandom(Number(presenceCode) * 10 + view)
  const [high, low] = random.pick(skies)
  // An unknown scene still gets sky and hills, but no ground colours and no subject.
  const [far, near] = grounds[scene] ?? ['', '']
  // Later shapes cover earlier ones: sky, far hills, near hills, ground, subject and, for view 0
  // alone, the board.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 640 480" width="640" height="480">
  <defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="${high}"/><stop offset=".6" stop-color="${low}"/></linearGradient></defs>
  <rect width="640" height="480" fill="url(#sky)"/>
  ${hills(random, 250, 130, '#8b97a5')}${hills(random, 275, 55, far)}
  <path d="M0 262q320-24 640 0v218H0z" fill="${near}"/>
  ${subjects[scene]?.(random) ?? ''}${view ? '' : board(presenceCode, 425)}
</svg>`
}
