/*
 * Describes which photos go with which answers of a visit, and words the invitation to take them.
 * `visitPhotos` is the one table behind it; its keys are also the photo ids, so adding an entry
 * extends `PhotoId` and `photoIds` at once. `isPhotoAsked` decides from the answers whether a
 * photo is due, and `photoInvitation` builds its texts from the answers and the register entry of
 * the well.
 */
import { MeterTypes } from '@/conservation/register/codeTables'
import type { Well } from '@/conservation/register/well'
import type { CodeTable } from '@/core/tables/codeTable'
import { normalizePersian } from '@/core/values/text'
import { meterClass, type MeterClass } from './meterStanding'

type Answers = Readonly<Record<string, string>>

export type VisitTab = 'visit' | 'flow' | 'meter' | 'antenna'

interface VisitPhoto {
  tab: VisitTab
  /** Under this name it is posted. */
  field: string
  /** It is asked for after any answer to this question, or after one of these. */
  question: string
  answers?: readonly string[]
  /** Above "/img/menus/", without its ending. */
  picture: string
  /** What is to be photographed, and what the photo has to show. */
  subject: string | ((answers: Answers) => string)
  detail?: (well: Well | null) => string
  /** What the user hears without it, who can't send the visit then. */
  missing?: string
}

/**
 * Typed over `MeterClass`, so a new class doesn't compile until it has its text here.
 */
const counterSubjects: Record<MeterClass, string> = {
  rah: 'صفحه و شماره سریال کنتور',
  vol: 'صفحه اول نمایشگر کنتور',
  other: 'کنتور',
}

/**
 * Both sides are normalized, so the comparison doesn't hinge on how the letters were typed. The
 * entry is picked by position, so reordering `MeterTypes` would change the result.
 */
const isVolumetric = (well: Well | null) =>
  normalizePersian(well?.counter_type) === normalizePersian(MeterTypes[1])

/** The photos that belong to answers, by the ids of their places on the screen. */
export const visitPhotos = {
  WellImage: {
    tab: 'visit',
    field: 'well_image',
    question: 'well_status',
    picture: 'well',
    subject: 'محل چاه',
    detail: well =>
      isVolumetric(well)
        ? 'نحوه نصب شترگلو، دهانه چاه و کنتور باید در عکس مشخص باشد'
        : 'عکس باید شامل منصوبات (کنتور و نحوه نصب آن) باشد',
    missing: 'عکسی از محل چاه پیوست نشده است',
  },
  WellViolationImage: {
    tab: 'visit',
    field: 'well_violation_image',
    question: 'violation',
    answers: ['بلی'],
    picture: 'football-card',
    subject: 'تخلف صورت گرفته',
  },
  PipeImage: {
    tab: 'flow',
    field: 'pipe_image',
    question: 'output_type',
    picture: 'water',
    subject: 'لوله آبده چاه',
    detail: () => 'عکس باید تراز و شامل جزییات باشد',
    missing: 'عکسی از لوله آبده چاه پیوست نشده است',
  },
  CounterImage: {
    tab: 'meter',
    field: 'counter_image',
    question: 'type',
    picture: 'valve',
    // Unanswered questions count as empty text. Without a meter `meterClass` gives null, and the
    // wording for "other" is used, as it is for a maker that isn't in the list of classes.
    subject: ({ counter = '', type = '' }) => counterSubjects[meterClass({ counter, type }) ?? 'other'],
    detail: () => 'عکس باید واضح و شامل جزییات باشد',
    missing: 'عکسی از کنتور هوشمند پیوست نشده است',
  },
  BreakImage: {
    tab: 'meter',
    field: 'break_image',
    question: 'break',
    answers: ['تابلو قطع', 'رله قطع'],
    picture: 'cut',
    subject: 'سیستم قطع',
  },
  IndoorSealImage: {
    tab: 'meter',
    field: 'indoor_seal_image',
    question: 'indoor_seal_status',
    answers: ['تعویض پلمب', 'فاقد پلمب و تایید', 'فاقد پلمب و نیاز به بررسی'],
    picture: 'panel',
    subject: 'پلمب داخلی تابلو',
    missing: 'عکسی از پلمب درب داخلی تابلو پیوست نشده است',
  },
  CounterViolationImage: {
    tab: 'meter',
    field: 'counter_violation_image',
    question: 'counter_violation',
    answers: ['بلی'],
    picture: 'football-card',
    subject: 'تخلف صورت گرفته',
  },
  ModemImage: {
    tab: 'meter',
    field: 'modem_image',
    question: 'modem',
    answers: ['دارد', 'تعویض شد'],
    picture: 'network',
    subject: 'مودم',
  },
} as const satisfies CodeTable<VisitPhoto>

export type PhotoId = keyof typeof visitPhotos
/**
 * Follows the order in which the entries are written in the table.
 */
export const photoIds = Object.keys(visitPhotos) as PhotoId[]

/**
 * Widens the entry to `VisitPhoto`. The literal types of the table lack `answers` or `detail`
 * where an entry leaves them out, so they couldn't be read from just any id.
 */
export const photoNamed = (id: PhotoId): VisitPhoto => visitPhotos[id]

/**
 * Expects the answers of the tab the photo belongs to, because the question is looked up by its
 * bare name.
 */
export function isPhotoAsked(id: PhotoId, answers: Answers) {
  const { question, answers: wanted } = photoNamed(id)
  const answer = answers[question]
  // An empty or missing answer never asks for a photo. Without a list of wanted answers any other
  // text will do: `PipeImage` is due after any `output_type`, but `ModemImage` only after one of
  // its two answers.
  return Boolean(answer) && (!wanted || wanted.includes(answer ?? ''))
}

/** How the place of a photo invites to take it. */
export function photoInvitation(id: PhotoId, answers: Answers, well: Well | null) {
  // `subject` may be fixed or depend on the answers, while `detail` depends on the well at most.
  // An entry without `detail` gets the general sentence.
  const { picture, subject, detail } = photoNamed(id)
  return {
    background: `/img/menus/${picture}.png`,
    text_top: `با لمس این کادر از ${typeof subject === 'string' ? subject : subject(answers)} عکس بگیرید`,
    text_bottom: detail?.(well) ?? 'عکس باید شامل جزییات باشد',
  }
}
