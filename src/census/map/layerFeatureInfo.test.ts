/*
 * Checks the texts of a feature in its popup and beside the mouse, from properties as a map file
 * has them. `toMatchObject` compares just the captions that a case names.
 */
import { expect, it } from 'vitest'
import { GeoLayerTable, tooltipOf, type LayerKey } from './geoLayers'
import { layerFeatureInfo } from './layerFeatureInfo'

// Units differ by layer: 2,500,000 reads '2.50' for an aquifer, while 1240.55 reads '1241' for a
// basin. A missing size or an unknown code leaves its caption with an empty text.
it.each<[LayerKey, object, object]>([
  ['mountain', { FORM_TYPE: 'PLAIN' }, { label: 'عارضه', name: 'دشت', entries: { 'نوع عارضه': 'دشت' } }],
  ['fault', { LAYER: 'MAJOR' }, { name: 'گسل اصلی', entries: { 'نوع لایه': 'گسل اصلی' } }],
  [
    'aquifer',
    { area: 2_500_000, Study_code: '9999' },
    { entries: { 'مساحت (کیلومترمربع)': '2.50', 'محدوده مطالعاتی': '' } },
  ],
  ['aquifer', { Study_code: 1103 }, { entries: { 'مساحت (کیلومترمربع)': '', 'محدوده مطالعاتی': 'اردبيل' } }],
  ['basin', { area: 1240.55 }, { entries: { 'مساحت (کیلومترمربع)': '1241', 'محیط (کیلومتر)': '' } }],
  ['river', { Length: 15_400 }, { label: 'رودخانه', name: '', entries: { 'طول (کیلومتر)': '15' } }],
  ['geo', { '"GEO_UNIT"': 'Q' }, { entries: { 'کد واحد': 'Q' } }],
])('reads a feature of the layer %s with %j', (layer, properties, info) => {
  expect(layerFeatureInfo(layer, properties as Record<string, unknown>)).toMatchObject(info)
})

// The fault stays 'MAJOR' here though the popup translates it, since tooltipOf looks up names for
// `FORM_TYPE` alone.
it.each<[LayerKey, object, string]>([
  ['mountain', { FORM_TYPE: 'PLAIN' }, 'دشت'],
  ['fault', { LAYER: 'MAJOR' }, 'MAJOR'],
  ['river', { DRAINIRAN: 'کشف رود' }, ''],
])('shows beside the mouse over the layer %s with %j: "%s"', (layer, properties, text) => {
  expect(tooltipOf(GeoLayerTable[layer], properties as Record<string, unknown>)).toBe(text)
})
