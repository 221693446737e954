/*
 * Builds four map pictures as strings of SVG elements, joined in painting order: the ground colour
 * comes first and later shapes cover earlier ones. The strings are made once, when the module
 * loads.
 */
import { area, box, dot, earth, leaf, paper, stroke, sun, water } from './shapes.mjs'

/**
 * Runs from x = -4 to 100, past both edges of the 96-wide ground, so the line does not stop inside
 * the picture.
 */
const river = 'M-4 30C22 24 30 52 52 54s28 18 48 12'
const mainRoad = 'M18-4C22 30 8 60 30 100'
const roads = ['M-4 74 46 58 100 30', 'M60-4 66 46 58 100', 'M-4 12 40 20 100 8']
/**
 * Streets calls this twice, all roads 7 wide and then all 5 wide on top, which leaves a rim of 1
 * on each side and keeps the crossings open.
 */
const lines = (paths, colour, width) => paths.map(path => stroke(path, colour, width)).join('')

/** How the base maps look, for the panel in which one is chosen. They show the same place. */
export const maps = {
  streets:
    box(0, 0, 96, 96, '#f2efe6') +
    area('M66 50 100 36v40L62 84z', leaf[0]) +
    stroke(river, water[0], 9) +
    lines(roads, '#cfc8b8', 7) +
    lines(roads, paper, 5) +
    stroke(mainRoad, sun, 8),
  towns:
    box(0, 0, 96, 96, '#e8eef4') +
    stroke(river, water[1], 7) +
    lines([mainRoad, ...roads], '#9aa8b8', 3) +
    [
      [34, 36],
      [42, 40],
      [36, 46],
      [72, 22],
      [78, 28],
      [70, 74],
    ]
      .map(([x, y]) => box(x, y, 6, 6, earth[1], 1))
      .join(''),
  satellite:
    box(0, 0, 96, 96, '#4f6b45') +
    area('M0 0h48l-8 26L0 34z', '#7d8a4e') +
    area('M62 46 100 30v44L58 82z', '#8f7a4d') +
    area('M0 70l34-8 6 38H0z', '#3c5a3a') +
    dot(78, 14, 11, '#6c8f55') +
    stroke(river, '#24506b', 8) +
    stroke(mainRoad, '#b9b29a', 3),
  terrain:
    box(0, 0, 96, 96, '#dfe9c8') +
    [34, 26, 18, 10]
      .map((radius, step) =>
        dot(62, 36, radius, ['#cfdca8', '#e2d6a0', '#d3b57c', '#b98f5c'][step], radius * 0.8),
      )
      .join('') +
    [34, 26, 18, 10]
      .map(
        radius =>
          `<ellipse cx="62" cy="36" rx="${radius}" ry="${radius * 0.8}" fill="none" stroke="#8d6c42"/>`,
      )
      .join('') +
    stroke('M-4 60C20 56 30 78 52 80s28 10 48 4', water[0], 7),
}
