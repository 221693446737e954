import { onScopeDispose } from 'vue'
import { SourceTypeCodes, type DatasetType } from '@/census/fields/sourceTypes'
import { useDeviceStore } from '@/core/device/deviceStore'
import { decryptDeviceSecret } from '@/core/request/deviceSecret'
import { useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import { settings } from '@/core/values/settings'
import { CensusWorkerClient } from './censusWorkerClient'
import type { RowFilter } from './rowFilter'

/** Opens the device secret anew for every load: the password is kept nowhere. */
async function getCensusPassword() {
  const [device, { DeviceSecret }] = [useDeviceStore(), useRequestStore()]
  await device.getDeviceID()
  const identifier = device.DeviceID?.identifier
  if (!identifier || !DeviceSecret) throw new Error('Device secret is not available.')
  const password = await decryptDeviceSecret(DeviceSecret, identifier)
  if (!password) throw new Error('Census password could not be decrypted.')
  return password
}

/** Where the dataset of a type lies on the server. The worker has no address of its own to start from. */
function getCensusUrl(type: DatasetType, province: string) {
  const code = type === 'Samab' ? '00' : SourceTypeCodes[type]
  return new URL(`${settings.apiBase}/census/${code}/${province}.vesk`, location.href).href
}

/**
 * The census datasets of the user's province. Those that a screen acquires stay loaded while it is open. A screen that
 * has closed hears no answer any more, and so asks for nothing and says nothing.
 */
export function useDatasets(client = CensusWorkerClient) {
  const request = useRequestStore()
  const acquired: string[] = []
  const keyOf = (type: DatasetType) => `${type}:${request.State}`

  let isOpen = true
  onScopeDispose(() => {
    isOpen = false
    // The last one first, or the download under way would make way for one that is given up next.
    for (const key of acquired.reverse()) attempt('release a census dataset', () => client.release(key))
  })
  const whileOpen =
    <Asked extends unknown[], Answer>(ask: (...asked: Asked) => Promise<Answer>) =>
    (...asked: Asked) =>
      new Promise<Answer>((resolve, reject) => {
        if (!isOpen) return
        ask(...asked).then(
          answer => isOpen && resolve(answer),
          error => isOpen && reject(error),
        )
      })
  const findPassword = whileOpen(getCensusPassword)

  /** Loads a dataset; one that is there already answers at once. Gives its key and what the worker tells of it. */
  async function acquire(sourceType: DatasetType, filter: RowFilter = {}) {
    const key = keyOf(sourceType)
    const url = getCensusUrl(sourceType, request.State)
    const password = await findPassword()
    acquired.push(key)
    return { key, ...(await client.acquire({ key, url, password, sourceType, ...filter })) }
  }

  /** For what nobody waits for any more, while the screen stays. */
  function release(sourceType: DatasetType) {
    const key = keyOf(sourceType)
    while (acquired.includes(key)) {
      acquired.splice(acquired.indexOf(key), 1)
      attempt('release a census dataset', () => client.release(key))
    }
  }

  return {
    acquire: whileOpen(acquire),
    release,
    arrived: whileOpen((types: DatasetType[]) => client.arrived({ keys: types.map(keyOf) })),
    filter: whileOpen(client.filter),
    search: whileOpen(client.search),
    select: whileOpen(client.select),
    getMapPoints: whileOpen(client.getMapPoints),
  }
}
