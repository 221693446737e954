import axios, { AxiosError, type AxiosResponse } from 'axios'
import { defineStore } from 'pinia'
import { computed, ref, watch } from 'vue'
import { useNetworkStore } from '@/core/device/networkStore'
import { useAppStore } from '@/core/page/appStore'
import { realtime } from '@/core/page/realtime'
import { router } from '@/core/page/router'
import { routeTo, type Place, type RouteName } from '@/core/page/routeTo'
import { Toast } from '@/core/page/toast'
import { attempt } from '@/core/values/attempt'
import { settings } from '@/core/values/settings'
import type { UserRecord } from '@/core/values/userRecord'
import { answerOf, correctionsOf, notOurs, parseAnswer, type Answer } from './answer'
import { hasFiles, toFormData, type RequestData } from './formData'
import { createSecretStorage } from './secretStorage'

/** What a caller gets instead of an answer while another request is under way. */
export const RequestBusy = Symbol('RequestBusy')

export type RequestOutcome = 'load' | 'success' | 'validation' | 'error'

/** Whether the user reads why a request failed: always, never, or after some answers, told by their status. */
export type ShowsError = boolean | ((status: number) => boolean)

/**
 * When the app opens the screen that an answer names. "afterwards" lets whoever awaits the request go on first.
 * "never" is for requests behind the user's back, whose answers don't speak either.
 */
export type OpensScreen = 'at once' | 'afterwards' | 'never'

const noAnswer = 998
const badRequest = 999

/** Messages by HTTP status, or by the two codes of our own. */
export const RequestErrorMessages: Record<number, string> = {
  401: 'شما از سیستم خارج شدهاید',
  403: 'اجازه دسترسی لازم را ندارید',
  404: 'پاسخی برای درخواست شما یافت نشد',
  419: 'منبع درخواست معتبر نیست',
  429: 'درخواست بیش از حد مجاز است لطفا دقایقی بعد تلاش کنید',
  500: 'مشکلی در اجرای درخواست شما رخ داده است',
  503: 'سامانه در حال به روزرسانی است',
  [noAnswer]: 'پاسخی از سرور دریافت نشد',
  [badRequest]: 'پیکره بندی درخواست نامعتبر است',
}

const patience = 15_000

/**
 * A phone takes half a megabyte at once, and reports that as progress long before a weak line has carried it. So this
 * much may pass from then on without a word.
 */
const uploadPatience = 150_000

/** These send a one-time code or use it up, so that a second try needs another one. Their answer may take a minute. */
const codePaths = [
  '/register',
  '/login',
  '/send-activation-code',
  '/send-password-demand-code',
  '/verify-login',
  '/account-activation',
  '/password_reset_code',
  '/set-new-password',
]
const patienceWith = (path: string) => (codePaths.includes(path) ? 60_000 : patience)

/** Only paths below the API base pass: anything else could carry the session token to another host. */
function isPlainPath(path: string) {
  const parts = path.replace(/^\//, '').split('/')
  return parts.every(part => /^[\w.~%-]+$/.test(part) && !/^(\.|%2e){1,2}$/i.test(part))
}

function show(kind: string, message: string) {
  attempt('toast', () => Toast.vesk(kind, message))
}

/** Gives up when the server stays silent for too long, counted from the last `restart`, which may give more time. */
function createWatch(patience: number) {
  const controller = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  const stop = () => clearTimeout(timer)
  const restart = (time = patience) => {
    stop()
    timer = setTimeout(() => controller.abort(), time)
  }
  restart()
  return { signal: controller.signal, restart, stop }
}

/** The one road to the server, and the holder of the session. */
export const useRequestStore = defineStore(
  'request',
  () => {
    const User = ref<UserRecord | null>(null)
    const Token = ref<string | null>(null)
    const State = ref('')
    /** When the session began on this device. Older ones have no note of it. */
    const SignedInAt = ref<number | null>(null)
    const DeviceSecret = ref<string | null>(null)
    const RequestLoading = ref(false)
    const RequestUrl = ref<string | null>(null)
    /** The path of an answer whose screen is on its way. The road to the server is free by then. */
    const AnsweredUrl = ref<string | null>(null)
    /** A sign-out is on its way to the server, and can't be taken back. */
    const SigningOut = computed(() => Boolean(Token.value) && RequestUrl.value === '/logout')

    const client = axios.create({
      baseURL: settings.apiBase,
      headers: { Accept: 'application/json' },
      transformResponse: parseAnswer,
    })
    let socketId: string | undefined

    /**
     * Sends one request. Only one runs at a time; a second call gets `RequestBusy` at once and nothing of it
     * is sent. The callbacks are not awaited, and `onEnd` comes before the app follows the answer's `goto`.
     * `askServer` is the same with `await`.
     */
    async function apiRequest(
      path: string,
      method = 'post',
      data: RequestData = {},
      showError: ShowsError = true,
      onSuccess: (response: AxiosResponse) => unknown = () => {},
      onFailure: (failure: AxiosError) => unknown = () => {},
      onEnd: (outcome: RequestOutcome) => unknown = () => {},
      opensScreen: OpensScreen = 'at once',
    ): Promise<typeof RequestBusy | undefined> {
      if (RequestLoading.value) return RequestBusy
      RequestLoading.value = true
      RequestUrl.value = path
      if (!Token.value) User.value = null

      const isHeard = opensScreen !== 'never'
      let outcome: RequestOutcome = 'load'
      let goto: string | undefined
      try {
        const response = await send(path, method, data)
        if (isHeard) goto = follow(answerOf(response))
        outcome = 'success'
        attempt('success callback', () => onSuccess(response))
      } catch (error) {
        const failure = error as AxiosError
        if (isHeard) goto = follow(answerOf(failure.response))
        outcome = fail(failure, showError, isHeard)
        attempt('failure callback', () => onFailure(failure))
      }

      if (goto) AnsweredUrl.value = path
      RequestLoading.value = false
      RequestUrl.value = null
      attempt('end callback', () => onEnd(outcome))
      if (!goto) return
      const isDone = outcome === 'success' && isDoneWith(path, goto)
      if (opensScreen === 'afterwards') setTimeout(openAnswered, 0, path, goto, isDone)
      else openAnswered(path, goto, isDone)
    }

    // Whoever goes elsewhere meanwhile doesn't wait for that screen.
    watch(router.currentRoute, () => (AnsweredUrl.value = null), { flush: 'sync' })

    async function openAnswered(path: string, goto: string, isDone: boolean) {
      await openRoute(goto, isDone ? { replace: true } : {})
      if (AnsweredUrl.value === path) AnsweredUrl.value = null
    }

    /**
     * Posts for what may take minutes to arrive. It sets out only while the road is free, but doesn't hold it, and has
     * time as long as something arrives. Nothing of the answer is shown, and a failure is thrown.
     */
    async function requestBeside(path: string, data: RequestData = {}) {
      if (RequestLoading.value) return RequestBusy
      try {
        return await send(path, 'post', data, true)
      } catch (error) {
        fail(error as AxiosError, false, false)
        throw error
      }
    }

    async function send(path: string, method: string, data: RequestData, isLong = false) {
      if (!isPlainPath(path)) throw new AxiosError(`"${path}" is no path below the API base.`)
      const form = toFormData(data)
      const watch = createWatch(patienceWith(path))
      socketId = realtime.client?.socketId() ?? socketId
      try {
        const response = await client.request({
          url: path,
          method,
          data: form,
          signal: watch.signal,
          // Files may take long, as long as they get ahead.
          onUploadProgress: hasFiles(form) ? () => watch.restart(uploadPatience) : undefined,
          onDownloadProgress: isLong ? () => watch.restart() : undefined,
          headers: {
            ...(Token.value && { Authorization: `Bearer ${Token.value}` }),
            ...(socketId && { 'X-Socket-Id': socketId }),
          },
        })
        // The sign-in page of a hotel or a phone network answers 200 too.
        if (response.data === notOurs)
          throw new AxiosError('The answer is not from our server.', undefined, undefined, response.request)
        useNetworkStore().Maintenance = false
        return response
      } finally {
        watch.stop()
      }
    }

    /** Shows the answer's message and gives the route that it names. */
    function follow({ toast, goto }: Answer) {
      if (Array.isArray(toast) && toast.length >= 2) show(toast[0], toast[1])
      return goto
    }

    function fail(failure: AxiosError, showError: ShowsError, showCorrections: boolean): RequestOutcome {
      const code = failure.response?.status ?? (failure.request ? noAnswer : badRequest)

      // A session that another tab has renewed meanwhile outlives the refusal of the old one.
      const isOurs = failure.config?.headers.get('Authorization') === `Bearer ${Token.value}`
      const hasEnded = (code === 401 || code === 419) && isOurs
      if (hasEnded) signOutLocally()
      if (failure.response) useNetworkStore().Maintenance = code === 503

      const corrections = correctionsOf(failure.response)
      if (corrections && showCorrections)
        Object.values(corrections).forEach(message => show('error', message))
      const message = RequestErrorMessages[code]
      const isShown = hasEnded || (typeof showError === 'function' ? showError(code) : showError)
      if (isShown && message) show('error', message)
      return corrections ? 'validation' : 'error'
    }

    /**
     * The server ended the session. What the device holds stays: it may be work that was never sent. So does an open
     * form; the sign-in comes when its user leaves it.
     */
    function signOutLocally() {
      User.value = null
      Token.value = null
      DeviceSecret.value = null
      if (!useAppStore().OpenForms) openRoute('app_index')
    }

    return {
      User,
      Token,
      State,
      SignedInAt,
      DeviceSecret,
      RequestLoading,
      RequestUrl,
      AnsweredUrl,
      SigningOut,
      apiRequest,
      requestBeside,
    }
  },
  {
    persist: {
      key: 'SecretInfo',
      pick: ['User', 'Token', 'State', 'SignedInAt', 'DeviceSecret'],
      storage: createSecretStorage(),
    },
  },
)

const doneOnce = [
  '/register',
  '/account-activation',
  '/verify-login',
  '/password_reset_code',
  '/set-new-password',
  '/update',
]

/** Whether a step back must not lead to the screen that has sent this: it has done its work. */
const isDoneWith = (path: string, goto: string) =>
  doneOnce.includes(path) || (path === '/login' && goto === 'app_home')

/**
 * Follows the server to a screen, if it exists and can be opened by its name alone. Nobody is taken away from an open
 * form.
 */
function openRoute(name: string, place: Place = {}) {
  const route = router.getRoutes().find(known => known.name === name)
  if (!route || route.path.includes(':'))
    return console.warn(`[request] The answer names no route: "${name}".`)
  const screen = routeTo(name as RouteName, place)
  const app = useAppStore()
  if (app.OpenForms) app.NextScreen = screen
  else return attempt('navigation', () => router.push(screen))
}
