import { pickKeys } from '@/core/records'
import type { Source } from '../sourceCatalogue'

/** What a report tells of its source. */
export const sourceFields = (source: Source) =>
  pickKeys(source, ['id', 'type', 'name', 'lat', 'lng', 'status', 'study', 'special', 'code'])
