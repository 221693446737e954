import { onScopeDispose } from 'vue'

type Found = (digits: string) => void

/** The browser's one-time-code credential, which TypeScript doesn't know yet. */
interface CodeRequest extends CredentialRequestOptions {
  otp: { transport: ['sms'] }
}

const patience = 60_000

/** Reads a one-time code from the SMS that brings it, where the platform lets an app do so. */
export function useOtpReader() {
  const closing = new AbortController()
  const stop = () => closing.abort()
  onScopeDispose(stop)

  async function start(found: Found) {
    const { Capacitor } = await import('@/core/device/plugins')
    try {
      if (Capacitor.getPlatform() === 'android') await watchMessages(found)
      else if ('OTPCredential' in window) await askBrowser(found)
    } catch {
      // The user types the code.
    }
  }

  async function watchMessages(found: Found) {
    const { AndroidSmsRetriever } = await import('@/core/device/plugins')
    const listener = await AndroidSmsRetriever.addListener('smsReceived', ({ message }) => {
      const [, digits] = /#(\d{6})/.exec(message) ?? []
      if (!digits) return
      stop()
      found(digits)
    })
    const end = () => Promise.allSettled([listener.remove(), AndroidSmsRetriever.stopWatch()])
    if (closing.signal.aborted) return end()
    closing.signal.addEventListener('abort', end)
    await AndroidSmsRetriever.startWatch()
  }

  async function askBrowser(found: Found) {
    setTimeout(stop, patience)
    const request: CodeRequest = { otp: { transport: ['sms'] }, signal: closing.signal }
    const credential = await navigator.credentials.get(request)
    if (credential && 'code' in credential) found(String(credential.code))
  }

  return { start, stop }
}
