import { normalizePersian, plateParts } from '@/core/values/text'

export const plateLetters = 'الف ب پ ت ث ج چ ح د ر ز ژ س ش ص ض ط ظ ع ف ق ک گ ل م ن و ه ی'.split(' ')

/** A car's number plate as it is read: 12 ب 345, and the code of the region. */
interface Plate {
  first: string
  letter: string
  second: string
  region: string
}

/** The number boxes of a plate: how many digits each takes, and which numbers there are. */
export const plateBoxes = {
  first: { length: 2, numbers: /^(?!00)\d\d$/ },
  second: { length: 3, numbers: /^(?!000)\d{3}$/ },
  region: { length: 2, numbers: /^[1-9]\d$/ },
}
const boxNames = ['first', 'second', 'region'] as const

/** What a form holds of a plate that was begun and is none. */
export const wrongPlate = '[]'
export const plate_valid = (tag: string) => tag !== wrongPlate

export const isPlateBegun = (plate: Plate) => boxNames.some(name => plate[name])

/** From the stored JSON text; an empty plate from any other text. */
export function readPlate(stored: unknown): Plate {
  const parts = plateParts(stored)
  if (!parts) return { first: '', letter: 'الف', second: '', region: '' }
  const [region = '', first = '', letter = '', second = ''] = parts.map(normalizePersian)
  return { first, letter, second, region }
}

/** The four parts in their stored order, or nothing as long as there is no such plate. */
export function platePartsOf(plate: Plate) {
  const { first, letter, second, region } = plate
  const isWhole = letter !== '' && boxNames.every(name => plateBoxes[name].numbers.test(plate[name]))
  return isWhole ? [region, first, letter, second] : []
}
