import { NumberValid, required } from '@/core/values/validators'
import type { FieldDefinition } from '@/ui/forms/fieldDefinition'

interface Measure {
  name: 'flow' | 'depth'
  label: string
  /** Stands in the place of a number where there is none. */
  word: string
  isNumber: (text: string) => boolean
  /** Said when somebody goes on with a wrong value. */
  refusal: string
}

/** What is asked of a well together with its position. */
export const wellMeasures: Measure[] = [
  {
    name: 'flow',
    label: 'آبدهی چاه (لیتر بر ثانیه)',
    word: 'غیرقابل اندازهگیری',
    isNumber: NumberValid(false, 0, 9999, 4, 2),
    refusal: 'آبدهی چاه به صورت صحیح وارد نشده است',
  },
  {
    name: 'depth',
    label: 'عمق چاه (متر)',
    word: 'نامشخص',
    isNumber: NumberValid(false, 0, 999, 3, 1),
    refusal: 'عمق چاه به صورت صحیح وارد نشده است',
  },
]

export function fieldOfMeasure({ label, word }: Measure): FieldDefinition {
  return { label, required: true, type: 'text', options: [word] }
}

export function isMeasured({ word, isNumber }: Measure, text: string) {
  return text === word || (required(text) && isNumber(text))
}
