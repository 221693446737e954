/*
 * Runs the network store on the web side of its Capacitor plugin: a stubbed `navigator.onLine`
 * gives the first reading, then a dispatched `offline` event has to arrive through the listener
 * the store registered.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { useNetworkStore } from './networkStore'

it('follows the connection', async () => {
  setActivePinia(createPinia())
  const network = useNetworkStore()
  const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true) // the tests run offline too
  await network.initNetworkStatus()
  expect([network.connected, network.Connection]).toEqual([true, true])

  onLine.mockReturnValue(false)
  window.dispatchEvent(new Event('offline'))
  await vi.waitFor(() => expect(network.connected).toBe(false))
  expect([network.Connection, network.connectionType]).toEqual([false, 'none'])
})
