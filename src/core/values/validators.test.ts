/*
 * Checks the form rules against values that must pass and values that must fail, mostly through
 * one table in which a new rule is one more row. What a table can't show follows: an hour lost to
 * a clock change, and the search for tags, measured against a plain regular expression and against
 * time. The last group runs `failuresOf` on whole forms, where the order of the results and the
 * types of the rules count too.
 */
import { describe, expect, it, vi } from 'vitest'
import {
  NumberValid,
  app_time_valid,
  array_valid,
  code_melli_valid,
  date_valid,
  datetime_valid,
  email,
  failuresOf,
  home_phone_valid,
  in_array,
  in_range_valid,
  maxLength,
  maxValue,
  minLength,
  minValue,
  mobile_phone_valid,
  not_html_valid,
  numeric,
  or,
  persian_letter_valid,
  persian_type_valid,
  required,
  requiredIf,
  user_name_valid,
  type Rules,
} from './validators'

interface Case {
  rule: string
  holds: (value: unknown) => boolean
  passes: unknown[]
  fails: unknown[]
}

/**
 * Without a point the pattern takes 5 + 2 = 7 digits, and the bounds do the rest. So "0012345"
 * passes as 12345, "1234567" fits the pattern but exceeds 99999, and "00012345" has a digit too
 * many.
 */
const discharge = NumberValid(false, 0, 99999, 5, 2)

// Whether null passes differs from rule to rule, so many rows state it. For the national codes,
// "0000000140" gives 1 × 3 + 4 × 2 = 11, remainder 0 and check digit 0; "0000000061" gives 12,
// remainder 1 and digit 1; "0000000051" gives 10, so the digit is 11 - 10 = 1.
it.each<Case>([
  { rule: 'required', holds: required, passes: ['a', 0, '0', false, [1]], fails: ['', '  ', null, []] },
  { rule: 'minLength', holds: minLength(3), passes: ['', null, 'abc', 123], fails: ['ab', [1]] },
  { rule: 'maxLength', holds: maxLength(3), passes: ['', 'abc'], fails: ['abcd', [1, 2, 3, 4]] },
  { rule: 'minValue', holds: minValue(5), passes: ['', '5', 6], fails: ['4.9', 'abc'] },
  { rule: 'maxValue', holds: maxValue(5), passes: ['', '5', -1], fails: ['5.1', 'abc'] },
  { rule: 'numeric', holds: numeric, passes: ['', '12', '1.5', '.5'], fails: ['1.', '-1', '1e3', 'a'] },
  {
    rule: 'email',
    holds: email,
    passes: ['', null, 'a.b+c@water.example.ir'],
    fails: ['a@b', '.a@b.ir', 'a@b..ir', 'a b@c.ir', 'a@b@c.ir'],
  },
  {
    rule: 'mobile_phone_valid',
    holds: mobile_phone_valid,
    passes: ['', null, '09151234567', '9151234567', '+989151234567', '00989951234567', '989051234567'],
    fails: ['09651234567', '0915123456', '091512345678', '۰۹۱۵۱۲۳۴۵۶۷'],
  },
  {
    rule: 'home_phone_valid',
    holds: home_phone_valid,
    passes: ['', null, '05138412345', '+985138412345', '0512345', '05123456'],
    fails: ['5138412345', '09138412345', '0513841234'],
  },
  {
    rule: 'user_name_valid',
    holds: user_name_valid,
    passes: ['', null, 'abc', 'a.b_c9', 'a'.repeat(30)],
    fails: ['ab', 'a..b', 'a._b', '.abc', 'abc_', 'a'.repeat(31), 'علی'],
  },
  {
    rule: 'code_melli_valid',
    holds: code_melli_valid,
    // remainders 0, 1 and 10 of the weighted sum
    passes: ['', '0000000140', '0000000061', '0000000051'],
    fails: [null, '0000000141', '0000000060', '0000000000', '1111111111', '000000014', '00000001400'],
  },
  {
    rule: 'date_valid',
    holds: date_valid,
    passes: ['', '2024-02-29', '2000-02-29'],
    fails: [null, '2023-02-29', '2023-04-31', '2023-4-01', '2023-00-10', '2023-01-00', '2023-01-01 10:00:00'],
  },
  {
    rule: 'datetime_valid',
    holds: datetime_valid,
    passes: ['', '2024-02-29 23:59:59'],
    fails: [null, '2024-02-30 10:00:00', '2024-02-29 24:00:00', '2024-02-29 10:00', '2024-02-29', ' '],
  },
  { rule: 'app_time_valid', holds: app_time_valid, passes: ['', null, '1990-01-02 10:00'], fails: ['امروز'] },
  {
    rule: 'persian_letter_valid',
    holds: persian_letter_valid,
    passes: ['', null, 'چشمه گیلاس', 'می\u200cرود'],
    fails: ['چاه ۱۲', 'Well', ' \n'],
  },
  {
    rule: 'persian_type_valid',
    holds: persian_type_valid,
    passes: ['چاه ۱۲/3 B\n'],
    fails: ['چاه-۱۲', '<b>'],
  },
  {
    rule: 'in_array, as texts, since records hold codes as numbers too',
    holds: in_array(['1', 2]),
    passes: ['', '1', 1, '2'],
    fails: [null, undefined, '3', '01'],
  },
  {
    rule: 'array_valid',
    holds: array_valid(0, 2),
    passes: [[], [1, 2]],
    fails: [[1, 2, 3], '', null, 'ab'],
  },
  {
    rule: 'in_range_valid',
    holds: in_range_valid(0, 15, ['-1003']),
    passes: ['', null, 0, '15', -1003],
    fails: [16, '-1', 'abc'],
  },
  { rule: 'in_range_valid above 0', holds: in_range_valid(1, 15), passes: [''], fails: [null, 0] },
  {
    rule: 'NumberValid(unsigned, 0, 99999, 5, 2)',
    holds: discharge,
    passes: ['', '12345.67', '+1', '.5', 7, '0012345'],
    fails: [null, '-1', '5.', '1.234', '1234567', '00012345', '1,000', ' 1', '۱۲', '1e2'],
  },
  {
    rule: 'NumberValid signed and with special codes',
    holds: NumberValid(true, -45, 100, 3, 2, ['-1000', '-1002']),
    passes: ['-45', '+12.25', '-1000', -1002],
    fails: ['-45.01', '-1001', '-1000.0'],
  },
  {
    rule: 'NumberValid without decimals',
    holds: NumberValid(false, 1250, 1410, 4, 0, ['-1010']),
    passes: ['1403', '-1010'],
    fails: ['1403.0', '14030'],
  },
])('$rule', ({ holds, passes, fails }) => {
  // Filtering down to the misjudged values lets a failed run name them, instead of only saying
  // that true was not false.
  expect(passes.filter(value => !holds(value))).toEqual([])
  expect(fails.filter(holds)).toEqual([])
})

it('refuses an hour that the clock of the device skips', () => {
  // On this night clocks in Tehran went from 00:00 straight to 01:00. A Date made for 00:30
  // therefore lands on another hour, and its formatted text no longer equals the input.
  vi.stubEnv('TZ', 'Asia/Tehran')
  expect(datetime_valid('2021-03-22 00:30:00')).toBe(false)
  expect(datetime_valid('2021-03-22 01:30:00')).toBe(true)
  // A date is judged by its noon, so a gap at midnight doesn't make the day invalid.
  expect(date_valid('2021-03-22')).toBe(true)
  vi.unstubAllEnvs()
})

describe('not_html_valid', () => {
  it('finds what reads as a tag, and nothing else, in every short text of the characters that matter', () => {
    // Clear but slow on hostile texts, so it serves as the measure here and not in the app.
    const tag = /<(?:"[^"]*"["']*|'[^']*'["']*|[^"'>])+>/
    const characters = ['<', '>', '"', "'", 'a']
    let texts = ['']
    for (let length = 1; length <= 7; length++) {
      // Each round adds one of the five characters to every text of the round before, which ends
      // at 5^7 = 78125 texts of length 7.
      texts = texts.flatMap(text => characters.map(character => text + character))
      // The rule is true when there is no tag and the pattern is true when there is one, so equal
      // answers mean a disagreement.
      expect(texts.filter(text => not_html_valid(text) === tag.test(text))).toEqual([])
    }
  })

  it.each([
    { text: null, valid: true, because: 'nothing was entered' },
    { text: 'عمق < 5 متر', valid: true, because: 'a lone sign is a comparison' },
    { text: '<a title="x > y">', valid: false, because: 'a quoted value may hold ">"' },
  ])('$text gives $valid: $because', ({ text, valid }) => {
    expect(not_html_valid(text)).toBe(valid)
  })

  it('takes time in proportion to the text, whatever it holds', () => {
    const start = performance.now()
    // None of these pieces holds ">", so the search can't stop early and has to read up to 300,000
    // characters.
    for (const piece of ['<', '<"', `<"'`, '<a', `"'<`]) {
      expect(not_html_valid(piece.repeat(100_000))).toBe(true)
    }
    expect(performance.now() - start).toBeLessThan(1000)
  })
})

describe('the rules of a form', () => {
  // "abc" breaks two rules of `depth` at once, and "12" is neither a mobile nor a home number.
  const snow = { kind: 'snow', depth: 'abc', density: '', phone: '12' }
  const rules: Rules<typeof snow> = {
    density: { requiredIf: requiredIf(({ kind }) => kind === 'snow') },
    depth: { required, numeric, maxLength: maxLength(2) },
    phone: { or: or(mobile_phone_valid, home_phone_valid), sameAsKind: (value, { kind }) => value !== kind },
  }

  it('lists what fails in the order of the rules', () => {
    // `density` comes first because the rules name it first, although the data has `depth` before
    // it.
    expect(failuresOf(snow, rules)).toEqual([
      { $property: 'density', $validator: 'requiredIf' },
      { $property: 'depth', $validator: 'numeric' },
      { $property: 'depth', $validator: 'maxLength' },
      { $property: 'phone', $validator: 'or' },
    ])
    expect(failuresOf({ kind: 'rain', depth: '12', density: '', phone: '0512345' }, rules)).toEqual([])
  })

  it('knows the fields of the form', () => {
    // @ts-expect-error a misspelled field does not compile
    const misspelled: Rules<typeof snow> = { dept: { required } }
    // @ts-expect-error nor does one in a condition
    requiredIf<typeof snow>(({ kid }) => kid === 'snow')
    expect(misspelled).toBeDefined()
  })
})
