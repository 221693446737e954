/*
 * Runs startUp on a fake phone that records the calls of its plugins, and plays the links that the
 * phone would open.
 */
import { expect, it, vi } from 'vitest'
import { createApp } from 'vue'
import { router } from '@/appRouter.testing'
import { useDeviceStore } from '@/core/device/deviceStore'
import { startFakePhone } from '@/core/device/fakePhone.testing'
import { loadPage } from '@/core/page/loadPage.testing'
import { startUp } from './startUp'

it('shows the bars of the phone, vouches for the running version and follows links', async () => {
  // Replaced by the listener that startUp registers.
  let open: (event: { url: string }) => void = () => {}
  const calls = startFakePhone({
    SystemBars: { show: () => undefined },
    CapacitorUpdater: { notifyAppReady: () => undefined },
    App: { addListener: (_, callback) => (open = callback as typeof open) },
  })
  const push = vi.spyOn(router, 'push').mockResolvedValue()
  loadPage()
  document.body.innerHTML = '<div id="app"></div>'
  await startUp(createApp({ render: () => null }), router)
  // Only what the two links below cause is counted.
  push.mockClear()

  open({ url: 'https://app.vesk.example/tools?type=ph' })
  // Another host than that of the app, so it must lead nowhere.
  open({ url: 'https://elsewhere.example/tools' })

  expect(push.mock.calls).toEqual([['/tools?type=ph']])
  expect(useDeviceStore().isNative).toBe(true)
  // This call hangs on a timer of 500 ms, which startUp does not wait for.
  await vi.waitFor(
    () => expect(calls.map(([call]) => call)).toContain('CapacitorUpdater.notifyAppReady'),
    5000,
  )
  expect(calls[0]?.[0]).toBe('SystemBars.show')
})
