import { shallowRef } from 'vue'
import { attempt } from '@/core/values/attempt'

/** What browsers that can install the app offer, once a page load. */
interface InstallPromptEvent extends Event {
  prompt(): Promise<void>
  userChoice: Promise<{ outcome: 'accepted' | 'dismissed' }>
}

const installPrompt = shallowRef<InstallPromptEvent | null>(null)

// For as long as the page lives: the offer may come while another screen is open.
window.addEventListener('beforeinstallprompt', event => {
  event.preventDefault()
  installPrompt.value = event as InstallPromptEvent
})

/** The browser's offer to install the app, kept until the user asks for it. */
export function useInstallPrompt() {
  const installApp = () =>
    attempt('installation', async () => {
      await installPrompt.value?.prompt()
      const choice = await installPrompt.value?.userChoice
      if (choice?.outcome === 'accepted') installPrompt.value = null
    })

  return { installPrompt, installApp }
}
