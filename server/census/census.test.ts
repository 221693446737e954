/*
 * Fetches datasets from the app and decodes them with the app's own reader: decrypt, unpack, read,
 * then search. A change to the file format on either side alone breaks this chain. Each client has
 * data of its own.
 */
import { expect, it } from 'vitest'
import { decryptFile, unpackFile } from '@/census/data/decodeFile'
import { readDataset } from '@/census/data/readDataset'
import { search } from '@/census/data/search'
import type { DatasetType } from '@/census/fields/sourceTypes'
import { devicePassword } from '../accounts/deviceSecret'
import { createClient } from '../client.testing'

it('publishes the wells of a province twice: as the census and as the register know them', async () => {
  const { app } = createClient()
  async function findWell(code: string, type: DatasetType, license: string) {
    const response = await app.request(`/api/census/${code}/11.vesk`)
    const packed = await decryptFile(await response.arrayBuffer(), devicePassword)
    const dataset = await readDataset(unpackFile(packed), type)
    // Without a match the row is empty, so every field reads undefined and the comparisons below
    // fail.
    const [row = []] = search(dataset, { searchKey: 'license', query: license })
    return Object.fromEntries(dataset.columns.map((column, place) => [column, row[place]]))
  }

  const well = await findWell('42', 'Well', '')
  // The licence joins the two, because ids cannot: those of the census count from 1, those of the
  // register from 700001.
  const twin = await findWell('00', 'Samab', String(well.license))

  expect(twin.license).toBe(well.license)
  expect(twin.depth).toBe(well.depth)
  expect(twin.id).not.toBe(well.id)
})

it('tells the date and length of a file, and has none of the dams', async () => {
  const { app } = createClient()
  const { headers } = await app.request('/api/census/51/11.vesk', { method: 'HEAD' })

  expect(Number(headers.get('Content-Length'))).toBeGreaterThan(1000)
  // A missing header gives NaN, which is less than nothing, so the test fails then too.
  expect(Date.parse(headers.get('Last-Modified') ?? '')).toBeLessThan(Date.now())
  expect((await app.request('/api/census/66/11.vesk')).status).toBe(404)
})
