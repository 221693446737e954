type Answer = (options?: unknown, callback?: (event: unknown) => void) => unknown

/**
 * For tests: puts the page into a phone shell whose plugins answer as the test says. It has to stand before
 * the first plugin is used. Returns the calls in their order.
 */
export function startFakePhone(plugins: Record<string, Record<string, Answer>>) {
  const calls: [call: string, options?: unknown][] = []
  const PluginHeaders = Object.entries(plugins).map(([name, methods]) => ({
    name,
    methods: Object.keys(methods).map(method => ({
      name: method,
      rtype: method.endsWith('Listener') ? 'callback' : 'promise',
    })),
  }))

  async function call(plugin: string, method: string, ...given: Parameters<Answer>) {
    calls.push([`${plugin}.${method}`, given[0]])
    return plugins[plugin]?.[method]?.(...given)
  }

  Object.assign(window, {
    androidBridge: {},
    Capacitor: { PluginHeaders, nativePromise: call, nativeCallback: call },
  })
  return calls
}
