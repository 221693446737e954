import {
  area,
  box,
  cloud,
  coral,
  dot,
  drop,
  earth,
  hills,
  ink,
  land,
  leaf,
  mark,
  paper,
  person,
  put,
  sea,
  snow,
  staff,
  steel,
  stroke,
  sun,
  tube,
  veil,
  water,
  wave,
} from './shapes.mjs'

const violet = ['#b795e6', '#8a5fc4']
const field = x => area(`M${x} 96l${(48 - x) * 0.75} -34h6L${x + 12} 96z`, earth[1])
const reed = (x, y) => stroke(`M${x} 84V${y}`, leaf[1], 3) + box(x - 3, y - 4, 6, 17, earth[2], 3)

/** Where a water sample comes from. */
const origins = {
  lake:
    hills(52) +
    sea(52) +
    area('M30 58h38l-8 12H38z', paper) +
    area('M50 58h18l-8 12H50z', steel[0]) +
    area('M47 20v34H28z', coral[0]) +
    area('M51 28v26h16z', coral[1]) +
    veil(66),
  recharge:
    land(44) +
    dot(48, 50, 38, earth[2], 8) +
    dot(48, 51, 32, water[0], 6) +
    [26, 48, 70].map(x => stroke(`M${x} 64v18M${x - 6} 77l6 7 6-7`, coral[x === 48 ? 0 : 1], 5)).join(''),
  wetland:
    dot(74, 22, 9, sun) +
    sea(62) +
    reed(16, 36) +
    reed(27, 26) +
    reed(82, 38) +
    area('M40 60q2-13 14-13 3-12 11-12 8 1 8 8l7 3-7 3q0 15-15 15H48q-7 0-8-4z', coral[0]) +
    area('M46 55q8-7 18-4-2 9-12 9-5 0-6-5z', coral[1]) +
    dot(66, 42, 1.8, ink) +
    veil(66),
  fishpond:
    sea(24) +
    area('M18 56q16-22 40-16 10 3 17 14l13-11v26L75 58Q62 74 44 72 28 70 18 56z', coral[0]) +
    area('M18 56h57l13-13v26L75 58Q62 74 44 72 28 70 18 56z', coral[1], 'opacity=".75"') +
    dot(32, 53, 3.5, paper) +
    dot(32, 53, 1.7, ink) +
    stroke('M44 46q7 10 0 20', paper, 2.5) +
    dot(14, 40, 3, paper) +
    dot(20, 32, 2, paper),
  treatment:
    land(52) +
    [
      [28, 66],
      [72, 78],
    ]
      .map(
        ([x, y]) =>
          box(x - 23, y, 46, 9, steel[2]) +
          dot(x, y + 9, 23, steel[2], 7) +
          dot(x, y, 23, steel[0], 8) +
          dot(x, y, 19, water[0], 6),
      )
      .join('') +
    stroke('M28 66V42M50 66H6', coral[0], 4) +
    dot(28, 42, 5, coral[1]),
  urban:
    box(10, 26, 24, 44, steel[1]) +
    box(36, 12, 26, 58, paper) +
    box(54, 12, 8, 58, steel[0]) +
    box(64, 34, 22, 36, steel[2]) +
    [
      [42, 20],
      [42, 32],
      [42, 44],
      [16, 34],
      [16, 46],
      [70, 42],
      [70, 54],
    ]
      .map(([x, y]) => box(x, y, 8, 7, water[1], 1))
      .join('') +
    land(66) +
    box(18, 74, 30, 14, coral[0], 3) +
    box(42, 71, 8, 20, coral[1], 2) +
    area('M50 77h6q9 0 9 19H54V87h-4z', water[0]),
  industrial:
    cloud(66, 14, 0.7) +
    box(58, 20, 11, 50, coral[0]) +
    box(64, 20, 5, 50, coral[1]) +
    area('M10 70V40l16 10V40l16 10V40l16 10h28v20z', steel[1]) +
    area('M58 50h28v20H58z', steel[2]) +
    [18, 34, 66].map(x => box(x, 57, 9, 7, sun, 1)).join('') +
    land(70) +
    wave(84, water[1]),
  farmland:
    dot(76, 20, 9, sun) +
    hills(62) +
    box(0, 60, 96, 36, earth[0]) +
    [0, 26, 58, 84].map(field).join('') +
    [
      [14, 86],
      [34, 74],
      [62, 74],
      [82, 86],
    ]
      .map(([x, y]) => stroke(`M${x} ${y}v-10M${x} ${y - 3}l-6-7M${x} ${y - 3}l6-7`, leaf[1], 3.5))
      .join('') +
    area('M42 62h12l10 34H32z', water[0]) +
    area('M49 62h5l10 34H52z', water[1]) +
    box(36, 54, 24, 13, coral[0], 2) +
    box(50, 54, 10, 13, coral[1], 2),
  sample:
    box(0, 78, 96, 18, steel[1]) +
    box(0, 78, 96, 5, steel[0]) +
    put(32, 46, 1.7, tube(0, 0, water)) +
    put(64, 46, 1.7, tube(0, 0)),
  hail:
    cloud(50, 26, 1.25) +
    [
      [22, 52],
      [44, 56],
      [66, 50],
      [32, 68],
      [78, 64],
    ]
      .map(([x, y]) => dot(x, y, 5, snow[0]) + dot(x + 1, y + 1, 3, snow[2]))
      .join('') +
    land(78) +
    box(40, 72, 32, 8, coral[0], 2) +
    box(60, 72, 12, 8, coral[1], 2),
  glacier:
    area('M0 70 30 18l16 24 14-18 36 46z', steel[1]) +
    area('M30 18 14 46l10 4 8-8 6 8 8-8zM60 24 46 42l9 8 8-8 9 6z', snow[0]) +
    area('M34 50h26q-4 14 10 24t8 22H18q-4-14 10-24t6-22z', snow[1]) +
    area('M50 50h10q-4 14 10 24t8 22H56q4-12-4-22t-2-24z', snow[2]) +
    land(88) +
    box(40, 40, 4, 34, steel[2]) +
    area('M44 40l18 6-18 7z', coral[0]),
}

/** Kinds of documents: a sheet in the colour of its kind, with a sign instead of letters. */
const sheet = ([light, dark], sign) =>
  area('M24 6h34l20 20v58a6 6 0 0 1-6 6H24a6 6 0 0 1-6-6V12a6 6 0 0 1 6-6z', light) +
  area('M64 32h14v52a6 6 0 0 1-6 6h-8z', dark) +
  area('M58 6l20 20H62a4 4 0 0 1-4-4z', paper) +
  sign
const lines = [44, 54, 64, 74].map((y, i) => stroke(`M30 ${y}h${i === 3 ? 20 : 36}`, paper, 4.5)).join('')
const documents = {
  pdf: sheet(
    coral,
    box(30, 40, 36, 20, paper, 2) +
      area('M32 58l9-11 7 7 6-5 10 9z', coral[1]) +
      stroke('M30 70h36M30 79h22', paper, 4.5),
  ),
  archive: sheet(
    violet,
    [14, 26, 38, 50].map(y => box(42, y, 7, 6, paper) + box(49, y + 6, 7, 6, paper)).join('') +
      box(41, 62, 16, 18, paper, 4) +
      box(46, 68, 6, 7, violet[1], 2),
  ),
  spreadsheet: sheet(
    leaf,
    box(28, 40, 40, 38, paper, 3) + stroke('M42 42v34M55 42v34M30 52.500h36M30 65.500h36', leaf[1], 2.5),
  ),
  table: sheet(
    leaf,
    [44, 56, 68].map(y => [32, 45, 58].map(x => box(x, y, 8, 6, paper, 2)).join('')).join(''),
  ),
  text: sheet(water, lines),
  slides: sheet(
    earth,
    box(28, 40, 40, 28, paper, 3) +
      [34, 45, 56].map((x, i) => box(x, 58 - i * 6, 7, 6 + i * 6, earth[2])).join('') +
      stroke('M48 68v10M40 79h16', paper, 4),
  ),
  video: sheet([steel[1], steel[2]], dot(48, 57, 18, paper) + area('M43 47l15 10-15 10z', ink)),
  file: sheet(
    [steel[1], steel[2]],
    stroke('M38 52v18a10 10 0 0 0 20 0V48a7 7 0 0 0-14 0v20a3 3 0 0 0 6 0V52', paper, 4),
  ),
}

const lock = (x, y, s, [light, dark]) =>
  put(
    x,
    y,
    s,
    stroke('M-10 0v-10a10 10 0 0 1 20 0V0', steel[2], 6) +
      box(-17, -2, 34, 28, light, 5) +
      box(6, -2, 11, 28, dark, 5) +
      dot(0, 9, 4, paper) +
      box(-2, 10, 4, 9, paper, 2),
  )
const key = (x, y, s) =>
  put(
    x,
    y,
    s,
    `<g transform="rotate(-35)">${stroke('M10 0h34M34 0v9M43 0v11', coral[1], 6) + dot(0, 0, 14, coral[0]) + dot(-1, 0, 6, paper)}</g>`,
  )
const shield = (x, y, s) =>
  put(
    x,
    y,
    s,
    area('M0-18l15 5v12Q14 12 0 19-14 12-15-1v-12z', coral[0]) +
      area('M0-18l15 5v12Q14 12 0 19z', coral[1]) +
      stroke('M-6 0l5 5 8-10', paper, 3.5),
  )

/** Getting in: account screens and those that say why something does not open. */
const coats = [water, leaf, coral, violet, [sun, '#e6a92e'], steel, earth, [leaf[0], water[2]]]
/** Eight people who are easily told apart. */
const people = Object.fromEntries(
  coats.map((coat, place) => [`user${place + 1}`, person(48, 44, 1.6, coat, coats[(place + 3) % 8])]),
)

const accounts = {
  ...people,
  avatar: person(48, 44, 1.6, [steel[1], steel[2]], [water[1], water[2]]),
  signIn:
    hills(76) + land(76) + person(36, 40, 1.2, [water[1], water[2]], [sun, '#e6a92e']) + key(60, 66, 0.72),
  key: hills(74) + land(74) + key(30, 58, 1.25),
  register:
    land(82) +
    person(34, 40, 1.25, [leaf[0], leaf[1]], [sun, '#e6a92e']) +
    box(54, 46, 36, 28, coral[0], 4) +
    box(80, 46, 10, 28, coral[1], 4) +
    dot(64, 56, 4.5, paper) +
    box(58, 62, 12, 6, paper, 3) +
    stroke('M76 54h7M76 61h7', paper, 3),
  locked: land(80) + lock(38, 44, 1.35, [steel[0], steel[1]]) + key(60, 74, 0.7),
  renewed:
    land(80) +
    lock(48, 46, 1.1, [steel[0], steel[1]]) +
    stroke('M14 50a34 34 0 0 1 58-26M82 46a34 34 0 0 1-8 26', coral[0], 6) +
    area('M80 12v20H60z', coral[1]),
  confirmed: land(80) + lock(38, 44, 1.35, [steel[0], steel[1]]) + shield(70, 64, 0.95),
  barrier:
    hills(70) +
    land(70) +
    box(12, 34, 14, 48, steel[1], 3) +
    box(20, 34, 6, 48, steel[2], 3) +
    `<g transform="rotate(-8 20 44)">${box(10, 38, 80, 12, paper, 4) + [16, 40, 64].map(x => area(`M${x} 38h12l-6 12H${x - 6}z`, coral[0])).join('')}</g>` +
    dot(19, 44, 5, ink),
  signpost:
    hills(74) +
    land(74) +
    box(45, 14, 7, 70, steel[2], 2) +
    area('M22 22h50l10 9-10 9H22z', coral[0]) +
    area('M52 22h20l10 9-10 9H52z', coral[1]) +
    area('M74 46H30l-10 9 10 9h44z', steel[0]) +
    area('M74 46H52v18h22z', steel[1]),
}

const photo = (x, y, s) =>
  put(
    x,
    y,
    s,
    box(0, 0, 56, 44, paper, 4) +
      box(4, 4, 48, 36, water[0], 2) +
      dot(40, 13, 5, sun) +
      area('M4 40V28l13-10 12 11 8-6 15 12v3a2 2 0 0 1-2 2z', leaf[1]) +
      box(4, 34, 48, 6, water[1], 2),
  )

/** Taking and showing pictures. */
const media = {
  camera:
    land(82) +
    stroke('M48 62 30 90M48 62l18 28M48 62v26', steel[2], 4) +
    box(14, 28, 68, 40, steel[1], 7) +
    box(66, 28, 16, 40, steel[2], 7) +
    box(34, 20, 26, 12, steel[2], 4) +
    dot(48, 48, 16, paper) +
    dot(48, 48, 12, water[2]) +
    dot(52, 44, 4.5, water[0]) +
    dot(24, 37, 4.5, coral[0]),
  level:
    land(84) +
    box(10, 26, 76, 42, ink, 7) +
    box(18, 30, 58, 34, water[0], 2) +
    area('M18 64V50l14-10 14 12 10-8 20 12v8z', leaf[1]) +
    dot(81, 47, 2, steel[0]) +
    stroke('M30 16q18-10 36 0', coral[0], 5) +
    area('M74 22l-14-2 9-11z', coral[1]),
  media:
    `<g transform="rotate(-10 40 50)">${put(16, 12, 0.75, documents.text)}</g>` +
    photo(30, 40, 1) +
    dot(80, 34, 13, coral[0]) +
    stroke('M80 28v12M74 34h12', paper, 4),
  broken: photo(8, 18, 1.4) + stroke('M52 14 42 36l14 10-12 36', coral[0], 5),
  landscape: hills() + sea() + staff(40, 12, 74) + veil(68) + mark(74, 62, 0.8),
  trial:
    land(80) +
    box(20, 78, 56, 8, steel[2], 2) +
    stroke('M30 78V14M30 26h22', steel[2], 5) +
    area('M44 20h16v16l14 28a6 6 0 0 1-5 9H35a6 6 0 0 1-5-9l14-28z', paper) +
    area('M38 52h28l8 13a6 6 0 0 1-5 8H35a6 6 0 0 1-5-8z', coral[0]) +
    area('M54 52h12l8 13a6 6 0 0 1-5 8H54z', coral[1]) +
    box(41, 16, 22, 6, steel[1], 3) +
    drop(82, 30),
}

const phone = (x, front) =>
  box(x, 10, 44, 78, ink, 9) + box(x + 5, 18, 34, 58, front, 3) + dot(x + 22, 82, 3, steel[1])
const page = (bar, text) =>
  box(6, 16, 84, 66, steel[0], 8) +
  area('M6 34V24a8 8 0 0 1 8-8h68a8 8 0 0 1 8 8v10z', bar) +
  [18, 29, 40].map(x => dot(x, 25, 3.5, paper)).join('') +
  stroke('M18 48h60M18 60h60M18 72h34', text, 5)

/** What people sign in with. No maker's sign: a page in a colour, or a phone. */
const devices = {
  androidOs: phone(26, leaf[0]),
  ios: phone(26, steel[0]),
  chrome: page(sun, steel[1]),
  edge: page(leaf[1], steel[1]),
  firefox: page(coral[0], steel[1]),
  safari: page(water[1], steel[1]),
  internet:
    dot(48, 48, 38, water[1]) +
    stroke('M10 48h76M48 10v76M17 28q31 16 62 0M17 68q31-16 62 0', paper, 4) +
    `<ellipse cx="48" cy="48" rx="19" ry="38" fill="none" stroke="${paper}" stroke-width="4"/>`,
}

export const things = { ...origins, ...documents, ...accounts, ...media, ...devices }
