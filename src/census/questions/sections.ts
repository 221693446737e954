import type { CensusRow } from '@/census/fields/cells'
import type { CensusSourceType } from '@/census/fields/sourceTypes'
import { JalaliDate } from '@/core/values/dates'
import type { Field } from '@/ui/forms/field'
import { CoordinateFields } from './coordinates'
import { LocationFields } from './location'
import { MeasurementFields } from './measurement'
import { DrainFields, type OperationContext } from './operation'
import { QanatInfoFields, SpringInfoFields } from './springInfo'
import { BarrageInfoFields, CreekInfoFields, MotorPumpInfoFields, PumpStationInfoFields } from './surfaceInfo'
import { PlantFields, UsageFields } from './usages'
import { WellInfoFields } from './wellInfo'

/** What the questions of a section have to know of the others. A record to be read tells it by itself. */
export interface Surroundings {
  hasCode?: () => boolean
  villagesOf?: (county: string) => readonly string[]
  wells?: () => readonly CensusRow[]
  operation?: () => OperationContext
  plantTypes?: () => number
}

const thisYear = () => Number(JalaliDate.format(Date.now(), 'jYYYY')) || 1405

/** What is asked about the source itself. Nobody has said yet what that is for a dam. */
function infoFields(type: CensusSourceType, wells: Surroundings['wells']) {
  const byType = {
    Well: () => WellInfoFields(thisYear(), wells),
    Aqueduct: () => QanatInfoFields,
    Fount: () => SpringInfoFields,
    Barrage: () => BarrageInfoFields(thisYear()),
    Creek: () => CreekInfoFields,
    Motor: () => MotorPumpInfoFields,
    Pump: () => PumpStationInfoFields(thisYear()),
    Dam: () => null,
  }
  return byType[type]()
}

/** The sections of a census record with their questions, in the order in which they are read. */
export function censusSections(
  type: CensusSourceType,
  { hasCode, villagesOf, wells, operation, plantTypes }: Surroundings = {},
) {
  const ofWater = <Plan>(plan: Plan) => (type === 'Dam' ? null : plan)
  return {
    Post: CoordinateFields(type, hasCode),
    Location: LocationFields(villagesOf),
    Info: infoFields(type, wells),
    Measurement: ofWater(MeasurementFields(type)),
    Drain: ofWater(DrainFields(type, operation)),
    Usages: ofWater(UsageFields(type)),
    Plant: ofWater(PlantFields(plantTypes)),
  }
}

export type SectionKey = keyof ReturnType<typeof censusSections>

export type Answers = Readonly<Record<string, string>>

/** The questions of any section, as `formOf` makes them. */
export interface SectionPlan {
  readonly empty: Answers
  fieldsAfter(answers: Answers): Readonly<Record<string, Field>>
}

/** A section that somebody fills in, as the record around it reads it. */
export interface SectionForm {
  /** What the element ids of its fields begin with. */
  readonly ID: string
  readonly FormData: Answers
  readonly fields: Readonly<Record<string, Field | undefined>>
  readonly v$: { readonly $errors: readonly { $property: string; $validator: string }[] }
  readonly isTabValid: boolean
  readonly isBegun: boolean
}
