import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { settings } from '@/core/values/settings'

/** What a map file tells of one of its features, under the names that the file gives it. */
export type FeatureProperties = Readonly<Record<string, unknown>>

export interface GeoLayer {
  title: string
  colour: string
  /** The property that is shown beside the mouse. */
  tooltip?: string
}

export const landforms: CodeTable = { MOUNTAIN: 'کوهستان', PLAIN: 'دشت', LAKE: 'دریاچه' }

/** The layers that lie over the maps, in the order in which they are offered and drawn. */
export const GeoLayerTable = {
  basin: { title: 'مرز حوضه آبریز', colour: '#595cff', tooltip: 'Basin_name' },
  study: { title: 'مرز محدوده مطالعاتی', colour: '#ff0022', tooltip: 'Study_name' },
  aquifer: { title: 'مرز آبخوان', colour: '#e86900', tooltip: 'Aquifer_na' },
  state: { title: 'مرز استان', colour: '#701503', tooltip: 'state' },
  city: { title: 'مرز شهرستان', colour: '#678100', tooltip: 'city' },
  district: { title: 'مرز بخش', colour: '#150083', tooltip: 'district' },
  village: { title: 'مرز دهستان', colour: '#54005a', tooltip: 'village' },
  mountain: { title: 'حد کوه و دشت', colour: '#7c3902', tooltip: 'FORM_TYPE' },
  soil: { title: 'بافت خاک', colour: '#471a01', tooltip: 'SOIL_TYPE' },
  geo: { title: 'زمین شناسی', colour: '#360050', tooltip: 'ACAD_TEXT' },
  land: { title: 'کاربری اراضی', colour: '#0e5c0e', tooltip: 'USEFARSI' },
  river: { title: 'رودخانهها', colour: '#0f00ea' },
  fault: { title: 'گسلها', colour: '#f72585', tooltip: 'LAYER' },
} as const satisfies CodeTable<GeoLayer>

export type LayerKey = keyof typeof GeoLayerTable
export const layerKeys = Object.keys(GeoLayerTable) as LayerKey[]

/** Where the file of a layer lies; `area` is a province, or "all" for the country. */
export const layerAddress = (key: LayerKey, area: string) =>
  new URL(`${settings.layerBase}/layers/${key}/${area}.geojson`, location.href).href

/** What is shown beside the mouse over a feature. */
export function tooltipOf({ tooltip = '' }: GeoLayer, properties: FeatureProperties) {
  const text = String(properties[tooltip] ?? '')
  return tooltip === 'FORM_TYPE' ? (lookUp(landforms, text) ?? '') : text
}
