import { places } from './places.mjs'
import {
  area,
  box,
  coral,
  dot,
  earth,
  ink,
  land,
  leaf,
  paper,
  put,
  sea,
  staff,
  steel,
  stroke,
  sun,
  veil,
  water,
} from './shapes.mjs'

const across = part => [0, 96, 192].map(x => put(x, 16, 1, part)).join('')
const far = '#2f7f78'
const evening = box(0, 0, 240, 120, '#0b4f86')
const plain = area('M0 84V62l30-26 24 22 26-16 60 42 100-20v30z', far)
const meadow = area('M0 84V72q40-16 90 2t150-8v30H0z', leaf[1])

/** Backgrounds of the slides, 240 x 112. What they show stands at the left, the words at the right. */
export const slides = {
  1:
    evening +
    dot(30, 30, 13, sun) +
    plain +
    meadow +
    across(sea(66)) +
    put(60, 36, 1, staff(0, 0, 66)) +
    across(veil(72)),
  2: evening + plain + meadow + across(land(70)) + put(0, 16, 1, places.evaporation),
  3: evening + dot(104, 30, 11, sun) + plain + across(land(70)) + put(0, 16, 1, places.well),
  4: evening + plain + meadow + across(sea(66) + veil(70)) + put(0, 16, 1, places.unsent),
  5: evening + plain + meadow + across(land(72)) + put(0, 16, 1, places.rain),
}

/** A measure between two points on a line, upright or across. */
const tall = (x, from, to, colour = ink) =>
  stroke(`M${x} ${from}V${to}M${x - 3} ${from}h6M${x - 3} ${to}h6`, colour, 1.4)
const broad = (y, from, to) => stroke(`M${from} ${y}H${to}M${from} ${y - 3}v6M${to} ${y - 3}v6`, ink, 1.4)
const slots = [82, 87, 92, 97].map(y => box(113, y, 14, 2, ink)).join('')

/** A well cut open, 240 x 112, with all that is measured at its head and pipes. */
export const wellSection =
  box(0, 0, 240, 112, '#c9e9f6') +
  put(0, 52, 1, box(0, 0, 240, 60, earth[0]) + box(0, 0, 240, 4, leaf[0])) +
  area('M0 80q60-7 120 0t120 0v32H0z', earth[1]) +
  box(100, 52, 40, 56, earth[2]) +
  box(72, 44, 96, 12, steel[1], 1) +
  box(108, 20, 24, 58, steel[2]) +
  box(111, 20, 18, 58, steel[0]) +
  box(109, 76, 22, 28, steel[1]) +
  box(111, 68, 18, 36, water[0]) +
  slots +
  box(132, 30, 9, 14, steel[0]) +
  box(131, 27, 11, 4, coral[0], 1) +
  tall(62, 44, 56) +
  tall(98, 20, 44) +
  tall(152, 28, 44, coral[1]) +
  tall(150, 80, 104) +
  broad(13, 108, 132) +
  broad(108, 111, 129)

const sign = area('M26 22h44L48 54z', paper)
const swell = 'q11.500-6 23 0t23 0 23 0 23 0'
const rounded = 'M28 2h40a26 26 0 0 1 26 26v40a26 26 0 0 1-26 26H28A26 26 0 0 1 2 68V28A26 26 0 0 1 28 2z'

/** The app's sign: the mark of a water level over the water. */
export const logo =
  area(rounded, water[2]) + area(`M2 62${swell}v6a26 26 0 0 1-26 26H28A26 26 0 0 1 2 68z`, water[0]) + sign

/** The same for phones that cut the corners themselves: colour to every edge, the sign well inside. */
export const fullLogo =
  box(0, 0, 96, 96, water[2]) + area(`M2 62${swell}h2v34H0V62z`, water[0]) + put(9.6, 12, 0.8, sign)
