/*
 * Runs the reader through its two ways to a code: messages from a fake Android phone, and the
 * browser's own credential request. Both tests share one effect scope and one spy, so their order
 * matters: the second stops the scope, which then runs nothing more.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { startFakePhone } from '@/core/device/fakePhone.testing'
import { useOtpReader } from './useOtpReader'

afterEach(() => {
  // Capacitor takes a window with this bridge for Android, so a leftover would keep the second
  // test from the browser's way.
  Reflect.deleteProperty(window, 'androidBridge')
  Reflect.deleteProperty(window, 'OTPCredential')
})

const scope = effectScope()
const found = vi.fn()

it('takes the code from the first SMS on the phone that holds one, and then stops listening', async () => {
  let receive: (sms: object) => void = () => {}
  const calls = startFakePhone({
    AndroidSmsRetriever: {
      addListener: (_, callback = () => {}) => (receive = callback),
      removeListener: () => {},
      startWatch: () => {},
      stopWatch: () => {},
    },
  })
  await scope.run(() => useOtpReader())?.start(found)

  receive({ message: 'Your parcel 123456 has arrived' })
  expect(found).not.toHaveBeenCalled()
  // The pattern wants a # and takes the six digits after it, so the seventh is dropped.
  receive({ message: 'code #1234567' })
  expect(found).toHaveBeenCalledExactlyOnceWith('123456')
  await vi.waitFor(() => expect(calls.map(([call]) => call)).toContain('AndroidSmsRetriever.stopWatch'))
})

it('asks the browser for the code, until the screen closes', async () => {
  Object.assign(window, { OTPCredential: {} })
  let signal: AbortSignal | undefined
  vi.spyOn(navigator.credentials, 'get').mockImplementation(async request => {
    signal = request?.signal
    return { id: '', type: 'otp', code: '654321' }
  })
  await scope.run(() => useOtpReader())?.start(found)

  expect(found).toHaveBeenLastCalledWith('654321')
  scope.stop()
  expect(signal?.aborted).toBe(true)
})
