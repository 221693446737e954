import { commonPassword, type AccountName } from './accounts/accounts'
import { createApp } from './app'
import { createData } from './data'

const deviceId = 'a-phone'

/** A device that talks to a server of its own, as the app does. */
export function createClient() {
  const data = createData()
  const app = createApp(data, { forTests: true })
  let token = ''

  const client = {
    data,
    app,
    /** Posts a form; a `Token` in the answer goes with every later post. */
    async post(path: string, form: Record<string, string | File> = {}) {
      const body = new FormData()
      for (const [name, value] of Object.entries(form)) body.append(name, value)
      const response = await app.request(`/api${path}`, {
        method: 'POST',
        body,
        headers: token ? { Authorization: `Bearer ${token}` } : {},
      })
      const answer = await response.json()
      token = answer.Token ?? token
      return { status: response.status, answer }
    },
    signIn: (username: AccountName, password = commonPassword) =>
      client.post('/login', { username, password, ...deviceFields }),
    lastCode: () => data.codes.at(-1)?.digits ?? '',
  }
  return client
}

export const deviceFields = {
  ver: 'v1',
  device_name: 'Pixel 7',
  token_description: JSON.stringify({ id: deviceId, platform: 'web' }),
}
