/*
 * Measures how long the source store takes to put a first catalogue of 10,000 rows on the device,
 * and compares it with the bare time for the same rows. An axios adapter answers in place of a
 * server. Session, database and key are set up once, before the first measurement.
 */
import axios from 'axios'
import { createPinia, setActivePinia } from 'pinia'
import { watch } from 'vue'
import { figure } from '@/benchmark.testing'
import { bareTime } from '@/core/database/bareTime.testing'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useRequestStore } from '@/core/request/requestStore'
import { useSourceStore } from './sourceStore'

/**
 * 7919 and 10,000 have no common factor, so the update times are all different and come in
 * scattered order: 0, 7919, 5838 seconds and so on.
 */
const sources = Array.from({ length: 10_000 }, (_, index) => ({
  id: index + 1,
  type: [11, 13, 21, 41, 42][index % 5],
  name: `چاه مشاهده‌ای شماره ${index}`,
  code: String(10_000 + index),
  study: '4701',
  company: '110',
  status: 1,
  special: 0,
  village: 'روستای نمونه',
  tamab: `47-${index}`,
  lat: 36.1 + index / 1e5,
  lng: 59.2 + index / 1e5,
  alt: 980,
  aquifer: 'آبخوان مشهد',
  river: null,
  created_at: '2023-01-01T00:00:00.000000Z',
  updated_at: new Date(1.7e12 + ((index * 7919) % 10_000) * 1000).toISOString(),
}))
/**
 * Made once in advance, so that writing the JSON isn't part of the figure.
 */
const answer = JSON.stringify(sources)

let answeredAt = 0
axios.defaults.adapter = async config => {
  // The clock starts here, which leaves out whatever the store does before it asks.
  answeredAt = performance.now()
  return { data: answer, status: 200, statusText: '', headers: {}, config }
}

setActivePinia(createPinia())
const database = useDatabaseStore()
const source = useSourceStore()
useRequestStore().$patch({ User: { id: 1 }, Token: '1|secret', DeviceSecret: 'secret' })
await database.createDatabase()
await database.setSecretKey(
  await crypto.subtle.importKey('raw', new Uint8Array(32), 'AES-GCM', false, ['encrypt', 'decrypt']),
)

/** From the server's answer to the last row on the device. */
async function firstCatalogue() {
  await database.clearTable('Sources')
  // The watcher must stand before the sync starts, or a change could be missed and the promise
  // never fulfilled.
  const stored = new Promise(resolve => watch(() => source.SourceUpdatedAt, resolve, { once: true }))
  source.get_sources()
  await stored
  return performance.now() - answeredAt
}

figure('First catalogue of 10,000 sources stored', {
  reached: firstCatalogue,
  floor: () => bareTime('Sources', sources),
  limit: 1.5,
})
