import { mapTable, type CodeTable } from '@/core/tables/codeTable'
import { readJsonList } from '@/core/values/records'
import type { AskedForm } from '@/reports/sent/reportLabels'
import type { BranchRecord } from './branchFlow'
import { floatQuestions, meterQuestions } from './branchQuestions'
import { gaugeRiver } from './gauging'
import type { VerticalRecord } from './verticalQuestions'

/** A branch as its report carries it. */
type SentBranch = BranchRecord & { Items?: VerticalRecord[] }

const labelsOf = (form: AskedForm) => mapTable(form.fieldsAfter(form.empty), ({ label }) => label ?? '')

/** What is told of the current meter or of the float that measured a branch. */
export const methodLabels = { ...labelsOf(meterQuestions(() => [])), ...labelsOf(floatQuestions) }

/** What was posted as a text may come back as the record that it holds. */
const recordIn = (stored: unknown): CodeTable =>
  typeof stored === 'string' ? JSON.parse(stored || '{}') : Object(stored)

function methodTexts({ molina_data, float_data }: BranchRecord): CodeTable {
  const { molina_name = '', ...meter } = recordIn(molina_data)
  return { ...meter, molina_id: molina_name, ...recordIn(float_data) }
}

/** A report carries no rating of its propeller, and without one nothing is known of speeds. */
const noSpeeds = { v00: '', v02: '', v06: '', v08: '' }

/** The branches of a river with their verticals, from the `DataArray` of a report. */
export const sentBranches = (DataArray: unknown) =>
  (readJsonList(DataArray) as SentBranch[]).map(({ Items = [], ...totals }) => {
    const { rows, end } = gaugeRiver(readJsonList(Items) as VerticalRecord[], [])
    return {
      totals,
      method: methodTexts(totals),
      verticals: rows.map(({ texts }) => ({ ...texts, ...noSpeeds })),
      end,
    }
  })
