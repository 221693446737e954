import type { VisitKind } from '@/core/tables/visits'
import type { HeldFile } from '@/core/values/files'
import type { NewTask } from '@/reports/reminders/sourceTasks'
import type { Check, Section } from '@/reports/sections/section'
import { isPhotoAsked, photoIds, photoNamed, type PhotoId, type VisitTab } from './visitPhotos'

type Answers = Readonly<Record<string, string>>

/** A photo as its card exposes it: as it is shown, and the file that is made of it. */
export interface PhotoCard {
  imageUrl: string | null
  photo: File | null
  /** There may be neither yet. */
  isPreparing: boolean
}
/** The same as the device keeps it. */
export interface KeptCard extends PhotoCard {
  heldFiles: readonly HeldFile[]
}

/** The four tabs of a visit, with their photos, as they stand now. */
export interface VisitSheet {
  kind: VisitKind
  answers: Readonly<Record<VisitTab, Answers>>
  isComplete: (tab: VisitTab) => boolean
  photoOf: (id: PhotoId) => PhotoCard | undefined
  openTab: (tab: VisitTab) => unknown
}

interface TabTexts {
  title: string
  /** What the user hears who would send the visit without it. */
  incomplete: string
}

export const visitTabs: Readonly<Record<VisitTab, TabTexts>> = {
  visit: { title: 'بازدید چاه', incomplete: 'فرم بخش بازدید چاه کامل نیست' },
  flow: { title: 'اندازهگیری دبی', incomplete: 'فرم بخش اندازهگیری دبی کامل نیست' },
  meter: { title: 'کنتور هوشمند', incomplete: 'فرم بخش کنتور هوشمند کامل نیست' },
  antenna: { title: 'آنتندهی', incomplete: 'فرم بخش مودم کامل نیست' },
}
export const tabNames = Object.keys(visitTabs) as VisitTab[]

const askedPhotos = ({ answers }: VisitSheet) =>
  photoIds.filter(id => isPhotoAsked(id, answers[photoNamed(id).tab]))

function checksOfTab(sheet: VisitSheet, tab: VisitTab): Check[] {
  const show = () => sheet.openTab(tab)
  const photos = askedPhotos(sheet).filter(id => photoNamed(id).tab === tab)
  return [
    { flag: tab, isFailing: !sheet.isComplete(tab), message: visitTabs[tab].incomplete, show },
    ...photos.flatMap(id => {
      const { missing: message, field: flag } = photoNamed(id)
      const photo = sheet.photoOf(id)
      const isFailing = !photo?.imageUrl && !photo?.isPreparing
      return message ? { flag, isFailing, message, show, elementId: id } : []
    }),
  ]
}

/** The office lists a meter by its maker, or by its model where there is only one maker. */
function meterName({ kind, answers: { meter } }: VisitSheet) {
  if (kind === 'GroundWater') return meter.counter === 'دارد' ? meter.type : meter.counter
  return meter.type === 'رهروان' ? meter.model : meter.type
}

/** Everything that was answered. The crops go as two lists, not one by one. */
function informationOf({ answers: { visit, flow, meter, antenna } }: VisitSheet) {
  const all = Object.entries({ ...visit, ...flow, ...meter, ...antenna })
  return JSON.stringify(
    Object.fromEntries(all.filter(([name, value]) => value && !/^(plant|area)_\d$/.test(name))),
  )
}

/** What the inspector answers, in the tabs of the screen. */
export const visitFormSection: Section<{ sheet: VisitSheet }> = {
  heading: {
    SectionID: 'SourceFormSection',
    icons: 'list-details',
    title: 'فرم ثبت اطلاعات',
    description: 'مشخصات و اطلاعات را وارد نمایید',
  },
  checks: ({ sheet }) => [
    {
      flag: 'well_status',
      isFailing: !sheet.answers.visit.well_status,
      message: 'وضعیت چاه مشخص نشده است',
      show: () => sheet.openTab('visit'),
    },
    ...tabNames.flatMap(tab => checksOfTab(sheet, tab)),
  ],
  isPreparing: ({ sheet }) => askedPhotos(sheet).some(id => sheet.photoOf(id)?.isPreparing),
  posts: ({ sheet }) => {
    const { visit, flow, meter } = sheet.answers
    return {
      owner: visit.owner,
      phone: visit.phone,
      status: visit.well_status,
      violation: visit.violation,
      output_type: flow.output_type,
      water_flow: flow.water_flow,
      counter: meterName(sheet),
      counter_status: meter.status,
      counter_display: meter.display,
      volume: meter.volume,
      hour: meter.hour,
      counter_flow: meter.flow,
      other_use: meter.other_use,
      counter_violation: meter.counter_violation,
      form_type: sheet.kind,
      information: informationOf(sheet),
      ...Object.fromEntries(askedPhotos(sheet).map(id => [photoNamed(id).field, sheet.photoOf(id)?.photo])),
    }
  },
}

/** What the answers leave for the next visitors. */
export function visitTasks({ visit, meter }: VisitSheet['answers']): NewTask[] {
  const tasks: (NewTask & { isLeft: boolean })[] = [
    {
      isLeft: visit.violation === 'بلی',
      type: 'violation',
      title: 'تخلفات چاه',
      body: visit.violation_description ?? '',
    },
    {
      isLeft: visit.unauthorized_consumption === 'دارد',
      type: 'unauthorized_consumption',
      title: 'مصارف غیر مجاز',
      body: visit.unauthorized_type ?? '',
    },
    {
      isLeft: meter.indoor_seal_status === 'فاقد پلمب و نیاز به بررسی',
      type: 'indoor_seal_status',
      title: 'بررسی پلمب درب داخلی تابلو',
      body: `پلمب درب داخلی تابلو نیاز به بررسی دارد. شماره پلمب جدید : ${meter.new_indoor_seal}`,
    },
    {
      isLeft: meter.counter_violation === 'بلی',
      type: 'counter_violation',
      title: 'تخلفات کنتور',
      body: meter.counter_violation_des ?? '',
    },
  ]
  return tasks.flatMap(({ isLeft, ...task }) => (isLeft ? task : []))
}
