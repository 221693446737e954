/*
 * Checks the questions of a sample without a page: which meters are offered, which fields a given
 * sample opens, and which values the rules accept. The meters come from a row of tools through
 * metersOf and go into the options of the form. Each table row is one case, so a new rule is best
 * covered by a new row.
 */
import { describe, expect, it } from 'vitest'
import { failuresOf } from '@/core/values/validators'
import { metersOf } from '@/reports/questions/meters'
import { Analysis, isotopeSample } from './analyses'
import { emptySample } from './sample'
import { noReading, sampleQuestions } from './sampleQuestions'

/**
 * Shaped like the stored row: meters under numeric keys, beside the key of the row. The third is
 * of a type that no sample asks for.
 */
const tools = {
  key: 'Tools',
  0: { id: 301, type: 'ph', name: 'پی‌اچ‌متر', number: 'PH-20' },
  1: { id: 302, type: 'ec', name: 'هدایت‌سنج', number: 'EC-11' },
  2: { id: 303, type: 'current_meter', name: 'مولینه', number: 7 },
}
const PHTools = metersOf(tools, 'ph')
const ECTools = metersOf(tools, 'ec')

it('offers the meters that the user holds', () => {
  // The serial number joins the name, and the id becomes a string, as the value of a list must be.
  expect(ECTools).toEqual([{ name: 'هدایت‌سنج - ش.ا:EC-11', value: '302' }])
  // The row is undefined until the database has been read, and that must give an empty list.
  expect(metersOf(undefined, 'ph')).toEqual([])
})

describe('which fields are asked for', () => {
  const options = { SampleType: 'کیفی', SampleAnalysis: Analysis, PHTools, ECTools }
  const optional = ['test', 'filter', 'fixed', 'ec_id', 'ph_id'] as const
  // Lays the given values over an empty sample and joins the names of the fields then shown. They
  // come in the order of the list above, whatever the order in the form.
  const shown = (sample: Partial<typeof emptySample>, other = {}) => {
    const form = sampleQuestions(() => ({ ...options, ...other }))
    const fields = form.fieldsAfter({ ...emptySample, ...sample })
    return optional.filter(name => fields[name]?.shown).join(' ')
  }

  // A reading of "0" counts as taken and opens its meter. With the isotope type the analysis
  // itself is hidden, but its code still opens the filter.
  it.each([
    { sample: {}, fields: 'test', because: 'nothing is known yet' },
    { sample: { test: '4' }, fields: 'test fixed', because: 'heavy metals are fixed on site' },
    { sample: { test: '6' }, fields: 'test filter', because: 'isotopes are filtered' },
    { sample: { ec: '0', ph: '7' }, fields: 'test ec_id ph_id', because: 'a meter has read both' },
    { sample: { ec: noReading, ph: noReading }, fields: 'test', because: 'no meter was used' },
    {
      sample: { ec: '900', ph: '7' },
      other: { ECTools: [] },
      fields: 'test ph_id',
      because: 'one is missing',
    },
    {
      sample: { test: '6' },
      other: { SampleType: isotopeSample },
      fields: 'filter',
      because: 'the type says it',
    },
  ])('$fields of $sample: $because', ({ sample, other, fields }) => {
    expect(shown(sample, other)).toBe(fields)
  })
})

// Values on and just beyond the limits: 99999 has a digit too few for a barcode, 7.255 a decimal
// too many for pH. "constructor" is a name that every plain object inherits, so it would slip
// through a careless look into the table.
it.each<{ field: keyof typeof emptySample; good: string[]; bad: string[] }>([
  {
    field: 'brc',
    good: ['100000', '999999999999999'],
    bad: ['99999', '1000000000000000', '+123456', '-123456', '123456.5', 'AB123456'],
  },
  { field: 'test', good: ['1', '6'], bad: ['0', '7', 'constructor'] },
  { field: 'ec', good: ['0', '9999999', '12.25', noReading], bad: ['-1', '10000000', '1.234'] },
  { field: 'ph', good: ['0', '14', '7.25', noReading], bad: ['14.5', '-1', '7.255'] },
  { field: 'tmp', good: ['-5', '-50', '99.99', noReading], bad: ['-51', '100', '1.234'] },
  { field: 'do', good: ['8.5', noReading], bad: ['-1', 'زیاد'] },
  { field: 'desc', good: ['', 'گل'], bad: ['گ', 'گ'.repeat(256)] },
])('judges $field', ({ field, good, bad }) => {
  // The other fields are left empty, and every good value must give no failure at all. So the
  // rules let empty values pass.
  const isBad = (value: string) =>
    failuresOf({ ...emptySample, [field]: value }, sampleQuestions().rules).length > 0
  // Comparing lists rather than booleans makes a failing test name the values that were misjudged.
  expect(good.filter(isBad)).toEqual([])
  expect(bad.filter(isBad)).toEqual(bad)
})
