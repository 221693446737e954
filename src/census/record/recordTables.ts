import type { CensusSourceType } from '@/census/fields/sourceTypes'
import { answersIn, fieldsInWords } from '@/census/questions/inWords'
import { MeasurementFields } from '@/census/questions/measurement'
import { censusSections, type SectionPlan } from '@/census/questions/sections'
import { buildPrintRows } from '@/ui/record/printRows'

/** A census record as tables to read, one for each section that says something. */
export function recordTables(type: CensusSourceType, record: Readonly<Record<string, unknown>>) {
  /** How the flow was found, which words what follows from it. */
  const operation = () => answersIn(MeasurementFields(type), record)
  const sections = censusSections(type, { operation })
  return Object.entries<SectionPlan | null>(sections).flatMap(([section, plan]) => {
    if (!plan) return []
    const answers = answersIn(plan, record)
    const table = buildPrintRows(section, fieldsInWords(plan.fieldsAfter(answers), answers))
    return table.rows ? [table] : []
  })
}
