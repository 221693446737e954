import { homeProvince } from '@/conservation/register/codeTables'
import type { Well, WellField } from '@/conservation/register/well'
import type { VisitKind } from '@/core/tables/visits'
import { pickKeys } from '@/core/values/records'
import type { NewTask } from '@/reports/reminders/sourceTasks'
import { documentsSection } from '@/reports/sections/documents'
import { mapSection } from '@/reports/sections/map'
import { presenceSection } from '@/reports/sections/presence'
import { remindersSection } from '@/reports/sections/reminders'
import { postedBy, type Check, type Posted, type Section, type StateOf } from '@/reports/sections/section'
import { sourceSection } from '@/reports/sections/source'
import { timeSection } from '@/reports/sections/time'
import { isPhotoAsked, photoIds, photoNamed, type PhotoId, type VisitTab } from './visitPhotos'

type Answers = Readonly<Record<string, string>>

/** The four tabs of a visit, with their photos, as they stand now. */
export interface VisitSheet {
  kind: VisitKind
  answers: Readonly<Record<VisitTab, Answers>>
  isComplete: (tab: VisitTab) => boolean
  photoOf: (id: PhotoId) => { imageUrl: string | null; photo: File | null } | undefined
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
      return message ? { flag, isFailing: !sheet.photoOf(id)?.imageUrl, message, show, elementId: id } : []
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

const formSection: Section<{ sheet: VisitSheet }> = {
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
  isPreparing: ({ sheet }) =>
    askedPhotos(sheet).some(id => Boolean(sheet.photoOf(id)?.imageUrl && !sheet.photoOf(id)?.photo)),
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

/** What goes along of the well, so that the office can tell it apart without its register. */
const postedFields: readonly WellField[] = [
  'class',
  'samab',
  'wrs',
  'codab',
  'study_code',
  'affair_name',
  'utm_x',
  'utm_y',
  'zone',
  'longitude',
  'latitude',
  'altitude',
  'elec_sub',
  'owner',
  'phone',
  'state',
  'city',
  'pipe_diameter',
  'hp_power',
  'kw_power',
  'usage_code',
  'counter_type',
]

/** The screen of a visit, from its top to its end. */
export const visitSections = {
  time: {
    ...timeSection,
    posts(state) {
      const { lng, lat, prs, alt } = postedBy({ timeSection }, state)
      return { longitude: lng, latitude: lat, accuracy: prs, altitude: alt }
    },
  } satisfies typeof timeSection,
  source: {
    heading: {
      ...sourceSection.heading,
      title: 'انتخاب منبع',
      description: 'چاه مورد نظر خود را انتخاب نمایید',
    },
    checks: sourceSection.checks,
    posts: ({ source }) => ({
      source_id: source?.id,
      state: source?.state ?? homeProvince,
      city: source?.city ?? '',
      class: source?.class ?? '',
      source: pickKeys(source, postedFields),
    }),
  } satisfies Section<{ source: Well | null }>,
  form: formSection,
  reminders: remindersSection,
  documents: documentsSection,
  map: mapSection,
  presence: {
    ...presenceSection,
    heading: {
      ...presenceSection.heading,
      description:
        'محتوای کادر پایین را بصورت خوانا روی تابلو نوشته و با کلیک بر روی کادر، از تابلو در محل چاه عکس بگیرید',
    },
    posts(state) {
      const { rnd, img } = postedBy({ presenceSection }, state)
      return { rand_str: rnd, cover_image: img }
    },
  } satisfies typeof presenceSection,
}

export type Visit = StateOf<typeof visitSections>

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

/** By these the server tells that it has a visit already. */
interface VisitMark {
  db_key: string
  /** The time on the device, "YYYY-MM-DD HH:mm:ss". */
  report_time: string
}

/** A visit as it is posted, or waits on the device. */
export const visitRecord = (visit: Visit, mark: VisitMark): Posted & VisitMark => ({
  ...postedBy(visitSections, visit),
  url: '/reports/create',
  errors: null,
  ...mark,
})
