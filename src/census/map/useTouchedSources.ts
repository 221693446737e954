import { shallowRef } from 'vue'
import type { CensusRow } from '@/census/fields/cells'
import type { DatasetType } from '@/census/fields/sourceTypes'
import { openDialog } from '@/ui/dialogs/useDialogs'
import type { SourcePoint } from './points'

/** A source that was tapped. */
export interface TouchedSource {
  /** As its dataset has it; a column `type` of the dataset's own stands in place of the type that we know. */
  source: CensusRow
  dataset: DatasetType
}

/** What lies under a finger: one source opens at once, of several the user chooses. */
export function useTouchedSources(readSource: (point: SourcePoint) => Promise<CensusRow | undefined>) {
  const touched = shallowRef<TouchedSource[]>([])
  const opened = shallowRef<TouchedSource | null>(null)

  function openSource(source: TouchedSource) {
    opened.value = source
    openDialog('StationInfoModal')
  }

  async function touchSources(points: SourcePoint[]) {
    const rows = await Promise.all(points.map(readSource))
    touched.value = rows.flatMap((source, place) => {
      const dataset = points[place]?.sourceType
      return source && dataset ? { source, dataset } : []
    })
    const [first, ...others] = touched.value
    if (others.length) openDialog('TouchedSourcesModal')
    else if (first) openSource(first)
  }

  return { touched, opened, openSource, touchSources }
}
