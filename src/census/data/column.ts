import type { Cell } from '@/census/fields/cells'

/** Columns take their cells in blocks of so many rows; only the last may be shorter. */
export const blockSize = 1024

/** A column with more different cells than this keeps them as text. */
const mostShared = 2 ** 16

/** One value for each row. Where many rows share a few values, `codes` has the place of each row's value. */
export interface RowValues<Value> {
  values: readonly Value[]
  codes?: Uint16Array | Uint8Array
}

/** One column of a dataset, in a fraction of the memory that its cells would need within rows. */
export interface Column {
  cellAt: (row: number) => Cell
  /** What `read` makes of the cells. Where rows share their cells, it sees each different one once. */
  map: <Value>(read: (cell: Cell) => Value) => RowValues<Value>
}

/** Makes a column of the cells that the rows of block after block have at a place. */
export function createColumn() {
  const places = new Map<Cell, number>()
  const codes: Uint16Array[] = []
  const texts: string[] = []

  function codeOf(cell: Cell) {
    const known = places.get(cell)
    if (known !== undefined) return known
    places.set(cell, places.size)
    return places.size - 1
  }

  function codesOf(rows: Cell[][], place: number) {
    let last: Cell
    let code = -1
    const block = new Uint16Array(rows.length)
    rows.forEach((row, index) => {
      const cell = row[place]
      if (cell !== last || code < 0) code = codeOf(cell) // neighbours often have the same one
      last = cell
      block[index] = code
    })
    return block
  }

  return {
    add(rows: Cell[][], place: number) {
      if (texts.length || places.size + rows.length > mostShared)
        texts.push(JSON.stringify(rows.map(row => row[place])))
      else codes.push(codesOf(rows, place))
    },
    finish(): Column {
      const cells = [...places.keys()]
      if (!texts.length) return sharedColumn(cells, codes)
      const before = codes.map(block => JSON.stringify(Array.from(block, code => cells[code])))
      return textColumn([...before, ...texts])
    },
  }
}

function sharedColumn(cells: Cell[], blocks: Uint16Array[]): Column {
  const length = blocks.reduce((sum, block) => sum + block.length, 0)
  const codes = cells.length > 256 ? new Uint16Array(length) : new Uint8Array(length)
  blocks.forEach((block, index) => codes.set(block, index * blockSize))
  return {
    cellAt: row => cells[codes[row] as number],
    map: read => ({ values: cells.map(read), codes }),
  }
}

function textColumn(blocks: string[]): Column {
  const cellsOf = (block: string): Cell[] => JSON.parse(block)
  return {
    cellAt: row => cellsOf(blocks[Math.floor(row / blockSize)] ?? '[]')[row % blockSize],
    map: read => ({ values: blocks.flatMap(block => cellsOf(block).map(read)) }),
  }
}

/** The value of a row. */
export const valuesByRow = <Value>({ values, codes }: RowValues<Value>) =>
  codes ? (row: number) => values[codes[row] as number] : (row: number) => values[row]

/** Whether a row's value passes a test. Values that rows share are tested once. */
export const testByRow = <Value>({ values, codes }: RowValues<Value>, passes: (value: Value) => boolean) =>
  codes
    ? valuesByRow({ values: values.map(passes), codes })
    : (row: number) => row < values.length && passes(values[row] as Value)
