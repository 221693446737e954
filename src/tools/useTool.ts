/*
 * Turns what is stored of a tool into words for the screens. `getTranslateValue` picks a
 * translator by the name of the field and gives it the code found there, while the form keys
 * supply the labels. Nothing is kept between calls: the tables are shared and the object around
 * them is new each time.
 */
import { lookUp, type CodeTable, type StoredCode } from '@/core/tables/codeTable'
import { CompanyNames } from '@/core/tables/companies'
import { codeText } from '@/core/values/numbers'
import {
  consumer_types,
  GroupNames,
  logger_types,
  molina_types,
  Places,
  Telemetry,
  ToolNames,
} from './toolKinds'
import { calibrationLabels, rangeLabels, toolLabels } from './toolLabels'
import type { ToolRecord } from './toolRecord'

/** Codes of a tool in words. */
const translations: CodeTable<(code: StoredCode) => string | undefined> = {
  group: code => lookUp(GroupNames, code),
  company: code => lookUp(CompanyNames, codeText(code, 3)),
  telemetry: code => lookUp(Telemetry, code),
}

/** The words in which all screens speak of tools, and how their fields read. */
export const useTool = () => ({
  ToolNames,
  // A label may depend on the tool; such a one is called with the record here, so no function is
  // left among the labels.
  ToolFormKey: (tool: ToolRecord): CodeTable =>
    Object.fromEntries(
      Object.entries(toolLabels).map(([field, label]) => [
        field,
        typeof label === 'string' ? label : label(tool),
      ]),
    ),
  CalibrationFormKey: calibrationLabels,
  FansFormKey: rangeLabels,
  Places,
  logger_types,
  molina_types,
  consumer_types,

  // A field without a translator, such as `amount`, gives '' and so does a translator that finds
  // no word.
  getTranslateValue: (field: string, record: Readonly<Record<string, unknown>>) =>
    lookUp(translations, field)?.(record[field] as StoredCode) ?? '',
  TranslateFiled: ['group', 'company', 'telemetry'],
  FloatNumberFiled: ['amount', 'consumed'],
  DateFiled: ['pay_date', 'warranty_date'],
  DateTimeFiled: ['apr_at'],
  LargeField: ['company', 'tech_person', 'owner', 'receiver', 'operator', 'desc'],
})
