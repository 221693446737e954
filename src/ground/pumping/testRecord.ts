import type { SubmitType } from '@/reports/openWork/useSaving'
import type { Obstacle } from '@/reports/sections/section'
import type { PagePlace } from './phases'
import { mainHeading, typeHeading } from './sections'
import type { MeasuredWell } from './wellType'

/** A tab of the page that goes into the record under the name of its part. */
export interface RecordTab {
  part: string
  place: PagePlace
  form: { v$: { $invalid: boolean }; beforeSubmit: () => boolean }
  /** Its answers, and what is listed below them. */
  report: () => object & { Items?: readonly object[] }
  /** Nobody has to answer it yet. */
  isOptional?: boolean
}

/** A test as it stands on the page. */
export interface PumpingTest {
  well: MeasuredWell
  tabs: readonly RecordTab[]
  photo?: File
}

/** What keeps a test from being saved, in the order of the page. The server files it by the well's barcode. */
export function checksOf(
  { well, tabs }: PumpingTest,
  submit_type: SubmitType,
  open: (tab: PagePlace) => void,
) {
  const isFinal = submit_type === 'Final'
  const checks: Obstacle[] = [
    {
      SectionID: typeHeading.SectionID,
      isFailing: !well.barcode,
      message: 'بارکد چاه مشخص نشده است',
    },
    ...tabs.map(({ place, form, isOptional }) => ({
      SectionID: place.href,
      isFailing: isFinal && !isOptional && form.v$.$invalid,
      show() {
        open(place)
        form.beforeSubmit()
      },
    })),
    ...tabs
      .filter(({ part }) => part === 'went')
      .map(({ place, report }) => ({
        SectionID: mainHeading.SectionID,
        isFailing: isFinal && !report().Items?.length,
        message: 'هیچ اندازه گیری در مرحله رفت ثبت نشده است',
        show: () => open(place),
      })),
  ]
  return checks
}

export const recordOf = ({ well, tabs, photo }: PumpingTest) => ({
  ...well,
  total_data: JSON.stringify(Object.fromEntries(tabs.map(({ part, report }) => [part, report()]))),
  cover_image: photo ?? null,
})
