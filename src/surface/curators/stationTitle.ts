import { lookUp } from '@/core/tables/codeTable'
import { StationTypeNames } from '@/core/tables/stations'
import type { SourceRecord } from '@/reference/sourceRecord'

/** With its kind: a curator may read several instruments of one place. */
export const stationTitle = (station: SourceRecord | null | undefined) =>
  [lookUp(StationTypeNames, station?.type), station?.name].filter(Boolean).join(' ')
