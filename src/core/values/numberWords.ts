/**
 * Spells a number in Persian by looking its digits up in word tables. The text of the value is
 * split into a whole part and decimals; either part is cut into groups of three digits, and each
 * group is spelled on its own and followed by its scale. The empty words in the tables stand for
 * zero and fall out when the words are joined.
 */
const belowTwenty = [
  '',
  ...'یک دو سه چهار پنج شش هفت هشت نه'.split(' '),
  ...'ده یازده دوازده سیزده چهارده پانزده شانزده هفده هجده نوزده'.split(' '),
]
const tens = ['', '', ...'بیست سی چهل پنجاه شصت هفتاد هشتاد نود'.split(' ')]
const hundreds = ['', ...'صد دویست سیصد چهارصد پانصد ششصد هفتصد هشتصد نهصد'.split(' ')]
const scales = ['', 'هزار', 'میلیون', 'میلیارد', 'تریلیون', 'کوادریلیون', 'کوینتیلیون']

/** By the number of decimals. */
const fractionNames =
  'دهم صدم هزارم دههزارم صدهزارم میلیونیوم دهمیلیونیوم صدمیلیونیوم میلیاردم دهمیلیاردم صدمیلیاردم'.split(' ')

const joinWords = (words: (string | undefined)[]) => words.filter(Boolean).join(' و ')

function belowThousand(number: number) {
  const rest = number % 100
  const restWords = rest < 20 ? [belowTwenty[rest]] : [tens[Math.floor(rest / 10)], belowTwenty[rest % 10]]
  return joinWords([hundreds[Math.floor(number / 100)], ...restWords])
}

function wholeNumberWords(digits: string) {
  // Padding to 21 digits gives seven groups, one for each scale: 1001015 ends in 001, 001 and 015,
  // which meet million, thousand and the empty scale.
  const groups = digits.padStart(3 * scales.length, '0').match(/\d{3}/g) ?? []
  return joinWords(
    groups.map((group, index) => {
      const words = belowThousand(Number(group))
      // A group of zeros yields an empty text here, so its scale isn't named either.
      return words && `${words} ${scales[scales.length - 1 - index]}`.trim()
    }),
  )
}

/** Reads a number above 0 in words: 12.05 is "دوازده ممیز پنج صدم". No words for anything else. */
export function numberToPersianWords(value: unknown, decimals = 5) {
  const [, whole = '', fraction = ''] = /^\+?(\d{0,21})(?:\.(\d*))?$/.exec(String(value).trim()) ?? []
  const kept = fraction.slice(0, decimals).replace(/0+$/, '')
  if (decimals > fractionNames.length) return ''

  const wholeWords = wholeNumberWords(whole)
  if (!kept) return wholeWords
  // The count of digits names the fraction: "05" is spelled as five, and its length of 2 picks the
  // hundredths.
  const fractionWords = `${wholeNumberWords(kept)} ${fractionNames[kept.length - 1]}`
  return wholeWords ? `${wholeWords} ممیز ${fractionWords}` : fractionWords
}
