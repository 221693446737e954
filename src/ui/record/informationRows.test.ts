/*
 * Checks how a record becomes rows of label and text. Most cases go through `textOf`, which builds
 * a table of one label and reads its single row, so a missing row comes out as undefined and an
 * empty row as an empty text.
 */
import { expect, it } from 'vitest'
import { informationOf, recordsOf, type InformationOptions } from './informationRows'

const fields: InformationOptions['fields'] = {
  TranslateFiled: ['state'],
  DateFiled: ['date_birth'],
  FloatNumberFiled: ['amount'],
  MaskFiled: ['price'],
  DateTimeFiled: ['rpt_at'],
  ExactTimeField: ['create_time'],
  JsonArrayField: ['phases'],
  NotShowField: ['secret'],
  ExistField: ['car_tag', 'note'],
}
const translate = () => 'خراسان رضوی'

/** What the table shows of a record's one field; nothing when it has no row. */
function textOf(record: Record<string, unknown>) {
  // A record with `info` is tested for the field inside it, any other for its own first field.
  const [field = ''] = Object.keys((record.info as object) ?? record)
  return informationOf(record, { labels: { [field]: 'برچسب' }, fields, translate }).rows[0]?.text
}

// The order in `fieldsOf` matters to several cases: translation comes first, then the plate, then
// the empty value, then the first listed format. So `car_tag: null` still reads "---", while
// `note: null` gets its row from `ExistField` with no text. A server time is moved to Iran's
// clock, 20:45 plus 3:30 being 00:15 of the next day; a device time is shown as it stands.
it.each([
  { record: { name: 'چاه ۱' }, text: 'چاه ۱', because: 'other fields read as they are stored' },
  { record: { depth: 0 }, text: '0', because: 'zero is a value' },
  { record: { name: '' }, text: undefined, because: 'an empty field has no row' },
  { record: { note: null }, text: '', because: 'this one always has' },
  { record: { secret: 'x' }, text: undefined, because: 'this one never has' },
  { record: { state: 9 }, text: 'خراسان رضوی', because: 'the screen translates it' },
  { record: { info: { date_birth: '1990-03-21' } }, text: '1369/01/01', because: 'it lives in `info`' },
  { record: { date_birth: 'نامشخص' }, text: 'نامشخص', because: 'it is no date' },
  { record: { amount: '12.50' }, text: '12.5', because: 'trailing zeros say nothing' },
  { record: { amount: 0 }, text: undefined, because: 'this number counts from above zero' },
  { record: { price: 1234567 }, text: '1,234,567', because: 'long numbers are grouped' },
  { record: { rpt_at: '2024-03-20 08:05:00' }, text: '1403/01/01-08:05', because: "it is the device's time" },
  {
    record: { create_time: '2024-03-20 08:05:30' },
    text: '1403/01/01-08:05:30',
    because: 'the next reading follows within the minute',
  },
  {
    record: { created_at: '2023-03-20 20:45:00' },
    text: '1402/01/01-00:15',
    because: 'in Iran the next day, and year, has begun',
  },
  { record: { phases: '["الف","ب"]' }, text: 'الف - ب', because: 'a list came as text' },
  { record: { phases: ['الف', 'ب'] }, text: 'الف - ب', because: 'a list came as a list' },
  { record: { phases: 'الف، ب' }, text: 'الف، ب', because: 'it should be JSON and is not' },
  { record: { phases: '[]' }, text: undefined, because: 'an empty list has nothing to show' },
  {
    record: { car_tag: '["36","12","ب","345"]' },
    text: '345 ب 12 - ایران 36',
    because: 'plates are read so',
  },
  { record: { car_tag: '{"36"' }, text: '---', because: 'it is no plate' },
  { record: { car_tag: null }, text: '---', because: 'there is no plate' },
])('$record shows "$text", because $because', ({ record, text }) => {
  expect(textOf(record)).toBe(text)
})

it('takes one record, many, or the JSON text of either', () => {
  const record = { id: 1 }
  // "no JSON" stays a text and null stays null; the filter for objects then drops both.
  expect(
    [record, [record, record], '{"id":1}', '[{"id":1},{"id":2}]', 'no JSON', null].map(recordsOf),
  ).toEqual([[record], [record, record], [record], [record, { id: 2 }], [], []])
})

it('lifts some fields above the table and keeps the code for the barcode', () => {
  const labels = { name: 'نام', brc: 'کد', depth: 'عمق' }
  const record = { name: 'چاه', brc: 21458, depth: 12 }

  // Both header fields have labels, yet leave the table; the number 21458 goes to the barcode as
  // text and not into `heads`.
  expect(informationOf(record, { labels, fields: { HeaderFiled: ['name', 'brc'] } })).toEqual({
    rows: [{ field: 'depth', label: 'عمق', text: '12', isLarge: false }],
    heads: ['چاه'],
    barcode: '21458',
    hasData: true,
  })
  // `other` has no label and so no row, which leaves nothing to show.
  expect(informationOf({ other: 1 }, { labels }).hasData).toBe(false)
})
