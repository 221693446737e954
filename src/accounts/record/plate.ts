import { plateParts } from '@/core/values/text'

export const plateLetters = 'الف ب پ ت ث ج چ ح د ر ز ژ س ش ص ض ط ظ ع ف ق ک گ ل م ن و ه ی'.split(' ')

/** How many characters each box of a plate takes. */
export const plateBoxLengths = { first: 2, second: 3, region: 2 }

/** A car's number plate as it is read: 12 ب 345, and the code of the region. */
interface Plate {
  first: string
  letter: string
  second: string
  region: string
}

/** From the stored JSON text; an empty plate from any other text. */
export function readPlate(stored: unknown): Plate {
  const parts = plateParts(stored)
  if (!parts) return { first: '', letter: 'الف', second: '', region: '' }
  const [region = '', first = '', letter = '', second = ''] = parts
  return { first, letter, second, region }
}

/** The four parts in their stored order, or nothing while one is missing. */
export function platePartsOf({ first, letter, second, region }: Plate) {
  const isComplete =
    first.length === plateBoxLengths.first &&
    second.length === plateBoxLengths.second &&
    region.length === plateBoxLengths.region &&
    letter !== ''
  return isComplete ? [region, first, letter, second] : []
}
