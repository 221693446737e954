/*
 * Checks how a stored record is put into words by recordTables. A helper flattens the tables into
 * lines of text, joining the cells of a row with a colon, and each case compares them with the
 * expected lines. The records mix texts, numbers and booleans, so the cases also cover how these
 * are read.
 */
import { expect, it } from 'vitest'
import type { CensusSourceType } from '@/census/fields/sourceTypes'
import { recordTables } from '@/census/record/recordTables'

/** The rows of a stored record, as "label: answer". */
const rowsOf = (type: CensusSourceType, record: object) =>
  recordTables(type, { ...record }).flatMap(({ rows = [] }) =>
    rows.map(cells => cells.map(({ value }) => value).join(': ')),
  )

// The lines stand in the order of the tables, not of the record: motor_room comes before curvature
// although it is stored after it. The code -1010 becomes a word for l_flow, while depth shows its
// -1003 as a number. A label with a row to itself appears without a colon, and its answer is the
// next line.
it.each<{ type: CensusSourceType; record: object; rows: string[]; because: string }>([
  { type: 'Aqueduct', record: {}, rows: [], because: 'nobody has answered anything' },
  {
    type: 'Well',
    record: { replace: 0, curvature: false, motor_room: '1' },
    rows: ['چاه به جای قنات حفر شده؟: خیر', 'ساختمان موتورخانه؟: دارد', 'لولهزایی یا کجشدگی لوله: ندارد'],
    because: 'a 0 and a no are answers',
  },
  {
    type: 'Motor',
    record: { has_flow: '1', measurable: '0', reason: '14' },
    rows: ['آبدهی قابل اندازهگیری است؟: خیر', 'علت عدم اندازهگیری آبدهی: موقتاً خاموش'],
    because: 'nobody was asked whether it runs',
  },
  {
    type: 'Well',
    record: { license: '0', l_flow: '-1010', l_uses: '5', l_date: '2021-03-21', depth: '-1003' },
    rows: [
      'شماره پروانه بهرهبرداری: ندارد',
      'مصرف براساس پروانه: کشاورزی | خدمات',
      'آبدهی براساس پروانه (L/s): نامشخص',
      'تاریخ صدور پروانه بهرهبرداری: 1400/01/01',
      'عمق چاه (متر): -1003',
    ],
    because: 'codes read as words, where the field knows them',
  },
  {
    type: 'Pump',
    record: { a_uses: '4', operation: '7' },
    rows: ['مصرف براساس مجوز: خدمات'],
    because: 'a use that is no longer offered is still read, and an unknown code is not',
  },
  {
    type: 'Barrage',
    record: { villages: ' کنگ \nزشک\n', dominant: 'p01' },
    rows: ['نام آبادیهای آب بر: کنگ | زشک', 'کشت غالب کشاورزی: گندم'],
    because: 'lines stand in a row, and crops have names',
  },
  {
    type: 'Well',
    record: { flow_type: 1, measurable: true, discharge: '7200' },
    rows: [
      'نوع آبدهی: با تجهیزات',
      'آبدهی قابل اندازهگیری است؟: بلی',
      '  تخلیه سالانه - محاسباتی(متر مکعب)', // a long one stands over its answer
      '7200',
    ],
    because: 'the record tells how its flow was found',
  },
])('reads $record of a $type: $because', ({ type, record, rows }) => {
  // The whole list is compared, so an extra row fails as well. That is how the unknown operation
  // '7' is shown to leave no line.
  expect(rowsOf(type, record)).toEqual(rows)
})

it('has no table of its own for a dam', () => {
  // Both answers are filled in, and still only the table of the location comes out.
  expect(recordTables('Dam', { state: '11', well_type: '1' }).map(({ header }) => header?.id)).toEqual([
    'Location',
  ])
})
