import { roundText, toNumber } from '@/core/values/numbers'
import { maxLength } from '@/core/values/validators'
import { words } from '@/ground/project/words'
import { remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import { formOf, never, quantity, type Question } from '@/ui/forms/questions'
import { depthQuestions } from './intervals'

// A layer of the drilling log is a mixture: up to twenty materials with their shares, which together make 100 per cent.

type Answers = Record<string, string>

const other = 'سایر'
export const LayerMaterials = [
  'لایه سطحی خاک (خاکهای زراعی و ...)',
  'سیلت و رس (اندازه کمتر از 05/0 میلیمتر)',
  'ماسه خیلی ریز تا ریز (اندازه بین 0.05 تا 0.25 میلیمتر)',
  'ماسه متوسط (اندازه بین 0.25 تا 0.5 میلیمتر)',
  'ماسه درشت تا خیلی درشت (اندازه بین 0.5 تا 2 میلیمتر)',
  'گرانول یا شن ریز (اندازه بین 2 تا 4 میلیمتر)',
  'ریگ یا سنگ ریزه (اندازه بین 4 تا 64 میلیمتر)',
  'تخته سنگ (اندازه بین 64 تا 256 میلیمتر)',
  'سنگ آهک',
  'دولومیت',
  'ماسه سنگ',
  'مارن',
  'شیل',
  'کنگلومرا',
  'گرانیت',
  'بازالت',
  'توف',
  'سایر سنگ های آذرین',
  'سایر',
]

export const mostParts = 20
const places = Array.from({ length: mostParts }, (_, index) => index + 1)

/** Hundredths of a per cent, in which the shares are entered: their sum is exact. */
const shareOf = (answers: Answers, part: number) => Math.round(toNumber(answers[`per_${part}`]) * 100)
const whole = 100_00

/** How far a mixture is described. */
export function mixtureOf(answers: Answers) {
  const isComplete = (part: number) => Boolean(answers[`type_${part}`] && shareOf(answers, part))
  /** The first part that still lacks something; those after it are not asked yet. */
  const current = places.find(part => !isComplete(part)) ?? mostParts + 1
  const complete = places.slice(0, current - 1)
  const sumUpTo = (last: number) =>
    complete.filter(part => part <= last).reduce((sum, part) => sum + shareOf(answers, part), 0)
  const remain = whole - sumUpTo(mostParts)
  return {
    current,
    /** What the parts lack of 100, negative where they are more. */
    remain: roundText(remain / 100, 2),
    isWhole: remain === 0,
    isShown: (part: number) => part < current || (part === current && remain > 0),
    /** A mixture is corrected from its end. */
    isLocked: (part: number) => part < current - 1 && sumUpTo(part) < whole,
    /** Each material occurs once. */
    materialsFor: (part: number) =>
      LayerMaterials.filter(material =>
        places.every(place => place === part || place > current || answers[`type_${place}`] !== material),
      ),
  }
}

/** The label of each field of a part, as an item of the log reads. */
export const partLabels = Object.fromEntries(
  places.flatMap(part => [
    [`type_${part}`, `جنس بخش ${part} لایه`],
    [`det_${part}`, 'توضیحات جنس لایه'],
    [`per_${part}`, `درصد بخش ${part} لایه`],
  ]),
)

function questionsOfPart(part: number): Record<string, Question<string>> {
  const asked = {
    shownWhen: (answers: Answers) => mixtureOf(answers).isShown(part),
    readonly: (answers: Answers) => mixtureOf(answers).isLocked(part),
  }
  return {
    [`type_${part}`]: {
      ...asked,
      label: `جنس بخش ${part} لایه حفاری`,
      type: 'select',
      options: answers => mixtureOf(answers).materialsFor(part),
    },
    [`det_${part}`]: {
      ...asked,
      label: `توضیحات جنس بخش ${part} لایه حفاری`,
      shownWhen: answers => asked.shownWhen(answers) && answers[`type_${part}`] === other,
      rules: { maxLength: maxLength(100) },
    },
    [`per_${part}`]: {
      ...quantity('', { min: 0.01, max: 100, digits: [3, 2] }),
      ...asked,
      label(answers) {
        const { current, remain, isWhole } = mixtureOf(answers)
        const isRest = part === current && part > 1 && !isWhole
        return `درصد بخش ${part} در لایه${isRest ? ` (باقیمانده: ${remain} درصد)` : ''}`
      },
    },
  }
}

const detail = (label: string): Question<string> => ({
  ...words(label, 1, 60),
  requiredWhen: never,
  shownWhen: answers => mixtureOf(answers).isWhole,
})

/** One layer of the drilling log. How the mixture looks is asked once it is whole. */
export const drillingLog = (isFirst: boolean) =>
  formOf<string>({
    ...depthQuestions(isFirst),
    ...Object.assign({}, ...places.map(questionsOfPart)),
    color: detail('رنگ'),
    mineralogy: detail('جنس (کانی شناسی)'),
    melting: detail('جورشدگی'),
    circulation: detail('گردشدگی'),
    permeability: detail('نفوذپذیری'),
    description: remarksWithoutMarkup,
  })
