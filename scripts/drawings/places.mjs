import {
  area,
  box,
  cave,
  coral,
  dot,
  drop,
  earth,
  cloud,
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
  tree,
  tube,
  veil,
  water,
  wave,
} from './shapes.mjs'

/** Where people work and what they work with: the pictures of the menus. */
export const places = {
  river: hills() + sea() + staff(40, 12, 74) + veil(68),
  evaporation:
    dot(72, 20, 9, sun) +
    land(70) +
    box(14, 66, 68, 6, earth[2], 2) +
    area('M16 46v14c0 5 14 9 32 9s32-4 32-9V46z', steel[1]) +
    area('M60 46v22c12-1 20-4 20-8V46z', steel[2]) +
    dot(48, 46, 32, steel[0], 9) +
    dot(48, 47, 27, water[0], 6.5) +
    box(52, 32, 6, 17, coral[0], 2) +
    box(50, 29, 10, 5, coral[1], 2) +
    stroke('M26 33q-4-5 0-9t0-9M39 33q-4-5 0-9t0-9', water[0], 3.5),
  rain:
    drop(18, 24) +
    drop(30, 42, 0.8) +
    drop(76, 20, 0.9) +
    drop(80, 44) +
    land(72) +
    box(44, 60, 8, 20, steel[2], 2) +
    box(34, 34, 28, 32, steel[1], 3) +
    box(52, 34, 10, 32, steel[2], 3) +
    area('M30 24h36l-5 12H35z', steel[0]) +
    box(28, 21, 40, 5, steel[2], 2) +
    box(34, 46, 28, 7, coral[0]) +
    box(52, 46, 10, 7, coral[1]),
  snow:
    area('M0 66 26 26l14 20 16-26 40 46z', steel[1]) +
    area('M26 26 15 43l7 4 5-5 6 6 7-2zM56 20 42 43l9 5 6-7 8 7 9-4z', snow[0]) +
    area('M0 62q24-8 48 0t48 0V96H0z', snow[0]) +
    area('M0 78q24-8 48 0t48 0V96H0z', snow[1]) +
    box(44, 30, 8, 56, coral[0], 2) +
    box(49, 30, 3, 56, coral[1]) +
    box(34, 26, 28, 6, steel[2], 3) +
    stroke('M45 44h3M45 52h3M45 60h3M45 68h3', paper, 2) +
    area('M36 84q12-9 24 0v3H36z', snow[1]),
  storage:
    drop(12, 22) +
    drop(84, 22) +
    drop(12, 50, 0.8) +
    drop(84, 50, 0.8) +
    land(74) +
    area('M36 76l5-54h14l5 54z', steel[1]) +
    area('M50 22h5l5 54h-8z', steel[2]) +
    stroke('M22 27h52', steel[2], 4) +
    [22, 30, 62, 70].map(x => area(`M${x - 1} 28h6l-1 18h-4z`, steel[0])).join('') +
    box(38, 16, 20, 7, steel[2], 3) +
    area('M38.500 50h19l1 11H37.500z', coral[0]) +
    area('M51 50h6.500l1 11H52z', coral[1]),
  logger:
    hills(70) +
    land(70) +
    box(45, 16, 6, 64, steel[2], 2) +
    area('M22 22l24-8v16l-24 8z', water[2]) +
    stroke('M30 19.500v16M38 17v16M22 30l24-8', water[0], 1.6) +
    box(34, 42, 28, 22, coral[0], 4) +
    box(52, 42, 10, 22, coral[1], 4) +
    box(39, 47, 12, 7, paper, 2) +
    dot(42, 59, 2, paper) +
    dot(49, 59, 2, paper),
  section:
    area('M0 52h12q10 30 36 32t36-32h12v44H0z', earth[0]) +
    area('M0 70h8q14 22 40 24t40-24h8v26H0z', earth[1]) +
    area('M14 58q10 25 34 26t34-26z', water[1]) +
    area('M14 58q2 5 4 8h60q3-4 4-8z', water[0]) +
    box(0, 48, 13, 5, leaf[0]) +
    box(83, 48, 13, 5, leaf[0]) +
    stroke('M6 30h84', coral[0], 4) +
    stroke('M30 30v40M48 30v51M66 30v41', coral[0], 3) +
    dot(30, 71, 4, coral[1]) +
    dot(48, 81, 4, coral[1]) +
    dot(66, 71, 4, coral[1]),
  repair:
    hills(70) +
    land(70) +
    box(20, 38, 38, 38, steel[0]) +
    box(46, 38, 12, 38, steel[1]) +
    area('M14 40l25-18 25 18z', steel[2]) +
    box(30, 54, 12, 22, steel[2], 1) +
    put(
      68,
      50,
      1,
      area('M-4 30V2a11 11 0 0 1 0-20v11h8v-11a11 11 0 0 1 0 20v28a4 4 0 0 1-8 0z', coral[0]) +
        area('M1-7h3v-11a11 11 0 0 1 0 20v28a4 4 0 0 1-3 3.800z', coral[1]),
    ),
  flood:
    cloud(26, 24, 0.8) +
    box(34, 40, 34, 36, paper) +
    box(58, 40, 10, 36, steel[0]) +
    area('M28 42l23-20 23 20z', coral[0]) +
    area('M51 22l23 20H58z', coral[1]) +
    box(42, 48, 10, 9, water[2], 1) +
    wave(60, water[0]) +
    wave(68, water[1], 1) +
    wave(82, water[2]),
  surface:
    dot(70, 26, 10, sun) +
    area('M0 64V44l22-18 20 20 14-10 40 28z', leaf[1]) +
    area('M0 64V54q26-12 50 0t46-4v46H0z', leaf[0]) +
    area('M48 50q14 5 4 12T28 76 40 96h46q-30-10-16-20t6-18-20-8z', water[1]) +
    area('M48 50q14 5 4 12T28 76h10q24-8 28-14t-10-12z', water[0]) +
    put(64, 66, 0.5, staff(0, 0, 44)),
  ground:
    tree(20, 42, 0.9) +
    box(0, 42, 96, 54, earth[0]) +
    box(0, 42, 96, 5, leaf[0]) +
    area('M0 56q24-6 48 0t48 0v40H0z', earth[1]) +
    wave(72, water[0]) +
    wave(78, water[1], 1) +
    box(58, 32, 14, 52, steel[0]) +
    box(67, 32, 5, 52, steel[1]) +
    box(54, 22, 22, 12, coral[0], 3) +
    box(67, 22, 9, 12, coral[1], 3) +
    mark(30, 68, 1.1),
  laboratory:
    box(0, 74, 96, 22, steel[1]) +
    box(0, 74, 96, 5, steel[0]) +
    area('M34 18h20v18l18 34a5 5 0 0 1-5 7H21a5 5 0 0 1-5-7l18-34z', paper) +
    area('M26 52h36l10 18a5 5 0 0 1-5 7H21a5 5 0 0 1-5-7z', water[0]) +
    area('M50 52h12l10 18a5 5 0 0 1-5 7H52z', water[1]) +
    box(31, 14, 26, 6, steel[2], 3) +
    dot(34, 64, 3, paper) +
    dot(44, 59, 2, paper) +
    put(80, 58, 1, tube(0, 2)),
  census:
    area('M0 60l50-12 46 10v38H0z', leaf[0]) +
    area('M50 48l46 10v18L62 66zM0 60l28-7 14 22-42 9z', leaf[1]) +
    area('M42 75l26-7 28 12v16H30z', earth[0]) +
    stroke('M0 84l42-9 20-9 34 10M28 53l14 22-12 21', paper, 2.5) +
    dot(50, 70, 9, earth[2], 3) +
    area('M50 70C40 54 32 46 32 34a18 18 0 0 1 36 0c0 12-8 20-18 36z', coral[0]) +
    area('M50 16a18 18 0 0 1 18 18c0 12-8 20-18 36z', coral[1]) +
    dot(50, 34, 7, paper),
  forecast:
    dot(70, 24, 11, sun) +
    stroke('M70 7v-1M82 12l1-1M87 24h1', sun, 3.5) +
    cloud(42, 30, 1.15) +
    drop(14, 60) +
    drop(84, 56) +
    drop(24, 80, 0.8) +
    drop(78, 80, 0.8) +
    stroke('M49 60v24q0 6 6 6t6-6', steel[2], 4) +
    area('M22 70a27 24 0 0 1 54 0q-7-6-13 0-7-6-14 0-7-6-14 0-6-6-13 0z', coral[0]) +
    area('M49 46a27 24 0 0 1 27 24q-7-6-13 0 0-16-14-24z', coral[1]),
  unsent:
    dot(74, 22, 8, sun) +
    sea(66) +
    area('M12 54h72L70 76H26z', paper) +
    area('M48 54h36L70 76H48z', steel[0]) +
    area('M48 16 26 54h44z', paper) +
    area('M48 16v38h22z', steel[0]) +
    stroke('M41 44h13M38 50h19', steel[1], 2) +
    area('M48 16v-8l14 5z', coral[0]) +
    veil(70),
  tools:
    land(74) +
    put(30, 46, 1, area('M-5 0v-20l5-8 5 8V0z', sun)) +
    box(58, 14, 9, 34, steel[1], 2) +
    stroke('M58 20h4M58 26h4M58 32h4', ink, 1.6) +
    stroke('M36 42v-8a4 4 0 0 1 4-4h16a4 4 0 0 1 4 4v8', steel[2], 5) +
    box(14, 42, 68, 38, coral[0], 6) +
    area('M14 56h68v18a6 6 0 0 1-6 6H20a6 6 0 0 1-6-6z', coral[1]) +
    box(40, 50, 16, 12, paper, 3),
  online:
    hills(70) +
    land(70) +
    area('M44 30h8l8 50h-6l-6-38-6 38h-6z', steel[2]) +
    stroke('M41 54h14M39 66h18', steel[2], 3) +
    dot(48, 26, 6, coral[0]) +
    stroke('M34 38a18 18 0 0 1 0-24M62 38a18 18 0 0 0 0-24', coral[0], 4) +
    stroke('M25 45a29 29 0 0 1 0-38M71 45a29 29 0 0 0 0-38', coral[1], 4),
  users:
    land(80) +
    person(28, 42, 0.9, water.slice(1), [sun, '#e6a92e']) +
    person(66, 46, 1.05, [leaf[0], leaf[1]], coral),
  support:
    sea(56) +
    put(
      48,
      52,
      1,
      `<circle r="24" fill="none" stroke="${paper}" stroke-width="14"/>` +
        `<circle r="24" fill="none" stroke="${coral[0]}" stroke-width="14" stroke-dasharray="18.850 18.850" stroke-dashoffset="9.400"/>`,
    ) +
    veil(66),
  drilling:
    box(0, 58, 96, 38, earth[0]) +
    box(0, 58, 96, 5, leaf[0]) +
    area('M0 74q24-6 48 0t48 0v22H0z', earth[1]) +
    stroke(
      'M34 58 46 10h4l12 48M37 46h22M40 34h16M43 22h10M37 46l19-12M59 46 40 34M40 34l13-12M56 34 43 22',
      steel[2],
      3,
    ) +
    box(45, 18, 6, 60, steel[0]) +
    area('M41 74h14l-7 14z', coral[0]) +
    area('M48 74h7l-7 14z', coral[1]) +
    box(40, 50, 16, 10, coral[0], 2),
  pump:
    land(72) +
    stroke('M28 58V30a6 6 0 0 1 6-6h40', steel[1], 11) +
    stroke('M30 60V30a4 4 0 0 1 4-4h40', steel[2], 3) +
    area('M72 18h8v12h-8z', steel[2]) +
    stroke('M80 24q10 2 10 20v30', water[0], 8) +
    stroke('M82 25q8 4 8 20v30', water[1], 3) +
    dot(84, 78, 14, water[0], 4) +
    box(12, 48, 34, 28, coral[0], 6) +
    box(32, 48, 14, 28, coral[1], 6) +
    dot(27, 62, 8, paper) +
    stroke('M27 62l3-4', ink, 2.4) +
    box(8, 74, 42, 5, steel[2], 2),
  well:
    land(70) +
    stroke('M28 52V22M68 52V22', earth[2], 5) +
    area('M18 26 48 8l30 18z', earth[1]) +
    area('M48 8l30 18H52z', earth[2]) +
    stroke('M48 26v14', steel[2], 2) +
    area('M40 38h16l-2 13H42z', coral[0]) +
    area('M50 38h6l-2 13h-4z', coral[1]) +
    box(20, 50, 56, 30, steel[1], 4) +
    box(60, 50, 16, 30, steel[2], 4) +
    box(18, 47, 60, 6, steel[0], 3) +
    stroke('M21 61h54M21 71h54M34 54v6M50 54v6M42 62v8M26 72v7M44 72v7', steel[0], 1.8),
  qanat:
    area('M0 36 96 58v38H0z', earth[0]) +
    area('M0 36 96 58v6L0 42z', leaf[0]) +
    area('M0 60q40 4 96 18v18H0z', earth[1]) +
    [
      [16, 39],
      [47, 46],
      [79, 53],
    ]
      .map(
        ([x, y]) =>
          dot(x, y, 14, earth[2], 5.5) + box(x - 5, y - 1, 10, 78 - y, cave) + dot(x, y - 1, 5, cave, 2),
      )
      .join('') +
    box(0, 72, 96, 14, cave) +
    box(0, 79, 96, 8, water[0]) +
    box(0, 83, 96, 4, water[1]) +
    stroke('M33 44V20M61 46V20', steel[2], 4) +
    stroke('M47 26v32', steel[0], 2) +
    box(31, 15, 32, 10, coral[0], 5) +
    box(50, 15, 13, 10, coral[1], 5) +
    box(43, 57, 8, 8, coral[0], 1),
  spring:
    land(76) +
    area('M0 96V40q14-18 32-14t24 18 10 52z', steel[1]) +
    area('M0 96V60q22-10 34 4t12 32z', steel[2]) +
    tree(16, 34, 0.85) +
    dot(50, 46, 8, ink, 6) +
    stroke('M50 47q20 0 22 24', water[0], 8) +
    stroke('M52 49q15 2 17 22', water[1], 3) +
    stroke('M60 66q12-16 24 0', steel[2], 2.5) +
    area('M58 66h28l-4 22H62z', coral[0]) +
    area('M76 66h10l-4 22h-8z', coral[1]) +
    dot(72, 66, 14, water[0], 3.5),
  dam:
    area('M50 96V58q24-20 46-8v46z', leaf[1]) +
    area('M0 40q8-4 16 0t16 0 16 0V96H0z', water[0]) +
    area('M0 46q8 4 16 0t16 0 16 0V96H0z', water[1]) +
    area('M0 72q8-4 16 0t16 0 16 0V96H0z', water[2]) +
    area('M64 80q8-4 16 0t16 0v16H64z', water[1]) +
    area('M42 28h16q2 34 22 68H42z', steel[0]) +
    area('M52 28h6q2 34 22 68H66Q52 62 52 28z', steel[1]) +
    box(37, 24, 26, 6, steel[2], 2) +
    box(43, 10, 12, 15, coral[0], 2) +
    box(50, 10, 5, 15, coral[1], 1) +
    box(40, 7, 18, 5, steel[2], 2) +
    stroke('M64 56q14 4 18 24', water[0], 6) +
    dot(83, 82, 9, paper, 3),
  observation:
    land(60) +
    area('M0 78q24-6 48 0t48 0v18H0z', water[1]) +
    box(30, 34, 16, 52, steel[0]) +
    box(41, 34, 5, 52, steel[1]) +
    box(27, 30, 22, 6, steel[2], 2) +
    stroke('M38 78V20q0-6 8-6h18', steel[2], 2.4) +
    dot(38, 80, 3, coral[1], 5) +
    dot(68, 28, 15, coral[0]) +
    dot(68, 28, 8, paper) +
    dot(68, 28, 3, coral[1]) +
    stroke('M68 43v17M60 60h16', steel[2], 4),

  // census: structures on a river; tools
  barrage:
    hills(50) +
    box(0, 44, 96, 52, water[2]) +
    wave(44, water[1]) +
    [20, 50]
      .map(
        x =>
          box(x, 40, 26, 30, coral[0]) +
          box(x, 56, 26, 14, coral[1]) +
          area(`M${x} 70h26v12H${x}z`, water[0]),
      )
      .join('') +
    [8, 42, 76].map(x => box(x, 28, 12, 54, steel[0]) + box(x + 7, 28, 5, 54, steel[1])).join('') +
    box(4, 22, 88, 8, steel[2], 2) +
    wave(80, water[0]) +
    wave(86, water[1], 1),
  creek:
    hills(58) +
    land(58) +
    area('M36 58h24l26 38H10z', earth[2]) +
    area('M40 62h16l20 34H20z', water[0]) +
    area('M48 62h8l20 34H54z', water[1]) +
    box(28, 26, 6, 40, steel[1]) +
    box(62, 26, 6, 40, steel[2]) +
    box(24, 22, 48, 7, steel[2], 2) +
    box(34, 38, 28, 22, coral[0]) +
    box(50, 38, 12, 22, coral[1]) +
    stroke('M48 38V14M40 14h16', steel[2], 4),
  motor:
    land(76) +
    stroke('M66 46h12q10 0 10 12v24', water[2], 7) +
    box(18, 60, 58, 7, steel[2], 2) +
    box(22, 36, 34, 26, coral[0], 5) +
    box(44, 36, 12, 26, coral[1], 5) +
    dot(64, 50, 12, steel[1]) +
    dot(64, 50, 5, steel[2]) +
    stroke('M30 36v-10h8', steel[2], 4) +
    stroke('M27 45h12M27 52h12', paper, 2.5) +
    stroke('M18 62 6 50', steel[2], 4) +
    [32, 62].map(x => dot(x, 74, 9, ink) + dot(x, 74, 3.5, steel[0])).join(''),
  network:
    hills(70) +
    land(70) +
    stroke('M18 60 46 30 78 52 46 66z', steel[1], 3) +
    [
      [18, 60],
      [46, 30],
      [78, 52],
      [46, 66],
    ]
      .map(([x, y], i) => dot(x, y, 9, paper) + dot(x, y, 6, i === 1 ? coral[0] : water[1]))
      .join(''),
  current:
    sea(30) +
    box(52, 4, 5, 52, steel[2]) +
    area('M30 50q4-12 24-12 18 0 34 12-16 12-34 12-20 0-24-12z', steel[0]) +
    area('M30 50h58q-16 12-34 12-20 0-24-12z', steel[1]) +
    area('M76 38h12l-4 12 4 12H76l-6-12z', steel[2]) +
    dot(26, 50, 6, coral[0], 21) +
    area('M26 50h6q0 18-6 21z', coral[1]) +
    area('M32 43v14q-14-1-18-7 4-6 18-7z', steel[2]),
  sounder:
    sea(38) +
    area('M0 84q24-10 48-4t48-4v20H0z', earth[1]) +
    area('M18 28h60l-10 16H28z', paper) +
    area('M50 28h28L68 44H50z', steel[0]) +
    box(42, 14, 14, 15, coral[0], 3) +
    box(50, 14, 6, 15, coral[1], 2) +
    stroke('M38 54q10 6 20 0M33 62q15 9 30 0M28 70q20 12 40 0', paper, 3),
  conductivity:
    box(0, 78, 96, 18, steel[1]) +
    box(0, 78, 96, 5, steel[0]) +
    area('M52 44h32v30a6 6 0 0 1-6 6H58a6 6 0 0 1-6-6z', paper) +
    area('M52 56h32v18a6 6 0 0 1-6 6H58a6 6 0 0 1-6-6z', water[0]) +
    stroke('M36 26q32-20 32 14', steel[2], 3) +
    box(65, 38, 6, 32, steel[2], 3) +
    box(12, 20, 30, 60, coral[0], 6) +
    box(32, 20, 10, 60, coral[1], 6) +
    box(17, 26, 20, 18, paper, 3) +
    area('M29 28l-8 9h5l-2 6 8-9h-5z', sun) +
    dot(22, 54, 3, paper) +
    dot(32, 54, 3, paper),
  acidity:
    box(0, 78, 96, 18, steel[1]) +
    box(0, 78, 96, 5, steel[0]) +
    area('M36 34h44v38a8 8 0 0 1-8 8H44a8 8 0 0 1-8-8z', paper) +
    area('M36 50h44v22a8 8 0 0 1-8 8H44a8 8 0 0 1-8-8z', water[0]) +
    area('M62 50h18v22a8 8 0 0 1-8 8H62z', water[1]) +
    box(33, 31, 50, 5, steel[2], 2) +
    [coral[0], sun, leaf[0], leaf[1], water[2]].map((c, i) => box(14, 18 + i * 11, 14, 11, c)).join('') +
    box(52, 12, 8, 50, coral[1], 2) +
    box(52, 44, 8, 18, sun, 2),
  gps:
    hills(72) +
    land(72) +
    box(34, 10, 8, 20, steel[2], 4) +
    box(30, 22, 36, 62, coral[0], 8) +
    box(54, 22, 12, 62, coral[1], 8) +
    box(35, 28, 26, 30, leaf[0], 3) +
    stroke('M35 50q8-10 14-6t12-8', paper, 3) +
    dot(50, 40, 4, water[2]) +
    dot(48, 70, 7, paper) +
    stroke('M74 14a16 16 0 0 1 10 10M78 4a26 26 0 0 1 16 16', steel[2], 4),
  supplies:
    land(80) +
    [
      [14, water],
      [38, leaf],
      [62, water],
    ]
      .map(
        ([x, c]) =>
          box(x, 36, 20, 48, paper, 5) +
          box(x, 54, 20, 18, c[0]) +
          box(x + 12, 54, 8, 18, c[1]) +
          box(x + 4, 24, 12, 12, coral[0], 2) +
          box(x + 11, 24, 5, 12, coral[1], 2),
      )
      .join(''),
  boots:
    sea(70) +
    [8, 51]
      .map(
        x =>
          area(`M${x} 28h20v28l10 7q7 4 7 15H${x}z`, coral[0]) +
          area(`M${x + 12} 28h8v28l10 7q7 4 7 15H${x + 24}q-12-4-12-18z`, coral[1]) +
          box(x - 2, 24, 24, 8, paper, 3) +
          box(x - 1, 76, 39, 5, ink, 2),
      )
      .join('') +
    veil(72),

  // conservation of wells: visits, meters, offences, roles
  sources:
    land(58) +
    [
      [16, 74],
      [76, 70],
      [70, 88],
    ]
      .map(([x, y]) => dot(x, y, 9, steel[2], 4) + dot(x, y, 6, water[0], 2.5))
      .join('') +
    dot(42, 80, 12, steel[2], 5) +
    dot(42, 80, 8, water[0], 3) +
    area('M42 78C31 60 24 50 24 38a18 18 0 0 1 36 0c0 12-7 22-18 40z', coral[0]) +
    area('M42 20a18 18 0 0 1 18 18c0 12-7 22-18 40z', coral[1]) +
    drop(42, 38, 1.1, paper),
  wellhead:
    land(72) +
    box(16, 26, 16, 52, steel[1]) +
    box(26, 26, 6, 52, steel[2]) +
    box(12, 20, 24, 8, steel[2], 2) +
    box(30, 44, 50, 12, steel[1]) +
    box(30, 52, 50, 4, steel[2]) +
    stroke('M80 50q8 2 8 28', water[0], 9) +
    dot(84, 80, 12, water[0], 4) +
    dot(56, 42, 15, coral[0]) +
    area('M56 27a15 15 0 0 1 0 30z', coral[1]) +
    dot(56, 42, 10, paper) +
    stroke('M56 42l5-5', ink, 2.6),
  meter:
    box(0, 60, 96, 16, steel[1]) +
    box(0, 70, 96, 6, steel[2]) +
    box(10, 55, 9, 26, steel[2], 2) +
    box(77, 55, 9, 26, steel[2], 2) +
    dot(48, 50, 29, coral[0]) +
    area('M48 21a29 29 0 0 1 0 58z', coral[1]) +
    dot(48, 50, 22, paper) +
    box(32, 40, 32, 11, ink, 2) +
    stroke('M37 45.500h1M43 45.500h1M49 45.500h1M55 45.500h1M60 45.500h0', paper, 3) +
    drop(48, 62, 1, water[1]),
  power:
    land(80) +
    box(20, 12, 56, 70, steel[0], 5) +
    box(64, 12, 12, 70, steel[1], 5) +
    box(27, 20, 36, 26, paper, 3) +
    drop(37, 34, 1.1) +
    area('M56 22l-9 12h6l-2 9 9-12h-6z', sun) +
    box(27, 54, 36, 20, coral[0], 3) +
    stroke('M33 64h5M43 64h5M53 64h4', paper, 4),
  illegal:
    land(70) +
    box(18, 52, 46, 30, steel[1], 4) +
    box(50, 52, 14, 30, steel[2], 4) +
    box(15, 48, 52, 7, steel[0], 3) +
    stroke('M21 63h40M21 73h40M34 56v6M50 56v6M42 64v8', steel[0], 1.8) +
    box(67, 40, 5, 46, steel[2]) +
    dot(69, 28, 20, coral[0]) +
    area('M69 8a20 20 0 0 1 0 40z', coral[1]) +
    box(57, 24, 24, 8, paper, 2),
  plugged:
    box(0, 46, 96, 50, earth[0]) +
    box(0, 46, 96, 5, leaf[0]) +
    area('M0 70q24-6 48 0t48 0v26H0z', earth[1]) +
    box(30, 40, 36, 56, cave) +
    box(34, 44, 28, 52, steel[1]) +
    box(52, 44, 10, 52, steel[2]) +
    box(24, 30, 48, 13, coral[0], 3) +
    box(58, 30, 14, 13, coral[1], 3) +
    stroke('M34 36h1M48 36h1M62 36h1', paper, 4),
  offence:
    hills(76) +
    land(76) +
    `<g transform="rotate(12 48 44)">${box(28, 12, 42, 60, coral[0], 5) + box(56, 12, 14, 60, coral[1], 5) + box(44, 24, 8, 24, paper, 3) + box(44, 53, 8, 8, paper, 4)}</g>`,
  breaker:
    box(16, 10, 64, 78, steel[0], 6) +
    box(68, 10, 12, 78, steel[1], 6) +
    box(26, 22, 36, 50, steel[2], 4) +
    box(38, 28, 12, 38, ink, 3) +
    box(32, 26, 24, 14, coral[0], 4) +
    box(46, 26, 10, 14, coral[1], 4) +
    stroke('M28 80h32', steel[2], 3),
  seal:
    box(16, 10, 64, 78, steel[0], 6) +
    box(68, 10, 12, 78, steel[1], 6) +
    stroke('M24 20v58', steel[2], 3) +
    stroke('M54 40q-10 8-4 20M60 40q6 10-2 20', steel[2], 2.5) +
    box(50, 32, 14, 9, steel[2], 3) +
    dot(54, 66, 12, coral[0]) +
    area('M54 54a12 12 0 0 1 0 24z', coral[1]) +
    stroke('M49 66l4 4 7-8', paper, 3),
  outlet:
    land(82) +
    box(0, 26, 50, 26, steel[1]) +
    box(0, 42, 50, 10, steel[2]) +
    area('M50 30q30-2 32 34v18H54V52h-4z', water[0]) +
    area('M56 46q14 4 14 20v16H54V48z', water[1]) +
    box(42, 20, 11, 38, coral[0], 3) +
    box(48, 20, 5, 38, coral[1], 2) +
    dot(68, 84, 24, water[0], 5),
  analyst:
    land(84) + person(40, 40, 1.25, [paper, steel[0]], [water[1], water[2]]) + put(76, 56, 1.2, tube(0, 0)),
  office:
    box(0, 78, 96, 18, earth[1]) +
    box(0, 78, 96, 5, earth[0]) +
    [
      [18, water[1], water[2]],
      [34, leaf[0], leaf[1]],
      [50, sun, '#e6a92e'],
    ]
      .map(
        ([x, a, b]) =>
          box(x, 22, 14, 56, a, 2) + box(x + 9, 22, 5, 56, b, 2) + box(x + 3, 30, 6, 14, paper, 1),
      )
      .join('') +
    `<g transform="rotate(-14 72 78)">${box(68, 24, 14, 54, coral[0], 2) + box(77, 24, 5, 54, coral[1], 2) + box(71, 32, 6, 14, paper, 1)}</g>`,
  enforcement:
    land(84) +
    person(38, 40, 1.25, [water[1], water[2]], [ink, '#1c2936']) +
    put(
      74,
      60,
      1,
      area('M0-18l15 5v12Q14 12 0 19-14 12-15-1v-12z', coral[0]) +
        area('M0-18l15 5v12Q14 12 0 19z', coral[1]) +
        stroke('M-6 0l5 5 8-10', paper, 3.5),
    ),
  driver:
    hills(74) +
    land(74) +
    area('M6 50h36V34q0-4 4-4h18l16 20h8q4 0 4 4v18H6z', coral[0]) +
    area('M6 60h86v12H6z', coral[1]) +
    area('M48 36h14l11 14H48z', water[0]) +
    [26, 72].map(x => dot(x, 73, 10, ink) + dot(x, 73, 4, steel[0])).join(''),
  stamp:
    box(12, 34, 72, 58, paper, 4) +
    stroke('M22 46h22M22 56h16M22 82h52', steel[1], 3.5) +
    box(40, 66, 36, 7, water[2], 2) +
    box(42, 52, 32, 12, coral[1], 3) +
    area('M52 52q2-12-4-20a11 11 0 1 1 20 0q-6 8-4 20z', coral[0]) +
    area('M58 16a11 11 0 0 1 10 16q-6 8-4 20h-6z', coral[1]),
}

// Quality work is the same place with a sample tube in front of it.
for (const name of ['well', 'qanat', 'spring'])
  places[`${name}-quality`] =
    places[name].replaceAll(coral[0], steel[0]).replaceAll(coral[1], steel[1]) + put(74, 56, 1.35, tube(0, 0))
