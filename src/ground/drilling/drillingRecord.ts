/*
 * Tells what keeps a drilling from being saved, and turns it into the flat record that is sent.
 * Both functions read the same `Drilling` and leave it unchanged. The record is built without any
 * check of its own, so the obstacles have to be looked at first. Their order matters, since the
 * first failing one is where a save leads.
 */
import type { Verdict } from '@/field/position/verdict'
import { reportedAnswers } from '@/ground/project/reportedAnswers'
import type { SubmitType } from '@/reports/openWork/useSaving'
import { documentsSection } from '@/reports/sections/documents'
import { checksOf, type Obstacle, type StateOf } from '@/reports/sections/section'
import type { FieldsOf } from '@/ui/forms/field'
import type { DrillingType } from './drillingType'
import { rowsOf, type Interval } from './intervals'
import { layerLabels, LayerTypes, type LayerType } from './layers'
import { has, pipeLabels, PipeTypes, type PipeType } from './pipes'
import { drillingTab, timeHeading, typeHeading, type Part } from './sections'

/**
 * An answer may be missing or empty; the checks treat both alike.
 */
type Answers = Partial<Record<string, string>>

/** A form of the page. */
interface PartForm {
  FormData: object
  fields: FieldsOf<object>
  v$: { $invalid: boolean }
  /**
   * Called when a failing part is shown, not while the checks are put together.
   */
  beforeSubmit: () => boolean
}

/**
 * The key is also the name under which the state of the documents is handed over, and the type in
 * `Drilling` follows from it.
 */
const documentsAtEnd = { documents: documentsSection }
/**
 * Given to the check and to the posting alike, so both count by the same number.
 */
const filesNeeded = 1

/**
 * The parts that are plain forms; logs, pipes and the picture are kept apart in `Drilling`. A new
 * part falls in here by itself, but has to be added to `formParts` by hand: the compiler does not
 * notice if it is missing there, and it would be neither checked nor reported.
 */
export type FormPart = Exclude<Part, LayerType | PipeType | 'picture'>

/** A drilling as it stands on the page. */
export interface Drilling {
  /**
   * Null means that nothing speaks against the place; any other value stops even a temporary save.
   */
  verdict: Verdict
  drilling_type: DrillingType
  forms: Readonly<Record<FormPart, PartForm>>
  logs: Readonly<Record<LayerType, readonly Interval[]>>
  pipes: Readonly<Record<PipeType, { HasPipe: string; Items: readonly Interval[] }>>
  /**
   * Can be undefined while the photo is still made ready, which is why the check goes by
   * `isPhotographed`.
   */
  photo?: File
  /** Whether there is a photo, be it still made ready. */
  isPhotographed: boolean
  documents: StateOf<typeof documentsAtEnd>['documents']
}

/**
 * `Object.keys` gives plain strings, hence the cast. The order of the keys is the order of the
 * checks.
 */
const layerTypes = Object.keys(LayerTypes) as LayerType[]
const pipeTypes = Object.keys(PipeTypes) as PipeType[]

/** In the order in which a failing save leads to them. */
const formParts: FormPart[] = [
  'well_location',
  'consultant',
  'contractor',
  'association',
  'excavating',
  'operation',
  'work_shop',
  'strainer',
  'wash',
  'cement',
  'inhibition',
  'digger',
  'head_diggers',
  'supervisor',
]

/**
 * Forms bring a `lead` and no message, as their own questions tell what is wrong; the other parts
 * bring a message.
 */
interface MissingPart {
  part: Part
  isFailing: boolean
  message?: string
  lead?: () => unknown
}

/** What keeps a drilling from being saved. `open` shows the tab of a part. */
export function checksOfDrilling(drilling: Drilling, submit_type: SubmitType, open: (part: Part) => void) {
  const { verdict, drilling_type, forms, logs, pipes, isPhotographed, documents } = drilling
  const location: Answers = forms.well_location.FormData
  // One missing field is enough. The answers are texts, so a longitude of "0" counts as given.
  const lacks = (...fields: string[]) => fields.some(field => !location[field])

  const inPart = ({ part, isFailing, message, lead }: MissingPart): Obstacle => ({
    SectionID: drillingTab(part).SectionID,
    isFailing,
    message,
    // The tab is opened first, so that `lead` acts on a part that is already called up.
    show() {
      open(part)
      lead?.()
    },
  })
  const place = (isFailing: boolean, message: string) => inPart({ part: 'well_location', isFailing, message })

  // Needed for a temporary save too. The location is only checked for empty answers here; whether
  // its whole form is valid matters at the end.
  const always: Obstacle[] = [
    {
      SectionID: timeHeading.SectionID,
      isFailing: verdict !== null,
      message: 'اطلاعات مکانی شما معتبر نیست',
    },
    {
      SectionID: typeHeading.SectionID,
      isFailing: !drilling_type.drilling_type || !drilling_type.well_depth,
      message: 'نوع عملیات حفاری و برآورد اولیه آن مشخص نیست',
    },
    place(lacks('basin_code', 'scope_code'), 'حوضه آبریز و محدوده مطالعاتی چاه مشخص نیست'),
    place(lacks('well_type', 'well_name'), 'نوع منبع و نام چاه مشخص نیست'),
    place(lacks('longitude', 'latitude'), 'طول و عرض جغرافیایی چاه مشخص نیست'),
    inPart({ part: 'picture', isFailing: !isPhotographed, message: 'عکس محل حفاری بارگذاری نشده است' }),
  ]
  // A function, so that these checks are made for a final save alone. A pipe fails only if it is
  // said to exist and has no intervals; one without an answer passes.
  const ofFinal = () => [
    ...formParts.map(part =>
      inPart({ part, isFailing: forms[part].v$.$invalid, lead: () => forms[part].beforeSubmit() }),
    ),
    ...layerTypes.map(part =>
      inPart({
        part,
        isFailing: !logs[part].length,
        message: `لایه ای برای ${LayerTypes[part]} ثبت نشده است`,
      }),
    ),
    ...pipeTypes.map(part =>
      inPart({
        part,
        isFailing: pipes[part].HasPipe === has && !pipes[part].Items.length,
        message: `لوله گذاری ${PipeTypes[part]} ثبت نشده است`,
      }),
    ),
  ]
  const ofDocuments = checksOf(documentsAtEnd, { documents, filesNeeded })
  // The documents are checked for both kinds of save and come last, so a final save leads to
  // unfinished parts before it leads to them.
  return [...always, ...(submit_type === 'Final' ? ofFinal() : []), ...ofDocuments]
}

/**
 * `Object.fromEntries` forgets which keys it was given. The cast brings them back, and it holds
 * because each key gets a value.
 */
const mapOf = <Key extends string, Value>(keys: readonly Key[], valueOf: (key: Key) => Value) =>
  Object.fromEntries(keys.map(key => [key, valueOf(key)])) as Record<Key, Value>

/** What the server files a drilling by; all else is in `total_data`. */
const headFields = {
  excavating: ['drilling_method', 'drilling_device'],
  operation: [
    'presence_start',
    'presence_stop',
    'drilling_start',
    'drilling_stop',
    'water_level_depth',
    'end_water_level_depth',
  ],
} as const

/**
 * Takes the answers of each form through `reportedAnswers` once, then uses them twice: a few at
 * the top level, and all of them in `total_data`.
 */
export function drillingRecord({ drilling_type, forms, logs, pipes, photo, documents }: Drilling) {
  const answers = mapOf(formParts, (part): Answers => reportedAnswers(forms[part]))
  // People are filed by name alone; their other answers, such as a phone number, go into
  // `total_data`.
  const nameOf = (part: 'digger' | 'head_diggers' | 'supervisor') => answers[part].full_name
  // Later entries win over earlier ones of the same name, so a location answer called `well_depth`
  // would replace the one above it. In `total_data` the rows of pipes and logs come last for the
  // same reason.
  return {
    drilling_type: drilling_type.drilling_type,
    well_depth: drilling_type.well_depth,
    ...answers.well_location,
    consultant: answers.consultant.consultant,
    contractor: answers.contractor.contractor,
    association: answers.association.association,
    digger: nameOf('digger'),
    head_diggers: nameOf('head_diggers'),
    supervisor: nameOf('supervisor'),
    pipe_conductor: hasPipe(pipes.Conductor),
    pipe_support: hasPipe(pipes.Support),
    pipe_wall: hasPipe(pipes.Wall),
    ...mapOf(headFields.excavating, field => answers.excavating[field]),
    ...mapOf(headFields.operation, field => answers.operation[field]),
    Samples: '',
    total_data: JSON.stringify({
      drilling_type,
      ...answers,
      ...mapOf(pipeTypes, type => rowsOf(pipes[type].Items, pipeLabels)),
      ...mapOf(layerTypes, type => rowsOf(logs[type], layerLabels[type])),
    }),
    cover_image: photo,
    FilesFiledName: 'Files',
    ...documentsSection.posts?.({ documents, filesNeeded }),
  }
}

/**
 * Anything but a clear yes, an empty answer included, is filed as "ندارد". It may stand below its
 * use, because it is called only after the module has loaded.
 */
const hasPipe = ({ HasPipe }: Drilling['pipes'][PipeType]) => (HasPipe === has ? has : 'ندارد')
