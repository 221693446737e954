import axios, { AxiosError, CanceledError, type InternalAxiosRequestConfig } from 'axios'
import { loadPage } from '@/core/page/loadPage.testing'

export interface SentRequest {
  path: string
  /** What was posted; of a name that occurs twice the last. */
  fields: Record<string, FormDataEntryValue>
  token?: string
  config: InternalAxiosRequestConfig
}

/** A record is answered as JSON, a text as it is. */
export interface FakeAnswer {
  status?: number
  body?: object | string
}

/**
 * For tests: answers what stores that are created from now on send. No answer at all is a lost connection.
 * Returns the requests that arrived.
 */
export function startFakeServer(
  answer: (request: SentRequest) => FakeAnswer | undefined | Promise<FakeAnswer>,
) {
  const sent: SentRequest[] = []

  axios.defaults.adapter = config =>
    new Promise((resolve, reject) => {
      const request = { responseURL: config.url }
      config.signal?.addEventListener?.('abort', () => reject(new CanceledError(undefined, config, request)))

      const arrived = read(config)
      sent.push(arrived)
      Promise.resolve(answer(arrived)).then(given => {
        if (!given) return reject(new AxiosError('Network Error', 'ERR_NETWORK', config, request))
        const { status = 200, body = '' } = given
        const data = typeof body === 'string' ? body : JSON.stringify(body)
        const response = { data, status, statusText: '', headers: {}, config, request }
        if (config.validateStatus?.(status)) resolve(response)
        else reject(new AxiosError(`Status ${status}`, undefined, config, request, response))
      }, reject)
    })

  loadPage()
  return sent
}

function read(config: InternalAxiosRequestConfig): SentRequest {
  return {
    path: config.url ?? '',
    fields: Object.fromEntries(config.data instanceof FormData ? config.data : []),
    token: config.headers.get('Authorization')?.toString(),
    config,
  }
}
