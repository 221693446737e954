/*
 * Answers requests for a map layer of a province with GeoJSON. A layer's function lays areas over
 * the grid cells around the province's centre, as whole cells, quarters of them or one block, and
 * gives each its properties; these are then turned into features. Properties that vary at random
 * are drawn from a source created with the province's number.
 */
import { Hono } from 'hono'
import { CountyNames } from '@/core/tables/counties'
import { ProvinceCentres } from '@/census/fields/provinceCentres'
import { ProvinceNames } from '@/core/tables/provinces'
import { StateStudies, Studies } from '@/reference/studyAreas'
import { createRandom, type Random } from '../random'
import { refuse } from '../refusals'
import { borderOf, cellsOf, countiesOf, countySize, reach, type Cell, type Position } from './areas'
import { villageName } from './places'

interface Area {
  border: Position[]
  properties: object
}

/**
 * The same size in two units: 1240.55 times 1,000,000 and 141.2 times 1,000.
 */
const squareKilometres = { area: 1240.55, perimeter: 141.2 }
const squareMetres = { area: 1_240_550_000, perimeter: 141_200 }

const countyNames = (province: string, county: string) => ({
  state: ProvinceNames[province],
  city: CountyNames[county],
})

/** The quarters of each county. */
function quarters(province: string, propertiesOf: (random: Random, county: string) => object): Area[] {
  // One source serves all quarters in turn, so what a quarter gets depends on the draws made for
  // those before it.
  const random = createRandom(Number(province))
  return countiesOf(province).flatMap(({ cell: [x, y], code }) =>
    [0, 1, 2, 3].map(quarter => {
      // On a grid of half the size each index doubles: the cell [5, 7] splits into [10, 14], [11,
      // 14], [10, 15] and [11, 15].
      const cell: Cell = [2 * x + (quarter % 2), 2 * y + (quarter >> 1)]
      return { border: borderOf(cell, countySize / 2), properties: propertiesOf(random, code) }
    }),
  )
}

/**
 * The 49 cells take the province's codes in rotation: with three codes, the cell at place 4 gets
 * the second. Without codes the remainder is NaN and the code becomes an empty text.
 */
function studyAreas(province: string, propertiesOf: (code: string, random: Random) => object): Area[] {
  const codes = [...new Set(StateStudies[province])]
  const random = createRandom(Number(province))
  return cellsOf(province).map((cell, place) => ({
    border: borderOf(cell),
    properties: propertiesOf(codes[place % codes.length] ?? '', random),
  }))
}

/**
 * Relies on cellsOf putting the centre first. From a centre at [100, 200] the block starts at [97,
 * 197] and is 7 cells wide, so it encloses just the cells that the counties are laid on.
 */
function provinceArea(code: string): Area {
  const [x = 0, y = 0] = cellsOf(code)[0] ?? []
  return {
    border: borderOf([x - reach, y - reach], countySize, 2 * reach + 1),
    properties: {
      state: ProvinceNames[code],
      c_center: ProvinceNames[code],
      state_code: code,
      ...squareKilometres,
    },
  }
}

/** What each map layer shows of a province. */
const layers: Record<string, (province: string) => Area[]> = {
  basin: province =>
    studyAreas(province, code => ({
      Basin_code: code.slice(0, 2),
      Basin_shor: Studies[code],
      Basin_name: `حوضه آبریز ${Studies[code]}`,
      ...squareKilometres,
    })),
  study: province =>
    studyAreas(province, code => ({ Study_code: code, Study_name: Studies[code], area: 1240.55 })),
  aquifer: province =>
    studyAreas(province, code => ({
      Aquifer_na: `آبخوان ${Studies[code]}`,
      Study_code: code,
      area: 890_400_000,
    })),
  state: province => [provinceArea(province)],
  city: province =>
    countiesOf(province).map(({ cell, code }) => ({
      border: borderOf(cell),
      properties: { ...countyNames(province, code), city_code: code, ...squareKilometres },
    })),
  district: province =>
    quarters(province, (random, county) => ({
      ...countyNames(province, county),
      district: villageName(random),
      ...squareKilometres,
    })),
  village: province =>
    quarters(province, (random, county) => ({
      ...countyNames(province, county),
      district: 'مرکزی',
      village: villageName(random),
      ...squareKilometres,
    })),
  // PLAIN stands in the list twice to give it two of the four places. As pick is taken off its
  // object, it must not depend on being called as a method.
  mountain: province =>
    quarters(province, ({ pick }) => ({
      FORM_TYPE: pick(['MOUNTAIN', 'PLAIN', 'PLAIN', 'LAKE']),
      ...squareMetres,
    })),
  soil: province => quarters(province, ({ pick }) => ({ SOIL_TYPE: pick(['لوم رسی', 'لوم شنی', 'رسی']) })),
  geo: province =>
    quarters(province, ({ pick }) => ({
      ACAD_TEXT: pick(['Qft2', 'Jl', 'Kbvt']),
      '"GEO_UNIT"': 'Q',
      DESCRIPTIO: 'Low level piedment fan and valley terrace deposits',
      AGE: 'Quaternary',
      AGE_ERA: 'Cenozoic',
      CLASS: 'Sedimentary',
      NEWCLASS: 'Sedimentary',
    })),
  land: province =>
    quarters(province, ({ pick }) => ({ USEFARSI: pick(['زراعت آبی', 'دیم', 'مرتع']), Hectares: 31_000 })),
  river: province =>
    quarters(province, random => ({ DRAINIRAN: `رود ${villageName(random)}`, Length: 15_400 })),
  fault: province => quarters(province, ({ pick }) => ({ LAYER: pick(['MAJOR', 'MINOR', 'THRUST']) })),
}
const lines = ['river', 'fault']

/**
 * A border starts at its north-west corner, so the first three points of a quarter run along its
 * north side and down its east side. A polygon takes the whole ring, whose last point repeats the
 * first, as GeoJSON requires.
 */
function collection(layer: string, areas: Area[]) {
  const features = areas.map(({ border, properties }) => ({
    type: 'Feature',
    properties,
    geometry: lines.includes(layer)
      ? { type: 'LineString', coordinates: border.slice(0, 3) }
      : { type: 'Polygon', coordinates: [border] },
  }))
  return { type: 'FeatureCollection', features }
}

export const mapLayers = new Hono().get('/:layer/:file{(\\d\\d|all)\\.geojson}', c => {
  const layer = c.req.param('layer')
  const province = c.req.param('file').replace('.geojson', '')
  // Only the state layer has an "all", with one area for each province. For another layer "all" is
  // looked up like a province's code; a code without a centre or a layer without an entry ends in
  // 404.
  const areas =
    province === 'all' && layer === 'state'
      ? Object.keys(ProvinceCentres).map(provinceArea)
      : ProvinceCentres[province] && layers[layer]?.(province)
  return c.json(collection(layer, areas || refuse(404)))
})
