/** The letters of a plate under the two digits that stand for them. */
const PlateLetters: Readonly<Record<string, string>> = {
  '01': 'الف',
  '02': 'ب',
  '03': 'ت',
  '04': 'ج',
  '05': 'د',
  '06': 'س',
  '07': 'ص',
  '08': 'ط',
  '09': 'ع',
  10: 'ق',
  11: 'ل',
  12: 'م',
  13: 'ن',
  14: 'و',
  15: 'ه',
  16: 'ی',
  17: 'ر',
  18: 'ک',
  19: '♿',
  20: 'ف',
  21: 'پ',
  22: 'ژ',
  24: 'ظ',
  25: 'ض',
  41: 'ز',
  42: 'ش',
  43: 'گ',
  44: 'ث',
  47: 'ح',
}

/** In the order in which they are offered. */
export const plateCodeLetters = 'الف ب پ ت ث ج ح د ر ز ژ س ش ص ض ط ظ ع ف ق ک گ ل م ن و ه ی ♿'.split(' ')

/** Region, letter and both numbers, none of them all zeros. */
const plateCode = /^([1-9]\d)(\d\d)(?!00)(\d\d)(?!000)(\d{3})$/

/** The parts of a plate, as the plate field has them: region, first number, letter and second number. */
export function partsOfCode(code: string) {
  const [, region = '', letterCode = '', first = '', second = ''] = plateCode.exec(code) ?? []
  const letter = PlateLetters[letterCode]
  return letter ? [region, first, letter, second] : []
}

/** The nine digits of a plate, or no text while it isn't a real one. */
export function codeOfParts([region = '', first = '', letter = '', second = '']: readonly string[]) {
  const letterCode = Object.keys(PlateLetters).find(code => PlateLetters[code] === letter) ?? ''
  const code = region + letterCode + first + second
  return partsOfCode(code).length ? code : ''
}
