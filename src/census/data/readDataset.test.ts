import { expect, it } from 'vitest'
import type { Cell } from '@/census/fields/cells'
import { arriving, datasetOf } from './dataset.testing'
import { readDataset } from './readDataset'

const rows = [
  ['0101', 'کریمی', 12.5, true],
  [1, 'a "quoted" ],[ \\ name\\', null, ''],
  ['short'],
  [],
  [-1003, '[', 1e-7, false, 'beyond the last column'],
]
const asRead = (given: Cell[][]) => given.map(row => row.slice(0, 4))

it.each([1, 2, 3, 7, 50, 1000])(
  'reads cells as they were written, in portions of %i signs',
  async portion => {
    const text = JSON.stringify({ note: 'rows: [', columns: ['id', 'owner', 'flow', 'flow'], rows }, null, 1)
    const dataset = await readDataset(arriving(text, portion), 'Well')

    expect(dataset.count).toBe(rows.length)
    expect(rows.map((_, row) => dataset.cellsAt(row))).toEqual(asRead(rows))
    expect(dataset.keyIndex).toEqual({ id: 0, owner: 1, flow: 3 })
  },
)

it('finds the columns after the rows as well', async () => {
  const text = `{"rows":${JSON.stringify(rows)},"columns":["a","b","c","d"]}`
  const dataset = await readDataset(arriving(text, 20), 'Well')

  expect([dataset.columns, dataset.cellsAt(0)]).toEqual([['a', 'b', 'c', 'd'], rows[0]])
})

it('keeps every cell of a long dataset, whether its rows share their cells or not', async () => {
  const kinds = ['چاه', 5, true, null]
  const many = Array.from({ length: 70_000 }, (_, row): Cell[] => [row, `0915${row}`, kinds[row % 4]])
  many[69_000] = [-1]
  const dataset = await datasetOf('Samab', ['id', 'phone', 'kind', 'none'], many)

  for (const row of [0, 1, 1023, 1024, 65_535, 65_536, 69_000, 69_999])
    expect(dataset.cellsAt(row)).toEqual(many[row])
  expect(dataset.map('kind', String)?.values).toHaveLength(5) // one more for the short row
  expect(dataset.map('none', String)?.values).toEqual(['undefined'])
})

it.each(['[]', 'null', '{"columns":[]}', '{"rows":[[1]]}', '{"columns":{},"rows":[]}'])(
  'refuses %s',
  async text => {
    await expect(readDataset(arriving(text), 'Well')).rejects.toThrow('Invalid census file format.')
  },
)

it.each(['{"columns":["a"],"rows":[[1],[2', '{"columns":["a"],"rows":[[1] [2]]}', ''])(
  'fails on the broken text %s',
  async text => {
    await expect(readDataset(arriving(text), 'Well')).rejects.toThrow(SyntaxError)
  },
)
