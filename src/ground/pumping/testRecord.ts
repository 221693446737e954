import { reportedAnswers } from '@/ground/project/reportedAnswers'
import type { SubmitType } from '@/reports/openWork/useSaving'
import type { Obstacle } from '@/reports/sections/section'
import type { FieldsOf } from '@/ui/forms/field'
import { pumpingTab, typeHeading, type Part } from './sections'
import type { MeasuredWell } from './wellType'

interface PartForm {
  FormData: object
  fields: FieldsOf<object>
  v$: { $invalid: boolean }
  beforeSubmit: () => boolean
}

/** A test as it stands on the page. */
export interface TestToSave {
  well: MeasuredWell
  /** The forms that are asked of this kind of well, in the order of the page. */
  forms: Partial<Record<Part, PartForm>>
  /** What is reported of a phase beside its answers. */
  went: { Items: readonly object[] }
  back: { Items: readonly object[]; residual_drop: string }
  isRecoveryBegun: boolean
  photo?: File
}

const partsOf = ({ forms }: TestToSave) => Object.entries(forms) as [Part, PartForm][]

/** What keeps a test from being saved, in the order of the page. `open` shows the tab of a part. */
export function checksOfTest(
  test: TestToSave,
  submit_type: SubmitType,
  open: (part: Part) => void,
): Obstacle[] {
  const barcode = {
    SectionID: typeHeading.SectionID,
    isFailing: !test.well.barcode,
    message: 'بارکد چاه مشخص نشده است',
  }
  if (submit_type === 'Temporary') return [barcode]

  const isAsked = (part: Part) => part !== 'back' || test.isRecoveryBegun
  const forms = partsOf(test).map(([part, form]) => ({
    SectionID: pumpingTab(part).SectionID,
    isFailing: isAsked(part) && form.v$.$invalid,
    show() {
      open(part)
      form.beforeSubmit()
    },
  }))
  const readings = {
    SectionID: pumpingTab('went').SectionID,
    isFailing: !test.went.Items.length,
    message: 'هیچ اندازه گیری در مرحله رفت ثبت نشده است',
    show: () => open('went'),
  }
  return [barcode, ...forms, readings]
}

export function testRecord(test: TestToSave) {
  const { well, went, back, photo } = test
  const further: Partial<Record<Part, object>> = { went, back }
  const parts = partsOf(test).map(([part, form]) => [part, { ...reportedAnswers(form), ...further[part] }])
  return {
    ...well,
    total_data: JSON.stringify(Object.fromEntries(parts)),
    cover_image: photo,
  }
}
