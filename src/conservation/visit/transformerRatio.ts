import { readJsonList } from '@/core/values/records'
import { normalizePersian } from '@/core/values/text'

/** The two sides of a current transformer, as they are typed: 150 / 5. */
export interface TransformerRatio {
  primary: string
  secondary: string
}

const isCount = (text: string, digits: number) =>
  new RegExp(`^\\d{${digits}}$`).test(text) && Number(text) > 0

/** A complete ratio as the form stores it, the JSON of a list; no text until then. */
export function storedRatio(typed: TransformerRatio) {
  const [primary, secondary] = [
    normalizePersian(typed.primary.trim()),
    normalizePersian(typed.secondary.trim()),
  ]
  return isCount(primary, 3) && isCount(secondary, 1) ? JSON.stringify([primary, secondary]) : ''
}

/** The first side as it is stored: 50 is written 050. */
export function fullPrimary(typed: string) {
  const digits = normalizePersian(typed.trim())
  return /^\d+$/.test(digits) && Number(digits) > 0 ? digits.padStart(3, '0') : typed
}

export function readRatio(stored: string): TransformerRatio {
  const [primary = '', secondary = ''] = readJsonList(stored).map(String)
  return { primary, secondary }
}

/** As it reads beside its caption, also while one side is still missing. */
export function ratioText({ primary, secondary }: TransformerRatio) {
  const isGiven = (text: string) => Number(normalizePersian(text)) >= 1
  return `${isGiven(primary) ? normalizePersian(primary) : '---'} / ${isGiven(secondary) ? normalizePersian(secondary) : '-'}`
}
