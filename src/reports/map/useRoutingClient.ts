import { ref } from 'vue'
import { settings } from '@/core/values/settings'

const patience = 20_000

/** Asks the outside routing service. A question that comes while another one waits for its answer is ignored. */
export function useRoutingClient() {
  const isBusy = ref(false)

  async function askRoutingService<Answer>(
    path: string,
    query: Record<string, string>,
    onSuccess: (answer: Answer) => void,
    onEnd: (state: 'success' | 'error') => void,
  ) {
    if (isBusy.value) return
    isBusy.value = true
    let state: 'success' | 'error' = 'error'
    try {
      onSuccess(await fetchAnswer(path, query))
      state = 'success'
    } catch (error) {
      console.warn('[routing] No route:', error)
    }
    isBusy.value = false
    onEnd(state)
  }

  return { isBusy, askRoutingService }
}

/** No other site may see our key, nor this one our session. */
async function fetchAnswer(path: string, query: Record<string, string>) {
  const response = await fetch(`${settings.routingBase}${path}?${new URLSearchParams(query)}`, {
    headers: { 'Api-Key': settings.routingKey, Accept: 'application/json' },
    credentials: 'omit',
    redirect: 'error',
    signal: AbortSignal.timeout(patience),
  })
  if (!response.ok) throw new Error(`The routing service answers with status ${response.status}.`)
  return response.json()
}
