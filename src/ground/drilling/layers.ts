/*
 * Sets for each log of a borehole its name, the labels of its reported fields and the questions
 * asked of a layer. The three tables share the same keys, so a new log does not compile until it
 * has labels and questions as well. Questions and labels are joined by the field names alone: an
 * answer without a label is kept in the form but is left out of the reported rows, apart from the
 * few fields that `rowsOf` adds itself.
 */
import type { CodeTable } from '@/core/tables/codeTable'
import { words } from '@/ground/project/words'
import { remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import type { FormPlan } from '@/ui/forms/field'
import { carried, formOf, never, quantity } from '@/ui/forms/questions'
import { depthQuestions } from './intervals'
import { drillingLog, partLabels } from './logParts'

/** The logs of a borehole. */
export const LayerTypes = {
  Summary: 'وضعیت',
  Stratigraphy: 'استراتیگرافی',
  HydroStratigraphy: 'هیدرواستراتیگرافی',
  DrillingLog: 'لاگ حفاری',
}
export type LayerType = keyof typeof LayerTypes

/**
 * Spread first into the labels of each log, so the depths lead the other fields.
 */
export const depthLabels = { depth_start: 'از عمق (متر)', depth_stop: 'تا عمق (متر)' }

/** How a layer of each log reads, in this order. */
export const layerLabels: Record<LayerType, CodeTable> = {
  Summary: { ...depthLabels, well_diameter: 'قطر چاه (اینچ)' },
  Stratigraphy: {
    ...depthLabels,
    stratigraphy: 'چینه شناسی (لایه نگاری)',
    lithology: 'لیتولوژی (سنگشناسی)',
    official_name: 'نام سازند',
    geological_age: 'سن زمین شناسی',
  },
  HydroStratigraphy: { ...depthLabels, hydro_stratigraphy: 'هیدرواستراتیگرافی' },
  DrillingLog: {
    ...depthLabels,
    ...partLabels,
    color: 'رنگ',
    mineralogy: 'جنس (کانی شناسی)',
    melting: 'جورشدگی',
    circulation: 'گردشدگی',
    permeability: 'نفوذپذیری',
  },
}

/**
 * The spread comes first, so that `never` wins over whatever `words` says about being required.
 */
const optional = (label: string) => ({ ...words(label, 2, 100), requiredWhen: never })

/** What is asked of a layer of each log. */
export const layerQuestions: Record<LayerType, (isFirst: boolean) => FormPlan<object>> = {
  // Whether the layer is the first matters only to its start, which is read-only further down
  // because it follows from the layer above.
  Summary: isFirst =>
    formOf({
      ...depthQuestions(isFirst),
      well_diameter: quantity('قطر حفاری (اینچ)', { min: 0, max: 9999, digits: [4, 3] }),
      description: remarksWithoutMarkup,
    }),
  // `strata` is declared below, which works because this function runs only after the module has
  // loaded; a list read at once would fail. Of the carried answers only `geological_age` has a
  // label, so the other four stay out of the report.
  Stratigraphy: isFirst =>
    formOf({
      ...depthQuestions(isFirst),
      stratigraphy: { label: 'چینه شناسی (لایه نگاری)', type: 'select', options: strata },
      lithology: optional('لیتولوژی (سنگشناسی)'),
      official_name: optional('نام سازند'),
      geological_age: carried,
      age_id: carried,
      age_label: carried,
      age_title: carried,
      age_slot: carried,
      description: remarksWithoutMarkup,
    }),
  // The form asks under another label than the report uses; the field name `hydro_stratigraphy`
  // ties the two together.
  HydroStratigraphy: isFirst =>
    formOf({
      ...depthQuestions(isFirst),
      hydro_stratigraphy: {
        ...words('آب چینه شناسی', 2, 100),
        options: [
          'لایه سطحی خاک',
          'لایه آبدار - آبخوان',
          'لایه نیمه نفوذپذیر - کم تراوا',
          'لایه نفوذناپذیر - ناتراوا',
          'سنگ کف',
        ],
      },
      description: remarksWithoutMarkup,
    }),
  DrillingLog: drillingLog,
}

/** Some begin with a space, which their stored names have, too. */
const strata = [
  'لایه سطحی خاک',
  ' نهشته آبرفتی قدیم - Qt1',
  ' نهشته آبرفتی جدید - Qt2',
  ' نهشته آبرفتی رودخانهای - Qal',
  'نهشته لسی',
  'کفه نمکی',
  'کفه رسی',
  'نهشته بادی',
  ' نهشته آتشفشانی',
  'سازند',
]
