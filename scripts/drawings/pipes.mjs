import { area, box, coral, dot, ink, land, paper, put, steel, stroke, water } from './shapes.mjs'

// How to read the flow at the mouth of a pipe, 240 x 112. Coral shows what to measure.

const ground = box(0, 92, 240, 20, '#e6bf85') + box(0, 92, 240, 4, '#8ccf97')

/** Between two points, with a bar at both ends. */
function measure(x1, y1, x2, y2) {
  const length = Math.hypot(x2 - x1, y2 - y1)
  const [acrossX, acrossY] = [(5 * (y2 - y1)) / length, (-5 * (x2 - x1)) / length]
  const bar = (x, y) => `M${x - acrossX} ${y - acrossY}L${x + acrossX} ${y + acrossY}`
  return stroke(`M${x1} ${y1}L${x2} ${y2}${bar(x1, y1)}${bar(x2, y2)}`, coral[1], 3)
}

/** A pipe that comes from the left and ends at 0 0, with so much of its 28 empty above the water. */
const pipe = (empty = 0) =>
  box(-130, 0, 130, 28, steel[1]) +
  box(-130, 20, 130, 8, steel[2]) +
  box(-9, 0, 9, 28, ink) +
  box(-9, empty, 9, 28 - empty, water[1])

/** Water that flies off and falls until the ground. */
const jet = (top, reach, drop) =>
  area(`M0 ${top}Q${reach * 0.7} ${top} ${reach} ${drop}H${reach - 34}Q${reach * 0.35} 32 0 28z`, water[0]) +
  dot(reach - 17, drop, 26, water[1], 4)

/** The ruler lies on the pipe, and its leg hangs down to the water. */
const ruler = (reach, leg) =>
  box(-20, -8, reach + 26, 7, paper, 1) +
  Array.from({ length: 6 }, (_, tick) => stroke(`M${tick * 10} -7v3`, ink, 1)).join('') +
  box(reach, -8, 6, leg, paper, 1)

const level = (empty, withRuler) =>
  ground +
  put(
    100,
    30,
    1,
    pipe(empty) +
      jet(empty, 92, 62) +
      (withRuler ? ruler(58, 30) : stroke('M62 -12V28', ink, 1.5, 'stroke-dasharray="4 4"')) +
      measure(0, -16, withRuler ? 61 : 62, -16) +
      (empty ? measure(-16, 0, -16, empty) : ''),
  )

const upright = withRuler =>
  ground +
  area('M106 60V34q0-18 14-18t14 18v26z', water[0]) +
  area(
    'M106 60Q104 34 88 62q-4 14-6 30h12q4-20 12-32zM134 60q2-26 18 2 4 14 6 30h-12q-4-20-12-32z',
    water[1],
  ) +
  box(106, 58, 28, 54, steel[1]) +
  box(126, 58, 8, 54, steel[2]) +
  box(103, 56, 34, 7, steel[2], 2) +
  (withRuler
    ? box(160, 14, 7, 48, paper, 1)
    : stroke('M140 16h40M140 58h40', ink, 1.5, 'stroke-dasharray="4 4"')) +
  measure(178, 16, 178, 58)

/** The angle between the pipe and a level line is read, too. */
const sloping = degrees =>
  ground +
  stroke('M20 52H220', ink, 1.5, 'stroke-dasharray="4 4"') +
  `<g transform="rotate(${-degrees} 100 52)">${put(100, 38, 1, pipe() + measure(0, -12, 62, -12))}</g>` +
  (degrees > 0
    ? area('M96 39Q132 10 164 34 184 54 190 92H160Q156 58 138 50 120 44 104 65z', water[0]) +
      stroke('M46 52q-2 8 2 16', coral[1], 3)
    : area('M104 39Q146 54 164 92H128Q118 72 96 65z', water[0]) + stroke('M46 52q-4-10 0-18', coral[1], 3))

export const pipes = {
  'jet-hrz_full': level(0, true),
  'jet-hrz': level(9, true),
  'jet-vrt': upright(true),
  'ms-hrz': level(9, false),
  'ms-up': sloping(18),
  'ms-down': sloping(-18),
  'ms-vrt': upright(false),
}

/** Opens them. */
export const flowHelp =
  land(84) +
  area('M16 16h46l16 16v52H16z', paper) +
  area('M62 16l16 16H62z', steel[0]) +
  box(26, 42, 30, 12, steel[1]) +
  stroke('M56 46q14 2 14 28', water[1], 7) +
  stroke('M56 34h16M56 30v8M72 30v8', coral[1], 3)
