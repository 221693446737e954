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

/** The census datasets of the user's province. Those that a screen acquires stay loaded while it is open. */
export function useDatasets(client = CensusWorkerClient) {
  const request = useRequestStore()
  const loads: Promise<string | undefined>[] = []
  const keyOf = (type: DatasetType) => `${type}:${request.State}`

  /** Loads a dataset; one that is there already answers at once. Gives its key and what the worker tells of it. */
  async function acquire(sourceType: DatasetType, filter: RowFilter = {}) {
    const key = keyOf(sourceType)
    const url = getCensusUrl(sourceType, request.State)
    const load = getCensusPassword().then(password =>
      client.acquire({ key, url, password, sourceType, ...filter }),
    )
    loads.push(
      load.then(
        () => key,
        () => undefined, // what never came needs no release
      ),
    )
    return { key, ...(await load) }
  }

  // Also those that are still on their way, as soon as they have come.
  onScopeDispose(() => {
    for (const load of loads)
      attempt('release a census dataset', async () => {
        const key = await load
        if (key) await client.release(key)
      })
  })

  const arrived = (types: DatasetType[]) => client.arrived({ keys: types.map(keyOf) })

  return { acquire, arrived, client }
}
