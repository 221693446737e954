/*
 * Describes the theft reports for surface water, groundwater and quality monitoring. The three
 * share one form, one address and one set of field names, and differ in the rights that open them,
 * their texts and their site types.
 */
import { GroundTypes, QualityTypes, SurfaceTypes } from '@/core/tables/stations'
import { rightsTo, subjectsOf } from '@/reference/rightCodes'
import type { ReportKinds } from '@/reports/sent/reportTypes'
import { theft } from './theftQuestions'

/**
 * The spread below copies only the top level, so the three kinds hold the very same `form` and
 * `names` objects.
 */
const report = {
  url: 'thefts',
  report_key: 'Theft',
  form: theft,
  names: {
    occ_at: 'occurrence_at',
    court: 'police_station',
    phone: 'station_phone',
    mobile: 'officer_phone',
  },
}

/** Whoever reports on a kind of site also reports what was stolen there. */
export const theftReports = {
  STT: {
    ...report,
    access: 'Surface_Theft',
    openedBy: rightsTo('C', subjectsOf('Surface', 'Hydrometry Evaporation Rain Storage Snow')),
    label: 'آبهای سطحی',
    slot: 'تخریب و سرقت آبهای سطحی',
    types: SurfaceTypes,
  },
  GTT: {
    ...report,
    access: 'Ground_Theft',
    openedBy: rightsTo('C', ['Ground_Observation', ...subjectsOf('Quantity', 'Well Aqueduct Fount')]),
    label: 'آبهای زیرزمینی',
    slot: 'تخریب و سرقت آبهای زیرزمینی',
    types: GroundTypes,
  },
  QTT: {
    ...report,
    access: 'Quality_Theft',
    openedBy: rightsTo('C', subjectsOf('Quality', 'Well Aqueduct Fount')),
    label: 'پایش کیفی',
    slot: 'تخریب و سرقت پایش کیفی',
    types: QualityTypes,
  },
} satisfies ReportKinds
