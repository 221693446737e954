import { vi } from 'vitest'
import { loadPage } from '@/core/page/loadPage.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { CensusWorkerClient } from './censusWorkerClient'

/** The worker of the datasets, which each test lets answer. */
export const client = {
  acquire: vi.spyOn(CensusWorkerClient, 'acquire'),
  release: vi.spyOn(CensusWorkerClient, 'release'),
  filter: vi.spyOn(CensusWorkerClient, 'filter'),
  search: vi.spyOn(CensusWorkerClient, 'search'),
  getMapPoints: vi.spyOn(CensusWorkerClient, 'getMapPoints'),
}

export const loadedDataset = {
  columns: ['id', 'owner'],
  keyIndex: { id: 0, owner: 1 },
  filterOptions: {},
  count: 3,
}

/** Signs somebody of province 11 in on a new page, with a worker that loads every dataset. */
export function openPage() {
  vi.resetAllMocks()
  client.acquire.mockResolvedValue(loadedDataset)
  client.release.mockResolvedValue()
  localStorage.setItem('_capuid', 'phone-1')
  loadPage()
  useRequestStore().$patch({
    State: '11',
    DeviceSecret: 'AAECAwQFBgcICQoLDA0ODzplMfwRglpRAMIiQWabAz8=', // issued to the device "phone-1"
  })
}
