import { GregorianDate } from '@/core/values/dates'
import type { HostForm, NewTask } from '@/field/position/injectionKeys'
import type { LocationRecord } from '@/field/position/location'
import type { SourceRecord } from '@/reference/sourceRecord'
import type { OfflineTask } from '@/reports/reminders/sourceTasks'

/** Everything that a report is made of. */
export interface ReportParts {
  /** What the screen gives: its path and the data of its tabs. */
  form: ReturnType<HostForm['FormsData']> & { url: string }
  tasks: NewTask[]
  /** What the user leaves for the next visitors. */
  note: string
  offlineTasks: readonly OfflineTask[]
  source: SourceRecord
  mark: ReportMark
  /** On the board in the photo. */
  presenceCode: string
  location: Pick<LocationRecord, 'latitude' | 'longitude' | 'accuracy' | 'altitude'>
  samples: readonly object[]
  photo: File
  files: File[]
}

/** By these the server tells that it has a report already. */
export interface ReportMark {
  db_key: string
  /** The time on the device, "YYYY-MM-DD HH:mm:ss". */
  rpt_at: string
}

const whole = (metres: number) => String(Math.round(metres))

/** A report as it is posted, or waits on the device. A field that is null isn't sent. */
export function fieldReport({ form, source, mark, location, samples, ...parts }: ReportParts) {
  const note = parts.note && { type: 'task', title: 'یادداشت و یادآوری', body: parts.note }
  return {
    ...form,
    offline_tasks: JSON.stringify(parts.offlineTasks),
    tasks: JSON.stringify([...parts.tasks, ...(note ? [note] : [])]),
    source_id: source.id,
    rnd: parts.presenceCode,
    db_key: mark.db_key,
    lng: location.longitude.toFixed(6),
    lat: location.latitude.toFixed(6),
    prs: whole(location.accuracy),
    alt: location.altitude ? whole(location.altitude) : null,
    rpt_at: mark.rpt_at,
    source,
    Samples: samples.length ? JSON.stringify(samples) : null,
    img: parts.photo,
    errors: null,
    Files: parts.files,
  }
}

export const deviceTime = () => GregorianDate.format(new Date())
