import { shallowRef } from 'vue'
import { attempt } from '@/core/values/attempt'

/** What browsers that can install the app offer, once a page load. */
interface InstallPromptEvent extends Event {
  prompt(): Promise<void>
  userChoice: Promise<{ outcome: 'accepted' | 'dismissed' }>
}

const held = shallowRef<InstallPromptEvent | null>(null)

// For as long as the page lives: the offer may come while another screen is open.
window.addEventListener('beforeinstallprompt', event => {
  event.preventDefault()
  held.value = event as InstallPromptEvent
})

/** The browser's offer to install the app, kept until the user asks for it. */
export function useInstallPrompt() {
  const install = () =>
    attempt('installation', async () => {
      await held.value?.prompt()
      const choice = await held.value?.userChoice
      if (choice?.outcome === 'accepted') held.value = null
    })

  return { installPrompt: held, install }
}
