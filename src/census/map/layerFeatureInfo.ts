/*
 * Turns the raw properties of a map feature into the texts of its popup. `facts` holds a kind, a
 * reader for the name and a reader per caption for each layer. The readers come from `text`,
 * `named` and `size`, which take the property name first and the properties of a feature later.
 * layerFeatureInfo picks the row of the layer and runs its readers over one feature; a missing
 * value becomes an empty text, so its caption stays.
 */
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { Studies } from '@/reference/studyAreas'
import { landforms, type FeatureProperties, type LayerKey } from './geoLayers'

/**
 * These names reach the popup through `named`; the tooltip of the same layer shows the raw code. A
 * code that has no entry here reads as an empty text.
 */
const faults: CodeTable = {
  FLASH: 'خط گسلی ویژه یا نمایشی',
  INFERRED: 'گسل استنباطشده',
  MAJOR: 'گسل اصلی',
  MINOR: 'گسل فرعی',
  REVERSE: 'گسل معکوس',
  REVERSE_SYMBOL: 'نماد گسل معکوس',
  THRUST: 'گسل راندگی',
  THRUST_SYMBOL: 'نماد گسل راندگی',
}

/** Gives the text of an entry out of the properties of a feature. */
type Reader = (properties: FeatureProperties) => string

/**
 * Null and undefined become an empty text, but 0 and false still show, since `??` lets them
 * through. The property has to be spelt exactly as in the file, even with quotes inside the name,
 * as in '"GEO_UNIT"'.
 */
const text =
  (property: string): Reader =>
  properties =>
    String(properties[property] ?? '')
/**
 * Reads through `text` first, so a code that the file holds as a number is looked up as a string:
 * 1103 is sought as '1103'.
 */
const named =
  (property: string, names: CodeTable): Reader =>
  properties =>
    lookUp(names, text(property)(properties)) ?? ''
/** A size in the unit of its caption; the files have some in a smaller one. */
const size =
  (property: string, decimals: number, smaller = 1): Reader =>
  properties => {
    // A missing property gives NaN and null gives 0. Both are falsy, so the next line leaves them
    // empty, as it does a true 0. With `smaller` at 1000, a length of 15400 becomes 15.4 and reads
    // '15' without decimals.
    const number = Number(properties[property]) / smaller
    return number ? number.toFixed(decimals) : ''
  }

/**
 * For files whose area is already in square kilometres. The basin row writes the same caption
 * itself, as it shows no decimals.
 */
const squareKilometres = { 'مساحت (کیلومترمربع)': size('area', 2) }
const perimeter = { 'محیط (کیلومتر)': size('perimeter', 0) }
/**
 * Has the same caption as `squareKilometres`, so a row can spread only one of them: the later
 * would replace the earlier. Here 2,500,000 in the file reads '2.50'.
 */
const squareMetres = { 'مساحت (کیلومترمربع)': size('area', 2, 1_000_000) }

/** What the popup of a layer's feature shows: its kind, its name, and its other facts by caption. */
const facts: Record<LayerKey, [label: string, name: Reader, entries: Record<string, Reader>]> = {
  basin: [
    'حوضه آبریز',
    text('Basin_shor'),
    {
      'کد حوضه آبریز': text('Basin_code'),
      'نام حوضه آبریز': text('Basin_shor'),
      'نام کامل حوضه': text('Basin_name'),
      'مساحت (کیلومترمربع)': size('area', 0),
      ...perimeter,
    },
  ],
  study: [
    'محدوده مطالعاتی',
    text('Study_name'),
    {
      'نام محدوده مطالعاتی': text('Study_name'),
      'کد محدوده مطالعاتی': text('Study_code'),
      ...squareKilometres,
    },
  ],
  aquifer: [
    'آبخوان',
    text('Aquifer_na'),
    {
      'نام آبخوان': text('Aquifer_na'),
      'محدوده مطالعاتی': named('Study_code', Studies),
      ...squareMetres,
    },
  ],
  state: [
    'استان',
    text('state'),
    { 'نام استان': text('state'), 'مرکز استان': text('c_center'), ...squareKilometres, ...perimeter },
  ],
  city: [
    'شهرستان',
    text('city'),
    { 'نام استان': text('state'), 'نام شهرستان': text('city'), ...squareKilometres, ...perimeter },
  ],
  district: [
    'بخش',
    text('district'),
    {
      'نام استان': text('state'),
      'نام شهرستان': text('city'),
      'نام بخش': text('district'),
      ...squareKilometres,
      ...perimeter,
    },
  ],
  village: [
    'دهستان',
    text('village'),
    {
      'نام استان': text('state'),
      'نام شهرستان': text('city'),
      'نام بخش': text('district'),
      'نام دهستان': text('village'),
      ...squareKilometres,
      ...perimeter,
    },
  ],
  mountain: [
    'عارضه',
    named('FORM_TYPE', landforms),
    {
      'نوع عارضه': named('FORM_TYPE', landforms),
      ...squareMetres,
      'محیط (کیلومتر)': size('perimeter', 1, 1000),
    },
  ],
  soil: ['خاک', text('SOIL_TYPE'), { 'نوع خاک': text('SOIL_TYPE') }],
  geo: [
    'لایه',
    text('ACAD_TEXT'),
    {
      'کد اختصاری': text('ACAD_TEXT'),
      'کد واحد': text('"GEO_UNIT"'),
      'توصیف زمینشناسی': text('DESCRIPTIO'),
      'سن زمینشناسی': text('AGE'),
      'دوران زمینشناسی': text('AGE_ERA'),
      طبقهبندی: text('CLASS'),
      'طبقهبندی کلی': text('NEWCLASS'),
    },
  ],
  land: [
    'نوع کاربری',
    text('USEFARSI'),
    { 'نوع کاربری اراضی': text('USEFARSI'), 'مساحت (هکتار)': size('Hectares', 1) },
  ],
  river: ['رودخانه', text('DRAINIRAN'), { 'طول (کیلومتر)': size('Length', 0, 1000) }],
  fault: ['نوع', named('LAYER', faults), { 'نوع لایه': named('LAYER', faults) }],
}

export interface FeatureInfo {
  label: string
  name: string
  /** By caption; every caption is there, whether or not the file tells its value. */
  entries: Record<string, string>
}

/** How a feature of a layer reads. */
export function layerFeatureInfo(layer: LayerKey, properties: FeatureProperties): FeatureInfo {
  const [label, name, readers] = facts[layer]
  // The captions keep the order in which `facts` lists them, as objects hold such string keys in
  // the order of insertion.
  const entries = Object.entries(readers).map(([caption, read]) => [caption, read(properties)])
  return { label, name: name(properties), entries: Object.fromEntries(entries) }
}
