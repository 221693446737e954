/*
 * Times saving and reading 10,000 encrypted rows through the page's database actions and a real
 * worker, each beside a bare worker that does the same work on this machine. The key is set before
 * the figures are declared, and the last figure runs a save and a read in a row to see how long
 * they block the page.
 */
import { elapsed, figure, longestBlock } from '@/benchmark.testing'
import { bareTime } from './bareTime.testing'
import { createDatabaseClient } from './databaseClient'
import { createDatabaseActions, startDatabaseWorker } from './databaseStore'

/** A catalogue as the server sends it. */
const rows = Array.from({ length: 10_000 }, (_, id) => ({
  id,
  type: 11 + (id % 5),
  name: `ایستگاه هیدرومتری شماره ${id}`,
  code: String(10_000 + id),
  study: '4701',
  company: '110',
  status: 'فعال',
  special: 0,
  village: 'روستای نمونه',
  tamab: `47-${id}`,
  lat: 36.1 + id / 1e5,
  lng: 59.2 + id / 1e5,
  alt: 980,
  aquifer: 'آبخوان مشهد',
  river: 'کشف رود',
  created_at: '2023-01-01T00:00:00.000000Z',
  updated_at: new Date(1.7e12 + id * 1000).toISOString(),
}))

const page = createDatabaseActions(createDatabaseClient(startDatabaseWorker()), {
  session: { DeviceSecret: null },
  device: { DeviceID: null, getDeviceID: async () => {} },
  app: { Mounted: true },
})
await page.setSecretKey(
  await crypto.subtle.importKey('raw', new Uint8Array(32), 'AES-GCM', false, ['encrypt', 'decrypt']),
)

/**
 * The ids are the same each time, so a repeated save replaces rows and the table stays at 10,000
 * for read().
 */
const save = () => page.saveBulk('Sources', rows)
const read = () => page.getRecords('Sources')

figure('10,000 encrypted rows saved', {
  reached: () => elapsed(save),
  floor: () => bareTime('Sources', rows),
  limit: 1.5,
})
figure('10,000 encrypted rows read', {
  reached: () => elapsed(read),
  floor: () => bareTime('Sources'),
  limit: 2,
})
figure('Longest block of the page by both', {
  reached: () => longestBlock(async () => [await save(), await read()]),
  floor: 50,
  limit: 1,
})
