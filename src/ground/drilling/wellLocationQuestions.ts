/*
 * Builds the form that identifies a well and its place, setting its own questions between the
 * shared ones for area and position.
 */
import { areaQuestions, positionQuestions } from '@/ground/project/wellPlace'
import { unknown, words } from '@/ground/project/words'
import { formOf } from '@/ui/forms/questions'

/** Which well is drilled, and where it lies. */
export function WellLocationForm(aquifers: () => readonly string[]) {
  const area = areaQuestions(aquifers)
  // `basin_code` comes after the spread, so its new label wins while its other settings and its
  // position remain.
  return formOf({
    ...area,
    basin_code: { ...area.basin_code, label: 'حوضه آبریز درجه 2' },
    well_type: {
      label: 'نوع منبع',
      type: 'select',
      options: ['چاه اکتشافی', 'چاه بهرهبرداری', 'چاه مشاهده ای'],
    },
    well_name: words('نام چاه', 2, 60),
    well_land_name: words('نام محلی', 2, 60),
    owner_name: words('نام مالک', 2, 60),
    Subscription_number: { ...words('شماره اشتراک', 2, 40), options: ['ندارد', unknown] },
    ...positionQuestions,
  })
}
