import type { RouteName } from '@/core/page/routeTo'
import { notMeasured } from '@/reports/questions/measuringCodes'
import ObservationMeasurement from './ObservationMeasurement.vue'
import QualityMeasurement from './QualityMeasurement.vue'
import QuantityMeasurement from './QuantityMeasurement.vue'

/** What was read at a source: the depth of its water, or what it gives. */
interface Readings {
  depth?: string
  level?: string
  flow?: string
}

/** Where nothing could be measured, there was no water to sample either. */
const samplesOf = (reading?: string) => (reading === notMeasured ? null : 'nullable')
const isTaken = (reading?: string) => reading && reading !== notMeasured

const observation = {
  url: '/observations/store',
  Measurement: ObservationMeasurement,
  samplesAfter: ({ depth }: Readings) => samplesOf(depth),
}
const quantity = {
  url: '/quantities/store',
  Measurement: QuantityMeasurement,
  samplesAfter: ({ flow }: Readings) => samplesOf(flow),
}
const quality = {
  url: '/qualities/store',
  Measurement: QualityMeasurement,
  /** A theft or an inspection alone needs no sample. */
  samplesAfter: ({ flow, level }: Readings) => (isTaken(flow) || isTaken(level) ? 'required' : 'nullable'),
}

/** The networks in which wells, springs and qanats are measured, by the route of their report. */
export const networks = {
  app_ground_observation_create: { ...observation, type: 41, grant: 'Observation', isOfWells: true },
  app_quality_well_create: { ...quality, type: 43, grant: 'QualityWell', isOfWells: true },
  app_quality_fount_create: { ...quality, type: 52, grant: 'QualityFount', isOfWells: false },
  app_quality_aqueduct_create: { ...quality, type: 62, grant: 'QualityAqueduct', isOfWells: false },
  app_quantity_well_create: { ...quantity, type: 42, grant: 'QuantityWell', isOfWells: true },
  app_quantity_fount_create: { ...quantity, type: 51, grant: 'QuantityFount', isOfWells: false },
  app_quantity_aqueduct_create: { ...quantity, type: 61, grant: 'QuantityAqueduct', isOfWells: false },
} as const satisfies Partial<Record<RouteName, object>>
