/*
 * Runs the request store against a fake server and checks what a request leaves behind: its
 * outcome, the toasts, the screens given to the router and the session. A test hands
 * `startFakeServer` a function that answers requests, sends through the store, and then reads the
 * `toasts` list and the `push` spy. Both of these and local storage are shared by the whole file,
 * so they are emptied before each test. Tests about waiting replace the timers, and the real ones
 * return after each test.
 */
import { beforeEach, afterEach, describe, expect, it, vi } from 'vitest'
import { router } from '@/appRouter.testing'
import { useNetworkStore } from '@/core/device/networkStore'
import { realtime } from '@/core/page/realtime'
import { Toast, toasts } from '@/core/page/toast'
import { loadPage } from '@/core/page/loadPage.testing'
import { startFakeServer, type FakeAnswer } from './fakeServer.testing'
import type { RequestData } from './formData'
import { RequestBusy, useRequestStore, type RequestOutcome } from './requestStore'

const user = { id: 7, first_name: 'مریم' }
/**
 * The router never really moves here: a push only counts as arrived at once, unless a test gives
 * it another result.
 */
const push = vi.spyOn(router, 'push').mockResolvedValue()
/**
 * Keeps expected failures out of the test output, and lets a test check that a failure was
 * reported.
 */
const logged = vi.spyOn(console, 'error').mockImplementation(() => {})

beforeEach(() => {
  localStorage.clear()
  // Empties the list in place, since the toast module and this file hold the same array.
  toasts.splice(0)
  vi.clearAllMocks()
})
afterEach(() => vi.useRealTimers())

function signIn() {
  const request = useRequestStore()
  request.$patch({ Token: '12|secret', User: user, DeviceSecret: 'c2VjcmV0', State: '09' })
  return request
}
/** Sends one request and gives what its end callback was told. */
async function outcomeOf(path = '/rains/store', data = {}, showError = true) {
  // Joining shows how often the end callback ran: once gives "success", twice would give
  // "success,success", and not at all an empty text.
  const outcomes: RequestOutcome[] = []
  const request = useRequestStore()
  await request.apiRequest(path, 'post', data, showError, undefined, undefined, outcome => {
    outcomes.push(outcome)
  })
  // Checked after each request sent this way, so that no outcome can leave the road blocked.
  expect(request.RequestLoading).toBe(false)
  return outcomes.join()
}
const messages = () => toasts.map(({ kind, text }) => `${kind}: ${text}`)
const routes = () => push.mock.calls.map(([to]) => (to as { name: string }).name)

const signedOut = 'error: شما از سیستم خارج شدهاید'
const noAnswer = 'error: پاسخی از سرور دریافت نشد'

describe('an answer tells the user, the caller and the session what it means', () => {
  // What a case leaves out is checked too: without `messages` no toast may appear, and without
  // `route` no screen may open. Without `answer` the fake server gives undefined, which stands for
  // a broken connection. A `guest` sends without signing in first.
  interface Case {
    answer?: FakeAnswer
    because: string
    outcome: RequestOutcome
    messages?: string[]
    route?: string
    guest?: true
    endsSession?: true
  }
  const cases: Case[] = [
    {
      because: 'the server names a message and a screen',
      answer: { body: { toast: ['success', 'ثبت شد'], goto: 'app_home' } },
      outcome: 'success',
      messages: ['success: ثبت شد'],
      route: 'app_home',
    },
    { because: 'an empty answer is an answer', answer: { status: 204 }, outcome: 'success' },
    { because: 'a text in JSON is an answer too', answer: { body: '"stored"' }, outcome: 'success' },
    {
      because: 'a toast without a text is none, and unknown screens are not opened',
      answer: { body: { toast: ['success'], goto: 'app_nowhere' } },
      outcome: 'success',
    },
    {
      because: 'a screen that needs a parameter is not opened',
      answer: { body: { goto: 'app_census_form' } },
      outcome: 'success',
    },
    {
      because: "a hotel's own sign-in page is not our server",
      answer: { body: '<html><a href="/buy">Buy internet</a></html>' },
      outcome: 'error',
      messages: [noAnswer],
    },
    { because: 'the connection broke', answer: undefined, outcome: 'error', messages: [noAnswer] },
    {
      because: 'the server ended the session',
      answer: { status: 401 },
      outcome: 'error',
      messages: [signedOut],
      route: 'app_index',
      endsSession: true,
    },
    {
      because: 'the session is out of date',
      answer: { status: 419 },
      outcome: 'error',
      messages: ['error: منبع درخواست معتبر نیست'],
      route: 'app_index',
      endsSession: true,
    },
    {
      because: 'a failed sign-in leads nowhere',
      answer: { status: 401 },
      guest: true,
      outcome: 'error',
      messages: [signedOut],
    },
    {
      because: 'each invalid field has its message, in order',
      answer: { status: 422, body: { errors: { depth: 'عمق نامعتبر است', time: 'زمان خالی است' } } },
      outcome: 'validation',
      messages: ['error: عمق نامعتبر است', 'error: زمان خالی است'],
    },
    { because: 'a refusal without fields is a failure', answer: { status: 422 }, outcome: 'error' },
    {
      because: "the server's own words come first",
      answer: { status: 500, body: { toast: ['warning', 'دیسک پر است'], goto: 'app_support' } },
      outcome: 'error',
      messages: ['warning: دیسک پر است', 'error: مشکلی در اجرای درخواست شما رخ داده است'],
      route: 'app_support',
    },
    { because: 'a status without a message shows none', answer: { status: 502 }, outcome: 'error' },
  ]

  // The rest pattern gathers what must come out, while the three names before it only prepare the
  // request or decide which token must remain.
  it.each(cases)('$outcome, because $because', async ({ answer, guest, endsSession, ...expected }) => {
    startFakeServer(() => answer)
    if (!guest) signIn()

    expect(await outcomeOf()).toBe(expected.outcome)
    expect(messages()).toEqual(expected.messages ?? [])
    expect(routes()).toEqual(expected.route ? [expected.route] : [])
    // A guest has no token before or after. His 401 ends no session, because a request without an
    // Authorization header doesn't match "Bearer null", and so it opens no screen either.
    expect(useRequestStore().Token).toBe(guest || endsSession ? null : '12|secret')
  })
})

it('shows no message of its own when the caller wants none', async () => {
  startFakeServer(() => ({ status: 500 }))

  expect(await outcomeOf('/sources', {}, false)).toBe('error')
  expect(messages()).toEqual([])
})

it('tells the end of the session also when a request behind the user met it', async () => {
  startFakeServer(() => ({ status: 401 }))
  signIn()
  // Both `showError` false and "never" ask for silence, but the end of the user's own session
  // overrides them: `fail` shows the message for it, and `signOutLocally` opens the index.
  await useRequestStore().apiRequest('/x', 'post', {}, false, undefined, undefined, undefined, 'never')

  expect(messages()).toEqual([signedOut])
  expect(routes()).toEqual(['app_index'])
})

it('knows of maintenance until the next ordinary answer', async () => {
  // Any answer with a status settles the flag, not just a good one: 503 sets it, the 500 after it
  // clears it, the next 503 sets it again, and 200 clears it in `send`.
  const statuses = [503, 500, 503, 200]
  startFakeServer(() => ({ status: statuses.shift() }))
  const known: boolean[] = []

  for (let turn = 0; turn < 4; turn++) {
    await outcomeOf()
    known.push(useNetworkStore().Maintenance)
  }
  expect(known).toEqual([true, false, true, false])
})

// Each of these fails `isPlainPath`. The second loses one slash and still begins with an empty
// part, the dots are caught in their encoded form too, and "?" and ":" are not among the permitted
// characters. The empty path is a single empty part.
it.each([
  'https://elsewhere.example/api',
  '//elsewhere.example',
  '/../admin',
  '/users/%2E%2e/admin',
  '/a?b=1',
  '',
])('sends nothing to "%s"', async path => {
  const sent = startFakeServer(() => ({}))

  expect(await outcomeOf(path)).toBe('error')
  // The path is refused before a request exists, so the failure has neither response nor request
  // and gets the code for a bad configuration.
  expect(messages()).toEqual(['error: پیکره بندی درخواست نامعتبر است'])
  expect(sent).toEqual([])
})

it('sends one request at a time, and nothing of a refused one', async () => {
  const sent = startFakeServer(() => ({}))
  const request = useRequestStore()
  const refused = vi.fn()

  const first = request.apiRequest('/first')
  // Can be read without waiting, because `apiRequest` takes the road before its first `await`.
  // That also keeps a second call in the same turn from slipping through.
  expect([request.RequestLoading, request.RequestUrl]).toEqual([true, '/first'])
  expect(await request.apiRequest('/second', 'post', {}, true, refused, refused, refused)).toBe(RequestBusy)
  expect(await first).toBeUndefined()
  expect([request.RequestLoading, request.RequestUrl]).toEqual([false, null])

  expect(sent.map(({ path }) => path)).toEqual(['/first'])
  // One spy serves as all three callbacks, so not even the end callback may hear of a refused
  // request.
  expect(refused).not.toHaveBeenCalled()
})

it('proves the session with each request, and forgets a user without a token', async () => {
  const sent = startFakeServer(() => ({}))
  const request = signIn()
  realtime.client = { connected: true, socketId: () => '5.1' } as typeof realtime.client
  await outcomeOf()
  realtime.client = null
  // Only the token goes here. The user is dropped when the next request starts, not at this line.
  request.Token = null
  await outcomeOf()

  expect(sent.map(({ token }) => token)).toEqual(['Bearer 12|secret', undefined])
  // The second request has no realtime client to ask, so the store sends the last socket id it
  // knew.
  expect(sent.map(({ config }) => config.headers.get('X-Socket-Id'))).toEqual(['5.1', '5.1'])
  expect(request.User).toBeNull()
})

describe('whatever breaks on the way', () => {
  const fail = () => {
    throw new Error('a fault in a screen')
  }
  // One entry for each place where foreign code can throw or reject: callbacks, the toast and the
  // router. `prepare` runs anew in each round, since its faults are used up by one call.
  const breaks = {
    'the callbacks': { onAnswer: fail, onEnd: fail },
    'a callback that takes its time': { onAnswer: async () => fail() },
    'the message': { prepare: () => vi.spyOn(Toast, 'vesk').mockImplementationOnce(fail) },
    'the way to the next screen': { prepare: () => push.mockRejectedValueOnce(new Error('no line')) },
  }
  interface Break {
    onAnswer?: () => unknown
    onEnd?: () => void
    prepare?: () => void
  }

  it.each(Object.entries<Break>(breaks))('%s: the outcome stays, and the road is free', async (_, broken) => {
    // Both rounds carry the same message and screen, so the success path and the failure path must
    // each survive the fault.
    for (const [status, outcome] of [
      [200, 'success'],
      [500, 'error'],
    ] as const) {
      startFakeServer(() => ({ status, body: { toast: ['info', 'پیام'], goto: 'app_home' } }))
      const request = useRequestStore()
      const outcomes: string[] = []
      // Two rounds share one test, so the calls of the first must not count for the second.
      logged.mockClear()
      push.mockClear()
      broken.prepare?.()

      await request.apiRequest('/x', 'post', {}, true, broken.onAnswer, broken.onAnswer, ended => {
        outcomes.push(ended)
        broken.onEnd?.()
      })
      // `apiRequest` awaits neither its callbacks nor the navigation, so a rejection from them may
      // need one more turn to be logged.
      await Promise.resolve()

      expect(outcomes).toEqual([outcome])
      expect(request.RequestLoading).toBe(false)
      expect(routes()).toEqual(['app_home'])
      expect(logged).toHaveBeenCalled()
    }
  })
})

it('knows what was answered until the next screen stands, with a free road', async () => {
  startFakeServer(() => ({ body: { goto: 'app_home' } }))
  let arrive = () => {}
  // Holds the navigation open until `arrive` is called, which makes the time between answer and
  // screen visible.
  push.mockReturnValueOnce(new Promise(resolve => (arrive = resolve)))
  const request = useRequestStore()
  await request.apiRequest('/login')

  expect([request.RequestLoading, request.AnsweredUrl]).toEqual([false, '/login'])
  arrive()
  // The store clears the path only after the push has settled, some turns after `arrive`.
  await vi.waitFor(() => expect(request.AnsweredUrl).toBeNull())
})

// A screen is replaced only after a success that finished its work. "/login" counts as finished
// only when it leads to "app_home"; on the way to the code screen the user may still step back.
// The last case has a path that would replace, but its status 500 prevents it.
it.each([
  { path: '/register', goto: 'app_active_code', replaces: true },
  { path: '/set-new-password', goto: 'app_login', replaces: true },
  { path: '/login', goto: 'app_home', replaces: true },
  { path: '/login', goto: 'app_active_code' },
  { path: '/send-activation-code', goto: 'app_active_code' },
  { path: '/update', goto: 'app_home', replaces: true },
  { path: '/register', goto: 'app_support', status: 500 },
])(
  '$path with $status leads to $goto in place of its screen: $replaces',
  async ({ path, goto, ...expected }) => {
    startFakeServer(() => ({ status: expected.status, body: { goto } }))
    await useRequestStore().apiRequest(path)

    // Where `replaces` is left out, the undefined value also matches a push without `replace`.
    expect(push).toHaveBeenCalledWith({ name: goto, replace: expected.replaces })
  },
)

it('loses neither outcome nor screen when the end of one request starts the next', async () => {
  startFakeServer(({ path }) => (path === '/first' ? { body: { goto: 'app_home' } } : { status: 500 }))
  const request = useRequestStore()
  const outcomes: string[] = []

  // The second request is started inside the first one's end callback, when the road is already
  // free but the first screen hasn't been opened. Outcome and screen belong to each call, so the
  // failure of the second can't overwrite them.
  await new Promise<void>(done => {
    request.apiRequest('/first', 'post', {}, true, undefined, undefined, first => {
      outcomes.push(first)
      request.apiRequest('/second', 'post', {}, true, undefined, undefined, second => {
        outcomes.push(second)
        done()
      })
    })
  })

  expect(outcomes).toEqual(['success', 'error'])
  expect(routes()).toEqual(['app_home'])
})

describe('a silent server', () => {
  const photo = new File(['…'], 'board.jpg')
  const never = new Promise<FakeAnswer>(() => {})
  // The async form also lets promises settle between timers, which the chain from request to end
  // callback needs.
  const seconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000)

  async function waitFor(
    data: RequestData,
    upload: (progress: () => void) => void = () => {},
    path = '/rains/store',
  ) {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
    startFakeServer(({ config }) => {
      // The store passes no upload handler for a request without files, so progress is then
      // reported to nobody.
      upload(() => config.onUploadProgress?.({ loaded: 1, bytes: 1, lengthComputable: false }))
      return never
    })
    const ended = vi.fn()
    // Not awaited, since it ends only when the test has moved the clock far enough.
    useRequestStore().apiRequest(path, 'post', data, true, undefined, undefined, ended)
    // Lets the request reach the fake server, so that its progress timers start together with the
    // store's watch.
    await seconds(0)
    return ended
  }

  it('is given up after 15 seconds, with files too when their upload stalls', async () => {
    // The first post has no files, so progress after 10 seconds must not buy it more time. The
    // second has a file but never reports progress, so it keeps the ordinary 15 seconds.
    const posts: Parameters<typeof waitFor>[] = [
      [{ depth: 3 }, progress => setTimeout(progress, 10_000)],
      [{ Files: [photo] }],
    ]
    for (const post of posts) {
      const ended = await waitFor(...post)
      await seconds(14.9)
      expect(ended).not.toHaveBeenCalled()
      await seconds(0.2)
      expect(ended).toHaveBeenCalledWith('error')
    }
    expect(messages()).toEqual([noAnswer])
  })

  it.each([
    '/register',
    '/login',
    '/send-activation-code',
    '/send-password-demand-code',
    '/verify-login',
    '/account-activation',
    '/password_reset_code',
    '/set-new-password',
  ])('has a minute to answer %s, whose second try would need another code', async path => {
    const ended = await waitFor({}, undefined, path)
    // 59.9 seconds are still within the minute, and 0.2 more make 60.1.
    await seconds(59.9)
    expect(ended).not.toHaveBeenCalled()
    await seconds(0.2)
    expect(ended).toHaveBeenCalledWith('error')
  })

  it('has 150 seconds from the last progress of a slow upload, which the phone reports too early', async () => {
    const ended = await waitFor({ Files: [photo] }, progress => {
      for (const second of [10, 20, 30]) setTimeout(progress, second * 1000)
    })
    // The last progress comes at 30 seconds, so the limit is 30 + 150 = 180: nothing at 179.9, the
    // end at 180.1.
    await seconds(179.9)
    expect(ended).not.toHaveBeenCalled()
    await seconds(0.2)
    expect(ended).toHaveBeenCalledWith('error')
  })
})

describe('what takes minutes to arrive', () => {
  it('leaves the road to others', async () => {
    let arrive: (answer: FakeAnswer) => void = () => {}
    const sent = startFakeServer(({ path }) =>
      path === '/sources' ? new Promise(resolve => (arrive = resolve)) : {},
    )
    const request = signIn()
    const other = request.apiRequest('/first')
    // Not holding the road doesn't mean ignoring it: while another request runs, this one is
    // refused and never reaches the server.
    expect(await request.requestBeside('/sources')).toBe(RequestBusy)
    await other

    const long = request.requestBeside('/sources')
    expect([request.RequestLoading, request.RequestUrl]).toEqual([false, null])
    expect(await outcomeOf('/second')).toBe('success')
    // `arrive` is the real resolver only once the server has received "/sources"; the request
    // awaited above gives it that time.
    arrive({ body: { toast: ['info', 'پیام'], goto: 'app_home' } })

    expect(await long).toMatchObject({ status: 200 })
    expect(sent.map(({ path }) => path)).toEqual(['/first', '/sources', '/second'])
    expect([messages(), routes()]).toEqual([[], []])
  })

  it('is only cut 15 seconds after the last of it arrived', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
    startFakeServer(({ config }) => {
      for (const second of [10, 20, 30])
        setTimeout(
          () => config.onDownloadProgress?.({ loaded: 1, bytes: 1, lengthComputable: false }),
          second * 1000,
        )
      return new Promise<FakeAnswer>(() => {})
    })
    const cut = vi.fn()
    signIn().requestBeside('/sources').catch(cut)

    // Each arrival restarts the 15 seconds, so after the one at 30 the limit is 45: still waiting
    // at 44.9, cut at 45.1.
    await vi.advanceTimersByTimeAsync(44_900)
    expect(cut).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(200)
    expect(cut).toHaveBeenCalledOnce()
    expect(messages()).toEqual([])
  })

  it('ends the session that the server has ended, and no newer one', async () => {
    startFakeServer(() => ({ status: 401 }))
    const request = signIn()
    const late = request.requestBeside('/sources')
    // The first request has already left with the old token. Its 401 doesn't fit the new one, so
    // the session stays and nothing is shown.
    request.Token = '13|renewed'
    await expect(late).rejects.toThrow()
    expect([request.Token, messages()]).toEqual(['13|renewed', []])

    // This one carries the renewed token, so the same 401 now ends the session.
    await expect(request.requestBeside('/sources')).rejects.toThrow()
    expect([request.Token, messages(), routes()]).toEqual([null, [signedOut], ['app_index']])
  })
})

describe('the session on the device', () => {
  it('survives a new load of the page, and nobody reads it there', async () => {
    startFakeServer(() => ({}))
    signIn()
    await Promise.resolve()
    loadPage()

    expect(useRequestStore()).toMatchObject({ Token: '12|secret', User: user, State: '09' })
    // The entry is encrypted, so the readable part of the token must not appear in it.
    expect(JSON.stringify(localStorage)).not.toContain('secret')
  })

  it('is gone when the server ended it, but for the province', async () => {
    startFakeServer(() => ({ status: 401 }))
    signIn()
    await outcomeOf()
    loadPage()

    // `signOutLocally` clears user, token and device secret but leaves `State` alone, and that is
    // also what gets stored.
    expect(useRequestStore()).toMatchObject({ Token: null, User: null, DeviceSecret: null, State: '09' })
  })

  it('outlives the late refusal of the one before', async () => {
    startFakeServer(() => {
      // Renews the token while the request is under way, so the refusal belongs to a token no
      // longer in use.
      useRequestStore().Token = '13|renewed'
      return { status: 401 }
    })
    signIn()
    await outcomeOf()

    expect(useRequestStore()).toMatchObject({ Token: '13|renewed', User: user })
  })

  it('counts as none when its entry is damaged', () => {
    // An entry that can't be opened is read as missing, so the store keeps its initial values.
    localStorage.setItem('SecretInfo', 'damaged')
    loadPage()

    expect(useRequestStore()).toMatchObject({ Token: null, User: null, State: '' })
  })
})
